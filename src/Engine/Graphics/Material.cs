namespace Oravine.Engine.Graphics;

/// <summary>How light falls on a body.</summary>
public enum Shading
{
    /// <summary>Glossy plastic in daylight, shaded towards violet.</summary>
    Toy,

    /// <summary>The plain colour, without light.</summary>
    Flat,

    /// <summary>A rim around the body, "_OutlineWidth" wide.</summary>
    Outline,

    /// <summary>
    /// As a toy, but only up to "_Progress" of its length (the v coordinate). Its picture repeats "_TotalLength" times along
    /// it, moved on by "_TextureOffset".
    /// </summary>
    Ribbon,
}

/// <summary>
/// The look of a surface. Its properties are read by name: "_Color" (also "_ColorA", "_Color1"), "_MainTex",
/// "_ShooterToneMap" (colours from dark on the left to light on the right), "_CellPos", "_Progress", "_OutlineWidth".
/// </summary>
public sealed class Material(string name, Shading shading = Shading.Toy)
{
    private static readonly HashSet<string> Read =
        ["_Color", "_ColorA", "_Color1", "_Color2", "_MainTex", "_ShooterToneMap", "_CellPos", "_Progress", "_ReverseDirection", "_TotalLength", "_TextureOffset", "_OutlineWidth"];

    public Material(string name, Color color, Shading shading = Shading.Toy) : this(name, shading) => Color = color;

    public string Name => name;

    public Shading Shading => shading;

    /// <summary>Seen through where its colour's alpha is below 1; drawn after all solid bodies of its order.</summary>
    public bool IsTransparent { get; init; }

    public PropertyBlock Properties { get; } = new();

    public Color Color
    {
        get => Properties.Color("_Color") ?? Color.White;
        set => Properties.Set("_Color", value);
    }

    /// <summary>Whether the surface reads a property of that name, or was given one.</summary>
    public bool Has(string property) => Read.Contains(property) || Properties.Value(property) != null || Properties.Texture(property) != null;

    /// <summary>An own copy, to be changed without changing the others that use this one.</summary>
    public Material Copy()
    {
        var copy = new Material(name, shading) { IsTransparent = IsTransparent };
        Properties.CopyTo(copy.Properties);
        return copy;
    }
}
