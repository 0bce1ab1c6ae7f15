using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Events.Tournaments.Data;
using Oravine.Game.Home.Profile;
using Oravine.Game.LiveOps;
using Oravine.Game.LiveOps.Progress.Steps;

namespace Oravine.Game.Events.Tournaments.ViewData;

/// <summary>One row of a table, one lane of a race.</summary>
/// <param name="IsEgt">A row of the league's tournament, whose points are trophies.</param>
public sealed record LeaderboardEntryModel(string? hUserId, string? name, bool isPlayer, long accumulationPoints, int iconId, int frameIndex, bool IsEgt)
{
    public int rank { get; init; }
    public int winners { get; init; }
    public GenericRewardsData? rewardsData { get; init; }

    /// <summary>The place is kept free for a row that is on its way there.</summary>
    public bool hidden { get; init; }
    public int targetPoint { get; init; }
    public bool ShouldShowTargetPoint { get; init; }
    public LeaderboardUserStatus userState { get; init; }
    public string? SocialAvatarUrl { get; init; }
    public string? AvatarBadgeId { get; init; }
    public string? AvatarIconId { get; init; }
    public string? AvatarFrameId { get; init; }
}

/// <summary>All that a table, a race or a path shows.</summary>
public sealed record TournamentLeaderboardViewData : TournamentPopupBaseViewData
{
    public TournamentLeaderboardViewData(TournamentPopupBaseViewData common) : base(common) { }

    public TournamentViewData? TournamentViewData { get; init; }
    public required TournamentLiveOpModel TournamentLiveOpModel { get; init; }
    public GenericProgressViewData? GenericProgressViewData { get; init; }
    public required LeaderboardStateData LeaderboardStateData { get; init; }
    public required LeaderboardUserStateData LeaderboardUserStateData { get; init; }
    public TooltipAnalyticData TooltipAnalyticData { get; init; }
    public bool ShouldShowFtue { get; init; }
    public int CurrentRank { get; init; }
    public int TargetPoint { get; init; }
    public int Winners { get; init; }
    public int CurrentRound { get; init; }
    public int PlayedRounds => LeaderboardUserStateData.PlayedRounds;
    public long PlayerScore => LeaderboardUserStateData.Score;
    public string? CurrentLeaderboardUserId => LeaderboardUserStateData.LeaderboardUserId;
    public bool ShouldShowXButton { get; init; }
    public bool ShouldXGrantReward { get; init; }
    public bool RequireLossAcknowledgement { get; init; }
    public bool ShouldUpdateLeaderboardWhileOpen { get; init; }
    public bool PreLevelLeaderboardToggle { get; init; }
    public bool ForceJoinToggle { get; init; }
    public bool PreLevelStartToggle { get; init; }
    public string? EventType { get; init; }
    public string? EventSubType { get; init; }

    /// <summary>It was opened between two levels.</summary>
    public bool ShouldShowTapToContinue => Source is LiveOpConst.ContinueWinScreen or LiveOpConst.HomeWinScreen or LiveOpConst.AreYouSure or LiveOpConst.Restart;
    public int GrandPrize { get; init; }
    public IAsset? LeaderboardFtueAsset { get; init; }
    public GenericRewardsData? ActivationRewards { get; init; }
    public int FixedDurationMinutes { get; init; }

    private bool IsRushRace => EventSubType == TournamentLiveOpConst.RushRace;

    /// <summary>The rows in the backend's order; the player's own shows the profile as it is on this device.</summary>
    public List<LeaderboardEntryModel> CreateLeaderboardEntryModels(LeaderboardEntryData leaderboardEntryData, IPlayerUIPublicInfoService playerInfo) =>
        AdjustRankingForRushRaceWithAllZeros(leaderboardEntryData.GetUserStates()).ConvertAll(user =>
        {
            var isPlayer = user.LeaderboardUserId == CurrentLeaderboardUserId;
            var face = isPlayer && playerInfo.CredentialsIsUpdated ? LeaderboardUserProfile.Of(playerInfo.PlayerUIInfoData) : LeaderboardUserProfile.Of(user);
            return new LeaderboardEntryModel(user.LeaderboardUserId, face.NickName, isPlayer, user.Score, face.ProfilePicture, face.FrameIndex, EventSubType == TournamentLiveOpConst.EGT)
            {
                rank = user.Rank, winners = Winners, rewardsData = leaderboardEntryData.GetRoundRewardsForRank(user.Rank), targetPoint = TargetPoint,
                ShouldShowTargetPoint = !IsRushRace, userState = user.Status, SocialAvatarUrl = face.AvatarUrl, AvatarBadgeId = face.AvatarBadgeId,
                AvatarIconId = face.AvatarIconId, AvatarFrameId = face.AvatarFrameId,
            };
        });

    // Before anybody has scored, the player leads.
    private List<LeaderboardUserStateData> AdjustRankingForRushRaceWithAllZeros(List<LeaderboardUserStateData> users)
    {
        if (!IsRushRace || UserCurrentStatus != LeaderboardUserStatus.Started || users.Exists(user => user.Score != 0))
            return users;
        var formerLeader = users.Find(user => user.Rank == 1);
        return [.. users.Select(user => user with { Rank = NewRank(user) }).OrderBy(user => user.Rank)];

        int NewRank(LeaderboardUserStateData user) => user.LeaderboardUserId == CurrentLeaderboardUserId ? 1 : user == formerLeader ? LeaderboardUserStateData.Rank : user.Rank;
    }
}
