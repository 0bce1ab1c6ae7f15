namespace Oravine.Engine.Interface.Kit;

/// <summary>A button that shows a picture, and can carry a caption on its lower edge and a badge on its corner.</summary>
public abstract class PictureButton : Button
{
    private protected PictureButton(string icon, Action? onClick) : base(icon, onClick)
    {
        Colors = new(Graphics.Color.White, Graphics.Color.White, Graphics.Color.White);
        Icon = new(icon, "Icon") { KeepShape = true };
        CaptionLabel = new() { Inset = new(14, 14, 0, 2), Style = Lettering.Caption };
        CaptionStrip = new(Moulds.Pill, "Caption") { Anchor = Side.Bottom, Size = new(165, 52), Active = false, Content = [CaptionLabel] };
        Content = [Icon, CaptionStrip];
    }

    public Picture Icon { get; }

    /// <summary>For views that write on the caption by themselves.</summary>
    public Label CaptionLabel { get; }

    /// <summary>The caption's plate; switched on when there is a caption.</summary>
    public Plate CaptionStrip { get; }

    /// <summary>What stands on the lower edge: the time that is left, a name, a price.</summary>
    public Text.Text Caption
    {
        get => CaptionLabel.Text;
        set
        {
            CaptionLabel.Text = value;
            CaptionStrip.Active = value != default;
        }
    }

    /// <summary>What stands on the corner.</summary>
    public Badge? Badge
    {
        get;
        set
        {
            field?.Destroy();
            field = value;
            if (value == null)
                return;
            (value.Anchor, value.Offset) = (Side.TopRight, new(-18, -18));
            Add(value);
        }
    }
}
