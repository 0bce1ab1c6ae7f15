using Oravine.Game.Base.Common;
using Oravine.Game.Puzzle.Model.Signals;

namespace Oravine.Game.Puzzle.View.Queue;

/// <summary>Lays the queue's columns out, heads first, towards the player.</summary>
public sealed class VedevIvuveMachineQueueView(VedevIvuveMachinesView machines) : Component
{
    private const float MachineSpacing = 1.9f;
    private const float DefaultColumnSpacing = 2.2f;
    private const float ExtraSkateboardColumnSpacing = 2;
    private const float MaxWidth = 9.6f;
    private const float RoomForRow = 1.2f;

    // The rows further back stand below the edge of the screen.
    private const int SeenRows = 7;

    private readonly Subscriptions _subscriptions = new();
    private LevelContext? _level;
    private float _columnSpacing;
    private float _roomBefore;

    public void Initialize(LevelContext level)
    {
        _level = level;
        _roomBefore = level.State.ExtraHolder.Count > 0 ? RoomForRow : 0;
        _columnSpacing = Math.Min(DefaultColumnSpacing, MaxWidth / Math.Max(1, level.State.MachineQueue.Count - 1));
        RefreshAllColumns();
        _subscriptions
            .On(SignalBus.Get<VedevIvuveQueueColumnShiftedSignal>(), ShiftColumn)
            .On(SignalBus.Get<PreBoosterUsedInLevelSignal>(), OnPreBoosterUsed);
        SignalBus.Get<VedevIvuveQueueViewInitializedSignal>().Invoke();
    }

    public void Cleanup()
    {
        _subscriptions.Clear();
        _level = null;
    }

    /// <summary>Where an item stands, in the world.</summary>
    public Vector3 PlaceOf(int column, int row) => Owner.ToWorld(
        new((column - (_level!.State.MachineQueue.Count - 1) / 2f) * _columnSpacing, 0, -MachineSpacing * row - _roomBefore));

    /// <summary>Puts all items on their places at once, new ones too.</summary>
    public void RefreshAllColumns() => ForAll(static (view, place) => view.SetPosition(place));

    /// <summary>Sends all items to their places.</summary>
    public void CloseUp() => ForAll(static (view, place) => view.ProgressInQueue(place));

    /// <summary>Moves the columns closer together or further apart.</summary>
    public void AnimateColumnSpacing(float spacing)
    {
        _columnSpacing = spacing;
        CloseUp();
    }

    /// <summary>Steps back towards the player to leave room for another row before the queue, or comes forward again.</summary>
    public void LeaveRoom(bool isNeeded)
    {
        var distance = isNeeded ? RoomForRow : 0;
        if (_roomBefore == distance)
            return;
        _roomBefore = distance;
        CloseUp();
    }

    // Many columns stand closer than this already.
    private void OnPreBoosterUsed(PreBoosterKind kind)
    {
        if (kind != PreBoosterKind.ExtraSkateboard)
            return;
        RefreshAllColumns();
        AnimateColumnSpacing(Math.Min(ExtraSkateboardColumnSpacing, _columnSpacing));
    }

    private void ShiftColumn(int column) => ForColumn(column, static (view, place) => view.ProgressInQueue(place));

    private void ForAll(Action<VedevIvuveQueueItemView, Vector3> place)
    {
        for (var column = 0; column < _level!.State.MachineQueue.Count; column++)
            ForColumn(column, place);
    }

    private void ForColumn(int column, Action<VedevIvuveQueueItemView, Vector3> place)
    {
        var items = _level!.State.MachineQueue[column];
        for (var row = 0; row < items.Count; row++)
        {
            if (machines.GetView(items[row]) is not { } view)
                continue;
            view.Owner.Active = row < SeenRows;
            place(view, PlaceOf(column, row));
        }
    }
}
