namespace Oravine.Game.Events.Merge.Model;

/// <summary>A fact about an entity of a merge board. A flag says something by being there, the others carry values.</summary>
public interface IMergeGameComponent;

/// <summary>The entity whose action made this item; 0 for none.</summary>
public sealed class AnalyticsComponent : IMergeGameComponent
{
    public int SourceEntityId;
}

public sealed class AssetComponent : IMergeGameComponent
{
    public string? AssetKey;
}

public sealed class ClickedComponent : IMergeGameComponent
{
    public ClickSource Source;
}

/// <summary>Where the pointer let go; nowhere when that was beside the board.</summary>
public sealed class DragEndedComponent : IMergeGameComponent
{
    public BoardElementPosition? Position;
}

public sealed class DragStartedComponent : IMergeGameComponent
{
    public BoardElementPosition Position;
}

public sealed class IdComponent : IMergeGameComponent
{
    public int Id;
}

public sealed class InteractionConstraintComponent : IMergeGameComponent
{
    public bool DisabledDragging;
}

public sealed class ItemIdComponent : IMergeGameComponent
{
    public string? Id;
}

public sealed class LocalizationComponent : IMergeGameComponent
{
    public string? Key;
}

public sealed class LockComponent : IMergeGameComponent
{
    public CellType Type;
}

public sealed class MergeComponent : IMergeGameComponent
{
    public MergeType MergeType;
    public string? SpecificMergeItemId;
}

/// <summary>The item merges in this pass: where, and with whom.</summary>
public sealed class MergeProcessingComponent : IMergeGameComponent
{
    public BoardElementPosition Position;
    public int EntityId;
}

public sealed class NameComponent : IMergeGameComponent
{
    public string? Name;
}

public sealed class PositionComponent : IMergeGameComponent
{
    public BoardElementPosition Position;
}

public sealed class ProduceComponent : IMergeGameComponent
{
    public List<ProduceItemData> Items = [];
}

public sealed class SpawnComponent : IMergeGameComponent
{
    public List<SpawnItemData> Items = [];
    public SpawnerType Type;
}

public sealed class ProducerTierComponent : IMergeGameComponent
{
    public int ItemsPerTap;
    public int TierIndex;
}

public sealed class AreaComponent : IMergeGameComponent
{
    public int Index;
}

/// <summary>What the view still has to show before the entity takes part in play.</summary>
public sealed class AnimationPendingComponent : IMergeGameComponent
{
    public AnimationPendingReason Reasons;
}

/// <summary>The animations for which an entity can wait.</summary>
[Flags]
public enum AnimationPendingReason { None = 0, AreaReveal = 1, BoardScroll = 2, All = AreaReveal | BoardScroll }
