namespace Oravine.Engine.Tests.Interface;

public class PointerTests
{
    private sealed class Diary(List<string> lines, string name) : Component, IPointerDown, IPointerUp, IPointerClick, IPointerEnter, IPointerExit
    {
        public void OnPointerDown(PointerEvent e) => lines.Add($"{name} down");
        public void OnPointerUp(PointerEvent e) => lines.Add($"{name} up");
        public void OnPointerClick(PointerEvent e) => lines.Add($"{name} click");
        public void OnPointerEnter(PointerEvent e) => lines.Add($"{name} enter");
        public void OnPointerExit(PointerEvent e) => lines.Add($"{name} exit");
    }

    private sealed class Dragged(List<string> lines) : Component, IBeginDrag, IDrag, IEndDrag
    {
        public bool TakesItself { get; init; }

        public void OnBeginDrag(PointerEvent e) => lines.Add("drag begins");
        public void OnEndDrag(PointerEvent e) => lines.Add("drag ends");

        public void OnDrag(PointerEvent e)
        {
            lines.Add("drag");
            if (TakesItself)
                e.EndDrag();
        }
    }

    private sealed class Place(List<string> lines) : Component, IDrop
    {
        public void OnDrop(PointerEvent e) => lines.Add($"dropped {e.Dragged} on {Owner}");
    }

    [Fact]
    public void A_tap_runs_from_the_raw_press_to_the_click()
    {
        using var host = new HeadlessHost();
        var lines = new List<string>();
        void OnPress(PointerEvent e) => lines.Add($"raw, over interface: {Pointer.IsOverInterface()}");
        Pointer.Pressed += OnPress;
        Stage.Add(new Slot("Thing") { Size = new(200), Content = [new Diary(lines, "thing")] });
        host.Press("Thing");
        host.PressAt(1, 1);
        Pointer.Pressed -= OnPress;
        Assert.Equal(["raw, over interface: True", "thing enter", "thing down", "thing up", "thing click", "thing exit",
            "raw, over interface: False"], lines);
    }

    [Fact]
    public void A_button_that_shrinks_does_not_slip_away_from_the_finger_at_its_edge()
    {
        using var host = new HeadlessHost();
        var clicks = 0;
        Stage.Add(new Button("Corner", () => clicks++) { Size = new(200), Pivot = Side.TopLeft });
        var edge = Display.Size / 2 + new Vector2(194, -100);
        RawInput.Add(new(InputKind.TouchBegan, edge));
        host.Run(0.15);
        RawInput.Add(new(InputKind.TouchEnded, edge));
        host.Run(0.15);
        Assert.Equal(1, clicks);
    }

    [Fact]
    public void A_drag_takes_the_finger_from_the_button_it_began_on()
    {
        using var host = new HeadlessHost();
        var lines = new List<string>();
        Stage.Add(new Slot("List") { Size = new(600), Content = [new Dragged(lines), new Slot("Row") { Size = new(100), Content = [new Diary(lines, "row")] }] });
        host.Drag("Row", new(0, 200), seconds: 0.05);
        Assert.Equal(["row enter", "row down", "row exit", "row up", "drag begins", "drag", "drag", "drag", "drag ends"], lines);
    }

    [Theory]
    [InlineData(false, "drag begins", "drag", "dropped Row on Place", "drag ends")]
    [InlineData(true, "drag begins", "drag")]
    public void What_is_let_go_is_dropped_unless_code_has_taken_it_from_the_finger(bool isTaken, params string[] expected)
    {
        using var host = new HeadlessHost();
        var lines = new List<string>();
        var drag = new Dragged(lines) { TakesItself = isTaken };
        Stage.Add(new Slot("Row") { Size = new(100), Offset = new(0, -300), Content = [drag, new Diary([], "row")] });
        Stage.Add(new Slot("Place") { Size = new(100), Content = [new Place(lines)] });
        host.Drag("Row", new(0, 300), seconds: 0.01);
        Assert.Equal(expected, lines);
    }

