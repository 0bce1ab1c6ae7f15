using Oravine.Game.Base.Network;
using Oravine.Game.Economy.Rewards;

namespace Oravine.Game.Events.SeasonPass;

/// <summary>Answers every question about a pass's missions, points, vault and end. Incomplete data give -1, none or false.</summary>
public static class QiroPassUtils
{
    private const int Unknown = -1;

    /// <summary>The mission that the player is on; the last one for an index beyond the list.</summary>
    public static QiroPassMission? GetCurrentMission(this QiroPassLiveOpData? data) =>
        data?.State is { } state && data.Config?.Missions is { Count: > 0 } missions ? missions[Math.Clamp(state.MissionIndex, 0, missions.Count - 1)] : null;

    public static int GetNumberOfRegularMissions(this QiroPassLiveOpData? data) => data?.Config?.Missions?.Count(mission => !mission.IsBonusVault) ?? Unknown;

    public static int GetNumberOfVaultMissions(this QiroPassLiveOpData? data) => data?.Config?.Missions?.Count(mission => mission.IsBonusVault) ?? Unknown;

    /// <summary>Negative once the target is passed.</summary>
    public static int GetRequiredPointsForMissionComplete(this QiroPassLiveOpData? data, int missionIndex) =>
        data.GetMission(missionIndex) is { } mission ? mission.TargetPoint - (data!.State?.CurrentAmount ?? 0) : Unknown;

    /// <summary>At most the vault's first mission.</summary>
    public static int GetMissionIndex(this QiroPassLiveOpData? data) => data is { State: { } state, Config: not null, Settings: { } settings }
        ? Math.Min(state.MissionIndex, settings.VaultFirstMissionIndex)
        : Unknown;

    /// <summary>1 in the vault's part, else 0.</summary>
    public static int GetLastMissionInd(this QiroPassLiveOpData? data) => data is { State: not null, Config: not null }
        ? data.GetCurrentMission() is { IsBonusVault: true } ? 1 : 0
        : Unknown;

    /// <summary>What is missing to the end of the ordinary missions.</summary>
    public static int GetRequiredPointsForEventComplete(this QiroPassLiveOpData? data) =>
        Math.Max(0, data.GetMissionPointsTarget((data?.Settings?.VaultFirstMissionIndex ?? 0) - 1) - (data?.State?.CurrentAmount ?? 0));

    public static int GetMissionPointsTarget(this QiroPassLiveOpData? data, int missionIndex) => data.GetMission(missionIndex)?.TargetPoint ?? Unknown;

    /// <summary>What points are given for.</summary>
    public static string GetActionType(this QiroPassLiveOpData? data) => "level";

    /// <summary>The number of rewards up to the current mission.</summary>
    public static int GetEligibleRewards(this QiroPassLiveOpData? data, bool isPurchased) => data?.Config?.Missions?
        .Where(mission => !mission.IsBonusVault && mission.MissionIndex <= data.State?.MissionIndex)
        .Sum(mission => (mission.FreeRewards?.Rewards.Count ?? 0) + (isPurchased ? mission.PaidRewards?.Rewards.Count ?? 0 : 0)) ?? Unknown;

    /// <summary>The points inside the current mission.</summary>
    public static int GetCurrentMissionProgress(this QiroPassLiveOpData? data) =>
        data?.State is { } state && data.GetMission(state.MissionIndex) is { } mission ? state.CurrentAmount - mission.StartPoint : Unknown;

    public static bool HasPerks(this QiroPassLiveOpData? data) => data?.Settings?.Perks is { Count: > 0 };

    public static bool HasReward(this QiroPassLiveOpData? data, int missionIndex, bool toGetPaidRewards) =>
        (toGetPaidRewards ? data.GetPaidRewardsForMissionIndex(missionIndex) : data.GetFreeRewardsForMissionIndex(missionIndex)) != null;

    public static GenericRewardsData? GetFreeRewardsForMissionIndex(this QiroPassLiveOpData? data, int missionIndex) => data.GetMission(missionIndex)?.FreeRewards;

    public static GenericRewardsData? GetPaidRewardsForMissionIndex(this QiroPassLiveOpData? data, int missionIndex) => data.GetMission(missionIndex)?.PaidRewards;

    /// <summary>The coins that the completed missions have put into the vault.</summary>
    public static int GetAccumulatedBonusVault(this QiroPassLiveOpData? data)
    {
        if (data.GetCurrentMission() is not { } current)
            return 0;
        var last = data!.State!.CurrentAmount < current.TargetPoint ? current.MissionIndex - 1 : current.MissionIndex;
        return data.Config!.Missions!.Where(mission => mission.IsBonusVault && mission.MissionIndex <= last).Sum(mission => mission.BonusVaultPoints);
    }

    /// <summary>The vault's part included.</summary>
    public static bool IsQiroPassCompleted(this QiroPassLiveOpData? data) =>
        data is { State: { } state, Config.Missions: [.., var last] } && state.CurrentAmount >= last.TargetPoint;

    public static bool IsPartialBonusVaultCollectionAllowed(this QiroPassLiveOpData? data) => data?.Settings?.AllowPartialVaultCollection == true;

    /// <summary>Whether a buyer gets something out of the vault at the end.</summary>
    public static bool IsBonusVaultOpen(this QiroPassLiveOpData? data) =>
        data.GetAccumulatedBonusVault() != 0 && (data.IsQiroPassCompleted() || data.IsPartialBonusVaultCollectionAllowed());

    /// <summary>Until then the pass's rewards can be claimed.</summary>
    public static long GetRewardsTtl(this QiroPassLiveOpData data) => data.EndDate + (data.Settings?.RewardsExpirationDays ?? 0) * TimeSpan.MillisecondsPerDay;

    public static bool IsEventEnded(this QiroPassLiveOpData? data, ITimeProvider time) => data != null && time.ServerTimeInMilliseconds >= data.EndDate;

    public static bool IsInPendingRewardsPeriod(this QiroPassLiveOpData? data, ITimeProvider time) =>
        data.IsEventEnded(time) && time.ServerTimeInMilliseconds <= data!.GetRewardsTtl();

    private static QiroPassMission? GetMission(this QiroPassLiveOpData? data, int missionIndex) => data?.Config?.Missions?.ElementAtOrDefault(missionIndex);
}
