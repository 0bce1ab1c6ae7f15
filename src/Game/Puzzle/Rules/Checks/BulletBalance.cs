using Oravine.Game.Puzzle.Model.Configuration;
using Oravine.Game.Puzzle.Model.Layout;

namespace Oravine.Game.Puzzle.Rules.Checks;

/// <summary>Compares the bullets of each colour with the hits that the board's cells take.</summary>
internal static class BulletBalance
{
    public static IEnumerable<string> Check(List<BoardElement> elements, VedevIvuveLevelLayout layout, VedevIvuveConfiguration configuration)
    {
        var colors = configuration.ColorConfiguration.GetColorIdMapping();
        var hits = new long[layout.AvailableColors.Count];
        foreach (var (color, count) in HitsOf(elements))
            hits[MachineColorFor(color, layout, colors)] += count;

        var bullets = new long[layout.AvailableColors.Count];
        foreach (var (color, count) in elements.SelectMany(element => element.Shots))
            bullets[color] += count;

        for (var color = 0; color < hits.Length; color++)
            if (bullets[color] < hits[color])
                yield return $"{layout.AvailableColors[color]}: {bullets[color]} bullets are too few for cells that take {hits[color]} hits";
    }

    private static IEnumerable<(int Color, int Hits)> HitsOf(List<BoardElement> elements)
    {
        foreach (var cell in elements.Where(element => element.Type
            is ElementTypes.RegularCell or ElementTypes.GateCell or ElementTypes.AccordionCell or ElementTypes.MergedCell))
            if (cell.Color is { } color)
                yield return (color, cell.Health);

        // Each hit takes a cell, and each phase its hits; the last phase takes the rest.
        foreach (var group in elements.Where(element => element.Type == ElementTypes.ColorChangingCell).GroupBy(cell => cell.Group))
        {
            var left = group.Sum(cell => cell.Health);
            var phases = group.First(cell => cell.Phases.Count > 0 || cell == group.Last()).Phases;
            for (var i = 0; i < phases.Count; i++)
            {
                var count = i == phases.Count - 1 ? left : Math.Min(left, phases[i].Hits);
                left -= count;
                yield return (phases[i].Color, count);
            }
        }
    }

    private static int MachineColorFor(int pixelColor, VedevIvuveLevelLayout layout, IReadOnlyDictionary<string, HashSet<string>> colors)
    {
        foreach (var (machine, pixels) in colors)
            if (pixels.Contains(layout.AvailableColors[pixelColor]) && layout.AvailableColors.IndexOf(machine) is >= 0 and var index)
                return index;
        return pixelColor;
    }
}
