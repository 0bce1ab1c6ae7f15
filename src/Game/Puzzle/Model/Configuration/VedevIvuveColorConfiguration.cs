namespace Oravine.Game.Puzzle.Model.Configuration;

/// <summary>The game's colours: every shooter colour with the cell colours that it clears.</summary>
public sealed class VedevIvuveColorConfiguration
{
    public required IReadOnlyList<MachineColorDefinition> Colors { get; init; }

    /// <summary>Whether a bullet has its shooter's colour; if not, every bullet is white.</summary>
    public required bool MatchBulletColor { get; init; }

    /// <summary>The outline of shooters whose colour has none of its own, and that of a shooter which can be picked.</summary>
    public required Color MachineBaseOutline { get; init; }

    public required Color MachineSelectOutline { get; init; }

    /// <summary>The width of the first of them, in the units of the board's world.</summary>
    public required float MachineOutlineWidth { get; init; }

    /// <summary>The end of a connection pipe at a hidden shooter.</summary>
    public required Color HiddenGlueArm { get; init; }

    public Material MachineBaseOutlineMaterial => field ??= MakeOutline("Outline", MachineBaseOutline);

    public Material MachineSelectOutlineMaterial => field ??= new("SelectOutline", MachineSelectOutline, Shading.Outline);

    public Material HiddenGlueArmMaterial => field ??= new("HiddenGlueArm", HiddenGlueArm);

    private Material WhiteBullet => field ??= new("Bullet");

    private Dictionary<string, MachineColorDefinition> Machines
        => field ??= Colors.ToDictionary(color => color.MachineColorId);

    private Dictionary<string, PixelColorDefinition> Pixels
        => field ??= Colors.SelectMany(color => color.ColorsGroup).DistinctBy(pixel => pixel.PixelColorId).ToDictionary(pixel => pixel.PixelColorId);

    /// <summary>Whether a level may use a cell colour.</summary>
    public bool HasPixelColor(string pixelColorId) => Pixels.ContainsKey(pixelColorId);

    public MachineColorDefinition GetMachineColorDefinition(string machineColorId)
        => Machines.GetValueOrDefault(machineColorId)
            ?? throw new ArgumentException($"Can't find machine color definition for {machineColorId}");

    public PixelColorDefinition GetPixelColorDefinition(string pixelColorId)
        => Pixels.GetValueOrDefault(pixelColorId)
            ?? throw new ArgumentException($"Can't find pixel color definition for {pixelColorId}");

    /// <summary>The outline of a shooter in its everyday look.</summary>
    public Material GetOutlineMaterial(MachineColorDefinition color) => color.OutlineMaterial ??=
        color.OutlineColor.A > 0 ? MakeOutline(color.MachineColorId, color.OutlineColor) : MachineBaseOutlineMaterial;

    public Material GetBulletMaterial(string machineColorId)
        => MatchBulletColor ? GetMachineColorDefinition(machineColorId).Material : WhiteBullet;

    /// <summary>For each shooter colour, the cell colours that it may hit.</summary>
    public IReadOnlyDictionary<string, HashSet<string>> GetColorIdMapping() => Colors
        .Where(color => color.ColorsGroup.Count > 0)
        .ToDictionary(color => color.MachineColorId, color => color.ColorsGroup.Select(pixel => pixel.PixelColorId).ToHashSet());

    private Material MakeOutline(string name, Color color)
    {
        var outline = new Material(name, color, Shading.Outline);
        outline.Properties.Set("_OutlineWidth", MachineOutlineWidth);
        return outline;
    }
}

/// <summary>A shooter colour and the cell colours that it clears.</summary>
public sealed class MachineColorDefinition
{
    public required string MachineColorId { get; init; }
    public required Color ReferenceColor { get; init; }

    /// <summary>Without it the colour has the outline of all shooters.</summary>
    public Color OutlineColor { get; init; }

    public required IReadOnlyList<PixelColorDefinition> ColorsGroup { get; init; }

    /// <summary>Shared by all shooters of the colour, as is the outline.</summary>
    public Material Material => field ??= new(MachineColorId, ReferenceColor);

    internal Material? OutlineMaterial { get; set; }
}

/// <summary>A cell colour.</summary>
public sealed class PixelColorDefinition
{
    public required string PixelColorId { get; init; }
    public required Color ReferenceColor { get; init; }

    /// <summary>Shared by all cells of the colour.</summary>
    public Material Material => field ??= new(PixelColorId, ReferenceColor);
}
