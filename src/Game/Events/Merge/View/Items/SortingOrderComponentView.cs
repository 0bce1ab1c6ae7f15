namespace Oravine.Game.Events.Merge.View.Items;

/// <summary>Lifts its element above the board for as long as anyone wants it there.</summary>
public sealed class SortingOrderComponentView : InitializableComponentView<SortingOrderVisualsConfig>
{
    private readonly List<string> _lockedSources = [];
    private SortingOrderVisualsConfig? _visualsConfig;

    public override void Initialize(SortingOrderVisualsConfig data) => _visualsConfig = data;

    public override void Reset()
    {
        _lockedSources.Clear();
        Lower();
    }

    public void MoveToAnimationLayer(string sourceId)
    {
        if (_visualsConfig != null)
            MoveToSortingLayer(sourceId, _visualsConfig.SortingOrderForAnimationItemConfig);
    }

    /// <summary>The last one to lift it says how high; it comes down when all have let go.</summary>
    public void MoveToSortingLayer(string sourceId, SortingLayerConfig config)
    {
        if (_lockedSources.Contains(sourceId))
            return;
        _lockedSources.Add(sourceId);
        var canvas = Owner.GetOrAdd<Canvas>();
        canvas.OverrideSorting = canvas.IsPiece = true;
        canvas.Layer = config.SortingLayer.LayerName ?? SortingLayers.Screens;
        canvas.Order = config.SortingOrder;
    }

    public void ResetSortingOrder(string sourceId)
    {
        if (_lockedSources.Remove(sourceId) && _lockedSources.Count == 0)
            Lower();
    }

    // A canvas without an order of its own draws nothing by itself, so it may stay for the next time.
    private void Lower()
    {
        if (HasOwner && Owner.Get<Canvas>() is { } canvas)
            canvas.OverrideSorting = false;
    }
}
