using System.Security.Cryptography;
using System.Text;

namespace Oravine.Game.Teams.Service;

/// <summary>The SHA-256 digest of a text, from which the game and the backend derive the same ids.</summary>
internal static class TeamsDigest
{
    public static byte[] Of(string text) => SHA256.HashData(Encoding.UTF8.GetBytes(text));

    public static string Hex(string text) => Convert.ToHexStringLower(Of(text));
}
