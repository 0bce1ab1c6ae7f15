using Oravine.Game.Base.Common.Flights;
using Oravine.Game.Events.Merge.View.Flights;

namespace Oravine.Game.Events.Merge.View;

/// <summary>How things move on a merge board. Each game has one of its own.</summary>
public sealed class MergeGameVisualsConfig
{
    public bool ShowRoundBadge { get; set; } = true;

    public OrdersVisualsConfig OrdersVisualsConfig { get; set; } = new();

    public ProducerVisualsConfig ProducerVisualsConfig { get; set; } = new();

    public MoveVisualsConfig MoveVisualsConfig { get; set; } = new();

    /// <summary>Where moving items and cells are drawn again when the first steps have been taught.</summary>
    public SortingLayerSelector FallbackSortingLayerFTUE { get; set; }

    /// <summary>Where they are drawn while the first steps are taught.</summary>
    public SortingLayerSelector MoveVisualsSortingLayerFTUE { get; set; }

    public SpawnerVisualsConfig SpawnerVisualsConfig { get; set; } = new();

    public HintVisualsConfig HintVisualsConfig { get; set; } = new();

    public SortingOrderVisualsConfig SortingOrderVisualsConfig { get; set; } = new();

    public BoardScrollVisualsConfig BoardScrollVisualsConfig { get; set; } = new();
}

/// <summary>The orders beside a board, and the flights to them.</summary>
public sealed class OrdersVisualsConfig
{
    public Func<MergeChainOrderView>? OrderViewPrefab { get; set; }

    public Func<MergeGameOrderAtoB>? AToBPrefab { get; set; }

    public GenericAtoBConfig? ItemToOrderAToBConfig { get; set; }

    public GenericAtoBConfig? OrderToButtonAToBConfig { get; set; }
}

/// <summary>The flights out of a producer, and into it.</summary>
public sealed class ProducerVisualsConfig
{
    public Func<MergeGameBoardElementAToB>? AToBPrefab { get; set; }

    /// <summary>To a cell, and into the queue.</summary>
    public GenericAtoBConfig AToBConfig { get; set; } = new();

    public GenericAtoBConfig? UpgradeItemAToBConfig { get; set; }

    public GenericAtoBConfig? SecondaryProducerFeedAToBConfig { get; set; }

    public Vector2 StartScale { get; set; }

    /// <summary>Each item of one tap starts so many seconds after the one before.</summary>
    public float DelayBetweenProducedItems { get; set; }
}

/// <summary>How an item goes to its cell when the finger has let go of it.</summary>
public sealed class MoveVisualsConfig
{
    public Curve? AnimationCurve { get; set; }

    public float Duration { get; set; } = 0.4f;

    public int SortingOrder { get; set; } = 100;
}

/// <summary>The flights out of a spawner.</summary>
public sealed class SpawnerVisualsConfig
{
    public Func<MergeGameBoardElementAToB>? AToBPrefab { get; set; }

    public GenericAtoBConfig AToBConfig { get; set; } = new();

    public Vector2 StartScale { get; set; }

    public float DelaySpawningItems { get; set; }
}

/// <summary>How two items beckon to each other.</summary>
public sealed class HintVisualsConfig
{
    public AnimationData MoveAnimationData { get; set; } = new();

    /// <summary>How far an item leans towards its partner.</summary>
    public float Amplitude { get; set; }

    public AnimationData ScaleAnimationData { get; set; } = new();

    public float ScaleMax { get; set; }
}

/// <summary>Where items and cells are drawn while they move above the board.</summary>
public sealed class SortingOrderVisualsConfig
{
    public SortingLayerConfig SortingOrderForAnimationItemConfig { get; set; } = new();

    public SortingLayerConfig SortingOrderForAnimationCellConfig { get; set; } = new();

    /// <summary>Whether items on their way into the queue have a place of their own.</summary>
    public bool OverrideQueueEntrySorting { get; set; }

    public SortingLayerConfig SortingOrderForQueueEntryItemConfig { get; set; } = new();
}

public sealed class SortingLayerConfig
{
    public SortingLayerSelector SortingLayer { get; set; }

    public int SortingOrder { get; set; } = 100;
}

/// <summary>One of <see cref="SortingLayers.All"/>. Only the name counts.</summary>
public readonly record struct SortingLayerSelector(string LayerName, int LayerIndex)
{
    public SortingLayerSelector(string layerName) : this(layerName, SortingLayers.IndexOf(layerName))
    {
    }
}
