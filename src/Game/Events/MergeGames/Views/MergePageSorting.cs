using Oravine.Game.Events.Merge.View;

namespace Oravine.Game.Events.MergeGames.Views;

/// <summary>Keeps what has an order of its own with its page, below the pop-ups that open later.</summary>
internal static class MergePageSorting
{
    /// <param name="covers">What must not lie below an item that is in the air.</param>
    public static void Apply(MergeGameVisualsConfig visuals, Element boardHolder, IReadOnlyList<Element> covers, int sortingOrder)
    {
        var sorting = visuals.SortingOrderVisualsConfig;
        foreach (var config in (SortingLayerConfig[])[sorting.SortingOrderForAnimationItemConfig, sorting.SortingOrderForAnimationCellConfig, sorting.SortingOrderForQueueEntryItemConfig])
            config.SortingOrder = sortingOrder;
        foreach (var canvas in boardHolder.GetAllBelow<Canvas>(inactive: true).Where(canvas => canvas.OverrideSorting))
            (canvas.Layer, canvas.Order) = (SortingLayers.Popups, sortingOrder);
        foreach (var cover in covers)
        {
            var canvas = cover.GetOrAdd<Canvas>();
            (canvas.OverrideSorting, canvas.Layer, canvas.Order) = (true, SortingLayers.Popups, sortingOrder);
        }
    }
}
