using Oravine.Game.Base.Network;

namespace Oravine.Game.Base.Kits.Animation;

/// <summary>Plays a view's clips by the names that the view gave them, and tells when one has played out.</summary>
public class VelmAnimator : Component
{
    private const string FixExtraFrameOnZeroWaitTime = "fix_extra_frame_on_zero_wait_time";

    private IConfigDefaultsService? _toggles;
    private bool _isInitialized;

    /// <summary>What plays the clips; the player on the same object unless another is set.</summary>
    public ClipPlayer? AnimationComponent { get; set; }

    public Dictionary<string, Clip> Animations { get; } = [];

    public IReadOnlyCollection<string> AnimationKeys => Animations.Keys;

    public void Play(string animationName, Action? onComplete = null) => Play(animationName, 0f, onComplete);

    /// <summary>Plays from a part of the clip on. The callback comes when the rest has passed; at once when there is nothing to play.</summary>
    /// <param name="localTimeScale">Shortens the wait for the callback, not the clip.</param>
    public virtual void Play(string animationName, float normalizedTime, Action? onComplete = null, float localTimeScale = 1f)
    {
        Initialize();
        if (localTimeScale == 0f || !AnimationComponent.Exists() || Find(animationName) is not { } clip)
        {
            onComplete?.Invoke();
            return;
        }

        if (AnimationComponent[animationName] is not { } state)
            return;
        state.NormalizedTime = normalizedTime;
        AnimationComponent.Play(animationName);
        if (onComplete != null)
            CallBack(clip.GetLength(normalizedTime, localTimeScale), onComplete).Forget();
    }

    /// <summary>Plays and waits in real time; false when there is no such clip.</summary>
    public async Task<bool> PlayAsync(string animationName, float normalizedTime = 0f, Action? onComplete = null, float localTimeScale = 1f)
    {
        if (localTimeScale == 0f || Find(animationName) is not { } clip)
        {
            onComplete?.Invoke();
            return false;
        }

        Play(animationName, normalizedTime, onComplete, localTimeScale);
        await Wait.RealSeconds(clip.GetTimeScaledLength(normalizedTime, localTimeScale));
        return true;
    }

    public void PlayAnimation(string animationName)
    {
        if (AnimationComponent.Exists())
            AnimationComponent.Play(animationName);
    }

    public void PlayQueued(string animationName)
    {
        if (AnimationComponent.Exists() && Find(animationName) != null)
            AnimationComponent.PlayQueued(animationName);
    }

    public virtual void StopAnimation(string animationName)
    {
        if (AnimationComponent.Exists())
            AnimationComponent.Stop(animationName);
    }

    public virtual void StopAllAnimations()
    {
        if (AnimationComponent.Exists())
            AnimationComponent.Stop();
    }

    public virtual void SetEnabled(bool shouldEnable)
    {
        if (AnimationComponent.Exists())
            AnimationComponent.Enabled = shouldEnable;
    }

    public bool TryGetAnimationLength(string animationName, out float length)
    {
        var clip = Find(animationName);
        length = clip?.Length ?? 0f;
        return clip != null;
    }

    /// <summary>Sets a clip's speed; 0 and less change nothing.</summary>
    public void MultiplyBySpeed(string animationName, float animationSpeed)
    {
        Initialize();
        if (animationSpeed > 0f && Find(animationName) != null && AnimationComponent.Exists() &&
            AnimationComponent[animationName] is { } state)
            state.Speed = Stage.Clock.Scale * animationSpeed;
    }

    protected override void OnCreate() => Initialize();

    private Clip? Find(string animationName) => Animations.GetValueOrDefault(animationName);

    private void Initialize()
    {
        if (_isInitialized || !this.Exists())
            return;
        AnimationComponent ??= Get<ClipPlayer>();
        if (!AnimationComponent.Exists())
            return;
        foreach (var (name, clip) in Animations)
            AnimationComponent.Add(clip, name);
        _isInitialized = true;
    }

    private async Task CallBack(float delay, Action onComplete)
    {
        _toggles ??= Container.Root?.TryResolve<IConfigDefaultsService>();
        if (delay > 0f || _toggles?.GetToggle(FixExtraFrameOnZeroWaitTime, false) != true)
            await Wait.Seconds(delay);
        onComplete();
    }
}

public static class AnimationClipExtensions
{
    /// <summary>Seconds that are left of a clip.</summary>
    public static float GetLength(this Clip clip, float normalizedTime = 0f, float timeScale = 1f) =>
        (1f - normalizedTime) * clip.Length / timeScale;

    /// <summary>The same in real time.</summary>
    public static float GetTimeScaledLength(this Clip clip, float normalizedTime = 0f, float timeScale = 1f)
    {
        var length = clip.GetLength(normalizedTime, timeScale);
        return Stage.Clock.Scale == 0f ? length : length / Stage.Clock.Scale;
    }
}
