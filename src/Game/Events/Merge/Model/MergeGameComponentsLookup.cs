namespace Oravine.Game.Events.Merge.Model;

/// <summary>The number of each kind of component. Saved boards hold these numbers, so they never change.</summary>
public static class MergeGameComponentsLookup
{
    public const int Analytics = 0;
    public const int Asset = 1;
    public const int Cell = 2;
    public const int Clicked = 3;
    public const int Collectable = 4;
    public const int Collected = 5;
    public const int Destroyed = 6;
    public const int DoubleClicked = 7;
    public const int DragEnded = 8;
    public const int DragInProgress = 9;
    public const int DragStarted = 10;
    public const int HintEnabled = 11;
    public const int Id = 12;
    public const int InteractionConstraint = 13;
    public const int Item = 14;
    public const int ItemId = 15;
    public const int Localization = 16;
    public const int Lock = 17;
    public const int Merge = 18;
    public const int MergeProcessing = 19;
    public const int Name = 20;
    public const int OnBoard = 21;
    public const int Position = 22;
    public const int Produce = 23;
    public const int Removable = 24;
    public const int Removed = 25;
    public const int Resource = 26;
    public const int Selected = 27;
    public const int Spawn = 28;
    public const int CreatedByProducerInCurrentSimulation = 29;
    public const int ProducerTier = 30;
    public const int UpgradeItem = 31;
    public const int SecondaryProducerOrigin = 32;
    public const int Covered = 33;
    public const int Area = 34;
    public const int Unavailable = 35;
    public const int AnimationPending = 36;
    public const int TotalComponents = 37;

    public static readonly IReadOnlyList<Type> componentTypes =
    [
        typeof(AnalyticsComponent),
        typeof(AssetComponent),
        typeof(CellComponent),
        typeof(ClickedComponent),
        typeof(CollectableComponent),
        typeof(CollectedComponent),
        typeof(DestroyedComponent),
        typeof(DoubleClickedComponent),
        typeof(DragEndedComponent),
        typeof(DragInProgressComponent),
        typeof(DragStartedComponent),
        typeof(HintEnabledComponent),
        typeof(IdComponent),
        typeof(InteractionConstraintComponent),
        typeof(ItemComponent),
        typeof(ItemIdComponent),
        typeof(LocalizationComponent),
        typeof(LockComponent),
        typeof(MergeComponent),
        typeof(MergeProcessingComponent),
        typeof(NameComponent),
        typeof(OnBoardComponent),
        typeof(PositionComponent),
        typeof(ProduceComponent),
        typeof(RemovableComponent),
        typeof(RemovedComponent),
        typeof(ResourceComponent),
        typeof(SelectedComponent),
        typeof(SpawnComponent),
        typeof(CreatedByProducerInCurrentSimulationComponent),
        typeof(ProducerTierComponent),
        typeof(UpgradeItemComponent),
        typeof(SecondaryProducerOriginComponent),
        typeof(CoveredComponent),
        typeof(AreaComponent),
        typeof(UnavailableComponent),
        typeof(AnimationPendingComponent),
    ];

    public static readonly IReadOnlyList<string> componentNames = [.. componentTypes.Select(type => type.Name[..^"Component".Length])];
}
