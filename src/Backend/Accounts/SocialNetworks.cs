using System.Text.Json;
using System.Text.Json.Nodes;

namespace Oravine.Backend.Accounts;

/// <summary>
/// Stands in for asking a social network whose token it is. The networks of this machine write the player's id into
/// their tokens, before a dot and the proof; an id alone is none.
/// </summary>
internal static class SocialNetworks
{
    public static string? IdOf(string? token) =>
        (token?.StartsWith('{') == true ? CodeIn(token) : token)?.Split('.') is [var id, { Length: > 0 }] ? id : null;

    /// <summary>The name and the picture of an account. Only one network has them, and here they are the same for everybody.</summary>
    public static (string Name, string PictureUrl) ProfileOf(SocialId? social, string origin) =>
        string.Equals(social?.Provider, "facebook", StringComparison.OrdinalIgnoreCase) ? ("Sunny Sample", $"{origin}/social/face.png") : ("", "");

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
