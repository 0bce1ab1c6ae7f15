using System.Text.Json;
using System.Text.Json.Nodes;

namespace Oravine.Backend.Accounts;

/// <summary>
/// Stands in for asking a social network whose token it is. The networks of this machine write the player's id into
/// their tokens, before the first dot.
/// </summary>
internal static class SocialNetworks
{
    public static string? IdOf(string? token) => (token?.StartsWith('{') == true ? CodeIn(token) : token)?.Split('.')[0];

    // The platform's game services send a code inside an object.
    private static string? CodeIn(string token)
    {
        try
        {
            return (string?)JsonNode.Parse(token)?["AuthCode"];
        }
        catch (Exception e) when (e is JsonException or InvalidOperationException or ArgumentException)
        {
            return null;
        }
    }
}
