using Oravine.Game.Economy.Rewards;
using Oravine.Game.LiveOps;

namespace Oravine.Game.Home.Social.InviteFriends.Data;

/// <summary>What both events say together: the bonus event's head where it has one, else the permanent event's.</summary>
public sealed class InviteFriendsCommonData
{
    /// <param name="dataByEventType">The permanent event must be among them.</param>
    public InviteFriendsCommonData(IReadOnlyDictionary<string, IInviteFriendsData> dataByEventType)
    {
        var bonus = dataByEventType.GetValueOrDefault(InviteFriendsConst.LiveOpInviteFriendsEventType) as InviteFriendsLiveOpData;
        var permanent = (PermanentInviteFriendsLiveOpData)dataByEventType[InviteFriendsConst.PermanentInviteFriendsEventType];
        var info = permanent.InviteFriendsInfo ?? throw new NotSupportedException("InviteFriendsInfo is null, it's not supported.");

        (StartDate, EndDate) = bonus == null ? (permanent.StartDate, permanent.EndDate) : (bonus.StartDate, bonus.EndDate);
        Status = bonus?.Status ?? permanent.Status;
        Priority = bonus?.Priority ?? permanent.Priority ?? InviteFriendsConst.DefaultPriority;
        (PermanentEventId, LiveOpEventId) = (permanent.EventId, bonus?.EventId);
        InviteeGoalLevel = info.InviteeGoalLevel;
        EventType = bonus?.EventType ?? permanent.EventType;
        EventSubType = bonus?.EventSubType ?? permanent.EventSubType;
        Theme = bonus?.Theme ?? permanent.Theme;
        DisplayTriggers = bonus?.DisplayTriggers ?? permanent.DisplayTriggers ?? [];
        InviteFriendsMergedInfo = new(info, bonus?.BonusInviteFriendsInfo);
    }

    public long StartDate { get; }

    public long EndDate { get; }

    public string? Status { get; }

    public int Priority { get; }

    public string PermanentEventId { get; }

    /// <summary>The bonus event; none while none runs.</summary>
    public string? LiveOpEventId { get; }

    public int InviteeGoalLevel { get; }

    public string EventType { get; }

    public string? EventSubType { get; }

    public LiveOpThemeData? Theme { get; }

    public IReadOnlyList<LiveOpTriggerData> DisplayTriggers { get; }

    public InviteFriendsMergedInfo InviteFriendsMergedInfo { get; }
}

/// <summary>The permanent event's definition, its missions paired with those of the bonus event.</summary>
public sealed class InviteFriendsMergedInfo(InviteFriendsInfo permanent, BonusInviteFriendsInfo? bonus)
{
    public string? InviteUrl { get; } = permanent.InviteUrl;

    public Progress? Progress { get; } = permanent.Progress;

    public MergedMissionsData MergedMissions { get; } = new(permanent.Missions ?? [], bonus);

    public FbConfig? FbConfig { get; } = permanent.FbConfig;

    public InviteeChallenge? InviteeChallenge { get; } = permanent.InviteeChallenge;

    /// <summary>0 for a player whom nobody has invited.</summary>
    public int? GoalLevel { get; } = permanent.GoalLevel ?? 0;

    public int UnlockLevel { get; } = permanent.UnlockLevel;
}

/// <summary>A mission with what it pays always, and what it pays besides while the bonus event runs.</summary>
public sealed record PermanentAndBonusPairedData(int MissionIndex, int Points, GenericRewardsData? PermanentRewards, GenericRewardsData? BonusRewards = null);

/// <summary>The missions in the permanent event's order.</summary>
public sealed class MergedMissionsData(IReadOnlyList<Mission> missions, BonusInviteFriendsInfo? bonus)
{
    public IReadOnlyList<PermanentAndBonusPairedData> PermanentAndBonusPairedData { get; } =
        [.. missions.Select(mission => new PermanentAndBonusPairedData(mission.MissionIndex, mission.Points, mission.Rewards, BonusOf(mission.MissionIndex, bonus)))];

    private static GenericRewardsData? BonusOf(int missionIndex, BonusInviteFriendsInfo? bonus)
    {
        if (bonus?.BonusMissions is not { } extra)
            return null;
        if (Array.Find(extra, mission => mission.MissionIndex == missionIndex) is { } own)
            return own.Rewards;

        // Beyond the list its last ones go round.
        var repeated = Math.Max(1, bonus.RepeatLastMissions);
        return extra[extra.Length - repeated + (missionIndex - extra.Length - 1) % repeated].Rewards;
    }
}

/// <summary>The backend's progress less what this device has shown already. Each change makes a new one.</summary>
/// <param name="Missions">The missions that the player has not been shown as complete.</param>
public sealed record InviteFriendsAuthoritativeData(
    int Points, int PendingPoints, bool ChallengeRewardClaimed, IReadOnlyList<string> PendingInvitees, IReadOnlyList<string> FbConnections,
    IReadOnlyList<PermanentAndBonusPairedData> Missions);
