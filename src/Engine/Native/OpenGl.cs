using System.Runtime.InteropServices;

namespace Oravine.Engine.Native;

/// <summary>The few OpenGL functions that the window library does not pass on.</summary>
internal static unsafe class OpenGl
{
    public const uint ReadFramebuffer = 0x8CA8, DrawFramebuffer = 0x8CA9, Framebuffer = 0x8D40;
    public const uint ColorAttachment = 0x8CE0, DepthAttachment = 0x8D00;
    public const uint Rgba8 = 0x8058, Depth24 = 0x81A6, ColorBit = 0x4000, Nearest = 0x2600;
    private const uint Renderbuffer = 0x8D41;

    private static readonly nint Library = NativeLibrary.Load(
        OperatingSystem.IsWindows() ? "opengl32" :
        OperatingSystem.IsMacOS() ? "/System/Library/Frameworks/OpenGL.framework/OpenGL" : "libGL.so.1");

    private static readonly delegate* unmanaged<int, uint*, void> GenRenderbuffers =
        (delegate* unmanaged<int, uint*, void>)Find("glGenRenderbuffers");
    private static readonly delegate* unmanaged<int, uint*, void> DeleteRenderbuffers =
        (delegate* unmanaged<int, uint*, void>)Find("glDeleteRenderbuffers");
    private static readonly delegate* unmanaged<uint, uint, void> BindRenderbuffer =
        (delegate* unmanaged<uint, uint, void>)Find("glBindRenderbuffer");
    private static readonly delegate* unmanaged<uint, int, uint, int, int, void> StoreRenderbuffer =
        (delegate* unmanaged<uint, int, uint, int, int, void>)Find("glRenderbufferStorageMultisample");
    private static readonly delegate* unmanaged<uint, uint, uint, uint, void> AttachRenderbuffer =
        (delegate* unmanaged<uint, uint, uint, uint, void>)Find("glFramebufferRenderbuffer");
    private static readonly delegate* unmanaged<int, int, int, int, int, int, int, int, uint, uint, void> BlitFramebuffer =
        (delegate* unmanaged<int, int, int, int, int, int, int, int, uint, uint, void>)Find("glBlitFramebuffer");

    /// <summary>The name of the graphics chip, as its driver tells it.</summary>
    public static string ReadGpuName()
    {
        const uint renderer = 0x1F01;
        var getString = (delegate* unmanaged<uint, nint>)NativeLibrary.GetExport(Library, "glGetString");
        return Marshal.PtrToStringUTF8(getString(renderer)) ?? "";
    }

    /// <summary>Adds a layer of pixels with several samples each to the bound framebuffer.</summary>
    public static uint AddRenderbuffer(uint attachment, uint format, int samples, int width, int height)
    {
        uint id;
        GenRenderbuffers(1, &id);
        BindRenderbuffer(Renderbuffer, id);
        StoreRenderbuffer(Renderbuffer, samples, format, width, height);
        AttachRenderbuffer(Framebuffer, attachment, Renderbuffer, id);
        return id;
    }

    public static void RemoveRenderbuffer(uint id) => DeleteRenderbuffers(1, &id);

    /// <summary>Copies colours from the bound read framebuffer to the bound draw framebuffer.</summary>
    public static void CopyColors(int width, int height) =>
        BlitFramebuffer(0, 0, width, height, 0, 0, width, height, ColorBit, Nearest);

    private static nint Find(string name)
    {
        // Windows hands out newer functions only through the driver.
        if (OperatingSystem.IsWindows())
        {
            var find = (delegate* unmanaged<byte*, nint>)NativeLibrary.GetExport(Library, "wglGetProcAddress");
            var text = Marshal.StringToCoTaskMemUTF8(name);
            var address = find((byte*)text);
            Marshal.FreeCoTaskMem(text);
            return address;
        }

        return NativeLibrary.GetExport(Library, name);
    }
}
