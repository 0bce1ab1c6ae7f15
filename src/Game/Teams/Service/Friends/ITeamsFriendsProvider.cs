using Newtonsoft.Json.Linq;

namespace Oravine.Game.Teams.Service.Friends;

/// <summary>Tells the teams who the player's friends are.</summary>
public interface ITeamsFriendsProvider
{
    /// <summary>The friends' hashed user ids.</summary>
    IEnumerable<string?> GetFriendIds();
}

/// <summary>The player's friends as the backend wants them, to count them in each team.</summary>
internal static class TeamsFriendHashes
{
    public const string Key = "friendUserHashes";

    private const int HashLength = 64;
    private const int MostFriends = 1000;

    public static JArray From(IEnumerable<string?> friendIds, Func<string, bool> isOwn) => new(friendIds
        .OfType<string>()
        .Where(id => id.Length == HashLength && id.All(char.IsAsciiHexDigit) && !isOwn(id))
        .Select(id => id.ToLowerInvariant())
        .Distinct()
        .Take(MostFriends));
}
