using System.Diagnostics;
using SkiaSharp;

namespace Oravine.Window.Tests;

/// <summary>What the GPU draws, and how the game hears of its window.</summary>
public sealed class WindowTests : IDisposable
{
    private readonly Desktop _desktop = new();
    private Engine.Native.Window _window = new("Probe");

    public WindowTests()
    {
        Platform.Reset();
        Stage.Open(new Clock(followsMachine: true));
    }

    public void Dispose()
    {
        Stage.Close();
        _window.Dispose();
        _desktop.Dispose();
    }

    [Fact]
    public void Things_are_drawn_where_they_stand_and_in_their_colours()
    {
        var halves = new Texture(1, 2, [255, 0, 0, 255, 0, 0, 255, 255], "red over blue");
        var block = new MeshRenderer(Meshes.RoundedBox(new(200), 0), new Material("plain", Color.Hex("#00FF00"), Shading.Flat));
        var veil = new SpriteRenderer(new Sprite(Texture.White)) { Size = new(100, 100), Color = Color.Hex("#FFFFFF80"), Order = 1 };
        Stage.Add(new SceneObject("Left") { Position = new(-300, 0, 10), Content = [new SpriteRenderer(new Sprite(halves)) { Size = new(200, 800) }] });
        Stage.Add(new SceneObject("Right") { Position = new(300, 500, 500), Content = [block] });
        Stage.Add(new SceneObject("Veil") { Position = new(300, 600, 10), Content = [veil] });

        using var picture = Draw();
        Assert.Equal((1125, 2436), (picture.Width, picture.Height));
        Assert.Equal("#ffff0000", At(picture, -300, 300));
        Assert.Equal("#ff0000ff", At(picture, -300, -300));
        Assert.Equal("#ff00ff00", At(picture, 220, 520));
        Assert.Equal("#ff80ff80", At(picture, 300, 600));
        Assert.Equal("#ff000000", At(picture, 300, -600));
    }

    [Fact]
    public void A_picture_that_had_to_wait_is_drawn_whole()
    {
        byte[] red = [255, 0, 0, 255], blue = [0, 0, 255, 255];
        const int side = 200;
        var halves = new Texture(side, side, [.. Enumerable.Range(0, side * side).SelectMany(place => place < side * side / 2 ? red : blue)], "red over blue");
        Assert.True(halves.PackWaiting() > 0);
        Assert.Equal(0, halves.PackWaiting());
        Stage.Add(new SceneObject("Halves") { Position = new(0, 0, 10), Content = [new SpriteRenderer(new Sprite(halves)) { Size = new(400, 400) }] });

        using var picture = Draw();
        Assert.Equal("#ffff0000", At(picture, 0, 150));
        Assert.Equal("#ff0000ff", At(picture, 0, -150));
    }

    [Fact]
    public void A_picture_that_is_disposed_while_it_is_shown_costs_only_itself()
    {
        var gone = new Texture(1, 1, [255, 0, 0, 255], "gone");
        Stage.Add(new SceneObject("Gone") { Position = new(-300, 0, 10), Content = [new SpriteRenderer(new Sprite(gone)) { Size = new(200, 200) }] });
        Stage.Add(new SceneObject("Kept") { Position = new(300, 0, 10), Content = [new SpriteRenderer(new Sprite(Texture.White)) { Size = new(200, 200) }] });
        gone.Dispose();

        using var picture = Draw();
        Assert.Equal("#ff000000", At(picture, -300, 0));
        Assert.Equal("#ffffffff", At(picture, 300, 0));
    }

    [Fact]
    public void A_window_after_another_draws_the_same()
    {
        Things_are_drawn_where_they_stand_and_in_their_colours();
        Stage.Close();
        _window.Dispose();

        _window = new("Later");
        Stage.Open(new Clock(followsMachine: true));
        Things_are_drawn_where_they_stand_and_in_their_colours();
    }

    [Fact]
    public void Minimising_pauses_the_game_without_stopping_its_frames()
    {
        var heard = new List<bool>();
        Platform.Paused += heard.Add;
        var id = _desktop.FindWindow("Probe").Id;

        _desktop.Minimise(id, true);
        RunUntil(() => heard.Count == 1);
        var (time, frame, real) = (Stage.Clock.Time, Stage.Clock.Frame, Stage.Clock.RealTime);
        RunUntil(() => Stage.Clock.Frame == frame + 3);
        Assert.Equal(time, Stage.Clock.Time);
        Assert.True(Stage.Clock.RealTime > real);

        _desktop.Minimise(id, false);
        RunUntil(() => heard.Count == 2 && Stage.Clock.Time > time);
        Platform.Paused -= heard.Add;
        Assert.Equal([true, false], heard);
    }

    private void RunUntil(Func<bool> condition)
    {
        for (var watch = Stopwatch.StartNew(); !condition();)
        {
            Assert.True(watch.Elapsed.TotalSeconds < 20, "Still not so after 20 s");
            _window.ShowFrame(Stage.Step);
        }
    }

    private SKBitmap Draw()
    {
        var path = Path.GetTempFileName();
        _window.DrawPicture(path, 1125, 2436, () => Stage.Step(0));
        var picture = SKBitmap.Decode(path);
        File.Delete(path);
        return picture;
    }

    private static string At(SKBitmap picture, float x, float y) => picture.GetPixel((int)(1125 / 2f + x), (int)(2436 / 2f - y)).ToString();
}
