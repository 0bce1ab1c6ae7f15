using System.Collections.Concurrent;
using Oravine.Engine.Graphics;

namespace Oravine.Engine.Text;

/// <summary>What stands around and behind the letters. Lengths belong to the style's full size and shrink with the text.</summary>
public sealed record TextMaterial
{
    public static readonly TextMaterial Plain = new();

    private static readonly ConcurrentDictionary<string, TextMaterial> Named = new();

    /// <summary>How far the outline reaches beyond the letters; 0 for none.</summary>
    public float Outline { get; init; }

    public Color OutlineColor { get; init; } = Color.Hex("#3A2A5C");

    /// <summary>How far below the letters their solid shadow stands; 0 for none.</summary>
    public float Shadow { get; init; }

    public Color ShadowColor { get; init; } = Color.Hex("#3A2A5C");

    /// <summary>A colour change of its own, in place of the style's.</summary>
    public TextGradient? Gradient { get; init; }

    /// <summary>Makes a material known to the tag <c>&lt;material="name"&gt;</c>.</summary>
    public static void Register(string name, TextMaterial material) => Named[name] = material;

    public static bool TryFind(string name, out TextMaterial material) => Named.TryGetValue(name, out material!);
}
