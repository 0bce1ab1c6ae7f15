using System.Text.Json.Nodes;
using Oravine.Backend.Content;
using Oravine.Backend.LiveOps;

namespace Oravine.Backend.MiniGames;

/// <summary>Merge chain and board-reveal events. Their entries name a board of <see cref="MergeGameDocument"/>.</summary>
internal class MergeGameKind(MergeGameDocument games, ScriptReleases scripts) : MiniGameKind(scripts)
{
    private const string GameMember = "game";

    public override string EventType => "merge_game";

    public override void Complete(PlayerEvent playerEvent, JsonObject data)
    {
        var game = games.Value[(string)data[GameMember]!];
        data.Remove(GameMember);
        data["config"]!["miniGameConfig"] = game.Config.DeepClone();

        var assets = data["theme"]!["clientAssets"]!.AsArray();
        foreach (var name in game.ItemIds)
            assets.Add(new JsonObject { ["name"] = name, ["url"] = game.Looks });
        base.Complete(playerEvent, data);
    }

    protected override void CheckGame(Func<string, Member> member)
    {
        // The calendar may be read first.
        games.LoadIfEdited();
        if (!games.Value.ContainsKey(member(GameMember).Text()))
            throw member(GameMember).Fault("is no game of \"merge-games\"");
    }
}

/// <summary>Bingo games: of the same making, and events of a type of their own.</summary>
internal sealed class BingoGameKind(MergeGameDocument games, ScriptReleases scripts) : MergeGameKind(games, scripts)
{
    public override string EventType => "bingo_merge";
}
