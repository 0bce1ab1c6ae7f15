using Oravine.Engine.Graphics;

namespace Oravine.Engine.Text;

/// <summary>The pictures that texts show with <c>&lt;sprite=0&gt;</c>, by their numbers.</summary>
public static class TextSprites
{
    private static readonly List<string> Names = ["icons/coin", "icons/heart", "icons/cup"];

    /// <summary>The picture at a letter size in pixels.</summary>
    internal static Texture Get(int index, float size) =>
        Pictures.Get(index >= 0 && index < Names.Count ? Names[index] : $"text sprite {index}", size).Texture;
}
