using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Home.Lobby.Menu;

/// <summary>How an icon jumps to a button. A height of 2 makes it twice as high and half as wide.</summary>
public sealed record LobbyJumpToButtonAnimation
{
    private static LobbyJumpToButtonAnimation? _default;

    public static LobbyJumpToButtonAnimation Default => _default ??= SettingsFile.Load<LobbyJumpToButtonAnimation>("lobby-jump");

    public required float SizeScale { get; init; }

    public required Vector2 StartingPoint { get; init; }

    public required Curve PopInAlphaCurve { get; init; }

    public required Curve PopInHeightCurve { get; init; }

    public required Curve JumpPrepareHeightCurve { get; init; }

    public required Curve MovementHeightCurve { get; init; }

    /// <summary>How high the icon is on its way to the right, which counts from 0 to 1.</summary>
    public required Curve MovementPathCurve { get; init; }

    public required Curve SpeedCurve { get; init; }

    /// <summary>How far the way is.</summary>
    public required float MovementPathCurveScale { get; init; }

    /// <summary>How long the target's own answer takes.</summary>
    public required float ParticleDelay { get; init; }
}

/// <summary>An icon that pops up, ducks and jumps to a button of the lobby.</summary>
public sealed class LobbyJumpToButtonElement(Picture icon, LobbyJumpToButtonAnimation? settings = null) : Component
{
    private readonly LobbyJumpToButtonAnimation _settings = settings ?? LobbyJumpToButtonAnimation.Default;
    private Sequence? _animation;

    /// <summary>Ends when the button has taken the icon. Played again meanwhile, it starts anew.</summary>
    public async Task PlayAnimation()
    {
        var durations = LobbyAnimationConfigData.QiroPass;
        Owner.Active = true;
        (icon.Offset, icon.Alpha) = (_settings.StartingPoint, 0);
        _animation?.Kill();
        _animation = new Sequence().LinkTo(this)
            .Append(Phase(durations.popInDuration, _settings.PopInHeightCurve, t => icon.Alpha = _settings.PopInAlphaCurve.Evaluate(t)))
            .Interval(durations.jumpWaitDuration)
            .Append(Phase(durations.jumpPrepareDuration, _settings.JumpPrepareHeightCurve))
            .Append(Phase(durations.jumpMovementDuration, _settings.MovementHeightCurve, Move).Ease(_settings.SpeedCurve))
            .Callback(() => Owner.Active = false);
        await Wait.Seconds(_animation.Duration + _settings.ParticleDelay);
    }

    private static Tween Phase(float seconds, Action<float> show) => Tween.To(0f, 1f, seconds, show).Ease(Ease.Linear);

    private Tween Phase(float seconds, Curve height, Action<float>? more = null) => Phase(seconds, t =>
    {
        var stretch = height.Evaluate(t);
        icon.Scale = new(_settings.SizeScale / stretch, _settings.SizeScale * stretch, 1);
        more?.Invoke(t);
    });

    private void Move(float t) =>
        icon.Offset = _settings.StartingPoint + _settings.MovementPathCurveScale * new Vector2(t, _settings.MovementPathCurve.Evaluate(t));
}
