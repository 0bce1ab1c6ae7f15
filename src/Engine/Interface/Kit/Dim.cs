using Oravine.Engine.Graphics;
using Oravine.Engine.Input;

namespace Oravine.Engine.Interface.Kit;

/// <summary>Darkens what lies behind a pop-up and keeps taps from it.</summary>
public sealed class Dim : Element, IPointerClick
{
    public Dim(Action? onClick = null) : base("Dim")
    {
        Inset = default;
        Tappable = true;
        Clicked += onClick;
    }

    /// <summary>A tap beside the pop-up.</summary>
    public event Action? Clicked;

    public Color Color { get; set; } = Palette.Dim;

    public void OnPointerClick(PointerEvent e) => Clicked?.Invoke();

    protected internal override void Draw(Painter painter) => painter.Quad(Rect, Color);
}
