using Oravine.Engine.Graphics;

namespace Oravine.Engine.Interface.Kit;

/// <summary>What a message is about, on a round plate with pale rays. Prizes have a <see cref="PrizeShowcase"/>.</summary>
public sealed class Medallion : Picture
{
    private const float Diameter = 330;
    private const float PictureShare = 0.64f;

    private static readonly Mould Disc = new(Color.Hex("#EDE6FF"), Color.Hex("#C6B7F3"))
    {
        Radius = Diameter, Rays = Color.White.WithAlpha(0.8f), Outline = 5, OutlineColor = Palette.Lilac, Rim = 11, Drop = 8, Blur = 10,
    };

    private readonly MouldPicture _disc = new();

    public Medallion(string art) : base(art) => (Size, Shadow) = (new(Diameter), 10);

    public override Rect PictureArea
    {
        get
        {
            var area = base.PictureArea;
            return Rect.Around(area.Center, area.Size * PictureShare);
        }
    }

    protected internal override void Draw(Painter painter)
    {
        _disc.Draw(painter, Disc, Rect.Grow(-Disc.Outline - Disc.Rim));
        base.Draw(painter);
    }
}
