using Oravine.Engine.Graphics;

namespace Oravine.Engine.Interface;

/// <summary>How a picture fills its element.</summary>
public enum PictureMode { Simple, Sliced, Tiled, Filled }

/// <summary>Shows a picture by its name in the art folder, or a plain colour.</summary>
public class Picture : Element
{
    public Picture(string? art = null, string? name = null) : base(name ?? art ?? "Picture") => Art = art;

    /// <summary>Such as "icons/heart"; none for a plain rectangle.</summary>
    public string? Art { get; set; }

    public Color Color { get; set; } = Color.White;

    public PictureMode Mode { get; set; }
}
