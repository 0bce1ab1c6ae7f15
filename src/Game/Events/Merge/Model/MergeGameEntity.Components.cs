using Lookup = Oravine.Game.Events.Merge.Model.MergeGameComponentsLookup;

namespace Oravine.Game.Events.Merge.Model;

/// <content>Typed access to the components. Adding what is there and removing what isn't are errors; setting a flag never is.</content>
public sealed partial class MergeGameEntity
{
    public bool isCell { get => HasComponent(Lookup.Cell); set => SetFlag<CellComponent>(Lookup.Cell, value); }
    public bool isCollectable { get => HasComponent(Lookup.Collectable); set => SetFlag<CollectableComponent>(Lookup.Collectable, value); }
    public bool isCollected { get => HasComponent(Lookup.Collected); set => SetFlag<CollectedComponent>(Lookup.Collected, value); }
    public bool isDestroyed { get => HasComponent(Lookup.Destroyed); set => SetFlag<DestroyedComponent>(Lookup.Destroyed, value); }
    public bool isDoubleClicked { get => HasComponent(Lookup.DoubleClicked); set => SetFlag<DoubleClickedComponent>(Lookup.DoubleClicked, value); }
    public bool isDragInProgress { get => HasComponent(Lookup.DragInProgress); set => SetFlag<DragInProgressComponent>(Lookup.DragInProgress, value); }
    public bool isHintEnabled { get => HasComponent(Lookup.HintEnabled); set => SetFlag<HintEnabledComponent>(Lookup.HintEnabled, value); }
    public bool isItem { get => HasComponent(Lookup.Item); set => SetFlag<ItemComponent>(Lookup.Item, value); }
    public bool isOnBoard { get => HasComponent(Lookup.OnBoard); set => SetFlag<OnBoardComponent>(Lookup.OnBoard, value); }
    public bool isRemovable { get => HasComponent(Lookup.Removable); set => SetFlag<RemovableComponent>(Lookup.Removable, value); }
    public bool isRemoved { get => HasComponent(Lookup.Removed); set => SetFlag<RemovedComponent>(Lookup.Removed, value); }
    public bool isResource { get => HasComponent(Lookup.Resource); set => SetFlag<ResourceComponent>(Lookup.Resource, value); }
    public bool isSelected { get => HasComponent(Lookup.Selected); set => SetFlag<SelectedComponent>(Lookup.Selected, value); }
    public bool isCreatedByProducerInCurrentSimulation
    {
        get => HasComponent(Lookup.CreatedByProducerInCurrentSimulation);
        set => SetFlag<CreatedByProducerInCurrentSimulationComponent>(Lookup.CreatedByProducerInCurrentSimulation, value);
    }
    public bool isUpgradeItem { get => HasComponent(Lookup.UpgradeItem); set => SetFlag<UpgradeItemComponent>(Lookup.UpgradeItem, value); }
    public bool isSecondaryProducerOrigin
    {
        get => HasComponent(Lookup.SecondaryProducerOrigin);
        set => SetFlag<SecondaryProducerOriginComponent>(Lookup.SecondaryProducerOrigin, value);
    }
    public bool isCovered { get => HasComponent(Lookup.Covered); set => SetFlag<CoveredComponent>(Lookup.Covered, value); }
    public bool isUnavailable { get => HasComponent(Lookup.Unavailable); set => SetFlag<UnavailableComponent>(Lookup.Unavailable, value); }

    public AnalyticsComponent analytics => Component<AnalyticsComponent>(Lookup.Analytics);
    public bool hasAnalytics => HasComponent(Lookup.Analytics);
    public void AddAnalytics(int newSourceEntityId) => AddComponent(Lookup.Analytics, new AnalyticsComponent { SourceEntityId = newSourceEntityId });
    public void ReplaceAnalytics(int newSourceEntityId) => ReplaceComponent(Lookup.Analytics, new AnalyticsComponent { SourceEntityId = newSourceEntityId });
    public void RemoveAnalytics() => RemoveComponent(Lookup.Analytics);

    public AssetComponent asset => Component<AssetComponent>(Lookup.Asset);
    public bool hasAsset => HasComponent(Lookup.Asset);
    public void AddAsset(string? newAssetKey) => AddComponent(Lookup.Asset, new AssetComponent { AssetKey = newAssetKey });
    public void ReplaceAsset(string? newAssetKey) => ReplaceComponent(Lookup.Asset, new AssetComponent { AssetKey = newAssetKey });
    public void RemoveAsset() => RemoveComponent(Lookup.Asset);

