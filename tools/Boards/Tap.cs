namespace Oravine.Tools.Boards;

/// <summary>One tap of a script: "q0@0.5" is the head of queue column 0 at 0.5 s, "h1@12" holder slot 1, "e0@20" the extra holder's first.</summary>
internal readonly record struct Tap(char Place, int Index, float Time)
{
    public static List<Tap> ParseAll(string script)
        => [.. script.Split((char[])[' ', ','], StringSplitOptions.RemoveEmptyEntries).Select(Parse).OrderBy(tap => tap.Time)];

    public override string ToString() => $"{Place}{Index}@{Time:0.##}";

    private static Tap Parse(string text)
        => text.Split('@') is [[var place and ('q' or 'h' or 'e'), .. var index], var time]
            && int.TryParse(index, out var number)
            && float.TryParse(time, out var seconds)
                ? new Tap(place, number, seconds)
                : throw new FormatException($"'{text}' is no tap: write q0@0.5 for the head of queue column 0 at 0.5 s, h1@12 for holder slot 1");
}
