/*
 * Leads a mini-game event from its first data to its payment. Initialize sets up the parts,
 * preloads and shows the icon; GetViewData feeds the popup; HandlePopupClose decides whether play
 * goes on; HandleEndEvent pays, and Deinitialize takes everything down. IsEventEnded is set by the
 * end of the event and not reset, so one controller serves one run. Code that waits has to check
 * it again afterwards, because the end can come during the wait.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Events.MiniGames.Showing;
using Oravine.Game.Interface.Widgets.Icons;

namespace Oravine.Game.Events.MiniGames.LiveOp;

/// <inheritdoc cref="IMiniGameLiveOpController"/>
public sealed partial class MiniGameLiveOpController : IMiniGameLiveOpController
{
    private readonly IMiniGameLiveOpAssetController _assetController;
    private readonly IMiniGameIconTransitionCoordinator _iconTransitionCoordinator;
    private readonly ILogger _logger;
    private readonly Subscriptions _subscriptions = new();

    /// <summary>
    /// Null until a strategy has accepted the data. It survives Deinitialize.
    /// </summary>
    private MiniGameLiveOpData? _liveOpData;
    private BindableProperty<TimeSpan>? _timeLeft;
    private IconView? _iconView;
    private bool _isSubscribedToCurrencyCollection;
    /// <summary>
    /// Set by HideIcon and not reset. It tells a ShowIcon still under way that its icon is no
    /// longer wanted.
    /// </summary>
    private bool _isIconHidden;

    public MiniGameLiveOpController(
        IMiniGameLiveOpAssetController assetController, IMiniGameStrategyFactory strategyFactory, IMiniGameRewardsControllerFactory rewardsControllerFactory,
        IMiniGameAnalyticsControllerFactory analyticsControllerFactory, IMiniGameCurrencyControllerFactory currencyControllerFactory,
        IMiniGameStagesControllerFactory miniGameStagesControllerFactory, IMiniGamesBalanceData balanceData,
        IMiniGameIconTransitionCoordinator iconTransitionCoordinator, ILogger logger, Container container)
    {
        (_assetController, _balanceData, _iconTransitionCoordinator, _logger) = (assetController, balanceData, iconTransitionCoordinator, logger);
        (_strategyFactory, _rewardsControllerFactory, _miniGameStagesControllerFactory) = (strategyFactory, rewardsControllerFactory, miniGameStagesControllerFactory);
        (_analyticsControllerFactory, _currencyControllerFactory) = (analyticsControllerFactory, currencyControllerFactory);
        // The tutorial is made first because the trigger controller takes it.
        _tutorialController = container.Create<MiniGameTutorialController>();
        _triggerController = container.Create<MiniGameTriggerController>(this, assetController, _tutorialController);
    }

    public bool IsCompletedAllStages => _stagesController?.IsCompletedAllStages == true;

    public bool IsEventEnded { get; private set; }

    public bool ShouldHideIconImmediately => _miniGameStrategy?.ShouldHideIconImmediately == true;

    /// <summary>
    /// A tutorial that has to be shown holds back other automatic popups until it has been seen.
    /// Without such a tutorial only the end of the event does.
    /// </summary>
    public bool CanShowHostedAutoPopup => !IsEventEnded && (_tutorialController is not { ShouldShowTutorial: true } tutorial || tutorial.IsFtueSeen());

    private bool ShouldStayActiveAfterCompletion => _miniGameStrategy?.ShouldStayActiveAfterCompletion == true;

    /// <summary>
    /// Finished stages end play, unless the strategy wants to stay active after them.
    /// </summary>
    private bool IsPlayable => !IsCompletedAllStages || ShouldStayActiveAfterCompletion;

    public async Task<bool> Initialize(MiniGameLiveOpData liveOpData, BindableProperty<TimeSpan> timeLeft)
    {
        if (!TryInitializeData(liveOpData))
            return false;
        // An event seen again after its end, or with its stages done, is paid here and not shown.
        // False then makes MiniGameLiveOp end it, and EndAsync may call HandleEndEvent a second
        // time.
        if (!IsPlayable || timeLeft.Value <= TimeSpan.Zero)
        {
            await HandleEndEvent(liveOpData);
            return false;
        }

        if (!await _miniGameStrategy!.TryPreloadAssets())
        {
            // Without its assets the game cannot be shown. This marks the event as ended, so later
            // data is refused, but pays nothing.
            StopTriggers();
            return false;
        }

        if (liveOpData.IsFirstActivation)
            SignalBus.Get<MiniGameStageStartedSignal>().Invoke(liveOpData.EventId);
        _timeLeft = timeLeft;
        // The event before this one in the chain may still be hiding its icon, and two icons would
        // otherwise be seen at once.
        await _iconTransitionCoordinator.WaitForPendingHideAsync(liveOpData);
        return await ShowIcon(liveOpData);
    }

    public MiniGamePopupViewData? GetViewData()
    {
        // The parts are missing before the data is accepted and after Deinitialize, so a popup
        // asked for at such a time gets null. Without a clock a new one is given, which stands at
        // zero.
        if (_stagesController != null && _currencyController != null && _miniGameStrategy != null && _tutorialController != null)
            return new(_liveOpData!.EventId, _stagesController, _currencyController, _miniGameStrategy, _timeLeft ?? new(), _tutorialController);
        _logger.Error("Failed to get view data, controllers are not initialized", MiniGameUtils.LogTag);
        return null;
    }

    public Task HandlePopupClose()
    {
        if (_liveOpData is not { } data)
            return Task.CompletedTask;
        // There are three cases. When time is up, all that is owed is paid; while the game is
        // playable, only the rewards are claimed and it goes on; when the stages are done, the
        // event is paid and ended early. A clock that is not set yet does not count as run out.
        if (_timeLeft?.Value <= TimeSpan.Zero)
            return HandleEndEvent(data);
        if (IsPlayable)
            return _rewardsController?.ClaimRewards() ?? Task.CompletedTask;

        // The payment starts before the signal, because the signal makes MiniGameLiveOp end the
        // event, and that can drop the parts. By its first wait HandleEndEvent has already taken
        // hold of those it needs.
        var ending = HandleEndEvent(data);
        SignalBus.Get<EndMiniGameLiveOpSignal>().Invoke(data.EventId);
        return ending;
    }

    /// <summary>
    /// The result tells the caller whether the event is settled and may be deactivated: true after
    /// paying or if there is no stored state, false if a state exists but its data could not be
    /// used.
    /// </summary>
    public async Task<bool> HandleEndEvent(MiniGameLiveOpData liveOpData)
    {
        // The lean way is taken when the event was not set up here, or when its parts have been
        // dropped since.
        if ((_liveOpData == null || _rewardsController == null) && !TryLeanInitializeForClaim(liveOpData))
        {
            StopTriggers();

            // What was never played here owes nothing.
            return _balanceData.GetState(liveOpData.EventId) == null;
        }

        PrepareForEndEvent();
        StopTriggers();

        // The event may be taken apart while the player still looks at the rewards.
        var (rewards, stages) = (_rewardsController!, _stagesController!);
        // Stage rewards still pending are collected first, if the game wants that, and then
        // whatever else is unclaimed.
        if (rewards.ShouldClaimStageRewards)
            await stages.CollectPendingRewards();
        await rewards.ClaimUnclaimedRewards();
        return true;
    }

    public void HideIcon(MiniGameLiveOpData liveOpData)
    {
        // Set before the hiding begins, so that an icon still being shown is given up. The hide
        // task is recorded for the next event of the chain to wait on.
        _isIconHidden = true;
        _iconTransitionCoordinator.RecordHideTask(liveOpData, _assetController.HideIcon(liveOpData.EventId));
    }

    public void Deinitialize()
    {
        // Set first, so that whatever is still waiting stops at its next check. If no data was
        // accepted, no icon was shown and there is none to hide.
        IsEventEnded = true;
        _subscriptions.Clear();
        _isSubscribedToCurrencyCollection = false;
        _iconView = null;
        DropParts();
        if (_liveOpData is { } data)
            HideIcon(data);
    }

    private async Task<bool> ShowIcon(MiniGameLiveOpData liveOpData)
    {
        // Each of the waits may have seen the end of the event.
        if (IsEventEnded)
            return false;
        var icon = await _assetController.ShowIcon(GetIconData(liveOpData));
        // The icon may arrive after the event has ended or been hidden. It is then not kept, and
        // no tutorial starts on it.
        if (IsEventEnded || _isIconHidden)
            return false;
        if (icon == null)
        {
            _logger.Error("Failed to show icon", MiniGameUtils.LogTag);
            return false;
        }

        _iconView = icon;
        _tutorialController!.ShowTutorial();
        return true;
    }

    /// <summary>
    /// Needs the strategy, the stages and the clock, so Initialize sets _timeLeft before it shows
    /// the icon. A missing priority counts as 0.
    /// </summary>
    private MiniGameIconViewData GetIconData(MiniGameLiveOpData liveOpData)
    {
        var viewData = _miniGameStrategy!.GetViewData();
        return new()
        {
            Id = liveOpData.EventId, Priority = liveOpData.Priority ?? 0, TimeLeft = _timeLeft!, StageIndex = _stagesController!.StageIndex,
            MiniGameViewData = viewData, IsFirstActivation = liveOpData.IsFirstActivation, ContainerType = viewData.IconContainerType,
        };
    }

    private void StopTriggers()
    {
        // The flag goes with the triggers: TryInitializeData would otherwise try to give data to a
        // trigger controller that is gone.
        IsEventEnded = true;
        _triggerController?.Deinitialize();
        _triggerController = null;
    }

    private void OnCurrencyCollection(MiniGameCurrencyCollectionPayload collection)
    {
        // Without an icon nobody shows it arriving.
        if (_iconView.Exists())
            return;
        // With an icon on screen this is skipped. Without one, the amount is reported as collected
        // at once, and a second time under the dynamic currency's name if the game has one.
        SignalBus.Get<MiniGameCurrencyCollectedSignal>().Invoke(_liveOpData!.EventId, new(collection.Amount));
        if (_currencyController?.DynamicCurrencyName is { Length: > 0 } currency)
            SignalBus.Get<DynamicCurrencyCollectedSignal>().Invoke(new(currency, collection.Amount));
    }
}
