using Newtonsoft.Json;
using Oravine.Game.Puzzle.Model.Configuration;
using Oravine.Game.Puzzle.Model.Layout;

namespace Oravine.Game.Puzzle.Rules.Checks;

/// <summary>Reads board documents. A text that is none is an <see cref="InvalidDataException"/> that names the place.</summary>
public static class BoardDocument
{
    /// <summary>Ten times what the largest board with every blocker takes.</summary>
    private const int MaxLength = 5_000_000;

    /// <summary>Reads a board that can be started; the source is named in the error otherwise.</summary>
    public static VedevIvuveLevelLayout Read(string text, string source, VedevIvuveConfiguration configuration)
    {
        try
        {
            var layout = Parse(text);
            return BoardFaults.Find(layout, configuration) is [var first, ..] faults
                ? throw new InvalidDataException($"{first}{(faults.Count > 1 ? $" (and {faults.Count - 1} more)" : "")}")
                : layout;
        }
        catch (InvalidDataException problem)
        {
            throw new InvalidDataException($"{source}: {problem.Message}", problem);
        }
    }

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
}
