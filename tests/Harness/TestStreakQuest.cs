using System.Text.Json.Nodes;

namespace Oravine.Harness;

public sealed partial class TestGame
{
    /// <summary>Whether the week's streak quest runs.</summary>
    public bool HasStreakQuest { get; set; }

    private void RemoveStreakQuest(JsonObject config)
    {
        if (!HasStreakQuest)
            config["improvedGae"] = new JsonArray();
    }
}
