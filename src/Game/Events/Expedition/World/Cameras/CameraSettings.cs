namespace Oravine.Game.Events.Expedition.World.Cameras;

/// <summary>How the camera behaves at its soft limits.</summary>
public sealed record OrthographicCameraSettings
{
    /// <summary>By how far the camera is out already: 0 lets it go on, 1 stops it.</summary>
    public Curve SoftZoneEase { get; init; } = Curve.Linear();

    /// <summary>Seconds in which the camera glides back from just past the limit.</summary>
    public float MinRecoveryTime { get; init; } = 0.25f;

    /// <summary>Seconds from the far edge of the margin.</summary>
    public float MaxRecoveryTime { get; init; } = 1;

    public Ease RecoveryEase { get; init; } = Ease.InOutSine;
}

/// <summary>How the camera glides on after the player has let it go.</summary>
public sealed record ManualControlConfig
{
    public float ZoomInertiaTime { get; init; } = 0.6f;

    public Ease ZoomInertiaEase { get; init; } = Ease.OutSine;

    public float ScrollInertiaTime { get; init; } = 0.8f;

    public Ease ScrollInertiaEase { get; init; } = Ease.OutSine;
}

/// <summary>How the camera follows something, and flies to it.</summary>
public sealed record CameraTargetFollowingConfig
{
    public float CameraFollowSmoothTime { get; init; } = 0.3f;

    public float CameraFlyDuration { get; init; } = 0.5f;

    public Ease CameraFlyEase { get; init; } = Ease.InOutSine;

    /// <summary>Where the camera looks, seen from its target.</summary>
    public Vector2 CameraFollowOffset { get; init; }

    public bool TrackTargetContinuously { get; init; } = true;
}
