using System.Diagnostics;
using Oravine.Game.Events.Expedition.LiveOp;
using Oravine.Game.Events.Expedition.World;
using Oravine.Harness.Expedition;

namespace Oravine.Window.Tests;

/// <summary>The way from a real mouse to the map of the expedition. The game's time runs by its frames, so no machine is too slow.</summary>
public sealed class ExpeditionMapTests : IDisposable
{
    private readonly Desktop _desktop = new();
    private readonly Engine.Native.Window _window = new("Map");
    private readonly TestGame _game = new TestGame().WithExpedition();
    private readonly IGraphicsDevice? _device;

    public ExpeditionMapTests()
    {
        // The mouse has to come in from outside, or the window doesn't hear of it.
        _device = Drawing.Device;
        Use("mousemove 5 5");
        _game.EnterExpedition();
    }

    private static Camera Eye => Stage.Find<ExpeditionViewHolder>()!.Camera;

    private static Vector3 Place => Eye.Owner.WorldPosition;

    private static Vector3 Explorer => Stage.Find<ExpeditionCharacterHolder>()!.Owner.WorldPosition;

    public void Dispose()
    {
        Drawing.Device = _device;
        _game.Dispose();
        _window.Dispose();
        _desktop.Dispose();
    }

    [Fact]
    public void The_mouse_leads_the_explorer_pans_the_map_and_zooms_it()
    {
        var goal = Explorer + new Vector3(-1.5f, -2, 0);
        var seen = Eye.WorldToScreen(goal);
        Move(new(seen.X, seen.Y));
        Use("click 1");
        _game.RunUntil(() => Vector3.Distance(Explorer, goal) < 0.5f);

        // The view looks ahead, so the edge of the land is some way off.
        var middle = Display.Size / 2;
        Drag(middle, middle + new Vector2(500, 0));
        Use("mouseup 1");
        _game.Run(2);

        // That edge gives way a little, and takes the map back.
        var rest = Place;
        Drag(middle, middle + new Vector2(300, 0));
        Assert.True(Place.X < rest.X - 0.1f, $"{Place}, {rest}");
        Use("mouseup 1");
        _game.RunUntil(() => MathF.Abs(Place.X - rest.X) < 0.05f);

        Drag(middle, middle - new Vector2(0, 300));
        Assert.True(Place.Y > rest.Y + 1, $"{Place}, {rest}");
        Use("mouseup 1");

        var height = Eye.Height;
        Use("click 4");
        _game.RunUntil(() => Eye.Height < height - 0.1f);
    }

    private void Drag(Vector2 from, Vector2 to)
    {
        Move(from);
        Use("mousedown 1");
        Move((from + to) / 2);
        Move(to);
    }

    /// <summary>Moves the real mouse to a point of the display.</summary>
    private void Move(Vector2 point)
    {
        var (place, part) = (_desktop.FindWindow("Map"), point / Display.Size);
        Use($"mousemove {place.X + (int)(part.X * place.Width)} {place.Y + (int)((1 - part.Y) * place.Height)}");
    }

    /// <summary>Lets the game run until it must have heard of it.</summary>
    private void Use(string mouse) => Watch(() =>
    {
        using var tool = Process.Start("xdotool", mouse.Split(' '));
        while (!tool.HasExited)
            _game.Step();
        for (var frame = 0; frame < 5; frame++)
            _game.Step();
    });

    /// <summary>Drawing takes long, and only the mouse needs the window.</summary>
    private void Watch(Action act)
    {
        (Drawing.Device, _game.Window) = (_device, _window);
        act();
        (Drawing.Device, _game.Window) = (null, null);
    }
}
