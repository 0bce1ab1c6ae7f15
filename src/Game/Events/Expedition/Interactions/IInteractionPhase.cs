using Oravine.Game.Economy.Rewards;
using Oravine.Game.Events.Expedition.Chapters;
using Oravine.Game.Events.Expedition.States;

namespace Oravine.Game.Events.Expedition.Interactions;

public enum InteractionPhaseTag
{
    Start = 0,
    Finish = 1,
    CheckChapterEnd = 2,
    Movement = 3,
    NextInteraction = 4,
    Rewarding = 5,
    StageProgressBar = 6,
    StageComplete = 7,
    EventCompleted = 8,
    PushAchievementPopup = 9,
}

/// <summary>One step of an interaction.</summary>
public interface IInteractionPhase
{
    InteractionPhaseTag Tag { get; }

    Task Execute(InteractionExecutionData data);
}

/// <summary>What the phases of one interaction tell each other.</summary>
public sealed class InteractionExecutionData
{
    public string? Type { get; init; }

    public required InteractionInfo InteractionInfo { get; init; }

    public string InteractionId => InteractionInfo.IdInfo.InteractionId;

    public string StageId => InteractionInfo.IdInfo.FullStageId;

    /// <summary>The interaction was the last step of its chapter.</summary>
    public bool IsChapterCompleted { get; set; }

    /// <summary>The interaction has opened the gate of a stage.</summary>
    public bool IsStageCompleted { get; set; }

    /// <summary>Spawns that have come out of the fog.</summary>
    public HashSet<string> RevealedSpawns { get; } = [];

    /// <summary>Any other state than idle ends the interaction.</summary>
    public ExpeditionState NextState { get; set; } = ExpeditionState.IDLE;

    public GenericRewardsData? Rewards { get; init; }

    public string? EventType { get; init; }

    public string? EventSubType { get; init; }

    public string? EventId { get; init; }

    public string? StageRewardKey { get; init; }

    public bool IsActivityObstacleItem { get; set; }

    /// <summary>The stay in the state for which all this is done.</summary>
    public StateVisit Visit { get; init; } = new();
}
