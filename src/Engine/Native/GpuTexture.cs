using System.Runtime.InteropServices;
using Raylib_cs;
using Texture = Oravine.Engine.Graphics.Texture;

namespace Oravine.Engine.Native;

/// <summary>A texture in the GPU's memory.</summary>
internal sealed unsafe class GpuTexture : IDisposable
{
    private readonly uint _id;
    private readonly int _bytes;

    private GpuTexture(Texture texture)
    {
        _bytes = texture.Width * texture.Height * 4;
        Texture.BytesOnDevice += _bytes;
        _id = texture.TakeWhole() is { } whole ? Load(texture, whole) : LoadEmpty(texture);
        var wrap = texture.Repeat ? Rlgl.TEXTURE_WRAP_REPEAT : Rlgl.TEXTURE_WRAP_CLAMP;
        Rlgl.TextureParameters(_id, Rlgl.TEXTURE_WRAP_S, wrap);
        Rlgl.TextureParameters(_id, Rlgl.TEXTURE_WRAP_T, wrap);
        Rlgl.TextureParameters(_id, Rlgl.TEXTURE_MAG_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
        Rlgl.TextureParameters(_id, Rlgl.TEXTURE_MIN_FILTER, Filter(texture));
    }

    /// <summary>The texture's number on the GPU, with all its pixels brought there.</summary>
    public static uint Ready(Texture texture)
    {
        ObjectDisposedException.ThrowIf(texture.IsDisposed, texture);
        var onDevice = (GpuTexture?)texture.OnDevice;
        var changed = onDevice == null;
        if (onDevice == null)
            texture.OnDevice = onDevice = new GpuTexture(texture);

        while (texture.TakePatch(out var patch))
        {
            changed = true;
            fixed (byte* pixels = patch.Pixels)
            {
                Rlgl.UpdateTexture(onDevice._id, patch.X, patch.Y, patch.Width, patch.Height,
                    PixelFormat.UncompressedR8G8B8A8, pixels);
            }
        }

        if (changed && texture.Mipmaps)
        {
            int levels;
            Rlgl.GenTextureMipmaps(onDevice._id, texture.Width, texture.Height, PixelFormat.UncompressedR8G8B8A8, &levels);
            Rlgl.TextureParameters(onDevice._id, Rlgl.TEXTURE_MIN_FILTER, Filter(texture));
        }

        return onDevice._id;
    }

    private static uint Load(Texture texture, byte[] whole)
    {
        fixed (byte* pixels = whole)
            return Load(texture, pixels);
    }

    // The system gives large empty blocks away for almost nothing; on the runtime's heap each would be cleared and collected.
    private static uint LoadEmpty(Texture texture)
    {
        var pixels = (byte*)NativeMemory.AllocZeroed((nuint)texture.Width * (nuint)texture.Height, 4);
        try
        {
            return Load(texture, pixels);
        }
        finally
        {
            NativeMemory.Free(pixels);
        }
    }

    private static uint Load(Texture texture, byte* pixels) =>
        Rlgl.LoadTexture(pixels, texture.Width, texture.Height, PixelFormat.UncompressedR8G8B8A8, 1);

    private static int Filter(Texture texture) =>
        texture.Mipmaps ? Rlgl.TEXTURE_FILTER_MIP_LINEAR : Rlgl.TEXTURE_FILTER_LINEAR;

    public void Dispose()
    {
        Texture.BytesOnDevice -= _bytes;
        Rlgl.UnloadTexture(_id);
    }
}
