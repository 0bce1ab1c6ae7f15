using Raylib_cs;

namespace Oravine.Engine.Native;

/// <summary>Tells the GPU how the floats of a vertex are to be read.</summary>
internal static class VertexLayout
{
    /// <summary>Describes attributes that follow each other in the bound buffer, by their number of floats.</summary>
    public static void Describe(uint first, int stride, int offset, params ReadOnlySpan<int> sizes)
    {
        for (var i = 0; i < sizes.Length; i++)
        {
            Rlgl.SetVertexAttribute(first + (uint)i, sizes[i], Rlgl.FLOAT, false, stride, offset);
            Rlgl.EnableVertexAttribute(first + (uint)i);
            offset += sizes[i] * sizeof(float);
        }
    }
}
