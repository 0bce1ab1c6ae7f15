using Oravine.Game.Events.Merge.Model;

namespace Oravine.Game.Events.Merge.Rules;

/// <summary>The hooks of one board: what its rules report, and a few answers of its view. Attach with <c>+=</c>.</summary>
public interface IMergeGameEngineActions
{
    Action<MergeGameEntity>? EntitiesSelected { get; set; }

    /// <summary>The player clicked an item that was selected already.</summary>
    Action<BoardElementPosition>? SelectedItemClicked { get; set; }

    Action<MergeGameEntity>? EntitiesDeselected { get; set; }
    Action<MergeGameEntity>? EntityCreatedFromCheats { get; set; }
    Action<MergeGameEntity>? ResourceEntityCollected { get; set; }

    /// <summary>A producer takes the collected item.</summary>
    Action<MergeGameEntity, ProducerConsumptionTarget>? ProducerItemConsumed { get; set; }

    /// <summary>The producer or spawner whose item finds no room.</summary>
    Action<MergeGameEntity?>? BoardFullAlert { get; set; }

    Action<MergeGameEntity>? OutOfEnergyAlert { get; set; }
    Action<SpawnData>? EntitiesSpawned { get; set; }

    /// <summary>All that belongs together has been reported: show it, and act on it.</summary>
    Action? SimulationEnded { get; set; }

    Action<MergeGameElementInfoData>? ItemInfoUpdated { get; set; }
    Action<BoardElementPosition>? DragStared { get; set; }

    /// <summary>Where the item came from. What becomes of the drop follows.</summary>
    Action<BoardElementPosition>? DragEnded { get; set; }

    Action<BoardElementPosition>? DragCanceled { get; set; }

    /// <summary>Raised by the view.</summary>
    Action<BoardElementPosition>? DragCancelAnimationEnded { get; set; }

    Action<MoveData>? EntityMoved { get; set; }
    Action<SwapData>? EntitiesSwapped { get; set; }
    Action<MergeData>? EntitiesMerged { get; set; }
    Action<ProduceData>? EntityProduced { get; set; }
    Action<MergeGameEntity>? EntityRemoved { get; set; }
    Action<HintActivatedData>? HintActivated { get; set; }

    /// <summary>Comes with every pass, also when no hint was shown.</summary>
    Action<HintDeactivatedData>? HintDeactivated { get; set; }

    Action? OnQueueChanged { get; set; }
    Action<MergeGameEntity>? EntityReleasedFromQueue { get; set; }

    /// <summary>Raised by the view.</summary>
    Action<MergeGameEntity>? EntityReleasedFromQueueAnimationEnded { get; set; }

    /// <summary>A producer's item, or one that a scroll swept off the board, goes into the queue.</summary>
    Action<MergeGameEntity, string>? QueueEntryAnimationRequested { get; set; }

    /// <summary>Raised by the view.</summary>
    Action<MergeGameEntity, string>? QueueEntryAnimationLanded { get; set; }

    /// <summary>Raised by the view: whether the item's flight has landed.</summary>
    Action<bool>? QueueEntryAnimationFinished { get; set; }

    /// <summary>Raised by the view for each row.</summary>
    Action<int>? BoardScrollAnimationEnded { get; set; }

    Action<MergeGameEntity>? SecondaryProducerItemProduced { get; set; }
    Action? SecondaryProducerBoardFull { get; set; }
    Action<MergeGameEntity, int>? ProducerTierChanged { get; set; }
    Action<int>? AreaRevealed { get; set; }

    /// <summary>The row that leaves next.</summary>
    Action<int>? BoardScrollPrepared { get; set; }

    Action<BoardScrollData>? BoardScrolled { get; set; }
}

/// <inheritdoc cref="IMergeGameEngineActions"/>
public sealed class MergeGameEngineActions : IMergeGameEngineActions
{
    public Action<MergeGameEntity>? EntitiesSelected { get; set; }
    public Action<BoardElementPosition>? SelectedItemClicked { get; set; }
    public Action<MergeGameEntity>? EntitiesDeselected { get; set; }
    public Action<MergeGameEntity>? EntityCreatedFromCheats { get; set; }
    public Action<MergeGameEntity>? ResourceEntityCollected { get; set; }
    public Action<MergeGameEntity, ProducerConsumptionTarget>? ProducerItemConsumed { get; set; }
    public Action<MergeGameEntity?>? BoardFullAlert { get; set; }
    public Action<MergeGameEntity>? OutOfEnergyAlert { get; set; }
    public Action<SpawnData>? EntitiesSpawned { get; set; }
    public Action? SimulationEnded { get; set; }
    public Action<MergeGameElementInfoData>? ItemInfoUpdated { get; set; }
    public Action<BoardElementPosition>? DragStared { get; set; }
    public Action<BoardElementPosition>? DragEnded { get; set; }
    public Action<BoardElementPosition>? DragCanceled { get; set; }
    public Action<BoardElementPosition>? DragCancelAnimationEnded { get; set; }
    public Action<MoveData>? EntityMoved { get; set; }
    public Action<SwapData>? EntitiesSwapped { get; set; }
    public Action<MergeData>? EntitiesMerged { get; set; }
    public Action<ProduceData>? EntityProduced { get; set; }
    public Action<MergeGameEntity>? EntityRemoved { get; set; }
    public Action<HintActivatedData>? HintActivated { get; set; }
    public Action<HintDeactivatedData>? HintDeactivated { get; set; }
    public Action? OnQueueChanged { get; set; }
    public Action<MergeGameEntity>? EntityReleasedFromQueue { get; set; }
    public Action<MergeGameEntity>? EntityReleasedFromQueueAnimationEnded { get; set; }
    public Action<MergeGameEntity, string>? QueueEntryAnimationRequested { get; set; }
    public Action<MergeGameEntity, string>? QueueEntryAnimationLanded { get; set; }
    public Action<bool>? QueueEntryAnimationFinished { get; set; }
    public Action<int>? BoardScrollAnimationEnded { get; set; }
    public Action<MergeGameEntity>? SecondaryProducerItemProduced { get; set; }
    public Action? SecondaryProducerBoardFull { get; set; }
    public Action<MergeGameEntity, int>? ProducerTierChanged { get; set; }
    public Action<int>? AreaRevealed { get; set; }
    public Action<int>? BoardScrollPrepared { get; set; }
    public Action<BoardScrollData>? BoardScrolled { get; set; }
}
