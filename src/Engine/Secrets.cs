using System.Text.RegularExpressions;
using Oravine.Engine.Time;

namespace Oravine.Engine;

/// <summary>Keeps tokens and passwords out of texts that others may read: logs, reports.</summary>
public static partial class Secrets
{
    private const string Hidden = "***";

    /// <summary>Makes the patterns ready on another thread, before the first line that is logged would have to.</summary>
    public static void Prepare() => Task.Run(static () => Hide("")).Forget();

    /// <summary>The text with a mark in place of everything that looks like a secret.</summary>
    public static string Hide(string text) => Named().Replace(WebTokens().Replace(text, Hidden), "$1" + Hidden);

    /// <summary>The value that goes by a name, or the mark when the name says that it is secret.</summary>
    public static object? Hide(string name, object? value) =>
        Names().IsMatch(name) ? Hidden : value is string text ? Hide(text) : value;

    [GeneratedRegex("(?:token|password|secret|credentials?|authorization)$", RegexOptions.IgnoreCase | RegexOptions.CultureInvariant)]
    private static partial Regex Names();

    // token=..., "accessToken":"...", Authorization: Bearer ...; also with the quotes escaped, as in JSON inside JSON.
    [GeneratedRegex(
        """((?:token|password|secret|credentials?|authorization)(?:\\?["'])?\s*[:=]\s*(?:\\?["'])?(?:(?:bearer|basic)\s+)?|\bbearer\s+)[^\s"'\\&,;()<>{}\[\]]+""",
        RegexOptions.IgnoreCase | RegexOptions.CultureInvariant)]
    private static partial Regex Named();

    [GeneratedRegex(@"\beyJ[\w-]+\.[\w-]+\.[\w-]*")]
    private static partial Regex WebTokens();
}
