namespace Oravine.Engine.Tests.Interface;

/// <summary>A press is for what the player has seen there.</summary>
public sealed class RhythmTests : IDisposable
{
    private readonly HeadlessHost _host = new();
    private readonly List<string> _pressed = [];

    public void Dispose() => _host.Dispose();

    [Fact]
    public void The_second_half_of_a_double_click_never_presses_what_lay_behind()
    {
        Put("Page");
        PutPopUp("Pop-up");
        Tap(2, every: 0.1);
        Assert.Equal(["Pop-up"], _pressed);
        Tap(1, every: 0.5);
        Assert.Equal(["Pop-up", "Page"], _pressed);
    }

    [Fact]
    public void A_press_from_before_a_long_frame_is_not_for_what_that_frame_has_built()
    {
        Put("Board");
        PutPopUp("Play");
        Tap(1, every: 0);
        RawInput.Add(new(InputKind.TouchBegan, Display.Size / 2));
        RawInput.Add(new(InputKind.TouchEnded, Display.Size / 2));
        _host.Step(0.6);
        Tap(1, every: 0.5);
        Assert.Equal(["Play", "Board"], _pressed);
    }

    [Fact]
    public void A_quick_second_tap_makes_no_move_on_the_board_that_has_come()
    {
        var moves = 0;
        void OnPress(PointerEvent press) => moves += Pointer.IsOverInterface() ? 0 : 1;
        Pointer.Pressed += OnPress;
        PutPopUp("Play");
        Tap(2, every: 0.4);
        Assert.Single(_pressed);
        Assert.Equal(0, moves);
        Tap(2, every: 0.4);
        Assert.Equal(2, moves);
        Pointer.Pressed -= OnPress;
    }

    [Fact]
    public void Who_plays_on_a_board_skips_nothing_that_comes_up_and_who_has_seen_it_taps_once()
    {
        void OnPress(PointerEvent press) => press.IsMove = !Pointer.IsOverInterface();
        Pointer.Pressed += OnPress;
        Tap(3, every: 0.6);
        var won = Put("Won");
        Tap(2, every: 0.45);
        Assert.Empty(_pressed);
        Tap(1, every: 0.4);
        Assert.Equal(["Won"], _pressed);

        won.Active = false;
        _host.Run(1);
        Tap(1, every: 0);
        _host.Run(2);
        won.Active = true;
        Tap(1, every: 0.2);
        Assert.Equal(["Won", "Won"], _pressed);
        Pointer.Pressed -= OnPress;
    }

    [Theory]
    [InlineData(0.15)]
    [InlineData(0.5)]
    [InlineData(0.9)]
    public void Who_taps_on_in_one_place_does_not_buy_what_slides_there(double every)
    {
        var (free, price) = (Put("Free"), (Element)Put("300", spends: true));
        price.Offset = new(0, -400);
        _host.Run(3);
        Tap(1, every: 0);
        free.Active = false;
        price.MoveTo(Vector3.Zero, 0.5f);
        Tap(30, every);
        Assert.Equal(["Free"], _pressed);
        Tap(1, every: 1.1);
        Assert.Equal(["Free", "300"], _pressed);
        Tap(2, every: 0.5);
        Assert.Equal(4, _pressed.Count);
    }

    [Fact]
    public void A_button_that_was_free_a_moment_ago_is_another_once_it_has_a_price()
    {
        var button = Put("Offer").GetBelow<Button>()!;
        _host.Run(3);
        Tap(2, every: 0.5);
        button.Spends = true;
        Tap(10, every: 0.5);
        Assert.Equal(2, _pressed.Count);
        Tap(1, every: 1.1);
        Assert.Equal(3, _pressed.Count);
    }

    [Fact]
    public void A_double_click_buys_once()
    {
        Put("300", spends: true);
        _host.Run(3);
        Tap(1, every: 0);
        Tap(4, every: 0.13);
        Assert.Single(_pressed);
        Tap(2, every: 0.4);
        Assert.Equal(3, _pressed.Count);
    }

    private SceneObject Put(string name, Action? onClick = null, bool spends = false)
    {
        var button = new Button(name, () => _pressed.Add(name)) { Size = new(300), Spends = spends };
        button.Clicked += onClick;
        return Stage.Add(new Slot($"{name} page") { Size = new(300), Content = [new Canvas { Layer = SortingLayers.Popups }, button] });
    }

    /// <summary>A pop-up that is closed by its button.</summary>
    private void PutPopUp(string name)
    {
        SceneObject popUp = null!;
        popUp = Put(name, () => popUp.Active = false);
    }

    private void Tap(int times, double every)
    {
        for (var i = 0; i < times; i++)
        {
            _host.Run(every);
            _host.PressAt(Display.Size / 2);
        }
    }
}
