using Newtonsoft.Json.Linq;

namespace Oravine.Engine.Storage;

/// <summary>Tells in what two JSON trees differ, as a tree of only the members that do.</summary>
public static class JsonDifference
{
    public const char Changed = '*';
    public const char Added = '+';
    public const char Removed = '-';

    /// <summary>
    /// Null when the trees say the same. Otherwise each key begins with its mark: an added or removed member holds its value, a
    /// changed one the difference within it, down to <c>{"from": .., "to": ..}</c>. The items of a list go by their index.
    /// </summary>
    public static JObject? Between(JToken? from, JToken? to) => (from ?? JValue.CreateNull(), to ?? JValue.CreateNull()) switch
    {
        (JObject left, JObject right) => Between(Members(left), Members(right)),
        (JArray left, JArray right) => Between(Items(left), Items(right)),
        (JValue left, JValue right) when AreSame(left, right) => null,
        var (left, right) => new JObject { ["from"] = left.DeepClone(), ["to"] = right.DeepClone() },
    };

    private static JObject? Between(Dictionary<string, JToken> from, Dictionary<string, JToken> to)
    {
        var difference = new JObject();
        foreach (var (key, value) in from)
        {
            if (!to.TryGetValue(key, out var other))
                difference[Removed + key] = value.DeepClone();
            else if (Between(value, other) is { } inner)
                difference[Changed + key] = inner;
        }

        foreach (var (key, value) in to.Where(member => !from.ContainsKey(member.Key)))
            difference[Added + key] = value.DeepClone();
        return difference.HasValues ? difference : null;
    }

    // A text that is null is the same as null, and 2 the same as 2.0.
    private static bool AreSame(JValue left, JValue right) =>
        left.Value == null || right.Value == null ? left.Value == right.Value
        : IsNumber(left) && IsNumber(right) ? left.CompareTo(right) == 0
        : JToken.DeepEquals(left, right);

    private static bool IsNumber(JValue value) => value.Type is JTokenType.Integer or JTokenType.Float;

    private static Dictionary<string, JToken> Members(JObject tree) => tree.Properties().ToDictionary(member => member.Name, member => member.Value);

    private static Dictionary<string, JToken> Items(JArray list) => list.Index().ToDictionary(entry => $"{entry.Index}", entry => entry.Item);
}
