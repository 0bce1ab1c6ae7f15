using Oravine.Game.Events.Expedition.World.Cameras;

namespace Oravine.Game.Tests.Events.Expedition.World;

/// <summary>How the camera behaves at the limits of a chapter.</summary>
public sealed class CameraTests : IDisposable
{
    private readonly HeadlessHost _host = new();
    private readonly Camera _camera = new() { Height = 10, Near = 0 };
    private readonly OrthographicCameraController _controller;

    public CameraTests()
    {
        // Twice as wide as high.
        Display.Resize(2400, 1200);
        Stage.Add(new SceneObject("Camera") { Position = new(12, 15, -100), Content = [_camera] });
        _controller = new(_camera, new(new(new(0, 0, 100, 60), 5)), new(new()), new() { SoftZoneEase = Curve.Linear() });
    }

    public void Dispose()
    {
        _host.Dispose();
        Display.Resize(1125, 2436);
    }

    [Fact]
    public void The_margin_resists_and_gives_the_view_back()
    {
        Assert.Equal(new(2, 10, 20, 10), Rounded());
        _controller.IsLocked = true;
        _controller.AddPanWorld(new(-2, 0));
        Assert.Equal(1.2f, _controller.CameraRect.X, 0.001f);
        _controller.IsLocked = false;
        _host.Run(1.1);
        Assert.Equal(5, _controller.CameraRect.X, 0.001f);
    }

    [Fact]
    public void The_view_never_leaves_the_chapter()
    {
        _controller.IsLocked = true;
        for (var i = 0; i < 50; i++)
            _controller.AddPanWorld(new(-10, -10));
        Assert.True(_controller.CameraRect is { X: >= 0, Y: >= 0 }, $"{_controller.CameraRect}");
        for (var i = 0; i < 50; i++)
            _controller.AddPinchPixels(Display.Size / 2, 500);
        Assert.True(_controller.CameraRect is { Width: <= 100, Height: <= 60 }, $"{_controller.CameraRect}");
        Assert.Equal(2, _controller.CameraRect.Width / _controller.CameraRect.Height, 0.001f);
    }

    // There the view is wider than the part inside the margins.
    [Theory, InlineData(-1), InlineData(1)]
    public void A_view_almost_as_wide_as_the_chapter_stays_in_it(int way)
    {
        _controller.IsLocked = true;
        _controller.MoveToTarget(new(50, 30), 24.5f);
        for (var i = 0; i < 20; i++)
            _controller.AddPanWorld(new(way * 0.5f, 0));
        Assert.True(_controller.CameraRect is { X: >= -0.001f, Right: <= 100.001f }, $"{_controller.CameraRect}");
    }

    [Fact]
    public void A_pinch_keeps_the_point_under_the_fingers()
    {
        _controller.MoveToTarget(new(50, 30), 10);
        var fingers = new Vector2(Display.Size.X * 0.8f, Display.Size.Y * 0.3f);
        var before = _camera.ScreenToWorld(new(fingers, 0));
        _controller.AddPinchPixels(fingers, -400);
        Assert.True(_controller.CameraSize < 10);
        Assert.True(Vector3.Distance(before, _camera.ScreenToWorld(new(fingers, 0))) < 0.01f);
    }

    [Theory]
    [InlineData(2.5f, -0.5f, 0.5f)]
    [InlineData(35, 10, 1)]
    [InlineData(10, 0, 0)]
    public void A_zoom_says_how_far_it_has_gone_too_far(float size, float escape, float normalized)
    {
        Assert.Equal(normalized, new CameraSizeBoundsResolver(new()).GetNormalizedSizeEscape(size, out var escaped), 0.001f);
        Assert.Equal(escape, escaped, 0.001f);
    }

    private Rect Rounded()
    {
        var rect = _controller.CameraRect;
        return new(MathF.Round(rect.X, 3), MathF.Round(rect.Y, 3), MathF.Round(rect.Width, 3), MathF.Round(rect.Height, 3));
    }
}
