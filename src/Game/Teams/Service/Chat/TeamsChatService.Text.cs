using System.Diagnostics.CodeAnalysis;
using System.Text.RegularExpressions;

namespace Oravine.Game.Teams.Service.Chat;

// The rules of a message's text, which the composer applies too.
public sealed partial class TeamsChatService
{
    [GeneratedRegex(@"\n(?:[^\S\n]*\n){3,}")]
    private static partial Regex ManyEmptyLines { get; }

    /// <summary>Trimmed, with line feeds only, and with at most two empty lines in a row.</summary>
    [return: NotNullIfNotNull(nameof(text))]
    public static string? NormalizeMessageText(string? text) =>
        text == null ? null : ManyEmptyLines.Replace(text.Replace("\r\n", "\n").Replace('\r', '\n').Trim(), "\n\n\n");

    /// <summary>Where a text must be cut to hold so many characters, of which a surrogate pair is one.</summary>
    public static int GetMessagePrefixLength(string? text, int maximumCharacters) =>
        text?.EnumerateRunes().Take(maximumCharacters).Sum(character => character.Utf16SequenceLength) ?? 0;

    /// <summary>False for half of a surrogate pair.</summary>
    public static bool HasValidUnicode(string text)
    {
        for (var i = 0; i < text.Length; i++)
        {
            if (char.IsSurrogatePair(text, i))
                i++;
            else if (char.IsSurrogate(text[i]))
                return false;
        }

        return true;
    }

    /// <summary>The id under which the backend stores a message, so that its copy replaces the one shown meanwhile.</summary>
    public static string AuthoritativeMessageId(string userId, string channelId, string requestId) =>
        TeamsDigest.Hex($"{userId}:{channelId}:{requestId}")[..32];

    /// <summary>The messages of a page. Page 0 is the oldest, and the only one that may be short.</summary>
    public static (int Start, int End) GetHistoryPageRange(int count, int page, int pageSize)
    {
        ArgumentOutOfRangeException.ThrowIfLessThan(pageSize, 1);
        var total = Math.Max(0, count);
        var lastPage = Math.Max(0, (total - 1) / pageSize);
        var end = total - (lastPage - Math.Clamp(page, 0, lastPage)) * pageSize;
        return (Math.Max(0, end - pageSize), end);
    }
}
