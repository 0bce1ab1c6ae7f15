using Oravine.Game.Events.Expedition.World;

namespace Oravine.Game.Events.Expedition.Chapters;

/// <summary>What an interaction's id says, as numbers from 1.</summary>
/// <param name="Road">-1 when the id has none.</param>
/// <param name="FullStageId">As in c1_s2.</param>
/// <param name="Depth">Which state of its item this is.</param>
/// <param name="NumericIdFormat">All numbers in a row, with two digits each.</param>
public readonly record struct InteractionIdInfo(
    string InteractionId, int Chapter, int Stage, int Road, string FullStageId, int Interaction, int Depth, string NumericIdFormat);

/// <summary>Where an interaction lies in its chapter.</summary>
public sealed class InteractionInfo : ISortableInteraction
{
    public required InteractionIdInfo IdInfo { get; init; }

    /// <summary>Counts the items of the chapter. The states of one item have the same.</summary>
    public int ItemIndex { get; set; }

    /// <summary>The place on the map that shows the item.</summary>
    public string SpawnId { get; set; } = "";

    /// <summary>Which of the item's steps this is, from 1.</summary>
    public int ProgressIndex { get; set; } = 1;

    public int ProgressTargetIndex { get; set; } = 1;

    /// <summary>Its own id for the last one.</summary>
    public required string FollowingInteractionId { get; set; }

    public required string FinalStageInteractionId { get; set; }

    /// <summary>From 0.</summary>
    public int StageOrderIndex { get; set; }

    public int AutoSelectionWeight { get; set; }

    public int InteractionIndex => IdInfo.Interaction - 1;

    /// <summary>Which state its item shows.</summary>
    public int StateIndex => IdInfo.Depth - 1;

    public int StageIndex => IdInfo.Stage - 1;

    public int ChapterIndex => IdInfo.Chapter;

    public int RoadIndex => IdInfo.Road;

    public int ExtraWeight => AutoSelectionWeight;
}
