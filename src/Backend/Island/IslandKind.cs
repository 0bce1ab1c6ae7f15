using System.Text.Json.Nodes;
using Oravine.Backend.Content;
using Oravine.Backend.LiveOps;
using Oravine.Backend.States;

namespace Oravine.Backend.Island;

/// <summary>Seasons of the island. The game keeps what is built; here a season is checked, so that none can get stuck.</summary>
internal sealed class IslandKind(StateStore states) : IEventKind
{
    private static readonly string[] NeededAssets = ["general", "popups", "icon"];

    public string EventType => "vanity";

    public void Check(Member entry)
    {
        var (store, theme) = (entry["data"]["store"], entry["data"]["theme"]["clientAssets"]);
        var assets = theme.Items().Select(asset => asset["name"].Text()).ToHashSet();
        var missing = NeededAssets.FirstOrDefault(name => !assets.Contains(name));
        if (missing != null)
            throw theme.Fault($"must name \"{missing}\"");

        var (names, stages) = (new HashSet<string>(), new HashSet<long>());
        foreach (var product in store["products"].Items())
        {
            var name = product["itemName"].Text();
            if (!names.Add(name))
                throw product["itemName"].Fault("is sold already");
            if (!assets.Contains(name))
                throw product["itemName"].Fault("has no theme");
            stages.Add(product["stage"].Whole(least: 1));
            product["price"].Whole(least: 0);
        }

        if (stages.Count == 0 || stages.Max() != stages.Count)
            throw store["products"].Fault("must fill each stage from 1 on");
        if (store["stageRewards"].Items().Count() != stages.Count)
            throw store["stageRewards"].Fault("must have one entry for each stage");
    }

    public bool IsFinished(PlayerEvent playerEvent)
    {
        var state = JsonNode.Parse(states.Get(playerEvent.PlayerId, "vanityIslandState") ?? "null");
        return state.Find("events", playerEvent.Id, "completedItems") is JsonArray built
            && built.Count >= playerEvent.Entry.Data.Find("store", "products")!.AsArray().Count;
    }

    public void Complete(PlayerEvent playerEvent, JsonObject data)
    {
        var analytics = data["analytics"] ??= new JsonObject();
        analytics["configuration_name"] ??= playerEvent.Entry.Name;
    }
}
