/*
 * Plays tweens and callbacks from a list of parts sorted by start. Apply turns time into a
 * playhead, and each part reacts to the span between the former playhead and the new one, in list
 * order going forward and in reverse going back. Nested tweens move only through Seek, while
 * _duration and _lastStart tell Append and Join where to put the next part.
 */
namespace Oravine.Engine.Motion;

/// <summary>Tweens and callbacks on one time line. A tween that was put in plays only as part of the sequence.</summary>
public sealed class Sequence : Tween
{
    private readonly List<Part> _parts = [];
    private float _duration;
    private float _lastStart;
    /// <summary>
    /// Below zero because Forward skips a part once from has reached its end: a callback at 0 would
    /// not be raised if this began at 0.
    /// </summary>
    private double _playhead = -1;

    public Sequence()
    {
        EaseKind = Motion.Ease.Linear;
        Tweens.Add(this);
    }

    public override float Duration => _duration;

    /// <summary>
    /// An endless sequence also ends once it holds tweens and all of them are orphaned; callbacks
    /// alone don't keep it going.
    /// </summary>
    internal override bool IsOrphaned => base.IsOrphaned ||
        (LoopCount < 0 && _parts.Exists(static part => part.Tween != null) &&
         _parts.TrueForAll(static part => part.Tween is not { IsOrphaned: false }));

    /// <summary>Adds a tween after all others.</summary>
    public Sequence Append(Tween tween) => Insert(_duration, tween);

    /// <summary>Adds a tween that starts together with the one added last.</summary>
    public Sequence Join(Tween tween) => Insert(_lastStart, tween);

    public Sequence Insert(float at, Tween tween)
    {
        if (tween.LoopCount < 0)
            throw new ArgumentException("An endless tween has no end that a sequence could wait for");
        tween.IsNested = true;
        _lastStart = at;
        _duration = Math.Max(_duration, at + (float)tween.TotalSeconds);
        return Place(new(at, tween, null));
    }

    /// <summary>Adds a pause at the end.</summary>
    public Sequence Interval(float seconds)
    {
        _lastStart = _duration;
        _duration += seconds;
        return this;
    }

    public Sequence Callback(Action callback) => InsertCallback(_duration, callback);

    public Sequence InsertCallback(float at, Action callback)
    {
        _lastStart = at;
        _duration = Math.Max(_duration, at);
        return Place(new(at, null, callback));
    }

    protected override void Apply(float time)
    {
        var to = Duration <= 0f ? 0f : Shape(time / Duration) * Duration;
        var from = _playhead;
        _playhead = to;
        if (to >= from)
        {
            for (var i = 0; i < _parts.Count && IsActive; i++)
                _parts[i].Forward(from, to);
        }
        else
        {
            for (var i = _parts.Count - 1; i >= 0 && IsActive; i--)
                _parts[i].Back(from, to);
        }
    }

    protected override void Rewind()
    {
        // Goes from last to first, so where tweens share a value, the earliest one's start is what
        // remains.
        for (var i = _parts.Count - 1; i >= 0; i--)
            _parts[i].Tween?.Reset();
        _playhead = -1;
    }

    protected override void KillInner()
    {
        foreach (var part in _parts)
            part.Tween?.Kill();
    }

    private Sequence Place(Part part)
    {
        // Inserting before the first later start keeps parts with equal starts in the order they
        // were added.
        var index = _parts.FindIndex(other => other.Start > part.Start);
        _parts.Insert(index < 0 ? _parts.Count : index, part);
        return this;
    }

    private sealed record Part(float Start, Tween? Tween, Action? Call)
    {
        /// <summary>
        /// Worked out once, so delay and loops must be set on a tween before it is put in.
        /// </summary>
        private readonly double _end = Start + (Tween?.TotalSeconds ?? 0);

        public void Forward(double from, double to)
        {
            // A part that ends inside the span still gets its last state: from 0.9 to 1.4, a tween
            // over 0 to 1 seeks 1 and ends.
            if (to < Start || from >= _end)
                return;
            Raise(Call);
            if (Tween is not { IsActive: true })
                return;
            Tween.Seek(Math.Min(to, _end) - Start);
            if (to >= _end)
                Tween.EndNested();
        }

        public void Back(double from, double to)
        {
            // Going back from 3 to 1 raises a callback at 2 again.
            if (from <= Start || to > _end)
                return;
            Raise(Call);
            if (Tween is { IsActive: true })
                Tween.Seek(Math.Max(to - Start, 0));
        }
    }
}
