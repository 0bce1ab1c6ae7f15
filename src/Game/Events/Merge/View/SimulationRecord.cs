/*
 * Carries the events of one pass in nullable slots and in lists. A slot that is still null was not
 * reported, so readers must check each one before use. Writing a slot again replaces its value,
 * while a list keeps its entries in the order they were added. The record doesn't clear itself or
 * tie one slot to another.
 */
using Oravine.Game.Events.Merge.Model;

namespace Oravine.Game.Events.Merge.View;

/// <summary>What the rules reported in one pass. Of most things only the last one counts; lists keep all.</summary>
public sealed class SimulationRecord
{
    public MergeGameEntity? SelectedEntity { get; set; }

    public MergeGameEntity? DeselectedEntity { get; set; }

    public MergeGameEntity? CreatedEntityFromCheats { get; set; }

    public MergeGameEntity? ResourceEntityCollected { get; set; }

    /// <summary>
    /// Setting this leaves the completion below as it is, so whoever starts a consumption has to
    /// set both.
    /// </summary>
    public ProducerConsumptionTarget? ProducerConsumptionTarget { get; set; }

    /// <summary>Completed when the producer has been seen to take the item.</summary>
    public TaskCompletionSource? ProducerConsumptionCompletion { get; set; }

    public MergeGameEntity? BoardFullAlertEntity { get; set; }

    public MergeGameEntity? OutOfEnergyAlertEntity { get; set; }

    public MergeGameEntity? RemovedEntity { get; set; }

    public MergeGameEntity? QueueReleasedEntity { get; set; }

    public MergeGameEntity? SecondaryProducerItemProducedEntity { get; set; }

    /// <summary>
    /// Null means that no drag began, which is different from a drag that began at row 0, column 0.
    /// </summary>
    public BoardElementPosition? DragStartedPosition { get; set; }

    public BoardElementPosition? DragEndedPosition { get; set; }

    public BoardElementPosition? DragCancelPosition { get; set; }

    public MergeGameElementInfoData? ElementInfoData { get; set; }

    public MoveData? EntityMoveData { get; set; }

    public SwapData? EntitiesSwapData { get; set; }

    public MergeData? EntitiesMergeData { get; set; }

    public HintActivatedData? HintActivatedData { get; set; }

    public HintDeactivatedData? HintDeactivatedData { get; set; }

    /// <summary>
    /// The lists have no setter and start empty, so they can be added to and looped over without a
    /// null check.
    /// </summary>
    public List<ProduceData> ProduceData { get; } = [];

    public List<SpawnData> SpawnedEntities { get; } = [];

    public List<BoardScrollAnimationData> BoardScrollData { get; } = [];

    public List<(MergeGameEntity Source, string ItemId)> QueueEntryAnimationRequests { get; } = [];
}
