namespace Oravine.Game.Puzzle.View.Toys;

/// <summary>The surfaces of the toys; one material for each colour, so that equal toys are drawn together.</summary>
public static class ToyMaterials
{
    private static readonly Dictionary<Color, Material> Plastics = [];

    public static readonly Material Dark = Of(Palette.Deep);
    public static readonly Material Paper = Of(Palette.Paper);
    public static readonly Material Face = Painted("toys/face");
    public static readonly Material FaceAsleep = Painted("toys/face-asleep");
    public static readonly Material Rainbow = Painted("toys/rainbow");
    public static readonly Material Outline = new("Outline", Palette.Deep, Shading.Outline);

    /// <summary>The soft spot under everything that stands.</summary>
    public static readonly Material Shadow = MakeShadow();

    /// <summary>Glossy plastic of a colour.</summary>
    public static Material Of(Color color) =>
        Plastics.TryGetValue(color, out var known) ? known : Plastics[color] = new Material(color.ToHex(), color);

    /// <summary>A drawing with transparent surroundings, to lie flat on something.</summary>
    public static Material Sign(string picture)
    {
        var sign = new Material(picture, Shading.Flat) { IsTransparent = true };
        sign.Properties.Set("_MainTex", Pictures.Get(picture, 96).Texture);
        return sign;
    }

    private static Material Painted(string picture)
    {
        var face = new Material(picture);
        face.Properties.Set("_MainTex", Pictures.Get(picture, 128).Texture);
        return face;
    }

    private static Material MakeShadow()
    {
        var shadow = new Material("Shadow", Palette.Deep.WithAlpha(0.4f), Shading.Flat) { IsTransparent = true };
        shadow.Properties.Set("_MainTex", Texture.Spot);
        return shadow;
    }
}