    public ClickedComponent clicked => Component<ClickedComponent>(Lookup.Clicked);
    public bool hasClicked => HasComponent(Lookup.Clicked);
    public void AddClicked(ClickSource newSource) => AddComponent(Lookup.Clicked, new ClickedComponent { Source = newSource });
    public void ReplaceClicked(ClickSource newSource) => ReplaceComponent(Lookup.Clicked, new ClickedComponent { Source = newSource });
    public void RemoveClicked() => RemoveComponent(Lookup.Clicked);

    public DragEndedComponent dragEnded => Component<DragEndedComponent>(Lookup.DragEnded);
    public bool hasDragEnded => HasComponent(Lookup.DragEnded);
    public void AddDragEnded(BoardElementPosition? newPosition) => AddComponent(Lookup.DragEnded, new DragEndedComponent { Position = newPosition });
    public void ReplaceDragEnded(BoardElementPosition? newPosition) => ReplaceComponent(Lookup.DragEnded, new DragEndedComponent { Position = newPosition });
    public void RemoveDragEnded() => RemoveComponent(Lookup.DragEnded);

    public DragStartedComponent dragStarted => Component<DragStartedComponent>(Lookup.DragStarted);
    public bool hasDragStarted => HasComponent(Lookup.DragStarted);
    public void AddDragStarted(BoardElementPosition newPosition) => AddComponent(Lookup.DragStarted, new DragStartedComponent { Position = newPosition });
    public void ReplaceDragStarted(BoardElementPosition newPosition) =>
        ReplaceComponent(Lookup.DragStarted, new DragStartedComponent { Position = newPosition });
    public void RemoveDragStarted() => RemoveComponent(Lookup.DragStarted);

    public IdComponent id => Component<IdComponent>(Lookup.Id);
    public bool hasId => HasComponent(Lookup.Id);
    public void AddId(int newId) => AddComponent(Lookup.Id, new IdComponent { Id = newId });
    public void ReplaceId(int newId) => ReplaceComponent(Lookup.Id, new IdComponent { Id = newId });
    public void RemoveId() => RemoveComponent(Lookup.Id);

    public InteractionConstraintComponent interactionConstraint => Component<InteractionConstraintComponent>(Lookup.InteractionConstraint);
    public bool hasInteractionConstraint => HasComponent(Lookup.InteractionConstraint);
    public void AddInteractionConstraint(bool newDisabledDragging) =>
        AddComponent(Lookup.InteractionConstraint, new InteractionConstraintComponent { DisabledDragging = newDisabledDragging });
    public void ReplaceInteractionConstraint(bool newDisabledDragging) =>
        ReplaceComponent(Lookup.InteractionConstraint, new InteractionConstraintComponent { DisabledDragging = newDisabledDragging });
    public void RemoveInteractionConstraint() => RemoveComponent(Lookup.InteractionConstraint);

    public ItemIdComponent itemId => Component<ItemIdComponent>(Lookup.ItemId);
    public bool hasItemId => HasComponent(Lookup.ItemId);
    public void AddItemId(string? newId) => AddComponent(Lookup.ItemId, new ItemIdComponent { Id = newId });
    public void ReplaceItemId(string? newId) => ReplaceComponent(Lookup.ItemId, new ItemIdComponent { Id = newId });
    public void RemoveItemId() => RemoveComponent(Lookup.ItemId);

    public LocalizationComponent localization => Component<LocalizationComponent>(Lookup.Localization);
    public bool hasLocalization => HasComponent(Lookup.Localization);
    public void AddLocalization(string? newKey) => AddComponent(Lookup.Localization, new LocalizationComponent { Key = newKey });
    public void ReplaceLocalization(string? newKey) => ReplaceComponent(Lookup.Localization, new LocalizationComponent { Key = newKey });
    public void RemoveLocalization() => RemoveComponent(Lookup.Localization);

    public LockComponent @lock => Component<LockComponent>(Lookup.Lock);
    public bool hasLock => HasComponent(Lookup.Lock);
    public void AddLock(CellType newType) => AddComponent(Lookup.Lock, new LockComponent { Type = newType });
    public void ReplaceLock(CellType newType) => ReplaceComponent(Lookup.Lock, new LockComponent { Type = newType });
    public void RemoveLock() => RemoveComponent(Lookup.Lock);

    public MergeComponent merge => Component<MergeComponent>(Lookup.Merge);
    public bool hasMerge => HasComponent(Lookup.Merge);
    public void AddMerge(MergeType newMergeType, string? newSpecificMergeItemId) =>
        AddComponent(Lookup.Merge, new MergeComponent { MergeType = newMergeType, SpecificMergeItemId = newSpecificMergeItemId });
    public void ReplaceMerge(MergeType newMergeType, string? newSpecificMergeItemId) =>
        ReplaceComponent(Lookup.Merge, new MergeComponent { MergeType = newMergeType, SpecificMergeItemId = newSpecificMergeItemId });
    public void RemoveMerge() => RemoveComponent(Lookup.Merge);

