namespace Oravine.Game.Events.Expedition.World;

public delegate void PositionChangeDelegate(Vector3 oldPosition, Vector3 newPosition);

/// <summary>A box with the directions of the world.</summary>
public readonly record struct Box(Vector3 Center, Vector3 Size);

/// <summary>Something in the world that the camera can look at.</summary>
public interface IStaticCameraTarget
{
    Vector3 Position { get; }

    Box TargetBounds { get; }
}

/// <summary>Something that the camera can fly to and follow.</summary>
public interface ICameraTarget : IStaticCameraTarget
{
    event PositionChangeDelegate? PositionUpdated;
}

/// <summary>Tells the camera each frame where its object is, moved or not: the camera may still be on its way there.</summary>
public sealed class CameraTarget : Component, ICameraTarget, ILateUpdate
{
    private Vector3 _previousPosition;

    public event PositionChangeDelegate? PositionUpdated;

    public Vector3 TrackingExtent { get; init; }

    public Vector3 Position => Owner.WorldPosition;

    public Box TargetBounds => new(Position, TrackingExtent);

    public void LateUpdate()
    {
        var position = Position;
        PositionUpdated?.Invoke(_previousPosition, position);
        _previousPosition = position;
    }

    protected override void OnCreate() => _previousPosition = Position;
}
