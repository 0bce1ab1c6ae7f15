using System.Text.Json.Nodes;

namespace Oravine.Backend.Levels;

/// <summary>A level of the list, which may be played at many indexes.</summary>
internal sealed record Level(JsonObject Config, IReadOnlyList<JsonObject> Balancing)
{
    public JsonNode ConfigAt(int index) => WithIndex(Config, index);

    public IEnumerable<JsonNode> BalancingAt(int index) => Balancing.Select(item => WithIndex(item, index));

    private static JsonNode WithIndex(JsonObject source, int index)
    {
        var copy = source.DeepClone();
        copy["levelIndex"] = index;
        return copy;
    }
}

/// <summary>An endless order of levels: after the last they come again, without those that teach.</summary>
/// <param name="Shared">What every message with levels carries beside them.</param>
internal sealed record LevelList(IReadOnlyList<Level> Levels, int TeachingLevels, JsonObject Shared)
{
    public Level this[int index] => Levels[index < Levels.Count ? index : TeachingLevels + ((index - TeachingLevels) % (Levels.Count - TeachingLevels))];
}
