namespace Oravine.Game.Events.Merge.Model;

public sealed class CellComponent : IMergeGameComponent;

public sealed class CollectableComponent : IMergeGameComponent;

public sealed class CollectedComponent : IMergeGameComponent;

public sealed class DestroyedComponent : IMergeGameComponent;

public sealed class DoubleClickedComponent : IMergeGameComponent;

public sealed class DragInProgressComponent : IMergeGameComponent;

public sealed class HintEnabledComponent : IMergeGameComponent;

public sealed class ItemComponent : IMergeGameComponent;

public sealed class OnBoardComponent : IMergeGameComponent;

public sealed class RemovableComponent : IMergeGameComponent;

public sealed class RemovedComponent : IMergeGameComponent;

public sealed class ResourceComponent : IMergeGameComponent;

public sealed class SelectedComponent : IMergeGameComponent;

public sealed class CreatedByProducerInCurrentSimulationComponent : IMergeGameComponent;

public sealed class UpgradeItemComponent : IMergeGameComponent;

public sealed class SecondaryProducerOriginComponent : IMergeGameComponent;

public sealed class CoveredComponent : IMergeGameComponent;

public sealed class UnavailableComponent : IMergeGameComponent;
