namespace Oravine.Engine.Motion;

/// <summary>One animation on the track of a skeleton.</summary>
public sealed class SkeletonEntry(string name, float animationEnd, bool loops, float delay)
{
    public string Name => name;

    /// <summary>Length of the animation in seconds.</summary>
    public float AnimationEnd => animationEnd;

    public bool Loops => loops;

    /// <summary>Seconds between the end of the former animation, or the call, and this one's start.</summary>
    public float Delay { get; internal set; } = delay;

    public float TimeScale { get; set; } = 1f;

    /// <summary>Seconds spent so far on blending over from the former animation.</summary>
    public float MixTime { get; set; }

    /// <summary>Seconds of blending over from the former animation.</summary>
    public float MixDuration { get; init; }

    /// <summary>Seconds since it began; counts on through loops.</summary>
    public float TrackTime
    {
        get => State?.Time ?? 0f;
        set => State?.Time = value;
    }

    internal ClipState? State { get; set; }

    /// <summary>Raised when the animation has played out, for a loop each time.</summary>
    public event Action? Ended;

    internal void RaiseEnded() => Ended?.Invoke();
}

/// <summary>A figure that plays whole animations by name, on the canvas or in the world.</summary>
public interface ISkeleton
{
    IReadOnlyList<string> AnimationNames { get; }

    /// <summary>What plays on the track now.</summary>
    SkeletonEntry? Current { get; }

    float TimeScale { get; set; }

    /// <summary>Replaces at once what plays now.</summary>
    SkeletonEntry SetAnimation(string name, bool loops);

    /// <summary>Plays after what plays now.</summary>
    SkeletonEntry AddAnimation(string name, bool loops, float delay = 0f);

    void ClearTrack();
}
