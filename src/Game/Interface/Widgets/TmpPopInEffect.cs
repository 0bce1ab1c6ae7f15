namespace Oravine.Game.Interface.Widgets;

/// <summary>Bends a text along a curve and lets its letters pop up one after the other.</summary>
public sealed class TmpPopInEffect : Component
{
    private const float SmallestScale = 0.001f;

    private Tween? _tween;
    private TextCharacter[] _curved = [];
    private float _time;
    private bool _shown;
    private TextLayout? _followed;

    /// <summary>The text to play on; that of the same object when none is set.</summary>
    public ITextHolder? TextMesh { get; set; }

    /// <summary>The letters' scale when they have popped up.</summary>
    public float InitialSize { get; set; } = 1;

    /// <summary>A letter's scale over its pop.</summary>
    public Curve LetterPopUpCurve { get; set; } = new(new(0, 0), new(0.5f, 1.2f), new(1, 1));

    /// <summary>Seconds that one letter's pop takes.</summary>
    public float LetterPopUpTime { get; set; } = 0.2f;

    /// <summary>Seconds from one letter's start to the next one's.</summary>
    public float LetterChangeTime { get; set; } = 0.05f;

    /// <summary>The height of the line over the text's width.</summary>
    public Curve VertexCurve { get; set; } = new(new(0, 0), new(0.5f, 2), new(1, 0));

    public float CurveScale { get; set; } = 1;

    /// <summary>Measures the curve over the text's rectangle instead of its letters.</summary>
    public bool UseRectBounds { get; set; }

    private TextLayout? Letters => (TextMesh ??= Get<ITextHolder>())?.Letters;

    public void StartWithString(string animationString)
    {
        if (Letters is not { } letters)
            return;
        letters.Text = animationString;
        PlayPopInAnimation();
    }

    public void PlayPopInAnimation()
    {
        if (Letters is not { } letters)
            return;
        Follow(letters);
        _tween?.Kill();
        _time = 0;
        _shown = true;
        letters.Refresh();
        var duration = GetAnimationDuration();
        _tween = Tween.To(0f, duration, duration, Show).Ease(Ease.Linear).Late().Of(this);
    }

    public float GetAnimationDuration() =>
        Letters is { } letters ? LetterChangeTime * letters.Characters.Length + LetterPopUpTime : 0;

    /// <summary>Stops and leaves an empty text, ready to be written.</summary>
    public void Clear()
    {
        _tween?.Kill();
        _shown = false;
        if (Letters is not { } letters)
            return;
        letters.Text = "";
        letters.Color = letters.Color.WithAlpha(1);
    }

    protected override void OnDestroy()
    {
        _tween?.Kill();
        if (_followed != null)
            _followed.LaidOut -= CurveLetters;
    }

    // A text may be set anew in the middle of its pop, when its language or its place changes.
    private void Follow(TextLayout letters)
    {
        if (_followed == letters)
            return;
        if (_followed != null)
            _followed.LaidOut -= CurveLetters;
        _followed = letters;
        letters.LaidOut += CurveLetters;
    }

    private void CurveLetters()
    {
        if (!_shown)
            return;
        var letters = _followed!;
        var before = letters.Bounds;
        var edges = UseRectBounds ? letters.Area : before;
        _curved = letters.Characters.ToArray();
        TextBend.Apply(_curved, edges.Left, edges.Right, VertexCurve, CurveScale);
        Recentre(new(before.Center, 0));
        Show(_time);
    }

    private void Recentre(Vector3 centre)
    {
        var least = new Vector3(float.MaxValue);
        var most = new Vector3(float.MinValue);
        foreach (ref readonly var letter in _curved.AsSpan())
        {
            for (var i = 0; letter.Visible && i < 4; i++)
            {
                least = Vector3.Min(least, letter.Points[i]);
                most = Vector3.Max(most, letter.Points[i]);
            }
        }
        if (most.X < least.X)
            return;
        var shift = centre - (least + most) / 2;
        foreach (ref var letter in _curved.AsSpan())
        {
            for (var i = 0; i < 4; i++)
                letter.Points[i] += shift;
        }
    }

    private float ScaleOf(int letter, float time)
    {
        var since = time - LetterChangeTime * letter;
        if (since < 0)
            return 0;
        return since > LetterPopUpTime ? 1 : LetterPopUpCurve.Evaluate(since / LetterPopUpTime);
    }

    private void Show(float time)
    {
        _time = time;
        var live = _followed!.Characters;
        for (var i = 0; i < live.Length && i < _curved.Length; i++)
        {
            ref readonly var target = ref _curved[i];
            if (!target.Visible)
                continue;
            var popped = ScaleOf(i, time);
            var scale = MathF.Max(popped * InitialSize, SmallestScale);
            var centre = (target.Points[0] + target.Points[1] + target.Points[2] + target.Points[3]) / 4;
            for (var corner = 0; corner < 4; corner++)
            {
                live[i].Points[corner] = centre + (target.Points[corner] - centre) * scale;
                live[i].Colors[corner] = target.Colors[corner].WithAlpha(popped > SmallestScale ? target.Colors[0].A : 0);
            }
        }
        _followed.Edited();
    }
}
