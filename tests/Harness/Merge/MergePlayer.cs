using Oravine.Game.Base.Common;
using Oravine.Game.Events.Merge.Model;
using Oravine.Game.Events.Merge.Rules;

namespace Oravine.Harness.Merge;

/// <summary>Plays a board without a view: merges what it can, else collects, else asks for something new.</summary>
public static class MergePlayer
{
    /// <summary>Makes so many moves, or fewer when none is left.</summary>
    public static void Play(IMergeBoard board, int moves)
    {
        for (var move = 0; move < moves && MakeMove(board); move++)
            SignalBus.Get<MergeGameEngineSignals.SettleBoardAnimations>().Invoke(board.Id);
    }

    /// <summary>False when nothing is left to do.</summary>
    public static bool MakeMove(IMergeBoard board)
    {
        var items = board.Controller.Query.GetAllItemsEntities(MergeGameItemAvailability.IsAvailable);
        foreach (var item in items)
        {
            if (board.Controller.Query.GetAllItemsEntities(other => other != item && board.Controller.MergeController.CanMerge(item, other)) is [var partner, ..])
            {
                Drag(board, item.position.Position, partner.position.Position);
                return true;
            }
        }

        if (items.Find(item => item.isCollectable && item.itemId.Id != board.FeedItemId || item.isCollectable && !board.IsActive) is { } resource)
        {
            SignalBus.Get<MergeGameEngineSignals.DoubleClick>().Invoke(board.Id, resource.position.Position);
            return true;
        }

        var hasRoom = board.Controller.Query.GetFirstCellEntity(cell => board.Controller.Query.IsEmptyCell(cell.position.Position)) != null;
        if (!hasRoom)
            return false;

        if (board.Queue is { Count: > 0 })
            board.ReleaseFromQueue();
        else if (board.IsActive)
            board.TapSecondaryProducer();
        else if (board.CurrencyAmount < board.SelectedMultiplier)
            return false;
        else if (board.Controller.Query.GetProducerEntities(producer => producer.isOnBoard) is [_, ..] producers)
            Tap(board, Dice.Pick(producers).position.Position);
        else
            board.TapProducer();
        return true;
    }

    private static void Drag(IMergeBoard board, BoardElementPosition from, BoardElementPosition to)
    {
        SignalBus.Get<MergeGameEngineSignals.DragStart>().Invoke(board.Id, new DragData(from, null));
        SignalBus.Get<MergeGameEngineSignals.DragEnd>().Invoke(board.Id, new DragData(from, to));
    }

    // The first tap selects.
    private static void Tap(IMergeBoard board, BoardElementPosition position)
    {
        for (var tap = 0; tap < 2; tap++)
            SignalBus.Get<MergeGameEngineSignals.Click>().Invoke(board.Id, new ClickData(position, ClickSource.Player));
    }
}
