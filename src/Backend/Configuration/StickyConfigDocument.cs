using System.Text.Json.Nodes;
using Oravine.Backend.Content;

namespace Oravine.Backend.Configuration;

/// <summary>The events of the golden tile quest and the calendar's win streak. A player stays with an event for as long as it is listed here.</summary>
internal sealed class StickyConfigDocument(BackendOptions options) : Document<JsonObject>(options, "sticky-config")
{
    private static readonly string[] Lists = ["improvedGae", "calendricFortunePathEvents"];

    protected override JsonObject Read(Member root)
    {
        root.AllowOnly(Lists);
        return new JsonObject(Lists.Select(list =>
            KeyValuePair.Create<string, JsonNode?>(list, new JsonArray([.. root[list].Items().Select(item => item.Object().DeepClone())]))));
    }
}
