namespace Oravine.Game.Play.GameLoop;

/// <summary>How the tiles of a dealt board come in, and how they whirl when they are shuffled. Times are in seconds.</summary>
public sealed class BoardAnimationOptions
{
    public static BoardAnimationOptions Shipped => field ??= SettingsFile.Load<BoardAnimationOptions>("BoardSettings/BoardAnimationOptions");

    /// <summary>The two radii of the whirl.</summary>
    public required Vector2 ShuffleR { get; init; }

    public float ShuffleAnimRotationUnitDuration { get; init; } = 0.1f;

    public float ShuffleAnimTotalRotationCount { get; init; } = 6;

    public float ShuffleEntranceAnimDuration { get; init; } = 0.02f;

    public required Curve ShuffleRAnimationCurve { get; init; }

    public required Curve ShuffleDurationCurve { get; init; }

    public required Curve MarketingEntranceAnimationCurve { get; init; }

    public required EntranceAnimation EntranceAnimation { get; init; }
}

/// <summary>The tiles come in one after the other.</summary>
public sealed record EntranceAnimation(Curve MarketingEntranceAnimationCurve, float AnimationDuration, float AnimationDelayPerTile);
