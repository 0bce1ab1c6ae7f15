using Oravine.Engine.Graphics;

namespace Oravine.Engine.Text;

/// <summary>The pictures that stand in texts, by the number in their tag: <c>&lt;sprite=0&gt;</c>. Coins have a name, too: <c>&lt;sprite name="Coins"&gt;</c>.</summary>
internal static class TextSprites
{
    private static readonly string[] Names = ["icons/coin", "icons/heart", "icons/star", "icons/token", "icons/lock"];

    public static bool TryFind(ReadOnlySpan<char> name, out int number)
    {
        number = 0;
        return name is "Coins";
    }

    public static Texture Get(int number, float pixelSize) =>
        Pictures.Get(number < Names.Length ? Names[number] : $"text sprite {number}", pixelSize).Texture;
}
