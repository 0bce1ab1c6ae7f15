using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Home.Social.InviteFriends.Data;

namespace Oravine.Game.Home.Social.InviteFriends.Popup;

/// <summary>What the main pop-up tells.</summary>
/// <param name="Missions">The missions that were not shown as complete; the last is the one in progress.</param>
/// <param name="InitializeMission">The mission that the bar begins with.</param>
/// <param name="StartDate">The dates are those of the bonus event, if one runs.</param>
public sealed record InviteFriendsMainPopupData(
    int Points,
    int PendingPoints,
    IReadOnlyList<string> PendingInvitees,
    IReadOnlyList<string> FbConnections,
    IReadOnlyList<PermanentAndBonusPairedData> Missions,
    PermanentAndBonusPairedData? InitializeMission,
    GenericRewardsData? FacebookRewardsData,
    string? SharingUrl,
    RequestFrom RequestFrom,
    string? ImpressionSource,
    string PermanentEventId,
    long? StartDate,
    long? EndDate,
    string? AnalyticEventId,
    int InviteeGoalLevel)
{
    public int Total => Points + PendingPoints;

    /// <summary>What this opening shows as complete.</summary>
    public IEnumerable<PermanentAndBonusPairedData> CompletedMissions => Missions.Where(mission => mission.Points <= Total);

    /// <summary>Without the player's link, for every pop-up's data are logged.</summary>
    public override string ToString() => $"{nameof(InviteFriendsMainPopupData)} {{ {ImpressionSource}, {Points} + {PendingPoints} points }}";
}

/// <summary>What an invited player is told: the goal, or that it is reached.</summary>
public sealed record InviteFriendsWelcomeChallengeViewData(GenericRewardsData Rewards, int ChallengeLevel, bool CanClaimRewards, string EventId);
