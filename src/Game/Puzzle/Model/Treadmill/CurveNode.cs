namespace Oravine.Game.Puzzle.Model.Treadmill;

/// <summary>A point that the treadmill passes. Handles are offsets from it that bend the curves on both sides.</summary>
public sealed class CurveNode
{
    public Vector3 Position { get; set; }
    public Vector3 HandleIn { get; set; }
    public Vector3 HandleOut { get; set; }
    public Quaternion ShooterRotation { get; set; } = Quaternion.Identity;
    public Vector3 TrayPositionOffset { get; set; }
    public Quaternion TrayRotation { get; set; } = Quaternion.Identity;
    public Vector3 TrayLocalScale { get; set; } = Vector3.One;
}

/// <summary>Where something on the treadmill is, where it heads, and how a shooter and its tray stand there.</summary>
public readonly record struct CurvePose(
    Vector3 Position,
    Quaternion Rotation,
    Quaternion ShooterRotation,
    Quaternion TrayRotation,
    Vector3 TrayPositionOffset,
    Vector3 TrayLocalScale);
