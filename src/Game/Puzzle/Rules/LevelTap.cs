using System.Globalization;
using Oravine.Game.Puzzle.Model;

namespace Oravine.Game.Puzzle.Rules;

/// <summary>
/// One tap of a script: "q0@0.5" is the head of queue column 0 at 0.5 s of board time, "h1@12" holder slot 1,
/// "e0@20" the first of the extra holder.
/// </summary>
public readonly record struct LevelTap(char Place, int Index, float Time)
{
    public static List<LevelTap> ParseAll(string script)
        => [.. script.Split((char[])[' ', ',', '\n', '\r'], StringSplitOptions.RemoveEmptyEntries).Select(Parse).OrderBy(tap => tap.Time)];

    /// <summary>Whom the tap meets as things stand now, or 0.</summary>
    public int FindMachine(VedevIvuveLevelState state) => Place switch
    {
        'q' => state.MachineQueue.ElementAtOrDefault(Index)?.FirstOrDefault() ?? 0,
        'h' => state.MachineHolder.ElementAtOrDefault(Index),
        _ => state.ExtraHolder.ElementAtOrDefault(Index),
    };

    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"{Place}{Index}@{Time:0.###}");

    private static LevelTap Parse(string text)
        => text.Split('@') is [[var place and ('q' or 'h' or 'e'), .. var index], var time]
            && int.TryParse(index, NumberStyles.None, CultureInfo.InvariantCulture, out var number)
            && float.TryParse(time, NumberStyles.Float, CultureInfo.InvariantCulture, out var seconds)
                ? new LevelTap(place, number, seconds)
                : throw new FormatException($"'{text}' is no tap: write q0@0.5 for the head of queue column 0 at 0.5 s, h1@12 for holder slot 1");
}
