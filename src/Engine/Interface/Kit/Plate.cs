/*
 * Draws its mould over its own rectangle, reading Mould at each drawing, so a mould swapped later
 * shows the next time.
 */
using Oravine.Engine.Graphics;

namespace Oravine.Engine.Interface.Kit;

/// <summary>A moulded shape that holds other elements.</summary>
public class Plate : Element
{
    private readonly MouldPicture _picture = new();

    public Plate(Mould mould, string name = "Plate") : base(name) => Mould = mould;

    public Mould Mould { get; set; }

    protected internal override void Draw(Painter painter) => _picture.Draw(painter, Mould, Rect);
}
