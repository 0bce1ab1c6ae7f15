using Oravine.Game.Events.Merge.Model;

namespace Oravine.Game.Events.Merge.View;

/// <content>The hooks of the rules.</content>
public sealed partial class MergeGameAnimationsController
{
    public void Subscribe()
    {
        Actions.EntitiesSelected += OnEntitiesSelected;
        Actions.EntitiesDeselected += OnEntitiesDeselected;
        Actions.SimulationEnded += OnSimulationEnded;
        Actions.EntityCreatedFromCheats += OnEntityCreatedFromCheats;
        Actions.EntityProduced += OnEntityProduced;
        Actions.EntityReleasedFromQueue += OnEntityReleasedFromQueue;
        Actions.SecondaryProducerItemProduced += OnSecondaryProducerItemProduced;
        Actions.QueueEntryAnimationRequested += OnQueueEntryAnimationRequested;
        Actions.ItemInfoUpdated += OnItemInfoUpdated;
        Actions.DragStared += OnDragStarted;
        Actions.DragEnded += OnDragEnded;
        Actions.DragCanceled += OnDragCancel;
        Actions.EntityMoved += OnEntityMoved;
        Actions.EntitiesSwapped += OnEntitiesSwap;
        Actions.EntitiesMerged += OnEntitiesMerged;
        Actions.ResourceEntityCollected += OnResourceEntityCollected;
        Actions.ProducerItemConsumed += OnProducerItemConsumed;
        Actions.BoardFullAlert += OnBoardFullAlert;
        Actions.OutOfEnergyAlert += OnOutOfEnergyAlert;
        Actions.EntitiesSpawned += OnEntitiesSpawned;
        Actions.BoardScrolled += OnBoardScrolled;
        Actions.EntityRemoved += OnEntityRemoved;
        Actions.HintActivated += OnHintActivated;
        Actions.HintDeactivated += OnHintDeactivated;
    }

    public void Unsubscribe()
    {
        Actions.EntitiesSelected -= OnEntitiesSelected;
        Actions.EntitiesDeselected -= OnEntitiesDeselected;
        Actions.SimulationEnded -= OnSimulationEnded;
        Actions.EntityCreatedFromCheats -= OnEntityCreatedFromCheats;
        Actions.EntityProduced -= OnEntityProduced;
        Actions.EntityReleasedFromQueue -= OnEntityReleasedFromQueue;
        Actions.SecondaryProducerItemProduced -= OnSecondaryProducerItemProduced;
        Actions.QueueEntryAnimationRequested -= OnQueueEntryAnimationRequested;
        Actions.ItemInfoUpdated -= OnItemInfoUpdated;
        Actions.DragStared -= OnDragStarted;
        Actions.DragEnded -= OnDragEnded;
        Actions.DragCanceled -= OnDragCancel;
        Actions.EntityMoved -= OnEntityMoved;
        Actions.EntitiesSwapped -= OnEntitiesSwap;
        Actions.EntitiesMerged -= OnEntitiesMerged;
        Actions.ResourceEntityCollected -= OnResourceEntityCollected;
        Actions.ProducerItemConsumed -= OnProducerItemConsumed;
        Actions.BoardFullAlert -= OnBoardFullAlert;
        Actions.OutOfEnergyAlert -= OnOutOfEnergyAlert;
        Actions.EntitiesSpawned -= OnEntitiesSpawned;
        Actions.BoardScrolled -= OnBoardScrolled;
        Actions.EntityRemoved -= OnEntityRemoved;
        Actions.HintActivated -= OnHintActivated;
        Actions.HintDeactivated -= OnHintDeactivated;
    }

    private void OnSimulationEnded() => OnSimulationEndedAsync().Forget(tag);

    private void OnEntitiesSelected(MergeGameEntity entity) => _record.SelectedEntity = entity;

    private void OnEntitiesDeselected(MergeGameEntity entity) => _record.DeselectedEntity = entity;

    private void OnEntityCreatedFromCheats(MergeGameEntity entity) => _record.CreatedEntityFromCheats = entity;

    private void OnEntityProduced(ProduceData data) => _record.ProduceData.Add(data);

    private void OnEntityReleasedFromQueue(MergeGameEntity entity) => _record.QueueReleasedEntity = entity;

    private void OnSecondaryProducerItemProduced(MergeGameEntity entity) => _record.SecondaryProducerItemProducedEntity = entity;

    private void OnQueueEntryAnimationRequested(MergeGameEntity entity, string itemId) => _record.QueueEntryAnimationRequests.Add((entity, itemId));

    private void OnItemInfoUpdated(MergeGameElementInfoData data) => _record.ElementInfoData = data;

    private void OnDragStarted(BoardElementPosition position) => _record.DragStartedPosition = position;

    private void OnDragEnded(BoardElementPosition position) => _record.DragEndedPosition = position;

    private void OnDragCancel(BoardElementPosition position) => _record.DragCancelPosition = position;

    private void OnEntityMoved(MoveData data) => _record.EntityMoveData = data;

    private void OnEntitiesSwap(SwapData data) => _record.EntitiesSwapData = data;

    private void OnEntitiesMerged(MergeData data) => _record.EntitiesMergeData = data;

    private void OnResourceEntityCollected(MergeGameEntity entity) => _record.ResourceEntityCollected = entity;

    private void OnProducerItemConsumed(MergeGameEntity entity, ProducerConsumptionTarget target)
    {
        // Whoever waits for an earlier one must not wait for ever.
        _record.ProducerConsumptionCompletion?.TrySetResult();
        (_record.ProducerConsumptionTarget, _record.ProducerConsumptionCompletion) = (target, new());
        _producerConsumption = _record.ProducerConsumptionCompletion.Task;
    }

    private void OnBoardFullAlert(MergeGameEntity? entity) => _record.BoardFullAlertEntity = entity;

    private void OnOutOfEnergyAlert(MergeGameEntity entity) => _record.OutOfEnergyAlertEntity = entity;

    private void OnEntitiesSpawned(SpawnData data) => _record.SpawnedEntities.Add(data);

    private void OnBoardScrolled(BoardScrollData data) => _record.BoardScrollData.Add(new(data, _activeScrollSegment));

    private void OnEntityRemoved(MergeGameEntity entity) => _record.RemovedEntity = entity;

    private void OnHintActivated(HintActivatedData data) => _record.HintActivatedData = data;

    private void OnHintDeactivated(HintDeactivatedData data) => _record.HintDeactivatedData = data;
}
