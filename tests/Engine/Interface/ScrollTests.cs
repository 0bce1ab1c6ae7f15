namespace Oravine.Engine.Tests.Interface;

public class ScrollTests
{
    private static ScrollArea MakeArea(float contentHeight) => Stage.Add(new ScrollArea
    {
        Size = new(400, 600), Content = [new Slot("Sheet") { Size = new(400, contentHeight) }],
    });

    [Fact]
    public void Content_coasts_on_and_comes_to_rest_inside_its_limits()
    {
        using var host = new HeadlessHost();
        var area = MakeArea(3000);
        host.Step();
        Assert.Equal(new Vector2(0, 1), area.NormalizedPosition);
        host.Drag(Display.Size / 2, Display.Size / 2 + new Vector2(50, 200), 0.1);
        var atRelease = area.Scrolled!.Offset.Y;
        Assert.InRange(atRelease, 150, 230);
        host.RunUntil(() => area.Velocity == Vector2.Zero);
        Assert.True(area.Scrolled.Offset.Y > atRelease + 100);
        Assert.Equal(0, area.Scrolled.Offset.X);

        area.NormalizedPosition = Vector2.Zero;
        Assert.Equal(2400, area.Scrolled.Offset.Y, 2);
        host.Drag(Display.Size / 2, Display.Size / 2 + new Vector2(0, 300), 0.1);
        Assert.InRange(area.Scrolled.Offset.Y, 2410, 2690);
        host.RunUntil(() => area.Scrolled.Offset.Y == 2400 && area.Velocity == Vector2.Zero);
    }

    [Fact]
    public void Content_shorter_than_its_window_springs_back_to_the_top()
    {
        using var host = new HeadlessHost();
        var area = MakeArea(200);
        host.Drag(Display.Size / 2 + new Vector2(0, 250), Display.Size / 2 - new Vector2(0, 100), 0.1);
        Assert.True(area.Scrolled!.Offset.Y < -20);
        host.Run(1);
        Assert.Equal(0, area.Scrolled.Offset.Y, 3);
    }

    [Fact]
    public void A_long_list_has_only_the_rows_that_are_seen_and_scrolls_without_garbage()
    {
        using var host = new HeadlessHost();
        var made = 0;
        var numbers = new Dictionary<Element, int>();
        var list = Stage.Add(new RecyclingList(() => { made++; return new Slot("Row") { Size = new(300, 80) }; }, (row, index) => numbers[row] = index)
        {
            Size = new(400, 600), RowLength = 80, Spacing = 20,
        });
        list.Show(1000);
        host.Step();
        Assert.Equal(0, numbers[list.RowAt(0)!]);
        Assert.Null(list.RowAt(6));

        var done = list.ScrollTo(500, 0.5f, at: 0.5f, pivot: 0.5f).Finished();
        host.Finish(done);
        Assert.Equal(0, list.RowAt(500)!.WorldPosition.Y - 40, 1);
        Assert.InRange(made, 7, 14);

        list.JumpTo(0);
        host.Run(0.2);
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 900; i++)
            list.JumpTo(i);
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 2000);
        Assert.InRange(made, 7, 14);
    }

    [Fact]
    public void A_long_list_draws_no_more_than_a_short_one()
    {
        using var host = new HeadlessHost();
        var device = new RecordingDevice();
        Drawing.Device = device;
        int CornersOf(int rows)
        {
            var list = new RecyclingList(() => new Label { Size = new(300, 80) }, (row, index) => ((Label)row).Text = $"Row {index % 10}") { Size = new(400, 600), RowLength = 80 };
            Stage.Add(list);
            list.Show(rows);
            host.Step();
            device.Forget();
            host.Step();
            list.DestroyNow();
            return device.Batches.Sum(batch => batch.VertexCount);
        }

        var corners = CornersOf(6);
        Assert.InRange(corners, 6 * 4 * 4, 6 * 4 * 10);
        Assert.Equal(corners, CornersOf(1000));
        Drawing.Device = null;
    }

    [Fact]
    public void Rows_of_several_kinds_and_lengths_are_used_again_for_their_own_kind()
    {
        using var host = new HeadlessHost();
        var list = Stage.Add(new RecyclingList(kind => new Slot((string)kind) { Size = new(300, 80) }, (_, _) => { })
        {
            Size = new(400, 600), Spacing = 0, KindOf = i => i % 10 == 0 ? "Head" : "Row", LengthOf = i => i % 10 == 0 ? 200 : 100,
        });
        list.Show(100);
        for (var i = 0; i < 100; i++)
        {
            list.JumpTo(i);
            Assert.Equal(i % 10 == 0 ? "Head" : "Row", list.RowAt(i)!.Name);
        }

        list.Show(0);
        Assert.Null(list.RowAt(0));
        host.Step();
    }
}
