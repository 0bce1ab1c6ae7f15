namespace Oravine.Engine.Text;

/// <summary>Where a line may end: after blanks and hyphens, and between Chinese and Japanese characters.</summary>
internal static class LineBreaks
{
    private const string NeverFirst = "、。，．：；！？」』）】〉》〕｝・ー々ぁぃぅぇぉっゃゅょァィゥェォッャュョ%,.!?:;)…”’";
    private const string NeverLast = "「『（【〈《〔｛(“‘";

    public static bool Allowed(char before, char after)
    {
        if (char.IsWhiteSpace(before) && before != '\u00A0')
            return true;
        if (before == '-')
            return char.IsLetter(after);
        return (IsIdeograph(before) || IsIdeograph(after)) && !NeverFirst.Contains(after) && !NeverLast.Contains(before);
    }

    private static bool IsIdeograph(char letter) =>
        letter is >= '\u3000' and <= '\u30FF' or >= '\u3400' and <= '\u9FFF' or >= '\uF900' and <= '\uFAFF'
            or >= '\uFF01' and <= '\uFF9F';
}
