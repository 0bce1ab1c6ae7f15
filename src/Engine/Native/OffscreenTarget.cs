using Raylib_cs;

namespace Oravine.Engine.Native;

/// <summary>A picture beside the window that can be drawn to, with four samples for each pixel.</summary>
internal sealed unsafe class OffscreenTarget : IDisposable
{
    private const int Samples = 4;

    private readonly uint _manySamples = Rlgl.LoadFramebuffer();
    private readonly uint _oneSample = Rlgl.LoadFramebuffer();
    private readonly uint _manyColors;
    private readonly uint _depth;
    private readonly uint _colors;
    private readonly int _width;
    private readonly int _height;

    public OffscreenTarget(int width, int height)
    {
        (_width, _height) = (width, height);
        Rlgl.BindFramebuffer(OpenGl.Framebuffer, _manySamples);
        _manyColors = OpenGl.AddRenderbuffer(OpenGl.ColorAttachment, OpenGl.Rgba8, Samples, width, height);
        _depth = OpenGl.AddRenderbuffer(OpenGl.DepthAttachment, OpenGl.Depth24, Samples, width, height);
        Rlgl.BindFramebuffer(OpenGl.Framebuffer, _oneSample);
        _colors = OpenGl.AddRenderbuffer(OpenGl.ColorAttachment, OpenGl.Rgba8, 0, width, height);
        if (!Rlgl.FramebufferComplete(_manySamples) || !Rlgl.FramebufferComplete(_oneSample))
            throw new InvalidOperationException($"The graphics driver offers no picture of {width} x {height}");
        Rlgl.BindFramebuffer(OpenGl.Framebuffer, 0);
    }

    /// <summary>Everything after this is drawn here.</summary>
    public void Begin() => Rlgl.BindFramebuffer(OpenGl.Framebuffer, _manySamples);

    /// <summary>Drawing goes to the window again; reading reads from here.</summary>
    public void End()
    {
        // The clip of what was drawn last would cut the copy too.
        Rlgl.DisableScissorTest();
        Rlgl.BindFramebuffer(OpenGl.ReadFramebuffer, _manySamples);
        Rlgl.BindFramebuffer(OpenGl.DrawFramebuffer, _oneSample);
        OpenGl.CopyColors(_width, _height);
        Rlgl.BindFramebuffer(OpenGl.DrawFramebuffer, 0);
        Rlgl.BindFramebuffer(OpenGl.ReadFramebuffer, _oneSample);
    }

    public void Dispose()
    {
        Rlgl.BindFramebuffer(OpenGl.Framebuffer, 0);
        OpenGl.RemoveRenderbuffer(_manyColors);
        OpenGl.RemoveRenderbuffer(_depth);
        OpenGl.RemoveRenderbuffer(_colors);
        Rlgl.UnloadFramebuffer(_manySamples);
        Rlgl.UnloadFramebuffer(_oneSample);
    }
}
