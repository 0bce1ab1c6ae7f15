using Newtonsoft.Json;
using Oravine.Game.Puzzle.Model.Configuration;
using Oravine.Game.Puzzle.Model.Layout;

namespace Oravine.Game.Puzzle.Rules.Checks;

/// <summary>Reads board documents. A text that is none is an <see cref="InvalidDataException"/> that names the place.</summary>
public static class BoardDocument
{
    /// <summary>Ten times what the largest board with every blocker takes.</summary>
    private const int MaxLength = 5_000_000;

    /// <summary>Reads a board that can be played to its end; the source is named in the error otherwise.</summary>
    public static VedevIvuveLevelLayout Read(string text, string source, VedevIvuveConfiguration configuration)
        => Read(text, source, layout => FindRefusals(layout, configuration));

    /// <summary>Reads a board that can be started, though it may never end: its maker wants to see what happens.</summary>
    public static VedevIvuveLevelLayout ReadDraft(string text, string source, VedevIvuveConfiguration configuration)
        => Read(text, source, layout => BoardFaults.Find(layout, configuration));

    /// <summary>Why no player may be given this board; nothing for a sound one.</summary>
    public static List<string> FindRefusals(VedevIvuveLevelLayout layout, VedevIvuveConfiguration configuration)
        => BoardFaults.Find(layout, configuration) is { Count: > 0 } faults ? faults : BoardRules.FindDeadEnds(layout, configuration);

    /// <summary>Reads a board that may still have faults.</summary>
    public static VedevIvuveLevelLayout Parse(string text)
    {
        if (text.Length > MaxLength)
            throw new InvalidDataException($"{text.Length:N0} characters are too many for a board");
        try
        {
            return Json.Read<VedevIvuveLevelLayout>(text) ?? throw new InvalidDataException("there is nothing in it");
        }
        catch (JsonException problem)
        {
            throw new InvalidDataException(problem.Message, problem);
        }
    }

    private static VedevIvuveLevelLayout Read(string text, string source, Func<VedevIvuveLevelLayout, List<string>> check)
    {
        try
        {
            var layout = Parse(text);
            return check(layout) is [var first, ..] faults
                ? throw new InvalidDataException($"{first}{(faults.Count > 1 ? $" (and {faults.Count - 1} more)" : "")}")
                : layout;
        }
        catch (InvalidDataException problem)
        {
            throw new InvalidDataException($"{source}: {problem.Message}", problem);
        }
    }
}
