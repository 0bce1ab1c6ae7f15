/*
 * Draws a picture key in one of three looks, chosen anew at each drawing from IsChosen,
 * IsInteractable and LooksOff. The chosen look takes two moulds, a green frame and a pale bed with
 * rays laid inside it; the others take one.
 */
using Oravine.Engine.Graphics;

namespace Oravine.Engine.Interface.Kit;

/// <summary>A light key with a picture, such as a booster. It can be chosen or locked.</summary>
public sealed class Tile : PictureButton
{
    private const float Frame = 16;

    private static readonly Mould Locked = Moulds.PaleCard with { Outline = 4, OutlineColor = Tone.Off.Lip };
    private static readonly Mould ChosenFrame = new(Tone.Green) { Radius = 52, Lip = 14, IsGlossy = false, Blur = 16, DropColor = Tone.Green.Top.WithAlpha(0.8f) };

    private static readonly Mould ChosenBed = new(Color.Hex("#F6FFE9"), Color.Hex("#DDF8CE"))
    {
        Radius = 36, Rays = Tone.Yellow.Top.WithAlpha(0.8f), Outline = 4, OutlineColor = Tone.Green.Outline,
    };

    private readonly MouldPicture _picture = new();
    private readonly MouldPicture _bed = new();

    public Tile(string icon, Action? onClick = null) : base(icon, onClick)
    {
        Size = new(156);
        (Icon.AnchorMin, Icon.AnchorMax, Icon.Offset) = (new(0.12f), new(0.88f), new(0, 7));
    }

    public bool IsChosen { get; set; }

    protected internal override void Draw(Painter painter)
    {
        var area = Rect;
        // Follows the tile's present width but keeps at least 165, so a tile of 156 has a strip
        // wider than itself.
        CaptionStrip.Size = new(MathF.Max(165, area.Width * 0.76f), 52);
        // IsChosen keeps its value while the tile can't be used, and shows again once it can.
        var isChosen = IsChosen && IsInteractable;
        _picture.Draw(painter, isChosen ? ChosenFrame : LooksOff ? Locked : Moulds.OutlinedCard, area);
        // Drawn after the frame to lie on it. A tile of 156 leaves a bed 124 wide and 156 - 16 -
        // 14 - 16 = 110 high.
        if (isChosen)
            _bed.Draw(painter, ChosenBed, Rect.Between(area.Left + Frame, area.Bottom + Frame + ChosenFrame.Lip, area.Right - Frame, area.Top - Frame));
    }
}
