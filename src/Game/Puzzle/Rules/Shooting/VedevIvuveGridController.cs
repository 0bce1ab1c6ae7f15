using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Layout;

namespace Oravine.Game.Puzzle.Rules.Shooting;

/// <summary>The layers that a question about a cell looks at.</summary>
public enum CellQueryMode
{
    AllLayers = 0,
    Layer1Only = 1,
}

/// <summary>Tells which coloured cell stands at a place; an overlay without a colour shows the cell below.</summary>
public sealed class VedevIvuveGridController : IVedevIvuveService
{
    private VedevIvuveWorld _world = null!;

    public void StartLevel(IVedevIvuveController controller, VedevIvuveLevelLayout layout, VedevIvuveLevelState state)
        => _world = state.World;

    public void DeinitializeLevel() => _world = null!;

    public VedevIvuveCellData? GetCellData(int x, int y, CellQueryMode mode)
    {
        if (mode != CellQueryMode.Layer1Only && ColorAt(x, y, GridLayer.Layer2) is { } overlayColor)
            return new VedevIvuveCellData(x, y, overlayColor);
        return ColorAt(x, y, GridLayer.Layer1) is { } color ? new VedevIvuveCellData(x, y, color) : null;
    }

    private int? ColorAt(int x, int y, GridLayer layer)
        => _world.GetCellAt(x, y, layer) is { } cell && cell.TryGetComponent<ColorComponent>(out var color) ? color.ColorIndex : null;
}
