/*
 * Commands that move objects or pin them, with the two components that hold their settings.
 * TweenMoveCommand starts its own tween from a configuration, whereas TweenPathCommand only waits
 * for the tween that a PathAnimation started when it was enabled. FreezePositionCommand works
 * through a ParentConstraint and, if asked to, waits and lets go again. Durations live on the
 * components, so changing the speed of a command changes the component itself.
 */
using Newtonsoft.Json;

namespace Oravine.Game.Base.Kits.Scenarios;

/// <summary>What moves where, for <see cref="TweenMoveCommand"/>.</summary>
public sealed class TweenMoveCommandConfiguration : Component
{
    public SceneObject? Start { get; set; }

    public SceneObject? End { get; set; }

    public float Duration { get; set; } = 1f;

    public Curve Curve { get; set; } = Curve.EaseInOut();
}

/// <summary>Moves an object to where another one stands.</summary>
public sealed class TweenMoveCommand : BaseCommand<SceneObject>, ITimeScalableCommand
{
    /// <summary>
    /// Stays null until SetParameter is called; until then the Start of the configuration is moved.
    /// </summary>
    private SceneObject? _moveObject;
    private float _currentTimeScale = 1f;

    [JsonProperty("_configuration")]
    public ProxyObjectSaver<TweenMoveCommandConfiguration> Configuration { get; set; } = new();

    protected override IReadOnlyList<IProxyObjectSaver> References => [Configuration];

    public override void SetParameter(SceneObject parameter) => _moveObject = parameter;

    public override Task Execute()
    {
        var configuration = Configuration.Value!;
        // Written into the component, so the given object remains its Start after this run.
        if (_moveObject != null)
            configuration.Start = _moveObject;
        // The position of End is read once, so the movement does not follow if End moves
        // meanwhile.
        return configuration.Start!.MoveToWorld(configuration.End!.WorldPosition, configuration.Duration)
            .Ease(configuration.Curve).Completion();
    }

    public void SetTimeScale(float timeScale)
    {
        // Dividing by zero would make the duration infinite, and a negative scale would make it
        // negative.
        if (timeScale <= 0f)
            return;
        _currentTimeScale = timeScale;
        // Changes the shared component for the time of the execution: at scale 2 a Duration of 4
        // becomes 2, and ReleaseTimeScale multiplies it back to 4.
        Configuration.Value!.Duration /= timeScale;
    }

    public void ReleaseTimeScale() => Configuration.Value!.Duration *= _currentTimeScale;
}

/// <summary>Moves its object through points; it starts by itself when the object is switched on.</summary>
public sealed class PathAnimation : Component
{
    public IReadOnlyList<System.Numerics.Vector3> Points { get; init; } = [];

    public PathKind Kind { get; init; } = PathKind.Smooth;

    public float Duration { get; set; } = 1f;

    public Ease Ease { get; init; }

    /// <summary>The movement that was started last.</summary>
    public Tween? Tween { get; private set; }

    public void Play()
    {
        // The earlier movement is ended first, otherwise two tweens would move the same object.
        Tween?.Kill();
        Tween = Owner.MoveAlong(Points, Duration, Kind).Ease(Ease);
    }

    protected override void OnEnable() => Play();

    protected override void OnDisable() => Tween?.Kill();
}

/// <summary>Waits for the movement that a path animation is making.</summary>
public sealed class TweenPathCommand : DelayBasedCommand
{
    [JsonProperty("_animator")]
    public ProxyObjectSaver<PathAnimation> Animator { get; set; } = new();

    protected override IReadOnlyList<IProxyObjectSaver> References => [Animator];

    protected override float DelayValue { get => Animator.Value!.Duration; set => Animator.Value!.Duration = value; }

    /// <summary>
    /// Needs a PathAnimation that has been enabled or played before, since Tween is null until
    /// then.
    /// </summary>
    public override Task Execute() => Animator.Value!.Tween!.Completion();
}

/// <summary>Pins an object to where it stands, or to another object, and can let it go after a while.</summary>
public sealed class FreezePositionCommand : DelayBasedCommand
{
    [JsonProperty("_parentConstraint")]
    public ProxyObjectSaver<ParentConstraint> ParentConstraint { get; set; } = new();

    [JsonProperty("_useDefaultParent")]
    public bool UseDefaultParent { get; set; }

    [JsonProperty("_parentTransform")]
    public ProxyObjectSaver<SceneObject> ParentTransform { get; set; } = new();

    [JsonProperty("_release")]
    public bool Release { get; set; }

    [JsonProperty("_releaseDelay")]
    public float ReleaseDelay { get; set; }

    [JsonProperty("_resetXPosition")]
    public float ResetXPosition { get; set; }

    [JsonProperty("_resetYPosition")]
    public float ResetYPosition { get; set; }

    [JsonProperty("_resetZPosition")]
    public float ResetZPosition { get; set; }

    protected override IReadOnlyList<IProxyObjectSaver> References => [ParentConstraint, ParentTransform];

    // The stored delay is not the scenario's to change.
    protected override float DelayValue { get => ReleaseDelay; set { } }

    public override async Task Execute()
    {
        var constraint = ParentConstraint.Value!;
        var pinned = constraint.Owner;
        // A new object at the pinned one's present place serves as the parent, which holds it
        // where it stands. ParentTransform is not used in that case.
        var temporary = UseDefaultParent
            ? Stage.Add(new SceneObject("TemporaryParent - FreezePositionCommand") { Position = pinned.WorldPosition })
            : null;
        constraint.AddSource(temporary ?? ParentTransform.Value!);
        constraint.IsOn = true;
        // Without Release the pin outlasts the command, and a temporary parent stays in the scene
        // as its source.
        if (!Release)
            return;

        await Wait.Seconds(ReleaseDelay);
        // Removes all sources of the constraint, not just the one added above. It comes before the
        // reset so that no source pulls the object back, and before the temporary parent is
        // destroyed.
        constraint.ClearSources();
        pinned.Position = new(ResetXPosition, ResetYPosition, ResetZPosition);
        temporary?.Destroy();
    }
}
