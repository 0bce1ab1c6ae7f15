/*
 * Blocks the game with a pop-up while the connection is lost. Activate shows it, raises the opened
 * signal and starts the button's cooldown; a press runs Retry, which waits briefly behind a
 * loading bar and then asks the connection service. If the connection is back, the pop-up closes
 * and the action from its arguments runs; if not, the panel returns. OnClosing raises the closed
 * signal and lets the connection view react to the next loss.
 */
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Economy.Store.Purchases;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Messages;

namespace Oravine.Game.Home.Connection;

/// <param name="onRetryButtonDown">Runs when a retry has found the connection.</param>
public sealed class ConnectionLostPopupScreenArguments(Action? onRetryButtonDown) : ScreenArguments
{
    public Action? OnRetryButtonDown { get; } = onRetryButtonDown;
}

/// <summary>Stops the game, in front of everything else, until a retry finds the backend again.</summary>
public sealed class ConnectionLostPopup(RetryCooldown cooldown) : PopUp
{
    public const string Name = "ConnectionLostPopup";

    private const double CheckDelaySeconds = 0.5;

    private IConnectionCheckService _connection = null!;
    private LiveEventAnalyticsService _analytics = null!;
    private InAppManager _purchases = null!;

    [Inject]
    public void Inject(IConnectionCheckService connection, LiveEventAnalyticsService analytics, InAppManager purchases) =>
        (_connection, _analytics, _purchases) = (connection, analytics, purchases);

    public override string GetName() => Name;

    public override void Activate(ScreenArguments? screenArguments)
    {
        // A level counts its pauses, and this pop-up closes only once.
        var wasShown = IsShown;
        // This can run again while the pop-up is open, so the panel is switched back on in case a
        // retry had hidden it.
        base.Activate(screenArguments);
        (Canvas.Layer, PopUpContainer!.Active) = (SortingLayers.WeakConnection, true);
        if (!wasShown)
            SignalBus.Get<ConnectionLostPopupOpenedSignal>().Invoke();
        StartRetryCooldown();
    }

    public void StartRetryCooldown() => cooldown.Begin();

    public void OnRetryButtonDown() => Retry().Forget();

    // Also when the game closes all screens at once: the level must go on, and the next loss must be shown.
    protected override void OnClosing()
    {
        cooldown.Stop();
        SignalBus.Get<ConnectionLostPopupClosedSignal>().Invoke();
        _connection.ConnectionLostView?.ResetOpenConnectionLostPopupState();
    }

    [Template($"Screens/{Name}"), UIScreen(IsSystemPopup = true)]
    private static SceneObject Build()
    {
        // Pop-up, cooldown and button need each other, so the button's lambda reads this variable
        // only when pressed, after it has been set below.
        ConnectionLostPopup popUp = null!;
        var retry = new BigButton(Text.Of("TRY_AGAIN"), () => popUp.OnRetryButtonDown());
        var cooldown = new RetryCooldown(retry);
        retry.Add(cooldown);
        popUp = new(cooldown);
        return MessageLayout.Build(
            popUp, Name, Text.Of("CONNECTION_LOST_TITLE"), onClose: null,
            MessageLayout.Icon("icons/wifi-off"), MessageLayout.Message(Text.Of("CONNECTION_LOST_TEXT")), retry);
    }

    private async Task Retry()
    {
        PopUpContainer!.Active = false;
        _purchases.ActivateLoadingBar();
        await Wait.Seconds(CheckDelaySeconds, DestroyToken);
        _purchases.DeactivateLoadingBar();

        // The pop-up may have been closed during the wait, so IsShown is asked again before
        // closing it from here.
        if (IsShown && _connection.GetConnectionState())
        {
            // Taken before the close and run after it, so that the action follows the request to
            // close.
            var completed = (LastScreenArguments as ConnectionLostPopupScreenArguments)?.OnRetryButtonDown;
            OnCloseButtonDown();
            completed?.Invoke();
        }
        else
        {
            PopUpContainer.Active = true;
        }

        _analytics.SendConnectionLostRetryButtonClickedStat();
    }
}
