using System.Text.Json.Nodes;
using Oravine.Backend.Content;
using Oravine.Backend.LiveOps;

namespace Oravine.Backend.Expedition;

/// <summary>Expeditions. The game keeps the progress itself; here it gets the list of chapters.</summary>
internal sealed class ExpeditionKind(ChapterDocument chapters) : IEventKind
{
    public const string Type = "expedition";

    public string EventType => Type;

    public static string AchievementIdOf(string eventId, string chapterId) => $"{eventId}-{chapterId}";

    public void Check(Member entry)
    {
        // Two at once would share their currency and their place in the lobby.
        entry["lane"].Text();
        var config = entry["data"]["config"];
        foreach (var currency in new[] { config["settings"]["currencyName"], config["settings"]["keyName"] })
        {
            if (!currency.Text().StartsWith("expedition_", StringComparison.Ordinal))
                throw currency.Fault("must begin with \"expedition_\", or it outlives the event");
        }

        foreach (var row in config["currencyPerLevel"].Items())
            row["fromLevel"].Whole(least: 1);
        if (!config["grandPrize"].Items().Any())
            throw config["grandPrize"].Fault("must hold a reward");
    }

    public void Complete(PlayerEvent playerEvent, JsonObject data) => data["config"]!["chapters"] = Json.ToNode(
        chapters.Value.Select((chapter, index) => chapter.Describe(chapters.Value.ElementAtOrDefault(index + 1), AchievementIdOf(playerEvent.Id, chapter.Id))));
}
