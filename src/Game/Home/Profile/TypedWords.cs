using System.Text.RegularExpressions;

namespace Oravine.Game.Home.Profile;

/// <summary>The words of what a player has typed, in lower case.</summary>
public static partial class TypedWords
{
    // An apostrophe belongs to its word. Letters inside of a longer word are none of their own, so no place is refused for its name.
    [GeneratedRegex(@"\p{L}[\p{L}\p{M}]*(?:['’][\p{L}\p{M}]+)*")]
    private static partial Regex Letters { get; }

    [GeneratedRegex(@"\S+")]
    private static partial Regex Chunks { get; }

    /// <summary>Whatever stands between blanks, and the words without the signs and digits around them.</summary>
    public static IEnumerable<string> In(string? text) =>
        Chunks.Matches(text ?? "").Concat(Letters.Matches(text ?? "")).Select(word => word.Value.ToLowerInvariant());
}