    public MergeProcessingComponent mergeProcessing => Component<MergeProcessingComponent>(Lookup.MergeProcessing);
    public bool hasMergeProcessing => HasComponent(Lookup.MergeProcessing);
    public void AddMergeProcessing(BoardElementPosition newPosition, int newEntityId) =>
        AddComponent(Lookup.MergeProcessing, new MergeProcessingComponent { Position = newPosition, EntityId = newEntityId });
    public void ReplaceMergeProcessing(BoardElementPosition newPosition, int newEntityId) =>
        ReplaceComponent(Lookup.MergeProcessing, new MergeProcessingComponent { Position = newPosition, EntityId = newEntityId });
    public void RemoveMergeProcessing() => RemoveComponent(Lookup.MergeProcessing);

    public NameComponent name => Component<NameComponent>(Lookup.Name);
    public bool hasName => HasComponent(Lookup.Name);
    public void AddName(string? newName) => AddComponent(Lookup.Name, new NameComponent { Name = newName });
    public void ReplaceName(string? newName) => ReplaceComponent(Lookup.Name, new NameComponent { Name = newName });
    public void RemoveName() => RemoveComponent(Lookup.Name);

    public PositionComponent position => Component<PositionComponent>(Lookup.Position);
    public bool hasPosition => HasComponent(Lookup.Position);
    public void AddPosition(BoardElementPosition newPosition) => AddComponent(Lookup.Position, new PositionComponent { Position = newPosition });
    public void ReplacePosition(BoardElementPosition newPosition) => ReplaceComponent(Lookup.Position, new PositionComponent { Position = newPosition });
    public void RemovePosition() => RemoveComponent(Lookup.Position);

    public ProduceComponent produce => Component<ProduceComponent>(Lookup.Produce);
    public bool hasProduce => HasComponent(Lookup.Produce);
    public void AddProduce(List<ProduceItemData> newItems) => AddComponent(Lookup.Produce, new ProduceComponent { Items = newItems });
    public void ReplaceProduce(List<ProduceItemData> newItems) => ReplaceComponent(Lookup.Produce, new ProduceComponent { Items = newItems });
    public void RemoveProduce() => RemoveComponent(Lookup.Produce);

    public SpawnComponent spawn => Component<SpawnComponent>(Lookup.Spawn);
    public bool hasSpawn => HasComponent(Lookup.Spawn);
    public void AddSpawn(List<SpawnItemData> newItems, SpawnerType newType) =>
        AddComponent(Lookup.Spawn, new SpawnComponent { Items = newItems, Type = newType });
    public void ReplaceSpawn(List<SpawnItemData> newItems, SpawnerType newType) =>
        ReplaceComponent(Lookup.Spawn, new SpawnComponent { Items = newItems, Type = newType });
    public void RemoveSpawn() => RemoveComponent(Lookup.Spawn);

    public ProducerTierComponent producerTier => Component<ProducerTierComponent>(Lookup.ProducerTier);
    public bool hasProducerTier => HasComponent(Lookup.ProducerTier);
    public void AddProducerTier(int newItemsPerTap, int newTierIndex) =>
        AddComponent(Lookup.ProducerTier, new ProducerTierComponent { ItemsPerTap = newItemsPerTap, TierIndex = newTierIndex });
    public void ReplaceProducerTier(int newItemsPerTap, int newTierIndex) =>
        ReplaceComponent(Lookup.ProducerTier, new ProducerTierComponent { ItemsPerTap = newItemsPerTap, TierIndex = newTierIndex });
    public void RemoveProducerTier() => RemoveComponent(Lookup.ProducerTier);

    public AreaComponent area => Component<AreaComponent>(Lookup.Area);
    public bool hasArea => HasComponent(Lookup.Area);
    public void AddArea(int newIndex) => AddComponent(Lookup.Area, new AreaComponent { Index = newIndex });
    public void ReplaceArea(int newIndex) => ReplaceComponent(Lookup.Area, new AreaComponent { Index = newIndex });
    public void RemoveArea() => RemoveComponent(Lookup.Area);

    public AnimationPendingComponent animationPending => Component<AnimationPendingComponent>(Lookup.AnimationPending);
    public bool hasAnimationPending => HasComponent(Lookup.AnimationPending);
    public void AddAnimationPending(AnimationPendingReason newReasons) =>
        AddComponent(Lookup.AnimationPending, new AnimationPendingComponent { Reasons = newReasons });
    public void ReplaceAnimationPending(AnimationPendingReason newReasons) =>
        ReplaceComponent(Lookup.AnimationPending, new AnimationPendingComponent { Reasons = newReasons });
    public void RemoveAnimationPending() => RemoveComponent(Lookup.AnimationPending);
}
