using Oravine.Engine.Graphics;

namespace Oravine.Game.Puzzle.Model.Configuration;

/// <summary>The game's colours: every shooter colour with the cell colours that it clears.</summary>
public sealed class VedevIvuveColorConfiguration
{
    private Dictionary<string, MachineColorDefinition>? _machines;
    private Dictionary<string, PixelColorDefinition>? _pixels;
    private Dictionary<string, HashSet<string>>? _colorIdMapping;

    public required IReadOnlyList<MachineColorDefinition> Colors { get; init; }

    /// <summary>Whether a bullet has its shooter's colour; if not, every bullet is white.</summary>
    public required bool MatchBulletColor { get; init; }

    /// <summary>The outline of a shooter, and that of a shooter which can be picked.</summary>
    public required Color MachineBaseOutline { get; init; }

    public required Color MachineSelectOutline { get; init; }

    /// <summary>The end of a connection pipe at a hidden shooter.</summary>
    public required Color HiddenGlueArm { get; init; }

    private Dictionary<string, MachineColorDefinition> Machines
        => _machines ??= Colors.ToDictionary(color => color.MachineColorId);

    private Dictionary<string, PixelColorDefinition> Pixels
        => _pixels ??= Colors.SelectMany(color => color.ColorsGroup).ToDictionary(pixel => pixel.PixelColorId);

    /// <summary>Whether a level may use a cell colour.</summary>
    public bool HasPixelColor(string pixelColorId) => Pixels.ContainsKey(pixelColorId);

    public MachineColorDefinition GetMachineColorDefinition(string machineColorId)
        => Machines.GetValueOrDefault(machineColorId)
            ?? throw new ArgumentException($"Can't find machine color definition for {machineColorId}");

    public PixelColorDefinition GetPixelColorDefinition(string pixelColorId)
        => Pixels.GetValueOrDefault(pixelColorId)
            ?? throw new ArgumentException($"Can't find pixel color definition for {pixelColorId}");

    public Color GetBulletColor(string machineColorId)
        => MatchBulletColor ? GetMachineColorDefinition(machineColorId).ReferenceColor : Color.White;

    /// <summary>For each shooter colour, the cell colours that it may hit.</summary>
    public IReadOnlyDictionary<string, HashSet<string>> GetColorIdMapping()
        => _colorIdMapping ??= Colors
            .Where(color => color.ColorsGroup.Count > 0)
            .ToDictionary(color => color.MachineColorId, color => color.ColorsGroup.Select(pixel => pixel.PixelColorId).ToHashSet());
}

/// <summary>A shooter colour and the cell colours that it clears.</summary>
public sealed class MachineColorDefinition
{
    public required string MachineColorId { get; init; }
    public required Color ReferenceColor { get; init; }
    public required Color OutlineColor { get; init; }
    public required IReadOnlyList<PixelColorDefinition> ColorsGroup { get; init; }
}

/// <summary>A cell colour.</summary>
public sealed class PixelColorDefinition
{
    public required string PixelColorId { get; init; }
    public required Color ReferenceColor { get; init; }
}
