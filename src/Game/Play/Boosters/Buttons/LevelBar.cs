namespace Oravine.Game.Play.Boosters.Buttons;

/// <summary>A bar along the foot of a level. Its lower corners are never seen, not even when it comes in with a swing.</summary>
public abstract class LevelBar : Plate
{
    protected const float Height = 280;

    private const float Overhang = 100;

    private static readonly Mould Bar = new(Palette.Violet) { Radius = 68, Light = 12, LightColor = Color.Hex("#8571CE") };

    protected LevelBar(string name) : base(Bar, name)
    {
        (AnchorMin, AnchorMax, Pivot) = (Side.BottomLeft, Side.BottomRight, new(0.5f, Overhang / (Height + Overhang)));
        (Size, Tappable) = (new(0, Height + Overhang), true);
    }
}
