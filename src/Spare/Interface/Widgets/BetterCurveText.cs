namespace Oravine.Game.Interface.Widgets;

/// <summary>Keeps a text bent along a curve while it is enabled, whatever the text becomes.</summary>
public sealed class BetterCurveText : Component
{
    private TextLayout? _letters;

    /// <summary>The text on the same object, unless another one is given.</summary>
    public ITextHolder? TextComponent { get; set; }

    /// <summary>The height of the line over the text's width, which counts from 0 to 1.</summary>
    public Curve VertexCurve { get; init; } = new(new(0, 0), new(0.25f, 2), new(0.5f, 0), new(0.75f, 2), new(1, 0));

    public float CurveScale { get; init; } = 1;

    /// <summary>Whether the curve spans the text's whole place, and not only the letters.</summary>
    public bool UseRectBounds { get; init; }

    protected override void OnEnable()
    {
        _letters = (TextComponent ??= Get<ITextHolder>())?.Letters;
        if (_letters == null)
            return;
        _letters.LaidOut += Warp;
        _letters.Refresh();
    }

    protected override void OnDisable()
    {
        if (_letters == null)
            return;
        _letters.LaidOut -= Warp;
        _letters = null;
    }

    private void Warp()
    {
        var bounds = UseRectBounds ? _letters!.Area : _letters!.Bounds;
        TextBend.Apply(_letters.Characters, bounds.Left, bounds.Right, VertexCurve, CurveScale);
        _letters.Edited();
    }
}
