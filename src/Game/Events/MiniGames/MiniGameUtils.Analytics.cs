using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Unclaimed;

namespace Oravine.Game.Events.MiniGames;

// What reports say of an event and its rewards. A value here replaces one that the backend has sent under the same name.
public static partial class MiniGameUtils
{
    public static string? GetAnalyticsSubtype(MiniGameLiveOpData? data) => TextOf(data, "sub_type") ?? data?.EventSubType;

    public static string GetAnalyticsEventName(MiniGameLiveOpData data) => TextOf(data, "liveops_event_name")
        ?? (data.EventSubType == MiniGameConst.BingoMergeGameSubtype ? "merge_game_bingo_board" : $"{data.EventType}_{GetAnalyticsSubtype(data)}");

    public static void AddMergeLiveOpAnalytics(MiniGameLiveOpData data, Dictionary<string, object?> extraPayload)
    {
        extraPayload["parent_event_id"] = data.ParentEventId;
        extraPayload["event_id"] = data.EventId;
        extraPayload["end_date"] = data.EndDate;
        extraPayload["start_date"] = data.StartDate;
        extraPayload["time_left"] = Minutes(data.EndDate - new DateTimeOffset(Stage.Clock.UtcNow).ToUnixTimeMilliseconds());

        // A scripted game may have named itself.
        if (data.EventSubType != MiniGameConst.DynamicMiniGameSubtype || !extraPayload.ContainsKey("liveops_event_name"))
            extraPayload["liveops_event_name"] = GetAnalyticsEventName(data);
    }

    public static Dictionary<string, object?> GetLiveOpsAnalytics(MiniGameLiveOpData? data, long serverTimeInMilliseconds)
    {
        if (data == null)
            return [];
        var fields = CopyAnalytics(data);
        fields["event_id"] = data.EventId;
        fields["group_type"] = "live_op";
        fields["type"] = data.EventType;
        fields["sub_type"] = GetAnalyticsSubtype(data);
        fields["start_date"] = data.StartDate;
        fields["end_date"] = data.EndDate;
        fields["theme_id"] = data.Theme?.Id;
        fields["parent_event_id"] = data.ParentEventId;
        fields["reward_expiration_date"] = data.RewardsExpiration;
        fields["state"] = "unlocked";
        fields["time_left"] = Minutes(data.EndDate - serverTimeInMilliseconds);
        fields["duration"] = Minutes(data.EndDate - data.StartDate);
        return fields;
    }

    public static Dictionary<string, object?> CopyAnalytics(MiniGameLiveOpData? data) => data?.Analytics is { } analytics ? new(analytics) : [];

    /// <summary>The report of rewards that a game grants.</summary>
    public static InventoryUpdatePayload GetInventoryUpdatePayload(MiniGameLiveOpData? liveOpData, GenericRewardsData? rewards, string rewardId)
    {
        var payload = InventoryUpdatePayload.CreateInventoryUpdate(InventoryUpdateReason.MiniGame);
        RewardsUtil.AddRewardsAnalytics(payload.ExtraInfo, rewards, allRewards: true);
        payload.AddExtraInfoStreaming("event_id", liveOpData?.EventId);
        payload.AddExtraInfoStreaming("combo", liveOpData?.SubEventIndex);
        payload.AddExtraInfoStreaming("reward_id", rewardId);
        payload.AddExtraInfoStreaming("reason", GetAnalyticsSubtype(liveOpData));
        if (liveOpData?.EventSubType is not (MiniGameConst.DynamicMiniGameSubtype or MiniGameConst.BingoMergeGameSubtype))
            payload.AddExtraInfoStreaming("type", liveOpData?.EventSubType);
        return payload;
    }

    public static UnclaimedRewardsEventData? GetUnclaimedRewardsEventData(MiniGameLiveOpData? data, int stageIndex, IUnclaimedRewardsFilter? filter)
    {
        if (data == null)
            return null;
        var extra = CopyAnalytics(data);
        extra["event_id"] = data.EventId;
        extra["current_mission_index"] = stageIndex + 1;
        extra["impression_source"] = TextOf(data, "pending_rewards_source") ?? "gem_hunt_pending_rewards";
        return new(
            data.EventId, data.EventType ?? "", GetAnalyticsSubtype(data) ?? "", data.RewardsExpiration, GetUnclaimedRewardsEventKeys(data.EventSubType), extra, filter);
    }

    /// <summary>The request to show and grant what the player has not taken.</summary>
    /// <param name="onClaimedCallback">Called when the player has seen it all.</param>
    /// <param name="onRewardsQueued">Called when the rewards are granted.</param>
    public static UnclaimedRewardsPayloadData? GetUnclaimedRewardsPayloadData(
        MiniGameLiveOpData? data, IReadOnlyList<UnclaimedRewardsDataModel> rewards, string rewardId, int stageIndex, Action? onClaimedCallback, Action? onRewardsQueued = null,
        bool claimSilently = false, bool rewardsPreClaimed = false, IUnclaimedRewardsFilter? filter = null)
    {
        if (data == null || GetUnclaimedRewardsEventData(data, stageIndex, filter) is not { } eventData)
            return null;
        AddRewardsAnalytics(eventData, rewards);
        var extra = CopyAnalytics(data);
        extra["event_id"] = data.EventId;
        extra["current_mission_index"] = stageIndex + 1;
        extra["reason"] = GetAnalyticsSubtype(data);
        return new(eventData, InventoryUpdateReason.MiniGame, rewardId, rewards, data.SequenceKind, extra, onClaimedCallback, onRewardsQueued, claimSilently, rewardsPreClaimed);
    }

    public static void AddRewardsAnalytics(UnclaimedRewardsEventData unclaimedRewardsEventData, IReadOnlyList<UnclaimedRewardsDataModel>? rewards)
    {
        if (rewards is { Count: > 0 })
        {
            var all = new GenericRewardsData(RewardsUtil.ExtractGenericRewardData(rewards.Select(model => model.GenericRewardsData)));
            RewardsUtil.AddRewardsAnalytics(unclaimedRewardsEventData.ExtraPayload as IDictionary<string, object?>, all, allRewards: true);
        }
    }

    private static string? TextOf(MiniGameLiveOpData? data, string key) => data?.Analytics?.GetValueOrDefault(key) as string;

    private static int Minutes(long milliseconds) => (int)Math.Clamp(milliseconds / TimeSpan.MillisecondsPerMinute, int.MinValue, int.MaxValue);
}
