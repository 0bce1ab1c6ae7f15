using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Puzzle.Model;

/// <summary>Turns the colour names of a level into the indexes that everything else uses.</summary>
public static class ColorMappingUtility
{
    private const string Tag = "ColorMappingUtility";

    /// <summary>For each shooter colour the cell colours that it hits, and the other way round.</summary>
    public sealed record ColorMappings(Dictionary<int, HashSet<int>> MachineToPixels, Dictionary<int, int> PixelToMachine);

    public static ColorMappings BuildColorMappings(
        List<string> availableColors, IReadOnlyDictionary<string, HashSet<string>> colorIdMapping, ILogger logger)
    {
        var mappings = new ColorMappings([], []);
        if (availableColors.Count == 0)
        {
            logger.Warning("AvailableColors is null or empty", Tag);
            return mappings;
        }

        foreach (var (machineId, pixelIds) in colorIdMapping)
        {
            var machine = availableColors.IndexOf(machineId);
            if (machine < 0)
                continue;
            var pixels = pixelIds.Select(id => availableColors.IndexOf(id)).Where(pixel => pixel >= 0).ToHashSet();
            if (pixels.Count > 0)
                mappings.MachineToPixels[machine] = pixels;
            foreach (var pixel in pixels)
                mappings.PixelToMachine[pixel] = machine;
        }

        logger.Info($"Built color mappings: {mappings.MachineToPixels.Count} machine colors, {mappings.PixelToMachine.Count} pixel colors", Tag);
        return mappings;
    }

    /// <summary>The shooter colour that hits a cell colour, or -1.</summary>
    public static int GetMachineColorForPixelColor(IReadOnlyDictionary<int, int>? pixelToMachineMap, int pixelColorIndex)
        => pixelToMachineMap != null && pixelToMachineMap.TryGetValue(pixelColorIndex, out var machine) ? machine : -1;

    /// <summary>"unknown" for a colour that the level does not have.</summary>
    public static string GetColorName(List<string>? availableColors, int colorIndex)
        => availableColors != null && (uint)colorIndex < (uint)availableColors.Count ? availableColors[colorIndex] : "unknown";
}
