namespace Oravine.Game.Interface.Widgets;

/// <summary>
/// Lays a world text on the ground: its lines near the front edge stay large, those behind shrink towards a vanishing point.
/// </summary>
public sealed class TextPerspectiveEffect : Component, IUpdate
{
    private TextLayout? _letters;
    private TextCharacter[] _original = [];
    private float _originalFontSize;
    private Rect _bounds;
    private bool _waits;

    /// <summary>From -1 to 1; a negative one turns the effect upside down.</summary>
    public float PerspectiveStrength { get; private set; } = 0.5f;

    /// <summary>Where the lines meet, in text widths from the middle, from -1 to 1.</summary>
    public float VanishingPointX { get; private set; }

    /// <summary>How much the far lines move together, from -1 to 1.</summary>
    public float GroundAngle { get; private set; } = 0.7f;

    /// <summary>The width at the front edge, from 0.1 to 2.</summary>
    public float FrontSize { get; private set; } = 1.2f;

    /// <summary>The width at the back edge, from 0.01 to 1.</summary>
    public float BackSize { get; private set; } = 0.3f;

    /// <summary>The text's font size, from 1 to 100.</summary>
    public float FontSize { get; private set; } = 36;

    /// <summary>Whether changes show at once.</summary>
    public bool UpdateInRealTime { get; set; } = true;

    public void SetPerspectiveStrength(float value)
    {
        PerspectiveStrength = Math.Clamp(value, -1, 1);
        Change();
    }

    public void SetVanishingPointX(float value)
    {
        VanishingPointX = Math.Clamp(value, -1, 1);
        Change();
    }

    public void SetGroundAngle(float value)
    {
        GroundAngle = Math.Clamp(value, -1, 1);
        Change();
    }

    public void SetFrontSize(float value)
    {
        FrontSize = Math.Clamp(value, 0.1f, 2);
        Change();
    }

    public void SetBackSize(float value)
    {
        BackSize = Math.Clamp(value, 0.01f, 1);
        Change();
    }

    public void SetFontSize(float newSize)
    {
        FontSize = Math.Clamp(newSize, 1, 100);
        RecaptureOriginalVertices();
    }

    /// <summary>Shows the text flat, at the font size it had first.</summary>
    public void ResetToOriginal()
    {
        (PerspectiveStrength, VanishingPointX, GroundAngle, FrontSize, BackSize) = (0, 0, 0, 1, 1);
        SetFontSize(_originalFontSize);
    }

    /// <summary>Lays the text out anew and starts from there.</summary>
    public void RecaptureOriginalVertices()
    {
        if (_letters == null)
            return;
        if (_letters.Style.Size != FontSize)
            _letters.Style = _letters.Style with { Size = FontSize };
        _letters.Refresh();
        ApplyPerspectiveEffect();
    }

    public void ApplyPerspectiveEffect()
    {
        _waits = false;
        if (_letters == null)
            return;
        var live = _letters.Characters;
        for (var i = 0; i < live.Length; i++)
        {
            for (var corner = 0; live[i].Visible && corner < 4; corner++)
                live[i].Points[corner] = Project(_original[i].Points[corner]);
        }
        _letters.Edited();
    }

    public void Update()
    {
        if (_waits && UpdateInRealTime)
            ApplyPerspectiveEffect();
    }

    protected override void OnStart()
    {
        _letters = Get<ITextHolder>()?.Letters;
        if (_letters == null)
            return;
        FontSize = _originalFontSize = _letters.Style.Size;
        _letters.LaidOut += Capture;
        RecaptureOriginalVertices();
    }

    protected override void OnDestroy()
    {
        if (_letters != null)
            _letters.LaidOut -= Capture;
    }

    private void Change()
    {
        _waits = true;
        Update();
    }

    private void Capture()
    {
        _original = _letters!.Characters.ToArray();
        _bounds = _letters.Bounds;
        Change();
    }

    private Vector3 Project(Vector3 point)
    {
        var (height, centre) = (_bounds.Height, _bounds.Center);
        var depth = height > 0 ? Math.Clamp((_bounds.Top - point.Y) / height, 0, 1) : 0;
        if (PerspectiveStrength < 0)
            depth = 1 - depth;
        var far = MathF.Abs(PerspectiveStrength) * depth;
        var anchor = centre.X + VanishingPointX * _bounds.Width;
        var scale = FrontSize + (BackSize - FrontSize) * far;
        return point with
        {
            X = anchor + (point.X - anchor) * scale,
            Y = centre.Y + (point.Y - centre.Y) * (1 - GroundAngle * far) - 0.3f * height * GroundAngle * far,
        };
    }
}
