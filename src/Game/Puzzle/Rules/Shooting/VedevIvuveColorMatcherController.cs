using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Configuration;
using Oravine.Game.Puzzle.Model.Layout;

namespace Oravine.Game.Puzzle.Rules.Shooting;

/// <summary>Knows which cell colours a shooter hits: those that the settings give its colour, or just its own.</summary>
public sealed class VedevIvuveColorMatcherController(VedevIvuveConfiguration configuration) : IVedevIvuveService
{
    private readonly Dictionary<int, HashSet<int>> _colorIndexMapping = [];

    public void StartLevel(IVedevIvuveController controller, VedevIvuveLevelLayout layout, VedevIvuveLevelState state)
    {
        _colorIndexMapping.Clear();
        foreach (var (machineColor, pixelColors) in configuration.ColorConfiguration.GetColorIdMapping())
        {
            var index = layout.AvailableColors.IndexOf(machineColor);
            var cells = pixelColors.Select(color => layout.AvailableColors.IndexOf(color)).Where(cell => cell >= 0).ToHashSet();
            if (index >= 0 && cells.Count > 0)
                _colorIndexMapping[index] = cells;
        }
    }

    public void DeinitializeLevel() => _colorIndexMapping.Clear();

    public bool CanMachineShootCell(int machineColorIndex, int cellColorIndex)
        => _colorIndexMapping.TryGetValue(machineColorIndex, out var cells)
            ? cells.Contains(cellColorIndex)
            : machineColorIndex == cellColorIndex;

    /// <summary>A new set that belongs to the caller.</summary>
    public HashSet<int> GetValidCellColorIndices(int machineColorIndex)
        => _colorIndexMapping.TryGetValue(machineColorIndex, out var cells) ? [.. cells] : [machineColorIndex];
}
