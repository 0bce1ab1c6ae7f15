/*
 * Turns mini-game signals into metrics: Listen ties each signal to a factory for a MiniGameMetric,
 * and the inherited Count and Send take it from there. A failed activation is sent under the same
 * name as a successful one, event_activated, and only the status dimension tells them apart. The
 * two activation subscriptions are held here and cleared in DeinitializeAsync.
 */
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Economy.Rewards;

namespace Oravine.Game.Events.MiniGames.Reports;

/// <summary>Counts what all mini-games have.</summary>
public sealed class MiniGameMetricsService(IMetricsReporter metricsReporter, ILogger logger) : MiniGameMetrics(metricsReporter, logger)
{
    private readonly Subscriptions _subscriptions = new();

    public override Task DeinitializeAsync()
    {
        _subscriptions.Clear();
        return base.DeinitializeAsync();
    }

    protected override void Listen()
    {
        _subscriptions
            .On(SignalBus.Get<MiniGameActivatedSignal>(), OnMiniGameActivated)
            .On(SignalBus.Get<MiniGameActivatedFailedSignal>(), OnMiniGameActivatedFailed);
        Count<MiniGameEndedSignal>("OnMiniGameEnded", () => new("event_deactivated"));
        Count<MiniGameBadgeShownSignal>("OnMiniGameBadgeShown", () => new("badge_in"));
        Count<MiniGameBadgeClickedSignal>("OnMiniGameBadgeClicked", () => new("badge_clicked"));
        // The value is one less than the index in the payload: a StageIndex of 3 is sent as 2.
        Count<MiniGameStageCompletedSignal, MiniGameStageCompletedPayload>("OnMiniGameStageCompleted", stage => new("stage_completed") { Value = stage.StageIndex - 1 });
        Count<MiniGamePopupClickedSignal, MiniGamePopupClickedPayload>("OnMiniGamePopupClicked", clicked => new(clicked.ButtonType));
        Count<MiniGameResourceClaimed, MiniGameEngineAnalyticsPayload>("OnMergeGameResourcesGranted", DescribeResource);
    }

    private static MiniGameMetric DescribeResource(MiniGameEngineAnalyticsPayload board)
    {
        // A claim without a payload or rewards throws here. The list must also hold at least one
        // entry, since index 0 is read next.
        var rewards = board.ElementAnalyticsPayload?.ItemRewards ?? throw new InvalidDataException("The claimed resource has no rewards");
        var first = RewardsUtil.CreateGiftDataFromGenericReward((GenericRewardData)rewards.Rewards[0]);
        // The amount is asked of the whole bundle, but the resource name comes from its first
        // reward alone.
        return new("resource_granted", new("amount", Text(MiniGameUtils.GetRewardsAmount(rewards))), new("resource", GiftUtil.ConvertGiftDataToAnalyticsTypeString(first, out _)));
    }

    private void OnMiniGameActivated(MiniGameLiveOpData data) =>
        Send(nameof(OnMiniGameActivated), data.EventId, () => new("event_activated", new MetricDimension("status", "OK")));

    /// <summary>
    /// The reason is added only when there is an error text; a null or empty one leaves the status
    /// alone.
    /// </summary>
    private void OnMiniGameActivatedFailed(MiniGameActivatedFailedPayload failure) => Send(nameof(OnMiniGameActivatedFailed), failure.EventId, () =>
        new("event_activated", [new("status", "ERROR"), .. string.IsNullOrEmpty(failure.Error) ? Array.Empty<MetricDimension>() : [new("reason", failure.Error)]]));
}
