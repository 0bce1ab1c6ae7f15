using System.Text.Json.Nodes;

namespace Oravine.Harness;

public sealed partial class TestGame
{
    // The events in each file of the calendar.
    private static readonly Dictionary<string, string[]> CalendarFiles = Directory.EnumerateFiles(ContentFolder.File("backend/calendar"), "*.json").ToDictionary(
        file => Path.GetFileNameWithoutExtension(file),
        file => JsonNode.Parse(File.ReadAllText(file))!["events"] is JsonObject events ? events.Select(entry => entry.Key).ToArray() : []);

    /// <summary>
    /// The events that run, by the names of their files in content/backend/calendar: <c>Calendar = { "island" }</c>.
    /// No other stands in a test's way, so a new one disturbs none. The switches are names for some of them.
    /// </summary>
    public HashSet<string> Calendar { get; } = ["daily-puzzle"];

    /// <summary>Whether the announcements run, which open by themselves.</summary>
    public bool HasAnnouncements { get => Calendar.Contains("announcements"); set => Switch(value, "announcements", "locked-badges"); }

    /// <summary>Whether tournaments, races and streak quests run.</summary>
    public bool HasTournaments { get => Calendar.Contains("tournaments"); set => Switch(value, "tournaments"); }

    public bool HasMiniGames { get => Calendar.Contains("garden-dig"); set => Switch(value, "acorn-drop", "garden-dig", "merge-games", "merge-picnic", "mole-hill"); }

    public bool HasTracks { get => Calendar.Contains("tracks"); set => Switch(value, "tracks"); }

    public bool HasIsland { get => Calendar.Contains("island"); set => Switch(value, "island"); }

    /// <summary>Whether the expedition and its tree run.</summary>
    public bool HasExpedition { get => Calendar.Contains("expedition"); set => Switch(value, "expedition", "tree"); }

    /// <summary>Whether the season pass and its sale run. Without the album its packs are coins.</summary>
    public bool HasPass { get => Calendar.Contains("season-pass"); set => Switch(value, "season-pass"); }

    /// <summary>Whether the card album runs; it greets the player with pop-ups. Without it no event pays packs, for none could be opened.</summary>
    public bool HasAlbum { get => Calendar.Contains("albums"); set => Switch(value, "albums"); }

    /// <summary>Whether players can invite their friends; from level 24 on its pop-up greets them once.</summary>
    public bool HasInvitations { get => Calendar.Contains("invitations"); set => Switch(value, "invitations"); }

    private void Switch(bool isOn, params string[] files)
    {
        if (isOn)
            Calendar.UnionWith(files);
        else
            Calendar.ExceptWith(files);
    }

    private void KeepWantedEvents(JsonObject calendar)
    {
        foreach (var name in CalendarFiles.Where(file => !Calendar.Contains(file.Key)).SelectMany(file => file.Value))
            calendar["events"]!.AsObject().Remove(name);
    }

    private void KeepWantedPromotions(JsonObject calendar)
    {
        var promotions = calendar["promotions"]!.AsObject();
        foreach (var name in promotions.Select(entry => entry.Key).Where(name => !HasPromotions && !name.StartsWith("booster-")).ToList())
            promotions.Remove(name);
    }

    private void SkipEventLessons(JsonObject calendar)
    {
        calendar["events"]!["expedition"]?["data"]!["config"]!["settings"]!["isExpFtueEnabled"] = HasLessons;
        if (!HasLessons)
            calendar["promotions"]!["partners"]?["data"]!["config"]!["ftue"] = false;
    }
}
