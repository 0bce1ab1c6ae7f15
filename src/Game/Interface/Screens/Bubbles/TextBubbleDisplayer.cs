using Oravine.Game.Base.Localization;

namespace Oravine.Game.Interface.Screens.Bubbles;

/// <summary>A speech bubble. Its pointer stands on a point beside what it explains, its body above or below.</summary>
public sealed class TextBubbleDisplayer : Element
{
    private const int SortingOrder = 32000;
    private const int LineLimit = 27;
    private const float PointerHeight = 30;
    private const float SidePadding = 84;
    private const float DisplayMargin = 24;

    // The soft shadow sets it off from panels, which are as light as it is.
    internal static readonly Mould Sheet = new(Palette.Paper) { Radius = 44, LipColor = Palette.Haze, Lip = 12, Drop = 14, Blur = 36, DropColor = Palette.Deep.WithAlpha(0.45f) };

    private readonly Column _body;
    private readonly Label _text;
    private readonly Slot _pointer;
    private BubbleDisplayerInfo _info;
    private Tween? _tween;

    /// <param name="extra">What stands below the text.</param>
    public TextBubbleDisplayer(string name, float textSize, Element? extra = null) : base(name)
    {
        _text = new Label { Style = Lettering.Plain(textSize) with { Wrap = false }, Color = Palette.Plum };
        _body = new(20, "Body") { Padding = new(44, 44, 30, 42), Content = [new Plate(Sheet) { Inset = default, IgnoreLayout = true }, _text] };
        if (extra != null)
            _body.Add(extra);
        _pointer = new("Pointer") { Content = [new Plate(new(Palette.Paper) { Radius = 12 }) { Size = new(46), EulerAngles = new(0, 0, 45), Offset = new(0, 33) }] };
        var canvas = new Canvas { OverrideSorting = true, Layer = SortingLayers.Screens, Order = SortingOrder };
        Content = [_body, _pointer, canvas];
        Active = false;
    }

    public bool IsShown => Active;

    public void Display(BubbleDisplayerInfo info, int lineLimit = LineLimit)
    {
        _tween?.Kill();
        _info = info;
        _text.Active = info.text != "";
        _text.Text = LocalizationUtil.SeparateLinesAccordingToCharCount(info.text, lineLimit);
        var (side, above) = (info.bubbleAnchor.X, info.bubbleAnchor.Y);
        (_body.Anchor, _body.Pivot) = (Side.Center, new(0.5f - 0.5f * side, 0.5f - 0.5f * above));
        _body.Offset = new(-SidePadding * side, PointerHeight * above);
        _pointer.Scale = new(1, above < 0 ? -1 : 1, 1);
        Active = true;
        Layout.Rebuild(_body);
        Follow();
        KeepOnDisplay();
        Scale = Vector3.Zero;
        _tween = this.ScaleTo(1, 0.15f).Ease(Ease.OutBack).Unscaled();
    }

    /// <summary>Stays with what it explains, and goes when that goes.</summary>
    public void Follow()
    {
        if (_info.transform is not { IsActive: true } owner || !owner.Exists())
        {
            Hide();
            return;
        }

        var middle = owner is Element element ? element.Rect.Center : Vector2.Zero;
        WorldPosition = owner.ToWorld(new(middle + _info.anchoredPosition, 0));
    }

    public void Hide()
    {
        _tween?.Kill();
        Active = false;
    }

    private void KeepOnDisplay()
    {
        Scale = Vector3.One;
        var area = _body.WorldRect;
        var edge = Engine.Graphics.Display.Size.X / 2 - DisplayMargin;
        var over = MathF.Max(area.Right - edge, 0) + MathF.Min(area.Left + edge, 0);
        _body.Offset -= new Vector2(over, 0);
    }
}
