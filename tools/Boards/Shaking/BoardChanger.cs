using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Oravine.Tools.Boards.Shaking;

/// <summary>Makes one slip in a board's document, of the kinds that a hand or a faulty editor makes.</summary>
internal sealed class BoardChanger(JObject board, Random random)
{
    private static readonly JToken[] Values = [JValue.CreateNull(), -1, 0, 1, 2, 3, 7, 40, int.MaxValue, int.MinValue, "", "Crate", true, false];

    private readonly List<JObject> _elements = [.. board["elements"]!.OfType<JObject>()];

    /// <summary>Changes the board and tells how.</summary>
    public string Change()
    {
        var element = PickElement();
        var before = element.ToString(Formatting.None);
        var parts = (JArray)element["configurations"]!;
        switch (random.Next(8))
        {
            case 0: element.Remove(); return $"without {before}";
            case 1: element["element_type"] = PickElement()["element_type"]; break;
            case 2 when parts.Count > 0: parts.RemoveAt(random.Next(parts.Count)); break;
            case 3 or 4 when PickElement()["configurations"] is JArray { Count: > 0 } others: parts.Add(others[random.Next(others.Count)]); break;
            case 5:
                var other = PickElement();
                (element["position"], other["position"]) = (other["position"], element["position"]);
                break;
            case 6 when board["UnlockConditions"] is JArray { Count: > 0 } conditions:
                var condition = (JObject)conditions[random.Next(conditions.Count)];
                return $"{condition.ToString(Formatting.None)} became {ChangeValue(condition).ToString(Formatting.None)}";
            default: ChangeValue(element); break;
        }
        return $"{before} became {element.ToString(Formatting.None)}";
    }

    // Each kind is as likely as any other: by their number it would nearly always be a plain cell.
    private JObject PickElement()
    {
        var kinds = _elements.GroupBy(element => $"{element["element_type"]} {element["configurations"]!.Count()}").ToList();
        var kind = kinds[random.Next(kinds.Count)].ToList();
        return kind[random.Next(kind.Count)];
    }

    private JObject ChangeValue(JObject within)
    {
        var values = within.Descendants().OfType<JValue>().ToList();
        values[random.Next(values.Count)].Replace(Values[random.Next(Values.Length)].DeepClone());
        return within;
    }
}
