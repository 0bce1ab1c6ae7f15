using System.Runtime.CompilerServices;
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.LiveOps.Progress;

namespace Oravine.Game.Events.Progress;

/// <summary>Tells the tooltips of a track's prizes what to report.</summary>
public interface IGenericProgressAnalyticsService
{
    Dictionary<string, object?> GetTooltipAnalyticData(string eventId, int missionIndex);
}

/// <summary>Reports the way along the tracks of missions.</summary>
public sealed class GenericProgressAnalyticsService(
    Lazy<IGenericProgressService> progressService,
    Lazy<IGenericProgressRewardsService> rewardsService,
    ITimeProvider timeProvider,
    ILogger logger,
    IAnalyticsWrapperSender sender,
    IAnalyticsEventDecorator decorator) : AnalyticsServiceBase(sender, decorator), IGenericProgressAnalyticsService, IListener
{
    private const string PopupClicked = "special_event_popup_clicked";

    public void Listen(Subscriptions signals) => signals
        .On(SignalBus.Get<GenericProgressIconShownSignal>(), OnGenericProgressIconShown)
        .On(SignalBus.Get<GenericProgressIconClickedSignal>(), OnGenericProgressIconClicked)
        .On(SignalBus.Get<GenericProgressActivatedSignal>(), OnGenericProgressActivated)
        .On(SignalBus.Get<GenericProgressPopupShownSignal>(), OnGenericProgressPopupShown)
        .On(SignalBus.Get<GenericProgressPopupCloseSignal>(), OnGenericProgressPopupClosed)
        .On(SignalBus.Get<GenericProgressPopupClickedSignal>(), OnGenericProgressPopupClicked)
        .On(SignalBus.Get<GenericProgressAreYouSurePopupShownSignal>(), OnGenericProgressAreYouSurePopupShown)
        .On(SignalBus.Get<GenericProgressMissionCompletedShownSignal>(), OnGenericProgressMissionCompletedShown)
        .On(SignalBus.Get<GenericProgressMissionClaimClickedSignal>(), OnGenericProgressMissionClaimClickedSignal);

    public Dictionary<string, object?> GetTooltipAnalyticData(string eventId, int missionIndex)
    {
        var block = GetGenericProgressAnalytics(eventId) ?? [];
        block["mission_index_clicked"] = missionIndex;
        return block;
    }

    private void OnGenericProgressIconShown(string id) => Send(() => CreateEvent("badge_in").AddParams(GetGenericProgressAnalytics(id)));

    private void OnGenericProgressIconClicked(string id) => Send(() => CreateEvent("badge_clicked").AddParams(GetGenericProgressAnalytics(id)));

    private void OnGenericProgressActivated(string id) => Send(() => CreateEvent("special_event_activated").AddParams(GetGenericProgressAnalytics(id)));

    private void OnGenericProgressPopupShown(GenericProgressPopupShownPayload popup) =>
        Send(() => CreatePopupEvent("special_event_popup_displayed", popup.Id, popup.Impression, popup.PageName));

    private void OnGenericProgressPopupClosed(GenericProgressPopupClosePayload popup) =>
        Send(() => CreatePopupEvent("special_event_popup_closed", popup.Id, popup.Impression, popup.PageName));

    private void OnGenericProgressPopupClicked(GenericProgressPopupClickedPayload click) => Send(() => CreateEvent(PopupClicked)
        .AddParam("source", click.Impression)
        .AddParam("page_name", click.PageName)
        .AddParam("clicked_button", click.ButtonSource)
        .AddParams(GetGenericProgressUnclaimedRewardsAnalytics(click.Id))
        .AddParams(GetGenericProgressAnalytics(click.Id))
        .AddParams(GetGenericProgressRewardsAnalytics(click.Id)));

    private void OnGenericProgressAreYouSurePopupShown(string id) => Send(
        () => CreateEvent("are_you_sure_popup_displayed").AddParams(GetGenericProgressAnalytics(id)).AddParams(GetGenericProgressRewardsAnalytics(id)),
        ErrorTags.Global);

    private void OnGenericProgressMissionCompletedShown(string id, int missionIndex) =>
        Send(() => WithMission(CreateEvent("special_event_mission_completed"), id, missionIndex));

    private void OnGenericProgressMissionClaimClickedSignal(string id, int missionIndex) =>
        Send(() => WithMission(CreateEvent(PopupClicked).AddParam("clicked_button", "claim"), id, missionIndex));

    private void Send(Func<IAnalyticsEvent> create, string tag = GenericProgressConst.GPE, [CallerMemberName] string handler = "") =>
        Reporting.Try(() => create().Send(), e => logger.Error($"Error reporting {handler}. {e}", tag));

    private IAnalyticsEvent CreatePopupEvent(string name, string id, string? impression, string? pageName) => CreateEvent(name)
        .AddParam("source", impression)
        .AddParam("page_name", pageName)
        .AddParams(GetGenericProgressUnclaimedRewardsAnalytics(id))
        .AddParams(GetGenericProgressRewardsAnalytics(id))
        .AddParams(GetGenericProgressAnalytics(id));

    private IAnalyticsEvent WithMission(IAnalyticsEvent analyticsEvent, string id, int missionIndex) => analyticsEvent
        .AddParams(GetGenericProgressAnalytics(id, missionIndex))
        .AddParams(GetMissionGenericProgressRewardsAnalytics(id, missionIndex))
        .AddParams(GetGenericProgressRewardsAnalytics(id, missionIndex));

    /// <summary>Writes into the event's own map, so what is set there stays for its later reports.</summary>
    private Dictionary<string, object?>? GetGenericProgressAnalytics(string eventId, int? missionIndex = null)
    {
        if (progressService.Value.GetData(eventId) is not { State: { } state, Config: { Missions: { } missions } config } data
            || GenericProgressUtility.GetMission(config, missionIndex ?? state.MissionIndex) is not { } mission)
            return null;

        var span = mission.TargetPoint - mission.StartPoint;
        var points = Math.Clamp(state.CurrentAmount - mission.StartPoint, 0, span);
        var block = data.Analytics ?? [];
        block["current_mission_index"] = mission.MissionIndex;
        block["last_mission_ind"] = mission.MissionIndex == missions[^1].MissionIndex ? 1 : 0;
        block["total_missions_count"] = missions.Count;
        block["total_event_points_required"] = missions[^1].TargetPoint;
        block["mission_target"] = span;
        block["initial_items_left"] = state.Extension?.ToObject<GenericProgressLifeData>()?.LifeItem ?? 0;
        block["current_points_in_mission"] = points;
        block["last_checkpoint"] = GenericProgressUtility.GetCheckpointMission(config, mission.MissionIndex)?.MissionIndex ?? 0;
        AddGenericProgressTimeAnalytics(block);
        return block;
    }

    private void AddGenericProgressTimeAnalytics(Dictionary<string, object?> block)
    {
        if (!block.TryGetValue("start_date", out var start) || !block.TryGetValue("end_date", out var end))
            return;
        block["time_left"] = (int)(((long)end! - timeProvider.ServerTimeInMilliseconds) / TimeSpan.MillisecondsPerMinute);
        block["duration"] = (int)(((long)end - (long)start!) / TimeSpan.MillisecondsPerMinute);
    }

    private Dictionary<string, object?> GetGenericProgressUnclaimedRewardsAnalytics(string id)
    {
        var unclaimed = rewardsService.Value.GetUnclaimedMissions(id);
        return new() { ["unclaimed_mission_count"] = unclaimed?.Count, ["unclaimed_mission_items"] = unclaimed == null ? null : Json.Write(unclaimed) };
    }

    private Dictionary<string, object?>? GetGenericProgressRewardsAnalytics(string eventId, int? missionIndex = null)
    {
        if (progressService.Value.GetData(eventId) is not { State: { } state, Config: { Missions: not null } config }
            || GenericProgressUtility.GetMission(config, missionIndex ?? state.MissionIndex) is not { } mission
            || (mission.Rewards ?? mission.LegacyRewards) is not { Rewards.Count: > 0 } bundle)
            return null;

        var block = new Dictionary<string, object?> { ["reward_items"] = Json.Write(new { bundle.Rewards }) };
        RewardsUtil.AddAllRewardParams(block, RewardsUtil.GetAggregatedGiftsFromGenericRewards(bundle));
        return block;
    }

    private Dictionary<string, object?>? GetMissionGenericProgressRewardsAnalytics(string eventId, int missionIndex) =>
        rewardsService.Value.GetMissionRewardsPayloadData(eventId, missionIndex) is [{ } held, ..]
            ? new() { ["reward_id"] = held.RewardId, ["reward_items"] = Json.Write(held.GenericRewardsData) }
            : null;
}

[RootInstaller]
public sealed class GenericProgressAnalyticsInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<GenericProgressAnalyticsService>().AsInterfaces();
        bind.Single<GenericProgressMetricsService>().AsInterfaces();
    }
}
