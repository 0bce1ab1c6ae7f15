using System.Text.Json.Nodes;
using Oravine.Backend.Content;
using Oravine.Backend.LiveOps;

namespace Oravine.Backend.MiniGames;

/// <summary>
/// Events that hold a game. The game keeps its own state; here its stages and looks are checked, so that a new game needs
/// no more than a calendar entry and a theme.
/// </summary>
internal class MiniGameKind(ScriptReleases scripts) : IEventKind
{
    private const string ParentMember = "parent";

    /// <summary>These pay in their own way, not by the stages.</summary>
    private static readonly string[] PayingThemselves = ["dynamic_mini_game", "chain_event", "board_reveal", "bingo_merge"];

    private static readonly string[] NeededAssets = ["popup", "icon"];

    public virtual string EventType => "mini_game";

    public bool PaysEachPrizeOnce => true;

    // The game reads the round from the end of the id.
    public string IdEnding(CalendarEntry entry) => RoundOf(entry.Data) is { } round ? $"_{round}" : "";

    public virtual void Check(Member entry)
    {
        // Unclaimed rewards can be taken for as long as an ended event is listed.
        entry["keptDays"].Whole(least: 1);
        var runs = entry["runs"].Items().Select(run => run["data"]).ToList();
        foreach (var own in runs.Count > 0 ? runs : [entry["data"]])
            CheckData(name => own[name].IfPresent ?? entry["data"][name]);
    }

    public virtual void Complete(PlayerEvent playerEvent, JsonObject data)
    {
        var settings = data["settings"] ??= new JsonObject();
        settings["rewardExpirationDays"] = (int)playerEvent.Entry.Kept!.Value.TotalDays;
        if (data[ParentMember] is { } parent)
            data["parentEventId"] = FormattableString.Invariant($"{parent}-{playerEvent.Run.Start:yyyyMMdd}");
        data.Remove(ParentMember);
        scripts.Complete(data["config"]!["miniGameConfig"]!.AsObject());
        var analytics = data["analytics"] ??= new JsonObject();
        analytics["configuration_name"] ??= playerEvent.Entry.Name;
    }

    protected virtual void CheckGame(Func<string, Member> member)
    {
        var gameConfig = member("config")["miniGameConfig"];
        gameConfig.Object();
        scripts.Check(gameConfig);
    }

    private static int? RoundOf(JsonObject data) => (int?)data["subEventIndex"];

    private void CheckData(Func<string, Member> member)
    {
        var subType = member("eventSubType").Text();
        var assets = member("theme")["clientAssets"];
        var names = assets.Items().Select(asset => asset["name"].Text()).ToList();
        if (NeededAssets.Except(names).FirstOrDefault() is { } missing)
            throw assets.Fault($"must have the asset \"{missing}\"");
        if (names.Distinct().Count() < names.Count)
            throw assets.Fault("must not name an asset twice");
        if (member(ParentMember).IfPresent != null)
            member("subEventIndex").Whole(least: 1);

        CheckGame(member);
        var stages = member("config")["generalSettings"]["stages"];
        if (!stages.Items().Any())
            throw stages.Fault("must hold a stage");
        foreach (var (index, stage) in stages.Items().Index())
        {
            stage["index"].Whole(least: index, most: index);
            stage["goal"].Whole(least: 1);
            if (!PayingThemselves.Contains(subType) && !stage["rewards"].Items().Any())
                throw stage["rewards"].Fault("must hold a reward");
        }
    }
}

/// <summary>The caves are events of a type of their own.</summary>
internal sealed class CaveKind(ScriptReleases scripts) : MiniGameKind(scripts)
{
    public override string EventType => "cave";
}
