namespace Oravine.Game.Events.Expedition.World;

/// <summary>Something in the world that the camera can look at.</summary>
public interface IStaticCameraTarget
{
    Vector3 Position { get; }
}

/// <summary>Something that the camera can fly to and follow.</summary>
public interface ICameraTarget : IStaticCameraTarget;
