using System.Runtime.InteropServices;

namespace Oravine.Engine.Graphics;

/// <summary>A corner of a flat shape. Uv (0, 0) is the picture's top left corner, (1, 1) its bottom right one.</summary>
[StructLayout(LayoutKind.Sequential)]
public record struct Vertex2D(Vector3 Position, Vector2 Uv, Color Color);
