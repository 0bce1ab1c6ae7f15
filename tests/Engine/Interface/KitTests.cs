namespace Oravine.Engine.Tests.Interface;

public class KitTests
{
    [Fact]
    public void A_field_is_written_with_the_keyboard_while_it_has_it()
    {
        using var host = new HeadlessHost();
        var submitted = "";
        var field = Stage.Add(new InputField("Your name", name: "Name") { Limit = 6, Accepts = rune => rune.Value != '<' });
        field.Submitted += text => submitted = text;
        host.Type("lost");
        host.Press("Name");
        host.Type("A<👩‍🚀nna");
        host.PressKey(Key.Left);
        host.PressKey(Key.Backspace);
        Assert.Equal("A👩‍🚀na", field.Text);
        host.PressKey(Key.Home);
        host.PressKey(Key.Delete);
        host.PressKey(Key.Delete);
        host.Type("ABC👩‍🚀EFGH");
        host.PressKey(Key.Enter);
        Assert.Equal("ABC👩‍🚀na", submitted);

        host.PressAt(5, 5);
        host.Type("x");
        Assert.Equal("ABC👩‍🚀na", field.Text);
        field.Focus();
        field.Destroy();
        host.Step();
        Assert.Null(InputField.Focused);
    }

    [Fact]
    public void A_field_with_lines_keeps_the_keyboard_while_its_companion_is_pressed()
    {
        using var host = new HeadlessHost();
        var send = Stage.Add(new Button("Send") { Size = new(100), Offset = new(0, 300) });
        var field = Stage.Add(new InputField(name: "Message") { HasLines = true, Limit = 5, Size = new(400, 200), Companion = send });
        var focus = new List<bool>();
        field.FocusGained += () => focus.Add(true);
        field.FocusLost += () => focus.Add(false);

        host.Press("Message");
        host.Type("ab");
        host.PressKey(Key.Enter);
        Assert.Equal(2, field.LineCount);
        host.Press("Send");
        host.Type("cdef");
        Assert.Equal("ab\ncd", field.Text);

        field.Limit = 7;
        host.PressKey(Key.Up);
        host.PressKey(Key.Home);
        host.Type("é");
        field.IsReadOnly = true;
        host.Press("Message");
        host.Type("x");
        Assert.Equal("éab\ncd", field.Text);
        Assert.Equal([true, false], focus);
    }

    [Fact]
    public void A_badge_grows_with_its_text()
    {
        using var host = new HeadlessHost();
        var badge = Stage.Add(new Badge("1"));
        host.Step();
        Assert.Equal(48, badge.Rect.Width);
        badge.Text = "1,250";
        host.Step();
        Assert.InRange(badge.Rect.Width, 100, 160);
    }

    private sealed class Nowhere : IGraphicsDevice
    {
        public void Look(in DeviceView view) { }
        public void Clear(Color? color) { }
        public void Draw(in DrawState state, ReadOnlySpan<Vertex2D> vertices, ReadOnlySpan<ushort> indices) { }
        public void Draw(in MeshState state, ReadOnlySpan<MeshInstance> instances) { }
        public byte[] ReadPixels(int width, int height) => [];
    }

    [Fact]
    public void A_screen_at_rest_makes_no_garbage()
    {
        using var host = new HeadlessHost();
        Drawing.Device = new Nowhere();
        var column = new Column(20) { Content = [new ProgressBar(0.5f, "5 / 10"), new Pill("icons/coin", "1,250", () => { })] };
        for (var i = 0; i < 20; i++)
            column.Add(new Row(20) { Content = [new Tile("icons/cup") { Caption = "2d 4h", Badge = new("1") }, new BigButton("Play"), new Switch()] });
        Stage.Add(new Panel("Title", () => { }) { Content = [new ScrollArea { Inset = new(40), Content = [column] }] });
        host.Run(1);
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 100; i++)
            host.Step();
        var garbage = GC.GetAllocatedBytesForCurrentThread() - before;
        Drawing.Device = null;
        Assert.InRange(garbage, 0, 2000);
    }

    [Fact]
    public void The_parts_answer_to_taps_and_are_drawn()
    {
        using var host = new HeadlessHost();
        var device = new RecordingDevice();
        var said = new List<string>();
        var tabs = new TabBar([new("icons/shop", "Store"), new("icons/home", "Home")], 1, index => said.Add($"tab {index}"));
        Stage.Add(new Slot
        {
            Inset = default,
            Content =
            [
                new Panel("Settings", () => said.Add("close"))
                {
                    Content = [new Switch(onChange: on => said.Add($"switch {on}")), new BigButton("Play", () => said.Add("play")) { Offset = new(0, -300) }],
                },
                tabs,
            ],
        });
        host.Step();
        foreach (var name in new[] { "Switch", "Play", "Close", "Store" })
            host.Press(name);
        Assert.Equal(["switch True", "play", "close", "tab 0"], said);
        Assert.Equal("Settings", host.Text("Headline"));

        Drawing.Device = device;
        host.Step();
        Drawing.Device = null;
        Assert.NotEmpty(device.Batches);
        Assert.DoesNotContain(host.Logged, line => line.Level >= LogLevel.Error);
    }

    [Fact]
    public void A_switch_that_is_turned_back_at_once_shows_where_it_stands()
    {
        using var host = new HeadlessHost();
        var device = new RecordingDevice();
        var refusing = new Switch();
        refusing.Changed += _ => refusing.IsOn = false;
        Stage.Add(new Slot { Inset = default, Content = [refusing] });
        host.Run(0.5);
        var before = Drawn();
        host.Press("Switch");
        host.Run(0.5);
        Assert.Equal(before, Drawn());

        Vector3[] Drawn()
        {
            device.Forget();
            Drawing.Device = device;
            host.Step();
            Drawing.Device = null;
            return [.. device.Batches.SelectMany(batch => device.VerticesOf(batch).ToArray()).Select(vertex => vertex.Position)];
        }
    }

    [Fact]
    public void A_slider_follows_the_finger_and_tells_each_new_value()
    {
        using var host = new HeadlessHost();
        List<float> told = [];
        var slider = new Slider { Minimum = 10, Maximum = 20, WholeNumbers = true };
        slider.Changed += told.Add;
        Stage.Add(new Slot { Inset = default, Content = [slider] });
        host.Press("Slider");
        Assert.Equal((15, 15), (slider.Value, Assert.Single(told)));
        host.Drag("Slider", new(900, 0));
        Assert.Equal((20, 20), (slider.Value, told[^1]));
        Assert.Equal(told.Distinct(), told);

        slider.Value = 3;
        Assert.Equal((10, 20), (slider.Value, told[^1]));
    }
}
