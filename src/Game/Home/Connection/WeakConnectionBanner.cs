/*
 * Builds the banner hidden; Show pops it in, and Hide takes it away without an animation.
 */
namespace Oravine.Game.Home.Connection;

/// <summary>A small sign below the top bar that the backend is silent. Taps go through it.</summary>
public sealed class WeakConnectionBanner : Plate
{
    public WeakConnectionBanner() : base(Moulds.Pill, "WeakConnection")
    {
        (Dock, Offset, Size, Active) = (Side.Top, new(0, -226), new(560, 84), false);
        Content =
        [
            new Plate(new(Palette.Paper) { Radius = 54, Drop = 5 }, "Disc")
            {
                Anchor = Side.Left, Offset = new(40, 0), Size = new(108), Content = [new Picture("icons/wifi-off") { Size = new(78) }],
            },
            new Label(Text.Of("WEAK_CONNECTION")) { Inset = new(110, 36, 0, 4), Style = Lettering.OneLine(46) },
        ];
    }

    public void Show()
    {
        // Show is called for each accepted weak-connection signal; without this test a repeat
        // would shrink the visible banner to nothing and play the pop again.
        if (Active)
            return;

        (Active, Scale) = (true, default);
        this.ScaleTo(1, 0.25f).Ease(Ease.OutBack).Unscaled();
    }

    public void Hide() => Active = false;
}
