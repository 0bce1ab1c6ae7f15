using Newtonsoft.Json;
using Oravine.Game.Base.Kits.Animation;

namespace Oravine.Game.Base.Kits.Scenarios;

/// <summary>Plays a state of an animator, or sets a trigger.</summary>
public sealed class PlayAnimator : SpeedBasedCommand
{
    [JsonProperty("_animator")]
    public ProxyObjectSaver<Animator> Animator { get; set; } = new();

    [JsonProperty("_animationName")]
    public string AnimationName { get; set; } = "";

    [JsonProperty("_isTrigger")]
    public bool IsTrigger { get; set; }

    protected override IReadOnlyList<IProxyObjectSaver> References => [Animator];

    protected override float SpeedValue { get => Animator.Value!.Speed; set => Animator.Value!.Speed = value; }

    public override Task Execute()
    {
        if (!IsTrigger)
            return Animator.Value!.PlayAsync(AnimationName);
        Animator.Value!.SetTrigger(AnimationName);
        return Task.CompletedTask;
    }
}

/// <summary>Plays a clip of a view, the named one or one drawn by lot.</summary>
public sealed class PlayVelmAnimation : SpeedBasedCommand
{
    // At 0 the first scale of the scenario becomes the speed as it is. A scenario without a scale plays at 1.
    private float _timeScale;

    [JsonProperty("animator")]
    public ProxyObjectSaver<VelmAnimator> Animator { get; set; } = new();

    [JsonProperty]
    public string AnimationName { get; set; } = "";

    [JsonProperty]
    public bool ShouldPlayRandomClip { get; set; }

    protected override IReadOnlyList<IProxyObjectSaver> References => [Animator];

    protected override float SpeedValue { get => _timeScale; set => _timeScale = value; }

    public override Task Execute()
    {
        var animator = Animator.Value!;
        var speed = _timeScale == 0f ? 1f : _timeScale;
        animator.MultiplyBySpeed(AnimationName, speed);
        var clip = !ShouldPlayRandomClip ? AnimationName
            : animator.AnimationKeys.Count == 0 ? ""
            : animator.AnimationKeys.ElementAt(Dice.Int(0, animator.AnimationKeys.Count));
        return animator.PlayAsync(clip, localTimeScale: speed);
    }
}

/// <summary>Whether a skeleton's animation replaces the present one or follows it.</summary>
public enum PlaySkeletalType { SetAnimation, AddAnimation }

/// <summary>Plays an animation of a skeleton on the canvas.</summary>
public class PlaySkeletalAnimation : SpeedDelayBasedCommand
{
    [JsonProperty("_proxyObjectSaver")]
    public ProxyObjectSaver<ISkeleton> Skeleton { get; set; } = new();

    [JsonProperty("_name")]
    public string Name { get; set; } = "";

    [JsonProperty("_loop")]
    public bool Loop { get; set; }

    [JsonProperty("timeScale")]
    public float TimeScaleLocal { get; set; } = 1f;

    [JsonProperty("_delay")]
    public float Delay { get; set; }

    [JsonProperty("_type")]
    public PlaySkeletalType Type { get; set; }

    protected override IReadOnlyList<IProxyObjectSaver> References => [Skeleton];

    protected override float SpeedValue { get => TimeScaleLocal; set => TimeScaleLocal = value; }

    protected override float DelayValue { get => Delay; set => Delay = value; }

    public override Task Execute() => Skeleton.Value is { } skeleton
        ? WaitingAnimationSkeletal.SetAnimationAsync(skeleton, Name, Type, Loop, TimeScaleLocal, Delay)
        : Task.CompletedTask;
}

/// <summary>The same for a skeleton in the world.</summary>
public sealed class PlaySpriteSkeletalAnimation : PlaySkeletalAnimation;

/// <summary>Plays an animation of a skeleton in the world, whatever the scenario's speed.</summary>
public sealed class PlaySkeletalRendererAnimation : BaseCommand
{
    [JsonProperty("name")]
    public string Name { get; set; } = "";

    [JsonProperty("loop")]
    public bool Loop { get; set; }

    [JsonProperty("timeScale")]
    public float TimeScale { get; set; } = 1f;

    [JsonProperty("delay")]
    public float Delay { get; set; }

    [JsonProperty("type")]
    public PlaySkeletalType Type { get; set; }

    [JsonProperty("proxyObjectSaver")]
    public ProxyObjectSaver<ISkeleton> Skeleton { get; set; } = new();

    protected override IReadOnlyList<IProxyObjectSaver> References => [Skeleton];

    public override Task Execute() => Skeleton.Value is { } skeleton
        ? WaitingAnimationSkeletal.SetAnimationAsync(skeleton, Name, Type, Loop, TimeScale, Delay)
        : Task.CompletedTask;
}

public static class WaitingAnimationSkeletal
{
    /// <summary>Plays on the first track and waits as long as the animation is by itself, in game time.</summary>
    public static Task SetAnimationAsync(ISkeleton target, string animationName, PlaySkeletalType type, bool loop, float timeScale, float delay, CancellationToken token = default)
    {
        var entry = type == PlaySkeletalType.AddAnimation
            ? target.AddAnimation(animationName, loop, delay)
            : target.SetAnimation(animationName, loop);
        entry.TimeScale = timeScale;
        return Wait.Seconds(entry.AnimationEnd - 2f * entry.MixTime, token);
    }
}

/// <summary>Plays a clip of a clip player from somewhere in it, the named one or one drawn by lot.</summary>
public sealed class PlayLegacyAnimationCommand : SpeedBasedCommand
{
    [JsonProperty("proxyAnimations")]
    public ProxyObjectSaver<ClipPlayer> Animations { get; set; } = new();

    [JsonProperty]
    public string CurrentAnimationName { get; set; } = "";

    [JsonProperty]
    public bool ShouldPlayRandomClip { get; set; }

    /// <summary>From 0 to 1.</summary>
    [JsonProperty]
    public float AnimationStartTime { get; set; }

    [JsonProperty]
    public float AnimationSpeed { get; set; } = 1;

    [JsonProperty]
    public List<string> AnimationClipNames { get; set; } = [];

    protected override IReadOnlyList<IProxyObjectSaver> References => [Animations];

    protected override float SpeedValue { get => AnimationSpeed; set => AnimationSpeed = value; }

    public override Task Execute()
    {
        if (Animations.Value is not { } player)
            return Task.CompletedTask;

        var name = ShouldPlayRandomClip && AnimationClipNames.Count > 0
            ? AnimationClipNames[Dice.Int(0, AnimationClipNames.Count)]
            : CurrentAnimationName;
        player.Play(name);
        var state = player[name];
        if (state != null)
            (state.NormalizedTime, state.Speed) = (AnimationStartTime, AnimationSpeed);
        var left = (state?.Length ?? 0) * (1 - AnimationStartTime) / (AnimationSpeed == 0 ? 1 : AnimationSpeed);
        return player.WaitForStateAsync(state, left);
    }
}
