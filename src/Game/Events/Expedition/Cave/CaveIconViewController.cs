/*
 * Shows the player's bomb count on the icon, hides the counter when there are none, and marks the
 * icon until the cave has been opened once. Initialize takes the view data and subscribes to the
 * signals that drive the rest: an inventory update counts the number up, a closed pop-up writes it
 * directly, and an opened screen clears the mark. A tap is held back while an earlier one is still
 * being answered.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Economy.Rewards.Views.Holders;
using Oravine.Game.Events.MiniGames;
using Oravine.Game.Events.MiniGames.Cave;
using Oravine.Game.Events.MiniGames.Icons;
using Oravine.Game.Interface.Widgets.Icons;

namespace Oravine.Game.Events.Expedition.Cave;

/// <summary>The way into the cave, over the map, with the bombs that the player has.</summary>
public sealed class CaveIconViewController : MiniGameIconViewController
{
    private const float CountSeconds = 0.4f;
    private const float SecondsUntilNextTry = 5;

    private readonly Subscriptions _subscriptions = new();
    private CaveViewData? _caveViewData;
    /// <summary>
    /// The number last written, also in the middle of a count, so that the next count goes on from
    /// what the player sees.
    /// </summary>
    private int _displayedAmount;
    private bool _hasSeenPopup;
    private bool _pendingPopupAction;
    /// <summary>
    /// Null until the first check, so that the first one plays a scenario whichever way it turns
    /// out.
    /// </summary>
    private bool? _isInventoryVisible;

    public LocalizedText? CurrencyText { get; init; }

    public RewardsHolderView? CurrencyIconView { get; init; }

    public SceneObject? RedMarkIndicator { get; init; }

    public ScenarioBase? ShowInventoryScenario { get; init; }

    public ScenarioBase? HideInventoryScenario { get; init; }

    private int Amount => _caveViewData?.CurrencyController.CurrencyAmount ?? 0;

    public override void Initialize(IIconData data)
    {
        base.Initialize(data);
        // Comes before the type check, so that an icon given other data no longer listens for its
        // earlier event.
        _subscriptions.Clear();
        if (_miniGameIconViewData?.MiniGameViewData is not CaveViewData viewData)
            return;
        (_caveViewData, _hasSeenPopup) = (viewData, viewData.HasSeenPopup);
        CurrencyIconView?.SetRewards(CaveLooks.Currency(viewData.CaveCurencyName ?? "", 1));
        ShowCurrency();
        ShowRedMark();
        _subscriptions
            .On(SignalBus.Get<MiniGamePopupClosedSignal>(), data.Id, _ => OnPopupClosed())
            .On(SignalBus.Get<DynamicCurrencyInventoryUpdatedSignal>(), OnInventoryUpdated)
            .On(SignalBus.Get<CaveScreenOpenedSignal>(), data.Id, _ => OnScreenOpened());
    }

    public override void OnClickOnline()
    {
        if (_pendingPopupAction)
            return;
        // Held until the screen opens, the pop-up closes or the timer below runs out, whichever is
        // first.
        _pendingPopupAction = true;

        // A page that can't be loaded reports neither that it has opened nor that it has closed.
        Tween.Call(SecondsUntilNextTry, () => _pendingPopupAction = false).Of(this);
        base.OnClickOnline();
    }

    public override void OnClickOffline()
    {
        base.OnClickOffline();
        SignalBus.Get<CaveOfflineMessageImpressionSignal>().Invoke(IconData.Id, new(CaveConst.OfflineSourceBadge));
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        // The icon can be enabled before Initialize, when it isn't known yet whether the cave has
        // been seen.
        if (_caveViewData != null)
            ShowRedMark();
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        _subscriptions.Clear();
        if (CurrencyText.Exists())
            Tweens.Kill(CurrencyText);
    }

    // What the icon has shown no longer waits to be shown.
    protected override void OnAccumulated(string id, int amount)
    {
        base.OnAccumulated(id, amount);
        if (_caveViewData?.CaveCurencyName is { } currency)
            SignalBus.Get<DynamicCurrencyCollectedSignal>().Invoke(new(currency, amount));
    }

    private void OnPopupClosed()
    {
        _pendingPopupAction = false;
        ShowCurrency();
    }

    private void OnScreenOpened()
    {
        (_pendingPopupAction, _hasSeenPopup) = (false, true);
        // Written back to the view data as well, so that a later Initialize with the same data
        // doesn't bring the mark back.
        _caveViewData?.HasSeenPopup = true;
        ShowRedMark();
    }

    private void OnInventoryUpdated(DynamicInventoryUpdatedPayload payload)
    {
        // This signal is subscribed to without an event id, so other currencies are sorted out by
        // name.
        if (payload.CurrencyName == _caveViewData?.CaveCurencyName)
            CountUp().Forget(CaveConst.LogTag);
    }

    private async Task CountUp()
    {
        // The counter has to be visible before it counts. The text can be destroyed during the
        // wait, hence the check after it.
        await ShowInventory();
        if (!CurrencyText.Exists())
            return;
        Tweens.Kill(CurrencyText);
        // From 3 to 8 takes 0.4 seconds. If the amount becomes 10 while 6 is shown, the running
        // count is killed and a new one goes from 6 to 10.
        Tween.To(_displayedAmount, Amount, CountSeconds, Write).Of(CurrencyText);
    }

    private void ShowCurrency()
    {
        // A count still running would write over the amount set below.
        if (CurrencyText.Exists())
            Tweens.Kill(CurrencyText);
        Write(Amount);
        ShowInventory().Forget(CaveConst.LogTag);
    }

    private Task ShowInventory()
    {
        var isVisible = Amount >= 1;
        // Plays only when the amount crosses between none and some: 0 to 1 shows, 1 to 5 does
        // nothing, 5 to 0 hides.
        if (_isInventoryVisible == isVisible)
            return Task.CompletedTask;
        // Set before the scenario has played, so that a call in the meantime doesn't start it
        // again.
        _isInventoryVisible = isVisible;
        return (isVisible ? ShowInventoryScenario : HideInventoryScenario).ExecuteCommandsSafe();
    }

    private void Write(int amount)
    {
        _displayedAmount = amount;
        CurrencyText?.SetNonLocalizedText(Localisation.Number(amount));
    }

    private void ShowRedMark() => RedMarkIndicator?.Active = !_hasSeenPopup;
}
