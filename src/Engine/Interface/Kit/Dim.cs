using Oravine.Engine.Graphics;
using Oravine.Engine.Input;

namespace Oravine.Engine.Interface.Kit;

/// <summary>
/// Darkens what lies behind a pop-up and keeps taps from it. A tap beside a window's sheet does what its closing button does,
/// unless somebody else listens.
/// </summary>
public sealed class Dim : Element, IPointerClick, IPressGuard
{
    private const double SecondsToSee = 1;

    public Dim(Action? onClick = null) : base("Dim")
    {
        Inset = default;
        Tappable = true;
        Clicked += onClick;
    }

    /// <summary>A tap beside the pop-up.</summary>
    public event Action? Clicked;

    public Color Color { get; set; } = Palette.Dim;

    internal bool ClosesWindow => Clicked != null;

    /// <summary>Whoever still taps on in one place does not mean to close the window that has just come up there.</summary>
    bool IPressGuard.Takes(PointerEvent press) => Clicked != null || !press.FollowsAtOnce || SecondsInSight >= SecondsToSee;

    public void OnPointerClick(PointerEvent e)
    {
        if (Clicked != null)
            Clicked();
        else
            WayOut.BesideWindow(this)?.OnPointerClick(e);
    }

    protected internal override void Draw(Painter painter) => painter.Quad(Rect, Color);
}
