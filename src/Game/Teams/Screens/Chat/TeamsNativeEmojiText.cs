using System.Text;

namespace Oravine.Game.Teams.Screens.Chat;

/// <summary>
/// Has the emoji of a message drawn in colour. Labels do so by themselves for most; a few old signs, such as hearts and
/// suns, are also plain letters of other fonts, and are taken for pictures only when the text says so.
/// </summary>
public static class TeamsNativeEmojiText
{
    private const char PicturePresentation = '\uFE0F';
    private const int FirstSureEmoji = 0x1F000;

    /// <summary>A text without such signs comes back as it is.</summary>
    public static string PreprocessText(string text)
    {
        StringBuilder? shown = null;
        for (int i = 0, length; i < text.Length; i += length)
        {
            length = TeamsEmojiSequences.GetLength(text, i);
            var isOldSign = length > 0 && TeamsEmojiSequences.Read(text, i, out _) < FirstSureEmoji && (length == 1 || text[i + 1] != PicturePresentation);
            length = Math.Max(1, length);
            if (isOldSign)
                (shown ??= new(text, 0, i, text.Length + 8)).Append(text[i]).Append(PicturePresentation).Append(text, i + 1, length - 1);
            else
                shown?.Append(text, i, length);
        }

        return shown?.ToString() ?? text;
    }
}
