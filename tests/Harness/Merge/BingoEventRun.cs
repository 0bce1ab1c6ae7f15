/*
 * Drives a bingo merge event through its live-op frame controller, so that it can be opened,
 * played, closed and ended without a screen. The constructor hands the data to the frame and takes
 * the view data from it. Card, engine and energy are read through that one View, so playing needs
 * IsPlayable to be true. Input goes out as signals that carry the event id. Open switches the
 * engine on and Close switches it off again; Dispose takes down the frame.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Events.Merge.Model;
using Oravine.Game.Events.Merge.Rules;
using Oravine.Game.Events.MergeGames;
using Oravine.Game.Events.MergeGames.Bingo.Data;
using Oravine.Game.Events.MergeGames.Bingo.Rules;
using Oravine.Game.Events.MiniGames;
using Oravine.Game.Events.MiniGames.LiveOp;
using Oravine.Game.LiveOps;

namespace Oravine.Harness.Merge;

/// <summary>A bingo merge event in its real frame, but without views. It pays and stores like the event itself.</summary>
public sealed class BingoEventRun : IDisposable
{
    private readonly TestGame _game;
    private readonly MiniGameLiveOpData _data;
    private readonly MiniGameLiveOpController _frame;

    public BingoEventRun(TestGame game, MiniGameLiveOpData data)
    {
        (_game, _data) = (game, data);
        _frame = game.Services.Create<MiniGameLiveOpController>(new MergeEventRun.RecordingAssets());
        // The view data is fetched only after the frame has accepted the data. After a refusal
        // View stays null, and Card, Energy and every move would throw.
        IsPlayable = _frame.TryToUpdatedData(data);
        if (IsPlayable)
            View = (BingoMergeGameViewData)_frame.GetViewData()!.BaseViewData;
    }

    /// <summary>Whether the definition and the stored state could be used.</summary>
    public bool IsPlayable { get; }

    public BingoMergeGameViewData View { get; } = null!;

    public BingoBoardController Card => View.BoardController;

    public int Energy => View.CurrencyController.CurrencyAmount;

    public bool IsCompleted => _frame.IsCompletedAllStages;

    private IMergeGameEngineController Engine => View.MergeGameEngineController;

    private string Id => _data.EventId;

    public void Open()
    {
        Engine.SetEngineActive(true);
        SignalBus.Get<MiniGamePopupShownSignal>().Invoke(Id, new(MergeChainLiveOpConst.Popups.MainPopup, null));
        SignalBus.Get<MergeBoardOpenedSignal>().Invoke(Id);
        _game.Step();
    }

    /// <summary>Closes the board, which pays what was earned.</summary>
    public void Close()
    {
        Engine.SetEngineActive(false);
        SignalBus.Get<MergeBoardClosedSignal>().Invoke(Id, LiveOpConst.XClicked);
        // The task is not awaited, so Close may return before the frame has finished closing.
        _frame.HandlePopupClose().Forget();
    }

    /// <summary>The end date has come.</summary>
    public void End() => _frame.HandleEndEvent(_data).Forget();

    /// <summary>
    /// Gives the frame newer data and returns whether it took it. IsPlayable and View keep what the
    /// constructor found.
    /// </summary>
    public bool Refresh(MiniGameLiveOpData data) => _frame.TryToUpdatedData(data);

    /// <summary>Puts an item on the first empty cell.</summary>
    public MergeGameEntity Place(string itemId)
    {
        var query = Engine.Query;
        // Needs an empty cell: on a full board the query finds none and this throws.
        var place = query.GetFirstCellEntity(cell => query.IsEmptyCell(cell.position.Position))!.position.Position;
        SignalBus.Get<MergeGameEngineSignals.Cheats.CreateBoardElement>().Invoke(itemId, CellType.Free, place);
        return query.GetItemEntityByPosition(place)!;
    }

    /// <summary>Fills a cell of the card in play with an item that is put on the board for it.</summary>
    public bool Fill(int index)
    {
        // Exactly one cell must have this index, else Single throws. The item is placed before the
        // card is asked, so it has been put on the board even when the result is false.
        var cell = Card.CurrentLevel.Cells.Single(cell => cell.Index == index);
        return Card.TrySubmit(cell.CellId, Place(cell.ItemId));
    }

    /// <summary>Plays on as a thoughtful player does. False when nothing is left to do.</summary>
    public bool MakeMove()
    {
        // Moves are tried from best to worst: submit a ready cell, merge, make room on a full
        // board, tap a producer. Each call makes one move at most, so a caller loops until it gets
        // false.
        if (Card.CurrentLevel.Cells.Find(cell => Card.IsReady(cell.CellId)) is { } ready)
            return Card.TrySubmit(ready.CellId);

        var query = Engine.Query;
        var items = query.GetAllItemsEntities(Card.IsEligibleItem);
        var needed = items.FindAll(item => Card.IsProducerOutputNeeded(item.itemId.Id!));
        // Needed items come first, so their merges win over others. They turn up again in the
        // second part, which costs a repeated search but changes nothing. The partner is sought
        // among all eligible items.
        foreach (var item in needed.Concat(items))
        {
            if (Card.CanHintMergeItem(item) && items.Find(other => other != item && Engine.MergeController.CanMerge(item, other)) is { } partner)
            {
                Drag(item.position.Position, partner.position.Position);
                return true;
            }
        }

        // Only reached when nothing merges. A full board leaves no room for a producer's output,
        // so an item has to go first: a removable one that the card does not need, else any
        // removable one. Without either, the player is stuck.
        if (query.GetFirstCellEntity(cell => query.IsEmptyCell(cell.position.Position)) == null)
        {
            if ((items.Except(needed).FirstOrDefault(item => item.isRemovable) ?? items.Find(item => item.isRemovable)) is not { } surplus)
                return false;
            SignalBus.Get<MergeGameEngineSignals.Delete>().Invoke(Id, surplus.position.Position);
            return true;
        }

        var producers = query.GetProducerEntities();
        // Producers that can bring something the card needs are preferred; if there are none, any
        // producer will do. Without energy the tap is skipped and the result is false.
        var wanted = producers.FindAll(producer => producer.produce.Items.Exists(output => Card.IsProducerOutputNeeded(output.ItemId!)));
        return Energy > 0 && Tap(Dice.Pick(wanted.Count > 0 ? wanted : producers));
    }

    public void Dispose() => _frame.Deinitialize();

    // The first tap selects.
    private bool Tap(MergeGameEntity producer)
    {
        // One tap on a producer that is not selected yet would only select it, so the click is
        // sent twice to make it produce.
        for (var tap = 0; tap < 2; tap++)
            SignalBus.Get<MergeGameEngineSignals.Click>().Invoke(Id, new ClickData(producer.position.Position, ClickSource.Player));
        return true;
    }

    private void Drag(BoardElementPosition from, BoardElementPosition to)
    {
        SignalBus.Get<MergeGameEngineSignals.DragStart>().Invoke(Id, new DragData(from, null));
        SignalBus.Get<MergeGameEngineSignals.DragEnd>().Invoke(Id, new DragData(from, to));
    }
}
