using Oravine.Engine.Scenes;

namespace Oravine.Engine.Motion;

/// <summary>What happens when a tween begins its next loop: from the start again, or back the way it came.</summary>
public enum LoopKind { Restart, Yoyo }

/// <summary>
/// A change over time that plays by itself from its creation. It ends by reaching its end, by
/// <see cref="Complete"/> or by <see cref="Kill"/>; the killed event comes in all three cases, and last.
/// </summary>
public abstract partial class Tween
{
    private double _time;
    private int _loop;
    private bool _hasBegun;

    /// <summary>Whom the tween belongs to: looked up by <see cref="Tweens.Kill"/> and by whoever freezes a part of the world.</summary>
    public object? Target { get; set; }

    /// <summary>Until it has finished or was killed, paused or not.</summary>
    public bool IsActive { get; private set; } = true;

    public bool IsPaused { get; private set; }

    public bool IsPlaying => IsActive && !IsPaused && !IsNested;

    public bool IsComplete { get; private set; }

    /// <summary>How fast its time runs.</summary>
    public float Speed { get; set; } = 1f;

    /// <summary>Seconds of one loop, without the delay.</summary>
    public abstract float Duration { get; }

    /// <summary>Seconds played so far, with the delay.</summary>
    public float Elapsed => (float)_time;

    internal float DelaySeconds;
    internal int LoopCount = 1;
    internal LoopKind LoopKind;
    internal Ease EaseKind;
    internal Curve? EaseCurve;
    internal bool IsUnscaled;
    internal bool IsLate;
    internal bool IsNested;
    internal object? Link;
    internal Action? Started;
    internal Action? LoopEnded;
    internal Action? Completed;
    internal Action? Killed;

    /// <summary>Seconds with the delay and all loops.</summary>
    internal double TotalSeconds => LoopCount < 0 ? double.PositiveInfinity : DelaySeconds + (double)Duration * LoopCount;

    /// <summary>The object whose end is also the tween's is gone.</summary>
    internal virtual bool IsOrphaned => Link is SceneObject { IsDestroyed: true } or Component { IsDestroyed: true };

    public void Pause() => IsPaused = true;

    public void Play() => IsPaused = false;

    /// <summary>Ends the tween where it stands.</summary>
    public void Kill()
    {
        if (!IsActive)
            return;
        IsActive = false;
        KillInner();
        Raise(Killed);
    }

    /// <summary>Jumps to the end; all callbacks run inside this call. An endless tween ends with its present loop.</summary>
    public void Complete()
    {
        if (!IsActive)
            return;
        if (LoopCount < 0)
            LoopCount = _loop + 1;
        Seek(TotalSeconds);
        Finish();
    }

    /// <summary>
    /// Ends when the tween has completed or was killed. Cancelling the token kills the tween and ends the task as cancelled.
    /// </summary>
    public Task Finished(CancellationToken token = default)
    {
        if (token.IsCancellationRequested)
        {
            Kill();
            return Task.FromCanceled(token);
        }

        if (!IsActive)
            return Task.CompletedTask;

        var done = new TaskCompletionSource();
        var registration = token.Register(Kill);
        Killed += () =>
        {
            registration.Dispose();
            if (token.IsCancellationRequested)
                done.TrySetCanceled(token);
            else
                done.TrySetResult();
        };
        return done.Task;
    }

    /// <summary>Like <see cref="Finished"/>, but a tween that was killed before its end counts as cancelled.</summary>
    public async Task Completion(CancellationToken token = default)
    {
        await Finished(token);
        if (!IsComplete)
            throw new OperationCanceledException("The tween was killed");
    }

    internal void Advance(float seconds)
    {
        if (IsOrphaned)
        {
            Kill();
            return;
        }

        Seek(_time + seconds * Speed);
        if (_time >= TotalSeconds)
            Finish();
    }

    /// <summary>Goes to a moment, counted from the start of the delay. A sequence may also go back.</summary>
    internal void Seek(double time)
    {
        var isBack = time < _time;
        _time = time;
        var inside = time - DelaySeconds;
        if (inside < 0 && !(isBack && _hasBegun))
            return;

        if (!_hasBegun)
        {
            _hasBegun = true;
            Begin();
            Raise(Started);
        }

        var duration = Duration;
        var last = LoopCount < 0 ? int.MaxValue : LoopCount - 1;
        var loop = duration <= 0 ? last : (int)Math.Clamp(inside / duration, 0, last);
        while (_loop < loop && IsActive)
        {
            Show(duration, _loop);
            Raise(LoopEnded);
            // Without a duration there is nothing to see in the loops between.
            _loop = duration <= 0 ? loop : _loop + 1;
            if (LoopKind == LoopKind.Restart)
                Rewind();
        }

        _loop = loop;
        if (!IsActive)
            return;
        Show((float)Math.Clamp(inside - (double)duration * loop, 0, duration), loop);
    }

    /// <summary>Tells a tween inside a sequence that it stands at its end; it can be played back and forth again.</summary>
    internal void EndNested()
    {
        Raise(LoopEnded);
        Raise(Completed);
    }

    /// <summary>Puts a tween inside a sequence back to its start, without callbacks.</summary>
    internal void Reset()
    {
        if (!_hasBegun)
            return;
        (_time, _loop) = (0, 0);
        Rewind();
    }

    /// <summary>Called once, after the delay: the place to read the value from which to start.</summary>
    protected virtual void Begin() { }

    /// <summary>Shows the state at a time inside one loop.</summary>
    protected abstract void Apply(float time);

    /// <summary>Back to the start without passing what lies between.</summary>
    protected virtual void Rewind() => Apply(0f);

    protected virtual void KillInner() { }

    protected float Shape(float t) => EaseCurve?.Evaluate(t) ?? Easing.At(EaseKind, t);

    protected static void Raise(Action? callback)
    {
        if (callback != null)
            Stage.Guard(callback, static call => call());
    }

    private void Show(float time, int loop) =>
        Apply(LoopKind == LoopKind.Yoyo && loop % 2 == 1 ? Duration - time : time);

    private void Finish()
    {
        if (!IsActive)
            return;
        IsComplete = true;
        Raise(LoopEnded);
        Raise(Completed);
        Kill();
    }
}
