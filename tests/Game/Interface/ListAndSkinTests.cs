/*
 * Tests scrolling, zooming and recycling lists together with skins, signal triggers and the
 * showing of lobby parts. Touches are queued in RawInput and take effect when the host steps, so a
 * gesture is written as queued events followed by Step or Run. Signals are sent over the static
 * SignalBus and take effect within Invoke. Positions and sizes are chosen so that the expected
 * values can be worked out by hand.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Interface.Widgets;

namespace Oravine.Game.Tests.Interface;

public sealed class ListAndSkinTests : IDisposable
{
    private readonly HeadlessHost _host = new();

    public void Dispose() => _host.Dispose();

    [Fact]
    public void Two_fingers_zoom_a_map_and_one_finger_left_does_not_tear_it_away()
    {
        var map = new Slot("Land") { Size = new(1000, 1200) };
        var area = Stage.Add(new PinchableScrollRect { Size = new(400, 600), MaxZoom = 2, Content = [map] });
        _host.Run(0.1);
        // The smallest zoom still covers the area: 400 / 1000 is 0.4 and 600 / 1200 is 0.5, and
        // the larger of them counts.
        Assert.Equal((0.5f, Vector3.One), (area.MinZoom, map.Scale));

        var middle = Display.Size / 2;
        Touch(InputKind.TouchBegan, 0, middle - new Vector2(50, 0));
        Touch(InputKind.TouchBegan, 1, middle + new Vector2(50, 0));
        _host.Step();
        // Remembers which point of the map lies at the world origin, to check later that zooming
        // keeps it there.
        var held = map.ToLocal(Vector3.Zero);
        // The fingers go from 100 to 300 apart. That asks for a threefold zoom, which MaxZoom
        // limits to 2.
        Touch(InputKind.TouchMoved, 0, middle - new Vector2(150, 0));
        Touch(InputKind.TouchMoved, 1, middle + new Vector2(150, 0));
        _host.Run(0.05);
        Assert.True(area.IsPinching);
        // Gives the zoom time to settle at its limit.
        _host.Run(2);
        Assert.Equal(2, map.Scale.X, 2);
        Assert.True(Vector3.Distance(held, map.ToLocal(Vector3.Zero)) < 1);

        var place = map.WorldPosition;
        Touch(InputKind.TouchEnded, 1, middle);
        // The remaining finger moves by 100, but the map must not follow it after a pinch.
        Touch(InputKind.TouchMoved, 0, middle + new Vector2(0, 100));
        _host.Run(0.1);
        Assert.Equal(place, map.WorldPosition);
        Touch(InputKind.TouchEnded, 0, middle);
        // Without lerp the smallest zoom is reached in the call itself, so no step is needed.
        area.MaxZoomOut(lerp: false);
        Assert.Equal(0.5f, map.Scale.X);
    }

    [Fact]
    public void A_list_gives_a_movement_across_its_way_to_the_pager_it_lies_in()
    {
        var list = new ScrollArea { Size = new(600, 600), Content = [new Slot("Rows") { Size = new(600, 2000) }] };
        var pages = new Slot("Pages") { Size = new(2000, 600), Content = [list.At(Side.Left)] };
        Stage.Add(new ScrollArea(Axis.Horizontal) { Size = new(600, 600), Content = [pages] });
        _host.Step();
        // Mostly sideways, across the list's own direction, so the pages must move and the list
        // must stay at 0.
        _host.Drag(Display.Size / 2, Display.Size / 2 + new Vector2(-100, 60));
        Assert.True(pages.Offset.X < -50 && list.Scrolled!.Offset.Y == 0);
        var atRelease = pages.Offset.X;
        _host.Drag(Display.Size / 2, Display.Size / 2 + new Vector2(-60, 100));
        // Now the drag is mostly upright and belongs to the list. The pages may still glide on
        // from the first drag, hence "at most" instead of equality.
        Assert.True(pages.Offset.X <= atRelease && list.Scrolled.Offset.Y > 50);
    }

    /// <summary>
    /// Indexes 0 and 3 are 90 high, the others 50. In a view of 180 the top shows 90 + 50 and 40 of
    /// the third row. Built from the bottom, index 4 lies uppermost, so the top shows 50 + 90 and
    /// part of row 2.
    /// </summary>
    [Theory]
    [InlineData(ListDirection.TopToBottom, "Wide0 Row1 Row2")]
    [InlineData(ListDirection.BottomToTop, "Row4 Wide3 Row2")]
    public void Rows_are_counted_from_the_end_at_which_the_list_begins(ListDirection direction, string seen)
    {
        var (row, wide) = (new RowTemplate<TestRow>("Row", () => new(50)), new RowTemplate<TestRow>("Wide", () => new(90)));
        var controller = new RecyclingListController<int, TestRow>(direction, spacing: 0);
        controller.ScrollList.Size = new(200, 180);
        Stage.Add(controller.ScrollList);
        // The data is ten times the index, so a recycled row holding stale data would be noticed.
        controller.Init(5, 0, index => index % 3 == 0 ? wide : row, (item, index) => item.UpdateData(index * 10));
        controller.ScrollList.JumpTo(0);
        Assert.Equal(seen, string.Join(' ', controller.ScrollList.GetAllBelow<TestRow>().Select(item => item.Name)));
        // Jumps to the far end. The rows total 330, so the views at the two ends overlap from 150
        // to 180, and row 2, at 140 to 190, is in view at both.
        _host.Finish(controller.JumpToIndex(direction == ListDirection.TopToBottom ? 4 : 0, 0.2f, Ease.Linear));
        Assert.Equal(20, controller.GetScrollItem(2)?.Value);
    }

    [Fact]
    public void A_skin_takes_a_look_over_and_dresses_another_view_in_it()
    {
        var (colour, picture, title) = (new SkinnableGraphicColor("text"), new SkinnableImageSprite("picture"), new SkinnableOutlineColor("rim"));
        var first = new Label("x") { Color = Color.Black, Content = [colour, title] };
        first.Style = new() { Material = new() { Outline = 2, OutlineColor = Color.White } };
        var image = new Picture(new Sprite(new Texture(2, 2, "tree"))) { Content = [picture] };
        Stage.Add(new Slot { Content = [first, image] });
        var skin = new SkinDefinition();
        // The skin does not know the key yet, so nothing can be applied.
        Assert.False(colour.TryApply(skin));
        Assert.True(colour.EnsureKeyRegistered(skin) && picture.EnsureKeyRegistered(skin) && title.EnsureKeyRegistered(skin));
        // A key already in the skin is not registered a second time.
        Assert.False(colour.EnsureKeyRegistered(skin));

        // These carry the same keys as the first view, and the keys alone link them to the stored
        // look.
        var second = Stage.Add(new Label("y") { Content = [new SkinnableGraphicColor("text"), new SkinnableOutlineColor("rim")] });
        var other = Stage.Add(new Picture { Content = [new SkinnableImageSprite("picture")] });
        foreach (var place in new[] { second.GetAllBelow<ISkinnable>(), other.GetAllBelow<ISkinnable>() }.SelectMany(places => places))
            Assert.True(place.TryApply(skin));
        Assert.Equal((Color.Black, Color.White, "tree"), (second.Color, second.Style.Material.OutlineColor, other.Sprite?.Name));
        // A slot has no graphic to take a material from, yet the key is registered with null. A
        // known key with no material thus differs from an unknown key.
        Assert.True(new Slot { new SkinnableGraphicMaterial("none") }.Get<ISkinnable>()!.EnsureKeyRegistered(skin));
        Assert.True(skin.TryGetMaterial("none", out var material) && material == null);
    }

    [Fact]
    public void Signals_are_bound_by_name_for_as_long_as_the_view_lives()
    {
        var calls = 0;
        var name = typeof(LegacyNameSignal).FullName!;
        // System.String is a type but no signal, so its binding must be ignored; it would add 10.
        // The two bindings to one name both fire, which gives 2.
        var view = Stage.Add(new Slot { new SignalEventTrigger(new("System.String", () => calls += 10), new(name, () => calls++), new(name, () => calls++)) });
        SignalBus.Get<LegacyNameSignal>().Invoke();
        Assert.Equal(2, calls);
        view.Destroy();
        // After this step the destroyed view must no longer answer.
        _host.Step();
        SignalBus.Get<LegacyNameSignal>().Invoke();
        Assert.Equal(2, calls);
    }

    [Fact]
    public void Only_the_parts_of_the_lobby_that_are_named_come_and_go()
    {
        var told = new List<string>();
        Scenario bar = new() { _ => told.Add("bar") }, lives = new() { _ => told.Add("lives") }, gone = new() { _ => told.Add("gone") };
        // The first scenario runs on show, the second on hide.
        Stage.Add(new Slot { Content = [bar, new ShowHideElement(LobbyElementType.TopBar, bar, gone), new Slot { gone }] });
        Stage.Add(new Slot { Content = [lives, new ShowHideElement(LobbyElementType.LobbyLifeSystem, lives)] });
        SignalBus.Get<ShowElementSignal>().Invoke([LobbyElementType.TopBar, LobbyElementType.GaeBar]);
        // The life system has no scenario for hiding and was never named in a show, so "lives"
        // must not be told.
        SignalBus.Get<HideElementSignal>().Invoke([LobbyElementType.TopBar, LobbyElementType.LobbyLifeSystem]);
        SignalBus.Get<HideElementSignal>().Invoke([]);
        Assert.Equal(["bar", "gone"], told);
    }

    [Fact]
    public void What_nobody_sees_of_a_moving_list_costs_nothing()
    {
        var (figure, picture) = (new ClipSkeleton(), new Slot("Picture"));
        var row = new Slot("Row") { Size = new(400, 100), Content = [figure, picture] };
        var sheet = new Slot("Sheet") { Size = new(400, 3000), Content = [row.At(Side.Top)] };
        var area = new ScrollArea { Size = new(400, 600), Content = [sheet] };
        // Watches the row within the area: objects go inactive when the row is out of view, and
        // skin components are disabled while the list moves.
        row.Add(new DisableSkinOnScrolling(area, area, row) { SkinComponents = [figure], Objects = [picture] });
        Stage.Add(area);
        _host.Step();

        // Zero is the lower end of the sheet, which puts the row at its top out of view. The
        // effect comes with the assignment, without a step.
        area.NormalizedPosition = Vector2.Zero;
        Assert.False(picture.Active);
        area.NormalizedPosition = Vector2.One;
        Assert.True(picture.Active && figure.Enabled);

        RawInput.Add(new(InputKind.TouchBegan, Display.Size / 2));
        RawInput.Add(new(InputKind.TouchMoved, Display.Size / 2 + new Vector2(0, 60)));
        _host.Step();
        Assert.False(figure.Enabled);
        RawInput.Add(new(InputKind.TouchEnded, Display.Size / 2 + new Vector2(0, 60)));
        // Long enough for the list to come to rest after release.
        _host.Run(3);
        Assert.True(figure.Enabled);
    }

    /// <summary>
    /// Only queues the event; the host has to step before anything reacts.
    /// </summary>
    private static void Touch(InputKind kind, int finger, Vector2 place) => RawInput.Add(new(kind, place, finger));

    public sealed class LegacyNameSignal : Signal;

    private sealed class TestRow : Element, IScrollItem<int>
    {
        /// <summary>
        /// As wide as the list in the test, so only the height differs between templates.
        /// </summary>
        public TestRow(float height) : base("Row") => Size = new(200, height);

        public int Value { get; private set; }

        float IScrollItem<int>.Offset => 0;

        public void UpdateData(int data) => Value = data;
    }
}
