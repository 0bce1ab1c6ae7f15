using System.Text.Json;
using System.Text.Json.Nodes;
using Oravine.Backend.Content;
using Oravine.Backend.LiveOps;
using Oravine.Backend.Promotions;
using Oravine.Backend.Sockets;
using Oravine.Backend.States;

namespace Oravine.Backend.Expedition;

/// <summary>What the tasks of all chapters have in common: the promotion that lists them, without its offers.</summary>
internal sealed class TaskListDocument(BackendOptions options) : Document<JsonObject>(options, "expedition-tasks")
{
    protected override JsonObject Read(Member root)
    {
        root["theme"]["clientAssets"].Items();
        return root["offers"].IfPresent is { } offers ? throw offers.Fault("is filled in by the backend") : root.Object();
    }
}

/// <summary>
/// Makes a promotion of a chapter's tasks when the game asks for it. The player's state says what is done, and each change of
/// the chapter in which the player is goes out at once.
/// </summary>
internal sealed class ChapterTasks(PlayerEvents events, ChapterDocument chapters, TaskListDocument list, StateStore states, Pushes pushes, TimeProvider time)
    : ITopics, IStateListener
{
    public string Domain => "expedition";

    public void Map(Topics topics) => topics.Hear("promotions", "achievementById", frame =>
    {
        var id = frame.Read<Request>().AchievementId;
        var asked =
            from expedition in Expeditions(frame.PlayerId)
            from chapter in chapters.Value
            where ExpeditionKind.AchievementIdOf(expedition.Id, chapter.Id) == id
            select (expedition, chapter);
        foreach (var (expedition, chapter) in asked)
            Send(frame.PlayerId, expedition, chapter, CountDone(StateOf(frame.PlayerId), expedition.Id, chapter));
    });

    public void OnState(string playerId, JsonElement state)
    {
        var (before, now) = (StateOf(playerId), JsonNode.Parse(state.GetRawText()));
        foreach (var expedition in Expeditions(playerId))
        {
            var place = now.Find("expedition", expedition.Id, "currentInteractionId").As<string>();
            if (chapters.Value.FirstOrDefault(chapter => place?.StartsWith($"{chapter.Id}_", StringComparison.OrdinalIgnoreCase) == true) is not { } chapter)
                continue;
            var done = CountDone(now, expedition.Id, chapter);
            if (!done.SequenceEqual(CountDone(before, expedition.Id, chapter)))
                Send(playerId, expedition, chapter, done);
        }
    }

    /// <summary>An item counts when its last step is done.</summary>
    private static List<int> CountDone(JsonNode? state, string eventId, Chapter chapter)
    {
        var done = (state.Find("expedition", eventId, "chapterStates", chapter.Id, "completedInteractions") as JsonArray)?.Select(id => id.As<string>()).ToHashSet() ?? [];
        return
        [
            .. chapter.Tasks.Select(task => Math.Min(task.Count, chapter.Interactions
                .Where(interaction => interaction.Item == task.Item)
                .GroupBy(interaction => interaction.Id[..interaction.Id.LastIndexOf('_')])
                .Count(steps => steps.All(step => done.Contains(step.Id))))),
        ];
    }

    private static object Describe(ChapterTask task, int index, int progress) => new
    {
        id = $"task{index + 1}",
        index,
        limit = new { max = 1 },
        payment = new { type = 0, currency = 1, price = 0 },
        mission = new
        {
            missionType = task.Item, progress, targetProgress = task.Count, missionTextKey = task.TextKey, missionTextParams = new[] { $"{task.Count}" },
            analyticsMissionIndex = index + 1, additionalParams = new { obstacleType = task.Item },
        },
        rewardsV2 = task.Rewards,
    };

    private IEnumerable<PlayerEvent> Expeditions(string playerId) => events.Listed(playerId).Where(listed => listed.Entry.Type == ExpeditionKind.Type);

    private JsonNode? StateOf(string playerId) => JsonNode.Parse(states.Get(playerId, Domain) ?? "null");

    private void Send(string playerId, PlayerEvent expedition, Chapter chapter, List<int> done)
    {
        var config = list.Value.DeepClone().AsObject();
        config["type"] = Missions.Type;
        config["startDate"] = expedition.Run.Start.ToUnixTimeMilliseconds();
        config["endDate"] = expedition.Run.End.ToUnixTimeMilliseconds();
        config["offers"] = Json.ToNode(chapter.Tasks.Select((task, index) => Describe(task, index, done[index])));
        var promotion = new { id = ExpeditionKind.AchievementIdOf(expedition.Id, chapter.Id), type = Missions.Type, config, eventTimeStamp = time.NowMs() };
        pushes.Send(playerId, "liveopsUpdates", new { promotions = new[] { promotion } });
    }

    private sealed record Request(string AchievementId);
}
