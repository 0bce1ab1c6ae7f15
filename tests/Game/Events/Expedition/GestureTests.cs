/*
 * Feeds raw touches and wheel steps to the tap, drag and pinch actions and notes in _heard, in
 * order, what they raise. Do queues one input and runs a frame; Step advances the host first and
 * then ticks the three actions by hand. Display.PixelsPerInch is static, so Dispose puts 96 back
 * after the 160 used here.
 */
using Oravine.Game.Events.Expedition.Gestures;

namespace Oravine.Game.Tests.Events.Expedition;

public sealed class GestureTests : IDisposable
{
    private const double Frame = 1 / 60.0;

    private readonly HeadlessHost _host = new();
    private readonly List<string> _heard = [];
    private readonly TapAction _tap = new(new TapSettings());
    private readonly DragAction _drag = new(new DragSettings());
    private readonly PinchAction _pinch = new(new PinchSettings());

    public GestureTests()
    {
        Display.PixelsPerInch = 160;
        _tap.Initialized += _ => _heard.Add("down");
        _tap.Performed += _ => _heard.Add("tap");
        _drag.Started += _ => _heard.Add("drag");
        _drag.Ended += _ => _heard.Add("dragged");
        _pinch.Started += _ => _heard.Add("pinch");
        _pinch.Ended += _ => _heard.Add("pinched");
    }

    public void Dispose()
    {
        Display.PixelsPerInch = 96;
        _host.Dispose();
    }

    /// <summary>
    /// The first number is how far the finger jumps in pixels, the second how many steps after
    /// landing it lifts: 2 means 1/30 of a second, 5 means 1/12. A tap survives 7 pixels but not 9,
    /// and not 5 steps even at rest; a drag needs more than 15 pixels, and 16 are enough.
    /// </summary>
    [Theory]
    [InlineData(0, 2, "down tap")]
    [InlineData(7, 2, "down tap")]
    [InlineData(9, 2, "down")]
    [InlineData(0, 5, "down")]
    [InlineData(15, 5, "down")]
    [InlineData(16, 5, "down drag dragged")]
    public void A_finger_taps_or_drags_by_its_way_and_time(float way, int frames, string heard)
    {
        Do(InputKind.TouchBegan, 0, new(500, 500));
        for (var i = 1; i < frames; i++)
            Do(InputKind.TouchMoved, 0, new(500 + way, 500));
        Do(InputKind.TouchEnded, 0, new(500 + way, 500));
        Step();
        Assert.Equal(heard, string.Join(' ', _heard));
    }

    [Fact]
    public void Two_fingers_pinch_by_the_growth_of_their_distance_and_the_one_that_stays_goes_on_dragging()
    {
        Do(InputKind.TouchBegan, 0, new(400, 500));
        Do(InputKind.TouchBegan, 1, new(600, 500));
        Step();
        Part(20);
        Assert.Equal(["down", "pinch"], _heard);

        PinchInfo? seen = null;
        _pinch.Updated += info => seen = info;
        Part(30);
        // The fingers stand 200 apart, then 240 when the pinch starts, then 300. The value 60
        // counts from 240, not from the 200 at landing, and the middle stays at 500.
        Assert.Equal((60f, new Vector2(500, 500)), (seen!.CurrentValue, seen.CurrentPosition));

        Do(InputKind.TouchEnded, 1, new(650, 500));
        Step();
        for (var i = 1; i < 5; i++)
            Do(InputKind.TouchMoved, 0, new(350, 500 + 20 * i));
        Assert.Equal(["down", "pinch", "pinched", "drag"], _heard);

        _drag.Enabled = false;
        Assert.Equal("dragged", _heard[^1]);

        void Part(float way)
        {
            var (left, right) = (Pointer.Touches[0].Position, Pointer.Touches[1].Position);
            // Queued without a frame, so both moves arrive in the same step and the middle of the
            // pinch holds still.
            RawInput.Add(new(InputKind.TouchMoved, left - new Vector2(way, 0)));
            Do(InputKind.TouchMoved, 1, right + new Vector2(way, 0));
        }
    }

    [Fact]
    public void One_step_of_the_mouse_wheel_is_a_whole_pinch()
    {
        var value = 0f;
        _pinch.Ended += info => value = info.CurrentValue;
        RawInput.Add(new(InputKind.Wheel, new(300, 300), Steps: -1));
        // No finger lifts after a wheel step, so the pinch has to end by itself within these 60
        // frames, one second.
        for (var i = 0; i < 60; i++)
            Step();
        Assert.Equal(["pinch", "pinched"], _heard);
        // 0.7 inches at 160 pixels per inch make 112 pixels, negative because the wheel step is.
        Assert.Equal(-0.7f * 160, value, 0.01f);
    }

    private void Do(InputKind kind, int finger, Vector2 place)
    {
        RawInput.Add(new(kind, place, finger));
        Step();
    }

    private void Step()
    {
        _host.Step(Frame);
        _tap.Tick();
        _drag.Tick();
        _pinch.Tick();
    }
}
