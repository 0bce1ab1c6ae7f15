using System.Text.Json.Nodes;
using Oravine.Backend.Configuration;
using Oravine.Backend.Http;
using Oravine.Backend.Sockets;
using Oravine.Backend.Storage;

namespace Oravine.Backend.Levels;

/// <summary>A feature that adds to the message with a player's levels, as the league adds its rounds.</summary>
internal interface ILevelMessagePart : IService
{
    void AddTo(JsonObject message, string playerId, Progress progress);
}

/// <summary>Sends players the levels that lie ahead of them.</summary>
internal sealed class LevelFeed(
    LevelListDocument list, BoardFiles boards, GameConfigDocument config, ProgressStore progress, All<ILevelMessagePart> parts, Stamps stamps, Pushes pushes)
    : ITopics
{
    private const string Topic = "levelProgression";
    private const int LeastAhead = 50;
    private const int MostAhead = 500;

    /// <summary>How many levels follow the player's own: what the game keeps for offline play.</summary>
    public int Ahead => Math.Clamp(int.TryParse(config.Value.Default("levels_lookahead_count"), out var count) ? count : 0, LeastAhead, MostAhead);

    public void Map(Topics topics) => topics.Hear(Topic, "getProgression", Ask);

    public void Send(string playerId)
    {
        var (levels, standing) = (list.Value, progress.Of(playerId));
        // The level just won comes too, for the game's screens still ask about it.
        var first = Math.Max(standing.Level - 1, 0);
        var indexes = Enumerable.Range(first, standing.Level + Ahead + 1 - first).ToList();

        var message = levels.Shared.DeepClone().AsObject();
        message["eventTimestamp"] = stamps.Next();
        message["progressionLevels"] = new JsonArray([.. indexes.Select(index => levels[index].ConfigAt(index))]);
        message["qiroMasterLevels"] = new JsonArray();
        message["dlb"] = new JsonObject { ["config"] = new JsonArray([.. indexes.SelectMany(index => levels[index].BalancingAt(index))]) };
        foreach (var part in parts)
            part.AddTo(message, playerId, standing);
        boards.AddPaths(message["progressionLevels"]!.AsArray());
        boards.AddPaths(message["qiroMasterLevels"]!.AsArray());
        pushes.Send(playerId, Topic, message);
    }

    private void Ask(Frame frame)
    {
        var standing = progress.Of(frame.PlayerId);
        foreach (var place in frame.Read<Request>().ProgressionsLevel)
            standing = place == null ? throw Refusal.BadRequest("A progression is null") : standing.At(place.ProgressionType, place.LevelIndex);
        progress.Save(frame.PlayerId, standing);
        Send(frame.PlayerId);
    }

    private sealed record Request(Place?[] ProgressionsLevel);

    private sealed record Place(string ProgressionType, int LevelIndex);
}
