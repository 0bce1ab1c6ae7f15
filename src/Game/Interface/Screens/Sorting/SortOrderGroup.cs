namespace Oravine.Game.Interface.Screens.Sorting;

/// <summary>Carries the order of a screen to everything below that is sorted by itself: inner canvases, particles, sprites, meshes.</summary>
public sealed class SortOrderGroup : Component
{
    /// <summary>The order that was given last.</summary>
    public int SortOrder { get; private set; }

    /// <summary>The order that the group returns to.</summary>
    public int DefaultSortOrder { get; set; }

    public void Initialize(int sortingOrder)
    {
        DefaultSortOrder = sortingOrder;
        UpdateAllSortOrderElements(sortingOrder);
    }

    public void UpdateAllSortOrderElements() => UpdateAllSortOrderElements(DefaultSortOrder);

    /// <summary>Gives every element below, also those switched off, its own offset from this order.</summary>
    public void UpdateAllSortOrderElements(int sortOrder)
    {
        SortOrder = sortOrder;
        foreach (var element in GetAllBelow<SortOrderElement>(inactive: true))
            element.UpdateSortOrder(this);
    }

    /// <summary>Puts all active elements on the default order itself, whatever their offsets.</summary>
    public void ReturnToDefault()
    {
        foreach (var element in GetAllBelow<SortOrderElement>())
            element.SetSortOrder(DefaultSortOrder);
    }
}

/// <summary>Something that stands so many places above or below its screen.</summary>
public class SortOrderElement(int localSortOrder, Renderer? target = null) : Component
{
    private Renderer? _target = target;

    public int LocalSortOrder { get; set; } = localSortOrder;

    protected virtual string Layer => SortingLayers.Screens;

    /// <summary>What is sorted: the renderer that was given, or the one on the same object.</summary>
    protected Renderer? Target => _target ??= Get<Renderer>();

    public virtual void UpdateSortOrder(SortOrderGroup group) => SetSortOrder(LocalSortOrder + group.SortOrder);

    public virtual void SetSortOrder(int sortOrder)
    {
        if (Target is { } target)
            (target.Layer, target.Order) = (Layer, sortOrder);
    }
}

/// <summary>A canvas inside a screen. It moves to the screen's layer with it.</summary>
public sealed class SortOrderCanvasElement(int localSortOrder, Canvas? target = null) : SortOrderElement(localSortOrder, target)
{
    private string _layer = SortingLayers.Screens;

    protected override string Layer => _layer;

    public override void UpdateSortOrder(SortOrderGroup group)
    {
        _layer = group.Get<Canvas>()?.Layer ?? _layer;
        base.UpdateSortOrder(group);
    }

    public override void SetSortOrder(int sortOrder)
    {
        base.SetSortOrder(sortOrder);
        if (Target is Canvas canvas)
            canvas.OverrideSorting = canvas.Enabled = true;
    }
}
