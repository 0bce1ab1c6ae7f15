namespace Oravine.Game.Base.Kits.Paths;

/// <summary>Shows a progress from 0 to 1 in its own way, once for each change.</summary>
public abstract class ProgressComponent : Component, ILateUpdate
{
    /// <summary>No progress is -1, so the next update is made whatever it is.</summary>
    protected const float NeverShown = -1f;

    protected float RawProgress { get; set; }

    protected float LastUpdateProgress { get; set; }

    /// <summary>Driven by animations and callers.</summary>
    public virtual float Progress
    {
        get => RawProgress;
        set
        {
            if (IsNear(value, RawProgress))
                return;
            RawProgress = value;
            CheckProgressUpdate();
        }
    }

    public void ForceUpdateProgress()
    {
        LastUpdateProgress = NeverShown;
        CheckProgressUpdate();
    }

    public virtual void LateUpdate() => CheckProgressUpdate();

    protected override void OnStart() => ForceUpdateProgress();

    /// <summary>Shows the progress unless it is shown already.</summary>
    protected abstract void CheckProgressUpdate();

    /// <summary>Whether there is something new to show; it counts as shown from then on.</summary>
    protected bool TakeChange(bool isForced = false)
    {
        var progress = Progress;
        if (!isForced && IsNear(progress, LastUpdateProgress))
            return false;
        LastUpdateProgress = progress;
        return true;
    }

    protected static bool IsNear(float a, float b) =>
        MathF.Abs(a - b) < MathF.Max(1e-6f * MathF.Max(MathF.Abs(a), MathF.Abs(b)), 8f * float.Epsilon);
}
