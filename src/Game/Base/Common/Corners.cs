using MessagePack;

namespace Oravine.Game.Base.Common;

/// <summary>The edges of a part of the screen.</summary>
[MessagePackObject]
public readonly record struct Corners(
    [property: Key(0)] float maxX, [property: Key(1)] float minX, [property: Key(2)] float maxY, [property: Key(3)] float minY)
{
    public override string ToString() => $"maxX : {maxX:G7}   minX : {minX:G7}   maxY : {maxY:G7}   minY : {minY:G7}   ";
}