    [Fact]
    public void The_foremost_canvas_takes_the_tap_unless_it_lets_taps_through()
    {
        using var host = new HeadlessHost();
        var pressed = new List<string>();
        Button Make(string name) => new(name, () => pressed.Add(name)) { Size = new(300) };
        var popup = Stage.Add(new Slot("Popup") { Size = new(800), Content = [new Canvas { Layer = SortingLayers.Popups }, Make("Close")] });
        Stage.Add(new Slot("Screen") { Size = new(800), Content = [Make("Play")] });

        Tap();
        Assert.Throws<InvalidOperationException>(() => host.Press("Play"));
        popup.CatchesTaps = false;
        Tap();
        popup.CatchesTaps = true;
        popup.Active = false;
        Tap();
        Assert.Equal(["Close", "Play", "Play"], pressed);

        void Tap() => TapTheMiddle(host);
    }

    [Fact]
    public void A_canvas_inside_another_can_stand_before_what_covers_its_neighbours()
    {
        using var host = new HeadlessHost();
        var pressed = "";
        var canvas = new Canvas { Layer = SortingLayers.Tutorial };
        Stage.Add(new Slot("Screen") { Size = new(800), Content = [new Button("Play", () => pressed += "Play ") { Size = new(300), Content = [canvas] }] });
        Stage.Add(new Slot("Popup") { Size = new(800), Content = [new Canvas { Layer = SortingLayers.Popups }, new Button("Dim", () => pressed += "Dim ") { Size = new(800) }] });
        Tap();
        canvas.OverrideSorting = true;
        Tap();
        canvas.CatchesTaps = false;
        Tap();
        canvas.CatchesTaps = true;
        canvas.Enabled = false;
        Tap();
        canvas.Destroy();
        host.Step();
        Tap();
        Assert.Equal("Dim Play Dim Dim Dim ", pressed);
        Assert.True(host.IsVisible("Play"));

        void Tap() => TapTheMiddle(host);
    }

    [Fact]
    public void A_page_that_is_lifted_takes_its_pieces_along()
    {
        using var host = new HeadlessHost();
        var pressed = "";
        var page = new Canvas { OverrideSorting = true };
        var item = new Button("Item", () => pressed += "Item ") { Size = new(300), Content = [new Canvas { OverrideSorting = true, IsPiece = true }] };
        Stage.Add(new Slot("Page") { Size = new(800), Content = [page, new Button("Board", () => pressed += "Board ") { Size = new(800) }, item] });
        TapTheMiddle(host);
        page.Layer = SortingLayers.Tutorial;
        TapTheMiddle(host);
        Assert.Equal("Item Item ", pressed);
    }

    [Fact]
    public void Elements_follow_the_edges_of_the_display()
    {
        using var host = new HeadlessHost();
        var corner = Stage.Add(new Slot { Dock = Side.TopRight, Size = new(100), Content = [new Slot("Inner")] }).Children[0];
        Assert.Equal(512.5f, corner.WorldPosition.X);
        Display.Resize(2250, 2436);
        var wide = corner.WorldPosition.X;
        Display.Resize(1125, 2436);
        Assert.Equal((1075, 512.5f), (wide, corner.WorldPosition.X));
    }

    [Fact]
    public void What_was_hidden_while_the_display_changed_follows_when_it_is_shown()
    {
        using var host = new HeadlessHost();
        var canvas = new Canvas();
        var corner = new Slot { Dock = Side.TopRight, Size = new(100) };
        Stage.Add(new Slot { Inset = default, Content = [canvas, corner] });
        Assert.Equal(562.5f, corner.WorldPosition.X);
        canvas.Enabled = false;
        Display.Resize(2250, 2436);
        canvas.Enabled = true;
        var wide = corner.WorldPosition.X;
        Display.Resize(1125, 2436);
        Assert.Equal(1125, wide);
    }

