/*
 * Places the child elements of an element in a grid, a row or a column. On each LateUpdate the
 * base class lists the children that take part and hands them to Arrange, which works out a corner
 * and a size for each and sets them through Place. Measure uses the same Length as Arrange does,
 * so a layout further out is told the size that the children will really fill. Anchor, size and
 * offset of a listed child are overwritten each time.
 */
namespace Oravine.Game.Events.MiniGames.Scripted.Objects.Types;

/// <summary>
/// Arranges the children of a plain element. The engine's own layouts are elements, and can't be added to one that
/// stands already.
/// </summary>
public abstract class Arrangement : Component, ILateUpdate, ILayoutOpinion
{
    public Alignment Align { get; set; } = Alignment.UpperLeft;

    public int LayoutPriority => 0;

    /// <summary>0 for left and upper, 1 for right and lower.</summary>
    protected Vector2 Side => new((int)Align % 3 / 2f, (int)Align / 3 / 2f);

    /// <summary>
    /// The owner must be an Element, which is why AddTo calls RequireElement before it adds
    /// anything.
    /// </summary>
    protected Vector2 Room => ((Element)Owner).Rect.Size;

    private protected static IEnumerable<Element> ItemsOf(SceneObject owner) =>
        owner.Children.OfType<Element>().Where(child => child is { Active: true, IgnoreLayout: false } && child.Exists());

    internal static T AddTo<T>(SceneObject owner) where T : Arrangement, new()
    {
        HostParts.RequireElement(owner);
        return owner.GetOrAdd<T>();
    }

    public void LateUpdate()
    {
        // Listed once, before any child moves. An empty list stops here, as LineArrangement
        // divides by the count.
        var items = ItemsOf(Owner).ToList();
        if (items.Count > 0)
            Arrange(items);
    }

    public Extent Measure(Axis axis) => new(0, Length([.. ItemsOf(Owner)])[(int)axis]);

    protected abstract void Arrange(List<Element> items);

    /// <summary>The room that the children need.</summary>
    protected abstract Vector2 Length(List<Element> items);

    /// <param name="corner">The upper left one, counted from that of the parent.</param>
    protected static void Place(Element item, Vector2 corner, Vector2 size)
    {
        // Corners count downwards but offsets upwards from the upper left anchor, and an offset
        // leads to the pivot. Corner (10, 20), size (100, 50) and pivot (0.5, 0.5) give (60, -45).
        item.Anchor = new(0, 1);
        item.Size = size;
        item.Offset = new(corner.X + size.X * item.Pivot.X, -corner.Y - size.Y * (1 - item.Pivot.Y));
    }
}

/// <summary>Cells of one size, row by row.</summary>
public sealed class GridArrangement : Arrangement
{
    public Vector2 Cell { get; set; } = new(100);

    public Vector2 Spacing { get; set; }

    public HostGridConstraint Constraint { get; set; }

    /// <summary>
    /// Columns or rows, depending on Constraint. It is a divisor below, so it must be at least 1.
    /// </summary>
    public int Count { get; set; } = 2;

    protected override void Arrange(List<Element> items)
    {
        var columns = ColumnsFor(items.Count);
        // Moves the grid as a whole: room 400, length 320 and a side of 0.5 start it at 40.
        var start = (Room - Length(items)) * Side;
        foreach (var (index, item) in items.Index())
            Place(item, start + new Vector2(index % columns, index / columns) * (Cell + Spacing), Cell);
    }

    protected override Vector2 Length(List<Element> items)
    {
        var columns = ColumnsFor(items.Count);
        // Rows are rounded up: 7 items in 3 columns make (7 + 2) / 3 = 3 rows. Cells of 100 with a
        // spacing of 10 then take 3 * 110 - 10 = 320.
        var cells = new Vector2(Math.Min(columns, items.Count), (items.Count + columns - 1) / columns);
        return cells * (Cell + Spacing) - Spacing;
    }

    /// <summary>
    /// When flexible, as many columns as fit: room 320, cell 100 and spacing 10 give 330.01 / 110,
    /// so 3. The 0.01 keeps a rounding error from costing a column that just fits.
    /// </summary>
    private int ColumnsFor(int count) => Constraint switch
    {
        HostGridConstraint.FixedColumnCount => Count,
        HostGridConstraint.FixedRowCount => Math.Max(1, (count + Count - 1) / Count),
        _ => Math.Max(1, (int)((Room.X + Spacing.X + 0.01f) / (Cell.X + Spacing.X))),
    };
}

public abstract class LineArrangement(Axis along) : Arrangement
{
    public float Spacing { get; set; }

    /// <summary>Whether children get the width that they prefer, or keep their own.</summary>
    public bool ControlsWidth { get; set; }

    public bool ControlsHeight { get; set; }

    /// <summary>Whether the children share what room is left.</summary>
    public bool ExpandsWidth { get; set; }

    public bool ExpandsHeight { get; set; }

    protected override void Arrange(List<Element> items)
    {
        var (index, across) = ((int)along, 1 - (int)along);
        var expands = new[] { ExpandsWidth, ExpandsHeight };
        var controls = new[] { ControlsWidth, ControlsHeight };
        // Never below 0, so children that are too long start at the edge and run over the far end.
        var spare = MathF.Max(0, Room[index] - Length(items)[index]);
        var share = expands[index] ? spare / items.Count : 0;
        var at = expands[index] ? 0 : spare * Side[index];
        foreach (var item in items)
        {
            var size = SizeOf(item);
            // Room 300 with two children of 100 and a spacing of 20 leaves 80, so when expanding
            // each slot is 140 and the second starts at 160. A child that keeps its size is
            // aligned within its slot.
            var slot = size[index] + share;
            if (controls[index])
                size[index] = slot;
            if (controls[across] && expands[across])
                size[across] = Room[across];
            var corner = Vector2.Zero;
            corner[index] = at + (slot - size[index]) * Side[index];
            corner[across] = (Room[across] - size[across]) * Side[across];
            Place(item, corner, size);
            at += slot + Spacing;
        }
    }

    protected override Vector2 Length(List<Element> items)
    {
        var (sizes, length) = (items.ConvertAll(SizeOf), Vector2.Zero);
        var index = (int)along;
        length[index] = sizes.Sum(size => size[index]) + Spacing * Math.Max(0, items.Count - 1);
        // Max throws on an empty list, which Measure can pass.
        length[1 - index] = sizes.Count == 0 ? 0 : sizes.Max(size => size[1 - index]);
        return length;
    }

    /// <summary>
    /// A controlled size is read from Measure and not from the rect, so what Arrange stretched last
    /// time is not taken as the new wish.
    /// </summary>
    private Vector2 SizeOf(Element item) => new(
        ControlsWidth ? item.Measure(Axis.Horizontal).Preferred : item.Rect.Width, ControlsHeight ? item.Measure(Axis.Vertical).Preferred : item.Rect.Height);
}

public sealed class RowArrangement() : LineArrangement(Axis.Horizontal);

public sealed class ColumnArrangement() : LineArrangement(Axis.Vertical);
