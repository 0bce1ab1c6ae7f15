namespace Oravine.Game.Events.Expedition.World;

/// <summary>The map's camera, as gestures push it around. Escapes say how far it is past its soft limits.</summary>
public interface IOrthographicCameraController
{
    /// <summary>What it shows of the world.</summary>
    Rect CameraRect { get; }

    /// <summary>Half of the height that it shows.</summary>
    float CameraSize => CameraRect.Height / 2;

    Vector2 SoftBoundsEscape { get; }

    float SoftBoundsEscapeNormalizeed { get; }

    float CameraSizeEscape { get; }

    float CameraSizeEscapeNormalized { get; }
}
