namespace Oravine.Game.Home.Social.Leaderboards;

/// <summary>One leaderboard.</summary>
public interface ILeaderboardImplementation
{
    string Key { get; }

    List<IBaseLeaderBoardParticipantModel> GetLeaderboard();
}

/// <summary>Gives the screens each leaderboard by its name.</summary>
public interface ILeaderboardService
{
    /// <summary>Null when no leaderboard has that name.</summary>
    IReadOnlyList<IBaseLeaderBoardParticipantModel>? GetLeaderboardPlayers(string leaderboardName);

    /// <summary>The player's own row, if there is one.</summary>
    IBaseLeaderBoardParticipantModel? TryGetPlayerInLeaderboard(string leaderboardName);
}

/// <inheritdoc/>
public sealed class LeaderboardService(IReadOnlyList<ILeaderboardImplementation> leaderboards) : ILeaderboardService
{
    public IReadOnlyList<IBaseLeaderBoardParticipantModel>? GetLeaderboardPlayers(string leaderboardName) =>
        leaderboards.LastOrDefault(leaderboard => leaderboard.Key == leaderboardName)?.GetLeaderboard();

    public IBaseLeaderBoardParticipantModel? TryGetPlayerInLeaderboard(string leaderboardName) =>
        GetLeaderboardPlayers(leaderboardName)?.FirstOrDefault(participant => participant.IsPlayer);
}

[RootInstaller]
public sealed class LeaderboardServiceInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<LeaderboardService>().AsInterfacesAndSelf();
        bind.Single<FriendsLeaderboardService>().AsInterfaces();
        bind.Single<FriendTeamLookup>().AsInterfaces().UnlessBound();
    }
}
