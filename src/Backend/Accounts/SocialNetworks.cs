namespace Oravine.Backend.Accounts;

/// <summary>
/// Stands in for asking a social network whose token it is. The networks of this machine write the player's id into
/// their tokens, before the first dot.
/// </summary>
internal static class SocialNetworks
{
    public static string? IdOf(string? token) => token?.Split('.')[0];
}
