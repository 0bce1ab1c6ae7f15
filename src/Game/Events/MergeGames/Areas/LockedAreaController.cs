/*
 * Opens covered areas as their orders are completed. Initialize takes the areas from the board's
 * cells and the order ids and scroll rows from the triggers, then subscribes. A completed trigger
 * order sends RevealNextArea, and the engine's AreaRevealed is passed on together with that
 * order's id. Which areas are covered is asked of the query each time and not stored here.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Events.Merge.Model;
using Oravine.Game.Events.Merge.Rules;
using Oravine.Game.Events.MergeGames.Data;
using Oravine.Game.Events.MergeGames.Orders;

namespace Oravine.Game.Events.MergeGames.Areas;

/// <summary>The cells of one area, row by row.</summary>
public sealed record AreaData(int AreaIndex, IReadOnlyList<BoardElementPosition> Positions);

/// <inheritdoc cref="IAreaRevealState"/>
/// <remarks>What is open the board knows; at a start it follows from the completed orders.</remarks>
public sealed class LockedAreaController(string engineId, IMergeGameEngineActions engineActions, IMergeGameQuery query) : IAreaRevealState
{
    private List<AreaData> _areas = [];
    private List<string?> _triggerItemIds = [];
    private List<int> _scrollRows = [];
    private IMergeChainOrdersController _ordersController = null!;
    /// <summary>
    /// Set only while a completed order's signal is being sent. Areas revealed at other times, as
    /// by RevealOwedAreas, are passed on with null.
    /// </summary>
    private string? _revealingOrderId;

    public event Action<int, string?>? AreaRevealed;

    public int AreaCount => _areas.Count;

    /// <summary>How many areas the completed orders open, whichever orders those are.</summary>
    public static int CountRevealedAreas(List<TriggerItemData>? areaTriggers, List<string>? completedOrders) =>
        areaTriggers == null || completedOrders == null ? 0 : areaTriggers.Count(trigger => completedOrders.Contains(trigger.ItemId!));

    /// <summary>
    /// Cells with AreaIndex 0 belong to no area. Grouping keeps the order of reading: if the cells
    /// at row 0, column 2 and row 1, column 0 both have index 1, area 1 lists them in that order.
    /// </summary>
    public static List<AreaData> BuildAreas(List<List<BoardCellData>> boardConfig) =>
    [
        .. from row in boardConfig.Index()
           from cell in row.Item.Index()
           where cell.Item.AreaIndex != 0
           group new BoardElementPosition(row.Index, cell.Index) by cell.Item.AreaIndex into area
           orderby area.Key
           select new AreaData(area.Key, [.. area]),
    ];

    public void Initialize(List<List<BoardCellData>> boardConfig, List<TriggerItemData> areaTriggers, IMergeChainOrdersController ordersController)
    {
        _areas = BuildAreas(boardConfig);
        // Both trigger lists keep the config's order, and entry 0 belongs to area 1. Sorting or
        // filtering one of them alone would give areas the wrong order or scroll.
        _triggerItemIds = areaTriggers.ConvertAll(trigger => trigger.ItemId);
        _scrollRows = areaTriggers.ConvertAll(trigger => trigger.BoardScrollRows);
        _ordersController = ordersController;
        _ordersController.OrderCompleted += OnOrderCompleted;
        engineActions.AreaRevealed += OnAreaRevealed;
    }

    public void Deinitialize()
    {
        _ordersController.OrderCompleted -= OnOrderCompleted;
        engineActions.AreaRevealed -= OnAreaRevealed;
    }

    public bool IsAreaLocked(int areaIndex) => query.IsAreaCovered(areaIndex);

    /// <summary>
    /// With three areas, all of them open, this gives 4, which also keeps the loop in
    /// RevealOwedAreas from running.
    /// </summary>
    public int GetNextAreaIndexToReveal() => query.TryGetLowestCoveredAreaIndex(out var areaIndex) ? areaIndex : AreaCount + 1;

    /// <summary>
    /// Counts on areas being numbered from 1 without gaps, and throws for a number outside them,
    /// whereas the two trigger lookups below give null or 0.
    /// </summary>
    public IReadOnlyList<BoardElementPosition> GetAreaPositions(int areaIndex) => _areas[areaIndex - 1].Positions;

    public string? GetNextTriggerItemId() => _triggerItemIds.Find(id => !_ordersController.CompletedOrders.Contains(id!));

    public string? GetTriggerItemId(int areaIndex) => _triggerItemIds.ElementAtOrDefault(areaIndex - 1);

    public int GetScrollRows(int areaIndex) => _scrollRows.ElementAtOrDefault(areaIndex - 1);

    /// <summary>Opens the areas of orders that were completed without a word, as the board closed.</summary>
    public void RevealOwedAreas()
    {
        // The cap matters when there are more triggers than areas. If three orders are completed
        // and area 2 is the lowest covered, the loop runs for 2 and 3 and sends two signals; the
        // signal itself names no area.
        var owed = Math.Min(_triggerItemIds.Count(id => _ordersController.CompletedOrders.Contains(id!)), AreaCount);
        for (var area = GetNextAreaIndexToReveal(); area <= owed; area++)
            SignalBus.Get<MergeGameEngineSignals.RevealNextArea>().Invoke(engineId);
    }

    private void OnOrderCompleted(string orderId, MergeGameEntity element)
    {
        if (!_triggerItemIds.Contains(orderId))
            return;
        // Must be set before the signal goes out, because OnAreaRevealed reads it while Invoke is
        // still running.
        _revealingOrderId = orderId;
        try
        {
            SignalBus.Get<MergeGameEngineSignals.RevealNextArea>().Invoke(engineId);
        }
        finally
        {
            // Cleared even if a listener throws, or a later reveal would be credited to this
            // order.
            _revealingOrderId = null;
        }
    }

    private void OnAreaRevealed(int areaIndex) => AreaRevealed?.Invoke(areaIndex, _revealingOrderId);
}
