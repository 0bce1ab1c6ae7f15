using Newtonsoft.Json;
using Oravine.Game.Base.Configuration.States;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.LiveOps;

namespace Oravine.Game.Home.Social.InviteFriends.Data;

/// <summary>What either of the feature's events brings.</summary>
public interface IInviteFriendsData : ILiveOpData
{
    string EventType { get; }
}

/// <summary>The head of both. Dates are the server's, in Unix milliseconds.</summary>
public abstract class InviteFriendsEventData : IInviteFriendsData
{
    public long StartDate { get; set; }

    public long EndDate { get; set; }

    public string? Status { get; set; }

    public int? Priority { get; set; }

    public string EventId { get; set; } = "";

    public string EventType { get; set; } = "";

    public string? EventSubType { get; set; }

    public LiveOpThemeData? Theme { get; set; }

    public List<LiveOpTriggerData>? DisplayTriggers { get; set; }
}

/// <summary>The event that always runs, and carries the whole feature.</summary>
public sealed class PermanentInviteFriendsLiveOpData : InviteFriendsEventData
{
    [JsonProperty("Invite")] public InviteFriendsInfo? InviteFriendsInfo { get; set; }
}

/// <summary>The event that adds rewards for a while, and may replace the look and the triggers.</summary>
public sealed class InviteFriendsLiveOpData : InviteFriendsEventData
{
    [JsonProperty("invite")] public BonusInviteFriendsInfo? BonusInviteFriendsInfo { get; set; }
}

/// <summary>The player's link, progress and missions.</summary>
/// <param name="UnlockLevel">From which level on players may invite.</param>
/// <param name="FbConfig">The reward for each friend who has connected an account.</param>
/// <param name="InviteeChallenge">None for a player whom nobody has invited.</param>
/// <param name="InviteeGoalLevel">The level that an invited friend must pass to count.</param>
/// <param name="GoalLevel">The level that the player must pass for the friend who has invited them.</param>
public sealed record InviteFriendsInfo(
    string? InviteUrl,
    Progress? Progress,
    int UnlockLevel,
    List<Mission>? Missions,
    [property: JsonProperty("fbInviteeConfig")] FbConfig? FbConfig,
    InviteeChallenge? InviteeChallenge,
    int InviteeGoalLevel,
    int? GoalLevel);

/// <summary>How far the player's invitations have come, as the backend knows it.</summary>
/// <param name="Points">What the player has seen already.</param>
/// <param name="PendingPoints">What is still to be shown, as are the two lists of friends.</param>
public sealed record Progress(
    int Points = 0, int PendingPoints = 0, List<string>? PendingInvitees = null, List<string>? PendingFbConnections = null, bool ChallengeRewardsClaimed = false);

/// <param name="Points">The total at which the mission is complete.</param>
public sealed record Mission(int MissionIndex, int Points, GenericRewardsData? Rewards);

public sealed record FbConfig(GenericRewardsData? Rewards);

/// <summary>What an invited player may win.</summary>
/// <param name="ShowLevel">From which level on the player is told of it.</param>
public sealed record InviteeChallenge(int ShowLevel, int ChallengeLevel, GenericRewardsData? Rewards);

/// <param name="RepeatLastMissions">How many of the last ones go round again for the missions beyond the list.</param>
public sealed record BonusInviteFriendsInfo(BonusMission[]? BonusMissions, int RepeatLastMissions);

public sealed record BonusMission(int MissionIndex, GenericRewardsData? Rewards);

/// <summary>What the activation of the permanent event brings.</summary>
public sealed record PermanentInviteFriendsLiveOpActivationData(InviteFriendsInfo? InviteFriendsInfo);

/// <summary>What the activation of the bonus event brings.</summary>
public sealed record InviteFriendsBonusLiveOpActivationData(BonusInviteFriendsInfo? BonusInviteFriendsInfo);

/// <summary>The backend's state of the player's invitations.</summary>
public sealed class InviteFriendsServerStateData : ServerStateData
{
    [JsonProperty("Invite")] public InviteFriendsInfo? InviteFriendsInfo;
}