    [Fact]
    public void All_of_a_composed_picture_fits_a_narrow_window()
    {
        using var host = new HeadlessHost();
        var isClicked = false;
        var button = Stage.Add(new Button("Close", () => isClicked = true) { Dock = Side.TopRight, Size = new(100) });
        try
        {
            Display.Resize(500, 2436);
            Assert.Equal((1125, 2436), (Display.Size.X, Display.Size.Y * Display.Scale));
            Assert.Equal(Display.Size / 2, new Vector2(button.WorldPosition.X, button.WorldPosition.Y));
            host.Press("Close");
            Assert.True(isClicked);
        }
        finally
        {
            Display.Resize(1125, 2436);
        }
    }

    [Fact]
    public void A_button_that_cannot_be_used_still_tells_of_the_click()
    {
        using var host = new HeadlessHost();
        int clicks = 0, taps = 0;
        var button = new Button("Buy", () => clicks++) { Size = new(300) };
        button.ClickedAnyway += () => taps++;
        var panel = Stage.Add(new Slot { Size = new(800), Content = [button] });
        host.Press("Buy");
        panel.Interactable = false;
        host.Press("Buy");
        Assert.Equal((1, 2), (clicks, taps));
    }

    [Fact]
    public void A_tap_within_one_frame_is_still_seen_by_those_who_look_once_a_frame()
    {
        using var host = new HeadlessHost();
        RawInput.Add(new(InputKind.TouchBegan, new(5, 5)));
        RawInput.Add(new(InputKind.TouchEnded, new(5, 5)));
        host.Step();
        Assert.Equal(TouchPhase.Began, Assert.Single(Pointer.Touches).Phase);
        host.Step();
        Assert.Equal(TouchPhase.Ended, Assert.Single(Pointer.Touches).Phase);
        host.Step();
        Assert.Empty(Pointer.Touches);
    }

    [Fact]
    public void Taps_of_one_long_frame_do_not_wait_for_later_ones()
    {
        using var host = new HeadlessHost();
        var taps = 0;
        void OnPress(PointerEvent e) => taps++;
        Pointer.Pressed += OnPress;
        for (var i = 0; i < 5; i++)
        {
            RawInput.Add(new(InputKind.TouchBegan, new(5 + 100 * i, 5)));
            RawInput.Add(new(InputKind.TouchEnded, new(5 + 100 * i, 5)));
        }

        host.Step();
        Pointer.Pressed -= OnPress;
        Assert.Equal((5, TouchPhase.Began), (taps, Assert.Single(Pointer.Touches).Phase));
        host.Step();
        Assert.Equal(TouchPhase.Ended, Assert.Single(Pointer.Touches).Phase);
    }

    [Fact]
    public void A_ray_meets_the_shapes_of_its_sight_nearest_first()
    {
        using var host = new HeadlessHost();
        Stage.Add(new SceneObject("far") { Sight = "Board", Position = new(0, 0, 20), Scale = new(2), Content = [new HitBox(new(2))] });
        Stage.Add(new SceneObject("near") { Sight = "Board", Position = new(0, 0, 10), EulerAngles = new(0, 45, 0), Content = [new HitBox(new(2))] });
        Stage.Add(new SceneObject("beside") { Sight = "Board", Position = new(5, 0, 10), Content = [new HitBox(new(2))] });
        Stage.Add(new SceneObject("other") { Position = new(0, 0, 5), Content = [new HitBox(new(2))] });
        var hits = Picking.RaycastAll(new(Vector3.Zero, Vector3.UnitZ), "Board");
        Assert.Equal(["near", "far"], hits.Select(hit => hit.Target.Name));
        Assert.Equal(10 - MathF.Sqrt(2), hits[0].Distance, 3);
        Assert.Equal(18, hits[1].Distance, 3);
        Assert.Equal("other", Picking.At(new(0.5f, 0.5f))?.Name);
    }

    // Slowly enough for each tap to stand for itself.
    private static void TapTheMiddle(HeadlessHost host)
    {
        host.Run(0.5);
        host.PressAt(Display.Size / 2);
    }
}
