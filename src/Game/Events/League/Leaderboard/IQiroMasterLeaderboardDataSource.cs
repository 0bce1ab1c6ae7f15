using Oravine.Game.Home.Social.Leaderboards;

namespace Oravine.Game.Events.League.Leaderboard;

/// <summary>What the leaderboards show, and which of them there are.</summary>
public interface IQiroMasterLeaderboardDataSource
{
    bool IsInviteFriendsActive { get; }

    bool IsFriendsLeaderboardActive { get; }

    bool IsTeamsLeaderboardActive { get; }

    bool IsConnectedToFacebook { get; }

    bool IsBlockAvailable { get; }

    IReadOnlyList<IBaseLeaderBoardParticipantModel> GetWorldPlayers();

    IReadOnlyList<IBaseLeaderBoardParticipantModel> GetCountryPlayers();

    IReadOnlyList<IBaseLeaderBoardParticipantModel> GetFriendsPlayers();
}
