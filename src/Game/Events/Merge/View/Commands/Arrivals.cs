using Oravine.Game.Base.Common;
using Oravine.Game.Events.Merge.Model;
using Oravine.Game.Events.Merge.Rules;
using Oravine.Game.Events.Merge.View.Items;

namespace Oravine.Game.Events.Merge.View.Commands;

/// <summary>What the commands do with an item that moves into a cell.</summary>
internal static class Arrivals
{
    public static void Raise(this BoardElement element, string sourceId)
    {
        if (element.ItemView.TryGetComponentView<SortingOrderComponentView>(out var sorting))
            sorting.MoveToAnimationLayer(sourceId);
    }

    public static void Lower(this BoardElement element, string sourceId)
    {
        if (element.ItemView.TryGetComponentView<SortingOrderComponentView>(out var sorting))
            sorting.ResetSortingOrder(sourceId);
    }

    /// <summary>Brings the item into a cell, also when that scrolls meanwhile.</summary>
    public static Task MoveInto(this BoardElement element, MergeGameCellView cellView, bool followTarget, CancellationToken token) =>
        element.ItemView.TryGetComponentView<InteractionComponentView>(out var interaction)
            ? interaction.PlayMoveScenario(cellView.RectTransform, followTarget, token)
            : Task.CompletedTask;

    /// <summary>Has the rules select what has just landed, unless the player has gone on with it.</summary>
    public static void SelectArrived(this MergeGameBoardViewController board, BoardElement element, BoardElementPosition position)
    {
        if (element.Entity is not { isDestroyed: true } and not { isDragInProgress: true } && board.TryGetBoardElement(position, out var now) && now == element)
            SignalBus.Get<MergeGameEngineSignals.Click>().Invoke(board.EngineId, new ClickData(position, ClickSource.Auto));
    }
}
