using Newtonsoft.Json.Linq;
using Oravine.Game.Puzzle.Model.Layout;

namespace Oravine.Harness;

/// <summary>
/// Writes a small board: rows of letters from the top down (R, G, B, ... as in the pictures, a dot for no cell), and
/// queue columns such as "R10 B2", head first.
/// </summary>
public sealed class TestBoard
{
    private static readonly List<string> Colors = ["red", "yellow", "green", "blue", "violet", "pink", "orange", "white", "ink"];
    private const string Letters = "RYGBVPOWK";

    private readonly JArray _elements = [];
    private readonly JArray _conditions = [];
    private int _columns;

    public TestBoard(params string[] rows)
    {
        for (var y = 0; y < rows.Length; y++)
            for (var x = 0; x < rows[y].Length; x++)
                if (rows[y][x] != '.')
                    Add("regular_cell", x, rows.Length - 1 - y, new { name = "color", color_index = Letters.IndexOf(rows[y][x]) });
    }

    /// <summary>The index of a colour, by its letter.</summary>
    public static int Color(char letter) => Letters.IndexOf(letter);

    /// <summary>Adds a column of shooters, such as "R10 B2" with its head first.</summary>
    public TestBoard Queue(string shooters)
    {
        var column = _columns++;
        var row = 0;
        foreach (var shooter in shooters.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            Add("shooter", column, 100 - row++,
                new { name = "color", color_index = Color(shooter[0]) },
                new { name = "shoot", amount = int.Parse(shooter[1..]) });
        return this;
    }

    /// <summary>Shooters that keep the end of the level from playing by itself: there is nothing for them to hit.</summary>
    public TestBoard Fillers(int count = 6) => Queue(string.Join(' ', Enumerable.Repeat("G1", count)));

    /// <summary>Adds any element; for a queue item y counts down from 100 at the head.</summary>
    public TestBoard Add(string type, int x, int y, params object[] configurations)
    {
        _elements.Add(new JObject
        {
            ["element_type"] = type,
            ["position"] = new JObject { ["x"] = x, ["y"] = y },
            ["configurations"] = JArray.FromObject(configurations),
        });
        return this;
    }

    public TestBoard Condition(int id, UnlockConditionType type, int goal, int color = -1)
    {
        _conditions.Add(new JObject { ["id"] = id, ["condition"] = (int)type, ["goal"] = goal, ["color_index"] = color });
        return this;
    }

    /// <summary>Makes room for a column whose items are added one by one.</summary>
    public int Column() => _columns++;

    public VedevIvuveLevelLayout Layout() => new JObject
    {
        ["format_version"] = 13,
        ["AvailableColors"] = JArray.FromObject(Colors),
        ["shootersQueueColumns"] = _columns,
        ["elements"] = _elements,
        ["UnlockConditions"] = _conditions,
    }.ToObject<VedevIvuveLevelLayout>()!;
}
