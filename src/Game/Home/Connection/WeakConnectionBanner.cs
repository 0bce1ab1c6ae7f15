namespace Oravine.Game.Home.Connection;

/// <summary>A small sign below the top bar that the backend is silent. Taps go through it.</summary>
public sealed class WeakConnectionBanner : Plate
{
    public WeakConnectionBanner() : base(Moulds.Pill, "WeakConnection")
    {
        (Dock, Offset, Size, Active) = (Side.Top, new(0, -250), new(620, 110), false);
        Content =
        [
            new Picture("icons/wifi-off") { Anchor = Side.Left, Offset = new(74, 0), Size = new(84) },
            new Label(Text.Of("WEAK_CONNECTION")) { Inset = new(130, 44, 0, 4), Style = Lettering.OneLine(50) },
        ];
    }

    public void Show()
    {
        if (Active)
            return;

        (Active, Scale) = (true, default);
        this.ScaleTo(1, 0.25f).Ease(Ease.OutBack).Unscaled();
    }

    public void Hide() => Active = false;
}
