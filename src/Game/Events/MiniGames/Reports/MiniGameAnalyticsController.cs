using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Events.MiniGames.Tutorials;

namespace Oravine.Game.Events.MiniGames.Reports;

/// <summary>Makes a report of each signal of one event: what is known of the event, the occasion, and the game's own share.</summary>
public sealed partial class MiniGameAnalyticsController(
    IMiniGameAnalyticsService analyticsService, IMiniGamesBalanceData balanceData, ITimeProvider timeProvider, ILogger logger) : IMiniGameAnalyticsController
{
    private readonly Subscriptions _subscriptions = new();
    private IMiniGameStagesController? _stagesController;
    private IMiniGameStrategy? _miniGameStrategy;
    private MiniGameLiveOpData _data = new();
    private bool _isSubscribed;

    private List<MiniGameStageConfig>? Stages => _data.Config?.GeneralSettings?.Stages;

    // When all are done, reports still name the last one.
    private int StageIndex => Math.Min(_stagesController?.StageIndex ?? 0, Math.Max(0, (Stages?.Count ?? 1) - 1));

    private bool IsMergeGame => MiniGameUtils.IsMergeGame(_data.EventSubType);

    private bool IsChainOrReveal => MiniGameUtils.IsMergeChainOrBoardReveal(_data.EventSubType);

    public void Initialize(MiniGameLiveOpData liveOpData, IMiniGameStagesController stagesController, IMiniGameStrategy miniGameStrategy)
    {
        (_data, _stagesController, _miniGameStrategy) = (liveOpData, stagesController, miniGameStrategy);
        if (_isSubscribed)
            return;
        _isSubscribed = true;
        ListenToEvent(liveOpData.EventId);
        ListenToBoard(liveOpData.EventId);
    }

    public void Deinitialize() => _subscriptions.Clear();

    public void AddMiniGameSpecificAnalytics(Dictionary<string, object?> dictionary, string eventName) => _miniGameStrategy?.AddMiniGameAnalytics(dictionary, eventName);

    private void ListenToEvent(string id) => _subscriptions
        .On(SignalBus.Get<MiniGameBadgeShownSignal>(), id, () => Report("OnMiniGameBadgeShown", MiniGameConst.BadgeInEventName))
        .On(SignalBus.Get<MiniGameBadgeClickedSignal>(), id, () => Report("OnMiniGameBadgeClicked", MiniGameConst.BadgeClickedEventName))
        .On(SignalBus.Get<MiniGamePopupShownSignal>(), id, OnMiniGamePopupShown)
        .On(SignalBus.Get<MiniGamePopupClosedSignal>(), id, OnMiniGamePopupClosed)
        .On(SignalBus.Get<MiniGamePopupClickedSignal>(), id, OnMiniGamePopupClicked)
        .On(SignalBus.Get<MiniGameReportStageCompletedSignal>(), id, () => Report("OnMiniGameMissionCompleted", MiniGameConst.MissionCompletedEventName, AddStageRewards))
        .On(SignalBus.Get<MiniGameStageStartedSignal>(), id, () => Report("ReportMiniGameMissionStarted", MiniGameConst.MissionStartedEventName, AddStageRewards))
        .On(SignalBus.Get<MiniGameEndedSignal>(), id, OnMiniGameEnded)
        .On(SignalBus.Get<MiniGameReportEventSignal>(), id, OnMiniGameReportEvent)
        .On(SignalBus.Get<MiniGameTutorialStepClicked>(), id, step => Report(
            "OnMiniGameTutorialStepClicked", MiniGameConst.TutorialStepClickedEventName, fields => AddStep(fields, step, isNumbered: IsChainOrReveal)))
        .On(SignalBus.Get<MiniGameTutorialStepImpression>(), id, step => Report(
            "OnMiniGameTutorialStepImpression", MiniGameConst.TutorialStepImpressionEventName,
            fields => AddStep(fields, step, isNumbered: _data.EventSubType == MiniGameConst.BoardRevealGameSubtype)));

    private void OnMiniGamePopupShown(MiniGamePopupShownPayload popup) => Report(nameof(OnMiniGamePopupShown), MiniGameConst.SpecialEventDisplayedEventName, fields =>
    {
        AddStageRewards(fields);
        fields["page_name"] = popup.PageName;
        fields["impression_source"] = popup.ImpressionSource;
        if (IsMergeGame)
            fields["source"] = popup.ImpressionSource;
    });

    private void OnMiniGamePopupClosed(MiniGamePopupClosedPayload popup) => Report(nameof(OnMiniGamePopupClosed), MiniGameConst.ClosedPopupEventName, fields =>
    {
        fields["page_name"] = popup.PageName;
        fields["clicked_button"] = popup.ButtonType;
        if (IsMergeGame)
            fields["source"] = popup.ImpressionSource;
    });

    private void OnMiniGamePopupClicked(MiniGamePopupClickedPayload popup) => Report(nameof(OnMiniGamePopupClicked), MiniGameConst.ClickedPopupEventName, fields =>
    {
        AddRewards(fields, IsMergeGame ? popup.Rewards : null);
        fields["page_name"] = popup.PageName;
        fields["impression_source"] = popup.ImpressionSource;
        fields["button_type"] = popup.ButtonType;
        fields["reward_mission"] = popup.StageIndex + 1;
        if (!IsMergeGame)
            return;
        fields["source"] = popup.ImpressionSource;
        fields["clicked_button"] = popup.ButtonType;
        fields["reward_mission"] = (popup.StageIndex ?? 0) + 1;
        AddRewardItems(fields, popup.Rewards, totals => new Dictionary<string, object> { [MiniGameConst.Milestone + popup.RewardIndex] = totals });
    });

    private void OnMiniGameEnded() => Report(nameof(OnMiniGameEnded), MiniGameConst.EndedEventName, _ => { }, fields =>
    {
        Send(MiniGameConst.EndedEventName, fields);
        if (!IsMergeGame)
            return;
        fields["iteration"] = MiniGameUtils.GetIteration(_data.EventId);
        AddCommon(fields);
        Send(MiniGameConst.MergeEventEnded, fields);
    });

    private void OnMiniGameReportEvent(MiniGameReportEventPayload report)
    {
        if (report is { Event.Length: > 0 })
            Report(nameof(OnMiniGameReportEvent), report.Event);
    }

    private void AddStep(Dictionary<string, object?> fields, string step, bool isNumbered)
    {
        if (!isNumbered)
        {
            fields["name"] = TutorialStepNames.Plain(step);
            return;
        }

        var (number, name) = TutorialStepNames.Numbered(step);
        fields["step"] = $"{number}";
        fields["iteration"] = MiniGameUtils.GetIteration(_data.EventId);
        fields["name"] = name;
    }

    private void AddStageRewards(Dictionary<string, object?> fields) => AddRewards(fields, null);

    // What the occasion itself brings counts, not what the stage would pay.
    private void AddRewards(Dictionary<string, object?> fields, GenericRewardsData? ofOccasion) => RewardsUtil.AddRewardsAnalytics(
        fields, MiniGameUtils.IsEmpty(ofOccasion) ? Stages?.ElementAtOrDefault(StageIndex)?.Rewards : ofOccasion, allRewards: true);

    private void AddCommon(Dictionary<string, object?> fields)
    {
        var settings = _data.Config?.GeneralSettings;
        fields["total_missions_count"] = Stages?.Count;
        fields["mini_game_inventory_type"] = settings?.DynamicCurrencyName is { Length: > 0 } name ? name : settings?.CurrencyType;
        fields["liveops_event_name"] = MiniGameUtils.GetAnalyticsEventName(_data);
        if (balanceData.GetState(_data.EventId) is { } state)
        {
            fields["mini_game_inventory"] = state.Currency;
            fields["current_points_in_mission"] = state.Points;
        }

        if (_stagesController is not { } stages)
            return;
        fields["unclaimed_mission_count"] = stages.UnclaimedRewards;
        fields["unclaimed_mission_items"] = string.Join('_', stages.UnclaimedStageIndexes);
        fields["current_mission_index"] = StageIndex + 1;
    }

    private void Report(string handlerName, string eventName, Action<Dictionary<string, object?>>? add = null, Action<Dictionary<string, object?>>? send = null) => Reporting.Try(
        () =>
        {
            var fields = MiniGameUtils.GetLiveOpsAnalytics(_data, timeProvider.ServerTimeInMilliseconds);
            AddCommon(fields);
            add?.Invoke(fields);
            if (send == null)
                Send(eventName, fields);
            else
                send(fields);
        },
        e => logger.Error($"Error reporting {handlerName}. {e}", MiniGameUtils.LogTag));

    private void Send(string eventName, Dictionary<string, object?> fields)
    {
        AddMiniGameSpecificAnalytics(fields, eventName);
        analyticsService.SendEvent(eventName, fields);
    }

    private static void AddRewardItems(Dictionary<string, object?> fields, GenericRewardsData? rewards, Func<AllRewards, object> form)
    {
        if (rewards != null && !MiniGameUtils.IsEmpty(rewards))
            fields["reward_items"] = Json.Write(form(RewardsUtil.GetCalculatedRewards(RewardsUtil.GetAggregatedGiftsFromGenericRewards(rewards))));
    }
}
