namespace Oravine.Game.Interface.Widgets;

/// <summary>Bends the text of its object along a curve, and again whenever the text changes.</summary>
public sealed class CurvedText : Component, ILateUpdate
{
    private TextLayout? _letters;
    private float _appliedScale;
    private float _appliedBend;

    /// <summary>The height of the line over the text's width, which counts from 0 to 1.</summary>
    public Curve VertexCurve { get; set; } = new(new(0, 0), new(0.25f, 2), new(0.5f, 0), new(0.75f, 2), new(1, 0));

    /// <summary>Multiplies the height; ten times larger once the text has been bent.</summary>
    public float CurveScale { get; set; } = 1;

    // The curve's second key stands for its whole bend.
    private float Bend => VertexCurve.Keys.Count > 1 ? VertexCurve.Keys[1].Value : 0;

    public void LateUpdate()
    {
        if (_letters != null && (CurveScale != _appliedScale || Bend != _appliedBend))
            _letters.Refresh();
    }

    protected override void OnStart()
    {
        _letters = Get<ITextHolder>()?.Letters;
        if (_letters == null)
            return;
        CurveScale *= 10;
        _letters.LaidOut += Warp;
        _letters.Refresh();
    }

    protected override void OnDestroy()
    {
        if (_letters != null)
            _letters.LaidOut -= Warp;
    }

    private void Warp()
    {
        (_appliedScale, _appliedBend) = (CurveScale, Bend);
        var bounds = _letters!.Bounds;
        TextBend.Apply(_letters.Characters, bounds.Left, bounds.Right, VertexCurve, CurveScale);
        _letters.Edited();
    }
}
