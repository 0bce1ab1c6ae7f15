using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Kits.Triggers;
using Oravine.Game.LiveOps;
using Oravine.Game.LiveOps.Fetching;

namespace Oravine.Game.Events.MiniGames.Showing;

/// <inheritdoc cref="IMiniGameTriggerController"/>
public sealed class MiniGameTriggerController(
    IMiniGameLiveOpController liveOpController, IMiniGameLiveOpAssetController assetController, IMiniGameTutorialController tutorialController,
    IActionSequencerService actionSequencerService, ITriggersBus triggersBus) : IMiniGameTriggerController, ITriggerListener
{
    private const string BadgeClicked = "BadgeClicked";

    private readonly Subscriptions _subscriptions = new();
    private MiniGameLiveOpData _liveOpData = new();
    private IMiniGameCurrencyController _currencyController = null!;
    private SequenceKind _sequenceKind;
    private bool _isSubscribed;
    private bool _enable;

    private int Priority => _liveOpData.Priority ?? 0;

    private string Id => _liveOpData.EventId;

    private string SubType => _liveOpData.EventSubType ?? "";

    public void Initialize(MiniGameLiveOpData liveOpData, IMiniGameCurrencyController currencyController)
    {
        (_liveOpData, _currencyController, _enable) = (liveOpData, currencyController, true);
        if (_isSubscribed)
            return;
        (_isSubscribed, _sequenceKind) = (true, liveOpData.SequenceKind);
        triggersBus.Listen(this, (liveOpData.DisplayTriggers ?? []).Select(trigger => trigger.Trigger ?? ""));
        _subscriptions
            .On(SignalBus.Get<MiniGameBadgeClickedSignal>(), Id, () => OnShowAsked(BadgeClicked))
            .On(SignalBus.Get<MiniGameShowPopupSignal>(), Id, OnShowAsked)
            .On(SignalBus.Get<MiniGameCurrencyAddedSignal>(), Id, OnCurrencyAdded)
            .On(SignalBus.Get<PushedLiveOpShowDataFetchedSignal>(), Id, OnPushedShow);
    }

    public void Deinitialize()
    {
        _enable = false;
        triggersBus.UnListen(this);
        _subscriptions.Clear();
    }

    public void OnTriggerInvoked(string triggerName)
    {
        if (!_enable || tutorialController.ShouldShowTutorial || assetController.IsPopupOpen(LiveOpConst.Popup)
            || _liveOpData.DisplayTriggers?.Find(listed => listed.Trigger == triggerName) is not { } trigger)
            return;
        actionSequencerService.AddAction(_sequenceKind, new MiniGamePopupFrequencyGameAction(
            SubType, $"{Id}_{triggerName}", CreateShow(triggerName), trigger.Frequency, trigger.FirstRun, trigger.Capping, Priority));
    }

    private MiniGamePopupGameAction CreateShow(string? impressionSource) => new(Priority, impressionSource, liveOpController, assetController);

    private void OnShowAsked(string impressionSource)
    {
        if (!assetController.IsPopupOpen(LiveOpConst.Popup))
            actionSequencerService.AddAction(_sequenceKind, CreateShow(impressionSource));
    }

    private void OnPushedShow(PushedLiveOpShowPayload payload)
    {
        if (!tutorialController.ShouldShowTutorial)
            actionSequencerService.AddAction(payload.SequenceKind, CreateShow(payload.Reason));
    }

    private void OnCurrencyAdded(MiniGameCurrencyAddedPayload added)
    {
        if (added.UseQueue)
            actionSequencerService.AddAction(SequenceKind.Lobby, new MiniGameBadgeGameAction(Id, Priority, SubType, _currencyController, liveOpController));
    }
}
