using Oravine.Engine.Motion;

namespace Oravine.Engine.Interface;

/// <summary>
/// A list that only has the rows which are seen, and uses them again for others as it moves. Rows may differ in kind
/// and length.
/// </summary>
public class RecyclingList : ScrollArea
{
    private readonly record struct Row(int Index, object Kind, Element Element);

    private static readonly object OnlyKind = new();

    private readonly Slot _sheet = new("Rows");
    private readonly List<Row> _rows = [];
    private readonly List<Row> _spare = [];
    private readonly Func<object, Element> _create;
    private readonly Action<Element, int> _show;

    // Where each row begins, counted from the start of the list; one more than there are rows.
    private float[] _starts = [0];

    /// <param name="create">Makes a row of a kind; see <see cref="KindOf"/>.</param>
    /// <param name="show">Fills a row with what belongs to its number.</param>
    public RecyclingList(Func<object, Element> create, Action<Element, int> show, Axis axis = Axis.Vertical, string name = "List")
        : base(axis, name)
    {
        (_create, _show) = (create, show);
        (_sheet.AnchorMin, _sheet.AnchorMax) = IsVertical ? (Side.TopLeft, Side.TopRight) : (Side.BottomLeft, Side.TopLeft);
        _sheet.Pivot = IsVertical ? Side.Top : Side.Left;
        Add(_sheet);
    }

    /// <param name="create">Makes a row.</param>
    /// <param name="show">Fills a row with what belongs to its number.</param>
    public RecyclingList(Func<Element> create, Action<Element, int> show, Axis axis = Axis.Vertical, string name = "List")
        : this(_ => create(), show, axis, name) { }

    /// <summary>A row was made; the moment to give it what it needs from the container.</summary>
    public event Action<Element>? RowCreated;

    /// <summary>A row is about to be used for another number, or put away.</summary>
    public event Action<Element, int>? RowRecycled;

    /// <summary>The list shows other items, or another number of them.</summary>
    public event Action? Filled;

    public int Count { get; private set; }

    public float Spacing { get; init; } = 20;

    /// <summary>Free room before the first and after the last row.</summary>
    public float Margin { get; init; }

    /// <summary>The length of rows whose own is not known from <see cref="LengthOf"/>.</summary>
    public float RowLength { get; init; } = 160;

    public Func<int, float>? LengthOf { get; init; }

    /// <summary>Tells rows apart that can't be used for each other; none when all are alike.</summary>
    public Func<int, object>? KindOf { get; init; }

    /// <summary>How far the list has moved from its start.</summary>
    public float Scroll => IsVertical ? _sheet.Offset.Y : -_sheet.Offset.X;

    private int Along => IsVertical ? 1 : 0;

    /// <summary>Shows so many rows, all filled anew. May be called before the list is in the world.</summary>
    public void Show(int count, bool keepPlace = false)
    {
        Count = count;
        if (_starts.Length < count + 1)
            _starts = new float[Math.Max(count + 1, _starts.Length * 2)];
        _starts[0] = Margin;
        for (var i = 0; i < count; i++)
            _starts[i + 1] = _starts[i] + (LengthOf?.Invoke(i) ?? RowLength) + Spacing;

        var length = count == 0 ? 0 : _starts[count] - Spacing + Margin;
        _sheet.Size = IsVertical ? new(0, length) : new(length, 0);
        for (var i = _rows.Count - 1; i >= 0; i--)
            PutAway(i);
        StopMovement();
        JumpTo(keepPlace ? Scroll : 0);
        Filled?.Invoke();
    }

    /// <summary>Fills the rows that are seen anew, when only their content has changed. The list moves on as it did.</summary>
    public void Refresh()
    {
        foreach (var row in _rows)
            _show(row.Element, row.Index);
    }

    /// <summary>The row that shows a number now, if it is seen.</summary>
    public Element? RowAt(int index)
    {
        foreach (var row in _rows)
        {
            if (row.Index == index)
                return row.Element;
        }

        return null;
    }

