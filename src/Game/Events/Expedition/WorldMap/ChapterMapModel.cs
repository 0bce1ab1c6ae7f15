using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards;

namespace Oravine.Game.Events.Expedition.WorldMap;

/// <summary>The player wants to go to a chapter; the value is its id.</summary>
public sealed class ChapterTeleportClickedSignal : Signal<string>;

public sealed class LockedIslandClickedSignal : Signal;

public enum ChapterMapOrder { First = 0, Middle = 1, Last = 2 }

/// <summary>What a chapter's island shows.</summary>
public enum ChapterState
{
    /// <summary>The player stands at the very beginning.</summary>
    InitialCurrent = 0,

    Current = 1,

    Upcoming = 2,

    /// <summary>It was finished just now.</summary>
    Completed = 3,

    Passed = 4,
}

/// <summary>One chapter on the world map.</summary>
public sealed class ChapterMapModel
{
    public string? Id { get; set; }

    /// <summary>Finds the island's template.</summary>
    public string? AssetKey { get; set; }

    public int CurrentStage { get; set; }

    public int TotalStages { get; set; }

    /// <summary>What each stage pays; only for the current chapter.</summary>
    public List<List<IGenericRewardData>>? Rewards { get; set; }

    public ChapterMapOrder Order { get; set; }

    public ChapterState State { get; set; }

    /// <summary>The map has opened by itself to unlock this chapter.</summary>
    public bool IsIntroMode { get; set; }

    public bool IsExpeditionComplete { get; set; }

    public bool IsTeleportControlsEnabled { get; set; }

    public bool IsTeleportControlsInteractable { get; set; }

    /// <summary>The island stands on the right side.</summary>
    public bool IsRightChapter { get; set; }

    public int AchievementProgress { get; set; }

    public int AchievementTargetProgress { get; set; }
}

/// <summary>What the world map shows at one time.</summary>
public sealed class WorldMapModel
{
    public List<IGenericRewardData>? GrandPrize { get; set; }

    /// <summary>In the order of the road.</summary>
    public List<ChapterMapModel> ChapterMapModels { get; } = [];

    public int CurrentChapterIndex { get; set; }

    public List<List<IGenericRewardData>>? CurrentChapterRewards => ChapterMapModels[CurrentChapterIndex].Rewards;
}
