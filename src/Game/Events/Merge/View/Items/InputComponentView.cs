using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Events.Merge.Model;
using Oravine.Game.Events.Merge.Rules;

namespace Oravine.Game.Events.Merge.View.Items;

/// <summary>What the input of one cell has to know.</summary>
public sealed record InputComponentViewData
{
    public string? EngineId { get; set; }

    public BoardElementPosition? Position { get; set; }

    /// <summary>All cells together.</summary>
    public Element? BoardRectTransform { get; set; }

    /// <summary>The item that goes with the finger; none on an empty cell.</summary>
    public Element? DragRecTransform { get; set; }

    public int NumberOfRows { get; set; }

    public int NumberOfColumns { get; set; }

    public bool IsDragDisabled { get; set; }

    public MoveVisualsConfig? MoveVisualsConfig { get; set; }

    public ILogger? Logger { get; set; }
}

/// <summary>An item of a board that the finger holds, for whoever takes items in beside the board.</summary>
public interface IDraggedBoardItem
{
    string? EngineId { get; }

    BoardElementPosition? Position { get; }
}

/// <summary>Tells the rules what the finger does on a cell, and lets the item on it go with the finger.</summary>
public sealed class InputComponentView : InitializableComponentView<InputComponentViewData>, IDraggedBoardItem,
    IPointerDown, IPointerUp, IPointerClick, IDrag, IEndDrag
{
    private static readonly TimeSpan DoubleTap = TimeSpan.FromMilliseconds(300);
    private static readonly TimeSpan LongFrame = TimeSpan.FromMilliseconds(50);

    private InputComponentViewData? _data;
    private PointerEvent? _dragEventData;
    private TimeSpan? _lastClickTime;
    private bool _isDragBlocked;

    public string? EngineId => _data?.EngineId;

    public BoardElementPosition? Position => _data?.Position;

    // Clicks are heard once in a frame, so on a machine that draws slowly the second one may have come much earlier.
    private static TimeSpan Lateness => TimeSpan.FromSeconds(Stage.Clock.UnscaledDelta) is var frame && frame > LongFrame ? frame : TimeSpan.Zero;

    private bool IsDragRefused => _isDragBlocked || _data is not { IsDragDisabled: false, DragRecTransform: not null, Position: not null };

    public override void Initialize(InputComponentViewData data)
    {
        _data = data;
        (_dragEventData, _lastClickTime) = (null, null);
    }

    public override void Reset()
    {
        _dragEventData?.EndDrag();
        (_data, _dragEventData, _lastClickTime) = (null, null, null);
        _isDragBlocked = false;
    }

    /// <summary>Holds whatever lies on the cell, until it is taken back.</summary>
    public void SetDragBlocked(bool isBlocked) => _isDragBlocked = isBlocked;

    public void DisableDrag(bool isDisabled) => _data?.IsDragDisabled = isDisabled;

    /// <summary>Takes the item from the finger, and has it sent back to its cell. False when none was held.</summary>
    public bool ForceEndDrag()
    {
        if (_dragEventData == null || _data is not { Position: { } position })
            return false;
        _dragEventData.EndDrag();
        _dragEventData = null;
        SignalBus.Get<MergeGameEngineSignals.DragEnd>().Invoke(_data.EngineId, new DragData(position, position));
        return true;
    }

    public void OnPointerDown(PointerEvent e) => SignalBus.Get<MergeGameEngineSignals.PointerPressed>().Invoke(EngineId);

    public void OnPointerUp(PointerEvent e) => SignalBus.Get<MergeGameEngineSignals.PointerReleased>().Invoke(EngineId);

    public void OnPointerClick(PointerEvent e)
    {
        if (_data is not { Position: { } position, EngineId: var engineId })
            return;

        SignalBus.Get<MergeGameEngineSignals.Click>().Invoke(engineId, new ClickData(position, ClickSource.Player));
        var now = Stage.Clock.Steady;
        if (now - _lastClickTime - Lateness < DoubleTap)
        {
            _lastClickTime = null;
            SignalBus.Get<MergeGameEngineSignals.DoubleClick>().Invoke(engineId, position);
        }
        else
        {
            _lastClickTime = now;
        }
    }

    public void OnDrag(PointerEvent e)
    {
        if (IsDragRefused)
            return;
        if (_dragEventData == null)
        {
            (_dragEventData, _lastClickTime) = (e, null);
            SignalBus.Get<MergeGameEngineSignals.DragStart>().Invoke(_data!.EngineId, new DragData(_data.Position!.Value, null));
        }

        if (_data?.DragRecTransform is { } item)
            item.WorldPosition = new(e.WorldPosition, item.WorldPosition.Z);
    }

    public void OnEndDrag(PointerEvent e)
    {
        if (_dragEventData == null || _data is not { Position: { } position })
            return;
        _dragEventData = null;
        SignalBus.Get<MergeGameEngineSignals.DragEnd>().Invoke(_data.EngineId, new DragData(position, GetBoardPositionFromPointer(e)));
    }

    /// <summary>The cell under the finger; none beside the board.</summary>
    private BoardElementPosition? GetBoardPositionFromPointer(PointerEvent e)
    {
        if (_data?.BoardRectTransform is not { } board)
        {
            _data?.Logger?.Error("Merge Chain event has null board rect in InputComponentView GetBoardPositionFromPointer function.", MergeGameEngineConst.Tag);
            return null;
        }

        var local = board.ToLocal(new(e.WorldPosition, board.WorldPosition.Z));
        var (area, cell) = (board.Rect, ((Element)Owner).Rect);
        if (!area.Contains(new(local.X, local.Y)))
            return null;
        var row = _data.NumberOfRows - 1 - (int)((local.Y - area.Bottom) / cell.Height);
        var column = (int)((local.X - area.Left) / cell.Width);
        return new(Math.Clamp(row, 0, _data.NumberOfRows - 1), Math.Clamp(column, 0, _data.NumberOfColumns - 1));
    }
}

/// <summary>A thing beside the board that takes in items dropped on it, as a double click on them would.</summary>
public sealed class MergeGameItemDropTarget : Component, IDrop
{
    public void OnDrop(PointerEvent e)
    {
        if (e.Dragged?.Get<IDraggedBoardItem>() is { Position: { } position } item)
            SignalBus.Get<MergeGameEngineSignals.DoubleClick>().Invoke(item.EngineId, position);
    }
}
