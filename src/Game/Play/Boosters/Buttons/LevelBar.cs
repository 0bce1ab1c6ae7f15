using Oravine.Game.Economy.Ads;

namespace Oravine.Game.Play.Boosters.Buttons;

/// <summary>A bar along the foot of a level. Its lower corners are never seen, not even when it comes in with a swing.</summary>
public abstract class LevelBar : Plate
{
    protected const float Height = 280;

    private const float Overhang = 100;

    protected LevelBar(string name) : base(Moulds.Bar, name)
    {
        (Anchor, Pivot) = (Side.Bottom, new(0.5f, Overhang / (Height + Overhang)));
        (Size, Tappable) = (new(Display.Width, Height + Overhang), true);
        Add(new BannerSpace());
    }
}
