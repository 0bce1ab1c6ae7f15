using System.Text.Json.Nodes;

namespace Oravine.Backend.Expedition;

/// <summary>A chapter as designers write it, once it was found sound.</summary>
/// <param name="Looks">The chapter's name in the game's own looks, such as the map's.</param>
/// <param name="Theme">The bundle with the chapter's scene and its library of items.</param>
/// <param name="Stages">The rewards of each.</param>
internal sealed record Chapter(
    string Id, string Looks, string Theme, IReadOnlyList<JsonNode> Stages, IReadOnlyList<Interaction> Interactions, IReadOnlyList<ChapterTask> Tasks)
{
    /// <summary>Its line in the event's list of chapters.</summary>
    public object Describe(Chapter? next, string achievementId) => new
    {
        id = Id, stagesAmount = Stages.Count, status = "unreached", UIOptions = new { chapterAssetKey = Looks },
        nextChapters = next == null ? [] : (string[])[next.Id], achievementId = Tasks.Count > 0 ? achievementId : null,
    };

    /// <summary>All that is in it.</summary>
    public object DescribeWhole(Chapter? next) => new
    {
        id = Id,
        stages = Stages.Select((rewards, index) => new { id = $"{Id}_s{index + 1}", stageRewards = rewards }),
        interactions = Interactions.Select(interaction => interaction.Describe()),
        theme = DescribeTheme(),
        nextChapterTheme = next?.DescribeTheme(),
    };

    private object DescribeTheme() => new { id = Id, clientAssets = new[] { new { name = "chapter", url = Theme }, new { name = "library", url = Theme } } };
}

/// <param name="Item">Its look in the library.</param>
/// <param name="Bundle">The library in which the look lies.</param>
/// <param name="Next">What it opens.</param>
internal sealed record Interaction(
    string Id, string Type, string Item, string Bundle, int Points, IReadOnlyDictionary<string, int> Cost, IReadOnlyList<string> Next, JsonNode? Rewards,
    JsonNode? Options)
{
    public const string Gate = "completion_gate";
    public const string Teleport = "teleport_gate";

    public string StageId => Id[..Id.IndexOf('_', Id.IndexOf('_') + 1)];

    public object Describe() => new
    {
        id = Id, type = Type, points = Points, stageId = StageId, clusterId = StageId, UIOptions = new { assetBundleKey = Bundle, assetItem = Item },
        cost = Cost.Select(cost => new { name = cost.Key, amount = cost.Value }),
        nextInteractions = Next.Select(next => new { id = next, chapterId = next[..next.IndexOf('_')] }),
        rewards = Rewards, clientOptions = Options,
    };
}

/// <summary>An achievement: so many items of a kind are to be done in the chapter.</summary>
internal sealed record ChapterTask(string Item, int Count, string TextKey, JsonNode Rewards);
