namespace Oravine.Engine.Interface;

/// <summary>Where the corners of an element stand in the world.</summary>
public readonly record struct WorldCorners(Vector3 BottomLeft, Vector3 TopLeft, Vector3 TopRight, Vector3 BottomRight)
{
    public Vector3 Center => (BottomLeft + TopLeft + TopRight + BottomRight) / 4;
}
