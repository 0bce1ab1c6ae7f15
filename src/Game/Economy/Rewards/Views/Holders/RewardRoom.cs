namespace Oravine.Game.Economy.Rewards.Views.Holders;

/// <summary>Draws the rewards of a grid as large as its room lets them be, whatever their number.</summary>
public sealed class RewardRoom(float size, int inRow) : Component, ILateUpdate
{
    private (int Count, Vector2 Room) _fitted;

    public Vector2 Room { get; set; }

    public void LateUpdate()
    {
        var grid = (Grid)Owner;
        var count = Math.Max(1, grid.Children.Count(static child => child.Active));
        if (_fitted == (count, Room))
            return;
        _fitted = (count, Room);
        grid.Columns = Math.Min(count, inRow);
        var cells = new Vector2(grid.Columns, (count + grid.Columns - 1) / grid.Columns);
        var side = RewardFace.SideIn(Room / cells, size);
        grid.Cell = new(side, RewardFace.HeightOf(side));
        grid.Size = cells * grid.Cell;
    }
}
