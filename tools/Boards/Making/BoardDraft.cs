using System.Text;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Oravine.Game.Puzzle.Model.Layout;

namespace Oravine.Tools.Boards.Making;

/// <summary>A board document in the making.</summary>
internal sealed class BoardDraft(List<string> colors, int columns, int seconds)
{
    private readonly List<JObject> _elements = [];
    private readonly List<JObject> _conditions = [];
    private int _groups;

    /// <summary>The same board, to which more can be added.</summary>
    public BoardDraft Copy()
    {
        var copy = new BoardDraft(colors, columns, seconds) { _groups = _groups };
        copy._elements.AddRange(_elements);
        copy._conditions.AddRange(_conditions);
        return copy;
    }

    public int NewGroup() => ++_groups;

    /// <summary>Adds an element; without a position it stands nowhere.</summary>
    public void Add(string type, (int X, int Y)? position, params IEnumerable<object> configurations)
    {
        var element = new JObject { ["element_type"] = type };
        if (position is { } place)
            element["position"] = new JObject { ["x"] = place.X, ["y"] = place.Y };
        element["configurations"] = JArray.FromObject(configurations);
        _elements.Add(element);
    }

    public void AddCondition(int group, UnlockConditionType condition, int goal, int color = -1) => _conditions.Add(new JObject
    {
        ["id"] = group,
        ["condition"] = (int)condition,
        ["goal"] = goal,
        ["color_index"] = color,
    });

    public VedevIvuveLevelLayout Layout() => Json.Read<VedevIvuveLevelLayout>(ToString())!;

    /// <summary>The document, with a line for each element.</summary>
    public override string ToString()
    {
        var text = new StringBuilder();
        text.Append("{\"format_version\":13,").Append(seconds > 0 ? $"\"duration\":{seconds}," : "").Append("\"AvailableColors\":").Append(JsonConvert.SerializeObject(colors))
            .Append(",\"shootersQueueColumns\":").Append(columns).Append(",\"elements\":[\n");
        text.AppendJoin(",\n", _elements.Select(element => element.ToString(Formatting.None))).Append("\n]");
        if (_conditions.Count > 0)
            text.Append(",\"UnlockConditions\":[\n").AppendJoin(",\n", _conditions.Select(condition => condition.ToString(Formatting.None))).Append("\n]");
        return text.Append("}\n").ToString();
    }
}
