namespace Oravine.Game.Events.Expedition.Utilities;

/// <summary>A place as it is written into files.</summary>
public sealed record SimplifiedVector3(float X, float Y, float Z)
{
    public static SimplifiedVector3 From(Vector3 vector) => new(vector.X, vector.Y, vector.Z);

    public Vector3 ToVector3() => new(X, Y, Z);
}
