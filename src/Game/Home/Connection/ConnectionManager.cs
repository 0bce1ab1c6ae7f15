/*
 * Puts the failures of the start on screen and lets the start wait for the player. Each Display
 * method shows its message, reports it and returns a task that ends when CompleteFlow completes
 * _playerClickedButton, after a press on retry or the closing of the error pop-up. CompleteFlow
 * also turns the spinner on, which stays until the next Display call or
 * DeactivatePopupAndLoadingBar. Only one wait is held at a time, so Display calls must not
 * overlap.
 */
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Interface.Widgets;

namespace Oravine.Game.Home.Connection;

/// <summary>
/// What the start shows when one of its steps fails: the no-internet panel or the pop-up of a technical error, and after
/// the player's answer a spinner, while the step is tried again.
/// </summary>
public sealed class ConnectionManager : Component
{
    private readonly RetryCooldown _cooldown;
    private readonly SceneObject _noInternetPopup;
    private readonly Element _loadingImage;
    private readonly Slot _popupParent = new("Popups") { Inset = default };
    private TaskCompletionSource? _playerClickedButton;

    private ConnectionManager()
    {
        var retry = new BigButton(Text.Of("TRY_AGAIN"), OnRetryButtonDown);
        _cooldown = new(retry);
        _noInternetPopup = MessageLayout.Build(
            _cooldown, "NoInternet", Text.Of("NO_INTERNET_TITLE"), onClose: null,
            MessageLayout.Icon("icons/wifi-off"), MessageLayout.Message(Text.Of("START_NEEDS_INTERNET")), retry);
        _noInternetPopup.Active = false;
        _loadingImage = new Plate(new(Palette.Deep) { Radius = 120 }, "Spinner")
        {
            Size = new(240), Offset = new(0, -200), Active = false,
            Content = [new Picture("icons/loading") { Size = new(160), Content = [new LoadingCircle { PlaysOnEnable = true }] }],
        };
    }

    // This scene stands before the services do.
    private static Container Services => QiroApplication.RootContainer;

    public static SceneObject Build()
    {
        var manager = new ConnectionManager();
        return new Slot("Connection")
        {
            Inset = default,
            Content =
            [
                manager._loadingImage, manager._noInternetPopup, manager._popupParent,
                new Canvas { OverrideSorting = true, Layer = SortingLayers.WeakConnection }, manager,
            ],
        };
    }

    /// <summary>Ends when the player has pressed retry.</summary>
    public Task DisplayConnectionLostPopup(string impressionSource)
    {
        (_loadingImage.Active, _noInternetPopup.Active) = (false, true);
        _noInternetPopup.GetBelow<Panel>()!.PopIn();
        // Holds the retry button back for the stored number of seconds, counted anew at each
        // display.
        _cooldown.Begin();

        Services.Resolve<ILogger>().Error($"Connection lost popup shown during startup: {impressionSource}", TechnicalErrors.LogTag);
        Services.Resolve<LiveEventAnalyticsService>().SendConnectionLostImpressionStat(impressionSource);
        new ConnectionStateMetrics(Services.Resolve<IMetricsReporter>(), ConnectionStateMetrics.LostConnection, impressionSource).Send();
        return WaitForPlayer();
    }

    /// <summary>Ends when the player has closed the pop-up, by whichever button.</summary>
    public async Task DisplayTechnicalErrorPopup(string errorDescription, string reason, string impressionSource)
    {
        DeactivatePopupAndLoadingBar();
        // No retry action is handed over: the end of this method's task is the caller's cue to go
        // on, so retry and close count alike.
        var data = Services.Create<TechnicalErrors>().Report(errorDescription, reason, impressionSource, onRetry: null);
        var assets = Services.Resolve<IAssetManager>();
        var instance = (await assets.InstantiateAsync(TechnicalErrorPopup.PopupAsset, new(nameof(ConnectionManager)), _popupParent)).Result;
        DestroyToken.ThrowIfCancellationRequested();
        if (instance?.Get<TechnicalErrorPopup>() is not { } popup)
        {
            Services.Resolve<ILogger>().Error($"Failed to instantiate TechnicalErrorPopup during startup: {errorDescription}", TechnicalErrors.LogTag);
            assets.Release(instance);
            // Without its pop-up the error falls back to the panel already built in the
            // constructor, so the player still gets a button to go on with.
            await DisplayConnectionLostPopup(impressionSource);
            return;
        }

        popup.Initialize(data);
        // Closing by any button lands here: the instance is given back first, then the wait ends.
        popup.OnClosed += () =>
        {
            assets.Release(instance);
            CompleteFlow();
        };
        popup.ShowAsync().Forget(TechnicalErrors.LogTag);
        await WaitForPlayer();
    }

    /// <summary>
    /// Does not test the connection. It only ends the wait, and the next attempt at the failed step
    /// shows whether the network is back.
    /// </summary>
    public void OnRetryButtonDown()
    {
        Services.Resolve<LiveEventAnalyticsService>().SendConnectionLostRetryButtonClickedStat();
        _noInternetPopup.Active = false;
        CompleteFlow();
    }

    public void ActivateLoadingBar() => _loadingImage.Active = true;

    public void DeactivatePopupAndLoadingBar() => (_loadingImage.Active, _noInternetPopup.Active) = (false, false);

    /// <summary>
    /// Each display needs a new source, since a completed one would end the wait at once. WaitAsync
    /// cancels the wait when this component is destroyed, so the caller is not left hanging.
    /// </summary>
    private Task WaitForPlayer() => (_playerClickedButton = new()).Task.WaitAsync(DestroyToken);

    private void CompleteFlow()
    {
        ActivateLoadingBar();
        // TrySetResult lets a second press pass without effect, where SetResult would throw.
        // Before the first display there is no source to complete.
        _playerClickedButton?.TrySetResult();
    }
}
