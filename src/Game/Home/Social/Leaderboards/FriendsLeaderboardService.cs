using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Home.Social.Friends;

namespace Oravine.Game.Home.Social.Leaderboards;

/// <summary>Ranks the player among the friends, and finds each friend's team.</summary>
public sealed class FriendsLeaderboardService(
    IPlayerCredentialsService playerCredentialsService, IPlayerState playerState, IFriendTeamLookup teamLookup) : IService, ILeaderboardImplementation
{
    public const string LeaderboardName = "friends";

    private const int HashLength = 64;
    private const int MostLookedUp = 250;

    private readonly Subscriptions _subscriptions = new();

    // The teams of the present friends; null for a friend without one.
    private Dictionary<string, FriendTeamDetails?> _friendTeams = [];
    private List<FriendsLeaderBoardParticipantModel> _leaderboard = [];
    private CancellationTokenSource? _teamRefresh;

    public string Key => LeaderboardName;

    public Task InitializeAsync()
    {
        Rank([]);
        _subscriptions.On(SignalBus.Get<UpdateFriendsLeaderboardSignal>(), UpdateFriendsLeaderboardData);
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        _subscriptions.Clear();
        CancelTeamRefresh();
        _friendTeams.Clear();
        return Task.CompletedTask;
    }

    /// <summary>Of equal scores the older friend stands first, and the player last.</summary>
    public List<IBaseLeaderBoardParticipantModel> GetLeaderboard()
    {
        if (_leaderboard.Find(participant => participant.IsPlayer) is { } player)
        {
            player.Name = playerCredentialsService.GetPlayerName();
            player.IconType = playerCredentialsService.GetPlayerIconId();
            player.FrameIndex = playerCredentialsService.GetPlayerFrameIndex();
            player.SocialAvatarUrl = playerCredentialsService.GetSocialAvatarUrlToShow();
        }

        List<IBaseLeaderBoardParticipantModel> ranked = [.. _leaderboard.OrderByDescending(participant => participant.TotalScore)];
        for (var index = 0; index < ranked.Count; index++)
            ranked[index].Rank = index + 1;
        return ranked;
    }

    private void UpdateFriendsLeaderboardData(List<FriendDataModel> friends)
    {
        CancelTeamRefresh();
        var incomplete = friends.RemoveAll(friend => friend?.FriendUserData?.UserPayload == null);
        if (incomplete > 0)
            SignalBus.Get<LeaderboardFriendMissingDataSignal>().Invoke(incomplete);
        Rank(friends);

        _teamRefresh = new();
        RefreshFriendTeamsAsync(_leaderboard, _teamRefresh.Token).Forget();
    }

    private void Rank(List<FriendDataModel> friends)
    {
        var players = friends.ConvertAll(FriendsLeaderBoardParticipantModel.Of);
        var known = new Dictionary<string, FriendTeamDetails?>();
        foreach (var friend in players)
        {
            if (friend.HashedUserId is not { Length: > 0 } hash || !_friendTeams.TryGetValue(hash, out var team))
                continue;
            friend.ApplyTeam(team);
            known[hash] = team;
        }

        _friendTeams = known;
        players.Add(new() { RelationType = ["INNER"], IsPlayer = true, TotalScore = playerState.Progress });
        _leaderboard = players;
        SignalBus.Get<FriendsLeaderboardUpdatedSignal>().Invoke();
    }

    // A failure is silent: the next list of friends tries again.
    private async Task RefreshFriendTeamsAsync(List<FriendsLeaderBoardParticipantModel> players, CancellationToken token)
    {
        List<string> ids =
            [.. players.Select(player => player.HashedUserId).OfType<string>().Where(id => id.Length == HashLength && id.All(char.IsAsciiHexDigit)).Distinct().Take(MostLookedUp)];
        if (ids.Count == 0)
            return;

        Dictionary<string, FriendTeamDetails?> teams;
        try
        {
            teams = await teamLookup.FetchAsync(ids, token);
        }
        catch (Exception)
        {
            return;
        }

        if (token.IsCancellationRequested)
            return;
        var hasChanged = false;
        foreach (var player in players)
        {
            if (player.HashedUserId is not { Length: > 0 } hash || !teams.TryGetValue(hash, out var team))
                continue;
            _friendTeams[hash] = team;
            hasChanged |= player.ApplyTeam(team);
        }

        if (hasChanged)
            SignalBus.Get<FriendsLeaderboardUpdatedSignal>().Invoke();
    }

    private void CancelTeamRefresh()
    {
        _teamRefresh?.Cancel();
        _teamRefresh?.Dispose();
        _teamRefresh = null;
    }
}
