namespace Oravine.Engine.Tests.Interface;

public class LayoutTests
{
    private static Slot Box(float width, float height, float flexible = 0) =>
        new() { Size = new(width, height), Flexible = new(flexible, 0) };

    [Fact]
    public void Anchors_hold_an_element_to_its_parent()
    {
        using var host = new HeadlessHost();
        var corner = new Slot { Dock = Side.TopRight, Offset = new(-10, -20), Size = new(100, 50) };
        var filling = new Slot { Inset = new(5, 15, 10, 30) };
        var parent = Stage.Add(new Slot { Size = new(400, 300), Offset = new(1000, 0), Content = [corner, filling] });

        Assert.Equal(new Vector3(1190, 130, 0), corner.WorldCorners.TopRight);
        Assert.Equal(new Rect(805, -120, 380, 260), filling.WorldRect);
        parent.Size = new(600, 300);
        Assert.Equal(new Vector3(1290, 130, 0), corner.WorldCorners.TopRight);
        Assert.Equal(new Edges(5, 15, 10, 30), filling.Inset);

        corner.MovePivot(Side.BottomLeft);
        Assert.Equal(new Vector3(1290, 130, 0), corner.WorldCorners.TopRight);
    }

    [Fact]
    public void A_row_gives_spare_room_to_flexible_children_and_shrinks_back()
    {
        using var host = new HeadlessHost();
        Slot a = Box(100, 40), b = Box(50, 60, flexible: 1);
        var row = Stage.Add(new Row(10) { Size = new(400, 100), Padding = new(20, 0), Content = [a, b] });
        host.Step();
        Assert.Equal(new Rect(-180, -20, 100, 40), a.WorldRect);
        Assert.Equal(new Rect(-70, -30, 250, 60), b.WorldRect);

        row.Size = new(240, 100);
        host.Step();
        Assert.Equal(90, b.Rect.Width);
        b.Active = false;
        host.Step();
        Assert.Equal(-50, a.WorldRect.Left);
    }

    [Fact]
    public void Groups_without_a_size_take_that_of_their_content_at_any_depth()
    {
        using var host = new HeadlessHost();
        var inner = new Row(10) { Content = [Box(100, 40), Box(100, 80)] };
        var column = Stage.Add(new Column(20) { Padding = new(5), Content = [Box(50, 50), inner] });
        host.Step();
        Assert.Equal(new Vector2(220, 160), column.Rect.Size);
        inner.Add(Box(100, 100));
        Layout.Rebuild(column);
        Assert.Equal(new Vector2(330, 180), column.Rect.Size);
    }

    [Fact]
    public void A_grid_breaks_its_rows_where_they_are_full()
    {
        using var host = new HeadlessHost();
        var last = Box(1, 1);
        var grid = Stage.Add(new Grid(new(100, 50), new(10, 10)) { Size = new(330, 0), Content = [Box(1, 1), Box(1, 1), Box(1, 1), last] });
        host.Step();
        Assert.Equal(110, grid.Rect.Height);
        Assert.Equal(new Rect(-160, -55, 100, 50), last.WorldRect);
    }
}
