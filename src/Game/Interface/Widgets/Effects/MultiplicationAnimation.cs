using System.ComponentModel.DataAnnotations;

namespace Oravine.Game.Interface.Widgets.Effects;

/// <summary>How the badge of a multiplied reward moves; times are in seconds, amplitudes parts of its size.</summary>
public sealed record MultiplicationAnimConfig
{
    private static MultiplicationAnimConfig? _default;

    public static MultiplicationAnimConfig Default => _default ??= SettingsFile.Load<MultiplicationAnimConfig>("multiplication");

    [Range(0, 10)]
    public required float FadeInDuration { get; init; }

    /// <summary>Each swing; no longer than the flight, which ends with one.</summary>
    [Range(0, 10)]
    public required float PopDuration { get; init; }

    /// <summary>How much longer a swing makes the long side.</summary>
    public required float PopAmplitudeBig { get; init; }

    /// <summary>How much shorter it makes the other one.</summary>
    public required float PopXAmplitudeSmall { get; init; }

    [Range(0, 10)]
    public required float MoveDelay { get; init; }

    [Range(0, 10)]
    public required float MoveDuration { get; init; }

    public required Curve MoveCurveX { get; init; }

    public required Curve MoveCurveY { get; init; }
}

/// <summary>A badge that appears over one place, swings, and flies to another one, where it goes out.</summary>
public sealed class MultiplicationAnimation(Element renderer, MultiplicationAnimConfig config) : Component
{
    public const string Template = "Widgets/Multiplication";

    public Vector2 SourcePos { get; set; }

    public Vector2 TargetPos { get; set; }

    /// <summary>The size of what it appears over; it becomes as wide.</summary>
    public Vector2 WorldSize { get; set; }

    public Action? OnComplete { get; set; }

    protected override void OnCreate() => renderer.Alpha = 0;

    protected override void OnStart()
    {
        Owner.WorldPosition = new(SourcePos, 0);
        renderer.Scale = new(WorldSize.X / renderer.Rect.Width);
        Owner.Scale = Vector3.One;

        var (big, small) = (1 + config.PopAmplitudeBig, 1 - config.PopXAmplitudeSmall);
        var sequence = new Sequence()
            .Append(ScaleTo(big, small)).Append(ScaleTo(small, big)).Append(ScaleTo(1, 1))
            .Insert(0, renderer.FadeTo(1, config.FadeInDuration)).Interval(config.MoveDelay)
            .Append(new Sequence()
                .Insert(0, ScaleTo(small, big))
                .Insert(0, Tween.To(SourcePos.X, TargetPos.X, config.MoveDuration, x => Owner.WorldPosition = Owner.WorldPosition with { X = x }).Ease(config.MoveCurveX))
                .Insert(0, Tween.To(SourcePos.Y, TargetPos.Y, config.MoveDuration, y => Owner.WorldPosition = Owner.WorldPosition with { Y = y }).Ease(config.MoveCurveY))
                .Insert(MathF.Max(config.MoveDuration - config.PopDuration, 0), ScaleTo(1, 1)))
            .Callback(End).LinkTo(this);
        Log.Info($"Sequence duration: {sequence.Duration}");
    }

    private Tween ScaleTo(float x, float y) => Owner.ScaleTo(new Vector3(x, y, 1), config.PopDuration);

    private void End()
    {
        Owner.Destroy();
        OnComplete?.Invoke();
    }

    [Template(Template)]
    private static SceneObject Build()
    {
        var picture = new Picture("icons/double") { Size = new(200) };
        return new Slot("Multiplication") { Content = [picture, new MultiplicationAnimation(picture, MultiplicationAnimConfig.Default)] };
    }
}

/// <summary>Sends such badges from one element to another and lets it burst there.</summary>
public sealed class MultiplicationAnimationController(string animationPrefab, Element sourceRect, Element targetRect, ParticleSystem explosion) : Component
{
    public void SpawnAnimation()
    {
        var badge = Templates.Create(animationPrefab);
        var animation = badge.Get<MultiplicationAnimation>() ?? throw new InvalidOperationException($"'{animationPrefab}' is no badge");
        var source = sourceRect.WorldCorners;
        var size = source.TopRight - source.BottomLeft;
        var (from, to) = (source.Center, targetRect.WorldCorners.Center);
        (animation.WorldSize, animation.SourcePos, animation.TargetPos) = (new(size.X, size.Y), new(from.X, from.Y), new(to.X, to.Y));
        animation.OnComplete = () =>
        {
            if (!explosion.Exists())
                return;
            explosion.Owner.Active = true;
            explosion.Play();
        };
        Owner.Add(badge);
    }
}
