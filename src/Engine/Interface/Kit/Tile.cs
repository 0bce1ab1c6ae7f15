using Oravine.Engine.Graphics;

namespace Oravine.Engine.Interface.Kit;

/// <summary>A light key with a picture: an event, a booster. It can carry a caption and a badge, and be chosen or locked.</summary>
public sealed class Tile : Button
{
    private static readonly Mould Plain = new(Color.White, Palette.Mist)
    {
        LipColor = Palette.Haze, Radius = 52, Lip = 14, Drop = 10, DropColor = Palette.Deep.WithAlpha(0.18f),
    };

    private static readonly Mould Chosen = Plain with { LipColor = Tone.Green.Lip, Rim = 12, RimColor = Palette.Green, Drop = 0 };
    private static readonly Mould Locked = Plain with { Top = Tone.Off.Top, Bottom = Tone.Off.Top, Drop = 0 };
    private static readonly Mould CaptionPlate = new(Palette.Plum) { Radius = 34 };
    private static readonly Mould LockedCaption = new(Palette.Lilac) { Radius = 34 };

    private readonly MouldPicture _picture = new();
    private Badge? _badge;

    public Tile(string icon, Action? onClick = null) : base(icon, onClick)
    {
        Size = new(156);
        Colors = new(Color.White, Color.White, Color.White);
        Icon = new(icon, "Icon") { AnchorMin = new(0.16f), AnchorMax = new(0.84f), Offset = new(0, 7), KeepShape = true };
        CaptionLabel = new() { Inset = new(14, 0) };
        CaptionStrip = new(CaptionPlate, "Caption") { Anchor = Side.Bottom, Active = false, Content = [CaptionLabel] };
        Content = [Icon, CaptionStrip];
    }

    public Picture Icon { get; }

    /// <summary>For views that write on the caption by themselves.</summary>
    public Label CaptionLabel { get; }

    /// <summary>The caption's plate; switched on when there is a caption.</summary>
    public Plate CaptionStrip { get; }

    public bool IsChosen { get; set; }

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

    /// <summary>What stands on the upper right corner.</summary>
    public Badge? Badge
    {
        get => _badge;
        set
        {
            _badge?.Destroy();
            _badge = value;
            if (value == null)
                return;
            (value.Anchor, value.Offset) = (Side.TopRight, new(-6, -10));
            Add(value);
        }
    }

    protected internal override void Draw(Painter painter)
    {
        if (CaptionStrip.Active)
            FitCaption();
        _picture.Draw(painter, !IsInteractable ? Locked : IsChosen ? Chosen : Plain, Rect);
    }

    /// <summary>On a small tile the caption is wider than the tile, on a large one it lies inside.</summary>
    private void FitCaption()
    {
        var isLarge = Rect.Width > 200;
        CaptionStrip.Mould = IsInteractable ? CaptionPlate : LockedCaption;
        CaptionStrip.Size = isLarge ? new(Rect.Width * 0.82f, 68) : new(180, 52);
        CaptionStrip.Offset = new(0, isLarge ? 24 : -7);
        CaptionLabel.Style = isLarge ? Lettering.LargeCaption : Lettering.Caption;
    }
}
