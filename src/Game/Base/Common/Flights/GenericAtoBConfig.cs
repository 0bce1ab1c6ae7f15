namespace Oravine.Game.Base.Common.Flights;

/// <summary>How long something takes, and how it speeds up and slows down.</summary>
public sealed record AnimationData
{
    public Curve Curve { get; init; } = Curve.Linear();

    public float Duration { get; init; } = 1f;
}

/// <summary>Bends a way: the middle is moved between the two offsets, the further the longer the way is.</summary>
public sealed record CurveOffset
{
    public bool Enabled { get; init; }

    public Vector2 MinPosition { get; init; }

    public Vector2 MaxPosition { get; init; }

    /// <summary>The length of the way at which the offset is full.</summary>
    public float Distance { get; init; }
}

public sealed record GenericAtoBConfig
{
    public AnimationData MoveAnimationData { get; init; } = new();

    public CurveOffset MovementCurveOffset { get; init; } = new();

    public AnimationData ScaleAnimationData { get; init; } = new();
}
