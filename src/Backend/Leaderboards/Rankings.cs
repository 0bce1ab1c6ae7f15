using Oravine.Backend.Accounts;
using Oravine.Backend.Players;
using Oravine.Backend.Teams;

namespace Oravine.Backend.Leaderboards;

/// <summary>Ranks real and made-up players by the levels and league rounds that they have won.</summary>
internal sealed class Rankings(AccountStore accounts, PlayerProfiles profiles, Climbers climbers, TeamStore teams, BackendOptions options) : IService
{
    /// <summary>The furthest first; among equals a made-up player stands before a real one, who so always has somebody to pass.</summary>
    public List<PlayerProfile> Everybody() =>
        [.. climbers.Hashes().Concat(accounts.Players().Select(AccountStore.HashOf)).Select(profiles.Of).OrderByDescending(player => player.Score)];

    /// <summary>Real players live where this machine stands, and a quarter of the made-up ones with them.</summary>
    public bool LivesIn(PlayerProfile player, string country) =>
        country.Equals(options.Country, StringComparison.OrdinalIgnoreCase) && (accounts.PlayerWithHash(player.Hash) != null || climbers.IsCompatriot(player.Hash));

    /// <summary>The first places, and all down to the viewer's own however low it is: the game counts the rows.</summary>
    public IEnumerable<object> Board(List<PlayerProfile> players, string viewer, int size) =>
        players.Take(Math.Max(size, players.FindIndex(player => player.Hash == viewer) + 1)).Select(ToRow).ToList();

    private object ToRow(PlayerProfile player) => new
    {
        userId = player.Hash,
        nickname = player.NickName,
        team = teams.MembershipOf(player.Hash) is { } member && teams.Require(member.TeamId) is var team
            ? new { teamId = team.Id, teamName = team.Name, teamBadge = team.Badge }
            : null,
        // A profile's score is the level that the player stands before.
        totalScore = player.Score - 1,
        iconType = player.Avatar,
        frameIndex = player.Frame,
        avatarUrl = player.Picture,
        avatarIconId = player.IconId,
        avatarFrameId = player.FrameId,
        avatarBadgeId = player.BadgeId,
    };
}
