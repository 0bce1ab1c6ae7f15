using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Scenarios;

namespace Oravine.Game.Events.MiniGames.Picking.Views;

/// <summary>A slab of the board. A tap only asks: it breaks when the rules have said so.</summary>
public sealed class PickingGameBoardTileComponent : Component
{
    private string _eventId = "";
    private int _stageIndex;
    private Action? _onClickAction;

    /// <summary>It is whole.</summary>
    public ScenarioBase? TileIdle { get; init; }

    public ScenarioBase? TileBrokenIdle { get; init; }

    public ScenarioBase? BrokeTile { get; init; }

    public bool IsTileBroken { get; private set; }

    public int X { get; private set; }

    public int Y { get; private set; }

    public void Initialize(string eventId, int stageIndex, bool isTileBroken, int x, int y, Action? onClickAction)
    {
        (_eventId, _stageIndex, IsTileBroken, X, Y, _onClickAction) = (eventId, stageIndex, isTileBroken, x, y, onClickAction);
        (Owner.Scale, Owner.Active) = (Vector3.One, true);
        (isTileBroken ? TileBrokenIdle : TileIdle).ExecuteSafe();
    }

    public void BreakTile()
    {
        if (IsTileBroken)
            return;
        IsTileBroken = true;
        BrokeTile.ExecuteSafe();
    }

    /// <summary>What its button calls.</summary>
    public void OnClick()
    {
        if (IsTileBroken)
            return;
        _onClickAction?.Invoke();
        SignalBus.Get<PickingGameTileClickedSignal>().Invoke(_eventId, new(X, Y, _stageIndex));
    }
}

/// <summary>A cell of the grid under the slabs, in which an item has its upper left corner.</summary>
public sealed class PickingGameBoardItemPlacementComponent : Component
{
    public int X { get; private set; }

    public int Y { get; private set; }

    public void Initialize(int x, int y) => (X, Y, Owner.Scale, Owner.Active) = (x, y, Vector3.One, true);
}