    /// <summary>Brings a row into view at once: its point <paramref name="pivot"/> to the point
    /// <paramref name="at"/> of the window, both from 0 at the start to 1 at the end.</summary>
    public void JumpTo(int index, float at = 0, float pivot = 0, float offset = 0) => JumpTo(PlaceOf(index, at, pivot) + offset);

    /// <summary>As <see cref="JumpTo(int, float, float, float)"/>, smoothly; the tween ends when the row is there.</summary>
    public Tween ScrollTo(int index, float seconds, float at = 0, float pivot = 0, float offset = 0)
    {
        StopMovement();
        return Tween.To(() => Scroll, PlaceOf(index, at, pivot) + offset, seconds, JumpTo).Ease(Ease.InOutQuad).Unscaled().Of(this);
    }

    protected override void Advance(float seconds)
    {
        base.Advance(seconds);
        ShowSeenRows();
    }

    private void JumpTo(float scroll)
    {
        var end = MathF.Max(0, _sheet.Size[Along] - Rect.Size[Along]);
        scroll = Math.Clamp(scroll, 0, end);
        MoveTo(IsVertical ? new(_sheet.Offset.X, scroll) : new(-scroll, _sheet.Offset.Y));
        ShowSeenRows();
    }

    private float PlaceOf(int index, float at, float pivot)
    {
        if (Count == 0)
            return 0;
        index = Math.Clamp(index, 0, Count - 1);
        var length = _starts[index + 1] - _starts[index] - Spacing;
        return _starts[index] + length * pivot - Rect.Size[Along] * at;
    }

    private void ShowSeenRows()
    {
        var from = Scroll;
        var to = from + Rect.Size[Along];
        var first = Count == 0 ? 0 : FirstAfter(from);
        var end = first;
        while (end < Count && _starts[end] < to)
            end++;

        for (var i = _rows.Count - 1; i >= 0; i--)
        {
            if (_rows[i].Index < first || _rows[i].Index >= end)
                PutAway(i);
        }

        for (var index = first; index < end; index++)
        {
            if (RowAt(index) == null)
                _rows.Add(Take(index));
        }

        foreach (var row in _spare)
            row.Element.Active = false;
    }

    /// <summary>The first row that ends behind a place.</summary>
    private int FirstAfter(float place)
    {
        int low = 0, high = Count - 1;
        while (low < high)
        {
            var middle = (low + high) / 2;
            if (_starts[middle + 1] - Spacing > place)
                high = middle;
            else
                low = middle + 1;
        }

        return low;
    }

    private Row Take(int index)
    {
        var kind = KindOf?.Invoke(index) ?? OnlyKind;
        var row = new Row(index, kind, TakeSpare(kind) ?? Create(kind));
        row.Element.Offset = IsVertical ? new(0, -_starts[index]) : new(_starts[index], 0);
        _show(row.Element, index);
        row.Element.Active = true;
        return row;
    }

    private Element? TakeSpare(object kind)
    {
        for (var i = _spare.Count - 1; i >= 0; i--)
        {
            if (!_spare[i].Kind.Equals(kind))
                continue;
            var element = _spare[i].Element;
            _spare.RemoveAt(i);
            return element;
        }

        return null;
    }

    private Element Create(object kind)
    {
        var element = _create(kind);
        if (IsVertical)
            (element.AnchorMin, element.AnchorMax, element.Pivot) = (new(element.AnchorMin.X, 1), new(element.AnchorMax.X, 1), new(element.Pivot.X, 1));
        else
            (element.AnchorMin, element.AnchorMax, element.Pivot) = (new(0, element.AnchorMin.Y), new(0, element.AnchorMax.Y), new(0, element.Pivot.Y));
        RowCreated?.Invoke(element);
        _sheet.Add(element);
        return element;
    }

    private void PutAway(int place)
    {
        var row = _rows[place];
        _rows.RemoveAt(place);
        RowRecycled?.Invoke(row.Element, row.Index);
        _spare.Add(row);
    }
}
