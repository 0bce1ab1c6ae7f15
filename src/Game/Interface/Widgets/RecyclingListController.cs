namespace Oravine.Game.Interface.Widgets;

/// <summary>A row that shows one item of a list.</summary>
public interface IScrollItem<in T>
{
    /// <summary>Added to the place to which the list jumps for this row.</summary>
    float Offset { get; }

    void UpdateData(T data);
}

/// <summary>From where to where a list is filled.</summary>
public enum ListDirection
{
    LeftToRight = 0,
    RightToLeft = 1,
    BottomToTop = 2,
    TopToBottom = 3,
}

/// <summary>A kind of row: how it is made, and one of them that is never shown and tells length and offset.</summary>
public sealed class RowTemplate<TItems>(string name, Func<TItems> make) where TItems : Element
{
    public string Name => name;

    public TItems Sample { get; } = make();

    public TItems Make() => make();
}

/// <summary>Feeds a recycling list with rows of several kinds, from either end.</summary>
public sealed class RecyclingListController<TData, TItems> where TItems : Element, IScrollItem<TData>
{
    private readonly ListDirection _startAnchor;
    private Func<int, RowTemplate<TItems>> _getItemsPrefab = null!;
    private Action<IScrollItem<TData>, int>? _initializeItemData;
    private int _numberOfCells;

    public RecyclingListController(ListDirection startAnchor = ListDirection.TopToBottom, float spacing = 20)
    {
        _startAnchor = startAnchor;
        var isVertical = startAnchor is ListDirection.BottomToTop or ListDirection.TopToBottom;
        ScrollList = new(template => ((RowTemplate<TItems>)template).Make(), ShowRow, isVertical ? Axis.Vertical : Axis.Horizontal)
        {
            Spacing = spacing,
            KindOf = index => _getItemsPrefab(Map(index)),
            LengthOf = index => _getItemsPrefab(Map(index)).Sample.Size[isVertical ? 1 : 0],
        };
    }

    public RecyclingList ScrollList { get; }

    /// <param name="startIndex">The row to begin with.</param>
    /// <param name="getItemsPrefab">The kind of row for a number.</param>
    /// <param name="initializeItemData">Fills a row with what belongs to its number.</param>
    public void Init(int numberOfCells, int startIndex, Func<int, RowTemplate<TItems>> getItemsPrefab, Action<IScrollItem<TData>, int> initializeItemData)
    {
        (_numberOfCells, _getItemsPrefab, _initializeItemData) = (numberOfCells, getItemsPrefab, initializeItemData);
        ScrollList.Show(numberOfCells);
        SetStartPos(startIndex);
    }

    public void SetStartPos(int startIndex)
    {
        if (_numberOfCells > 0)
            ScrollList.JumpTo(Map(startIndex), offset: OffsetOf(startIndex));
    }

    /// <summary>Ends when the list is there.</summary>
    public Task JumpToIndex(int index, float time, Ease kind) =>
        ScrollList.ScrollTo(Map(index), time, offset: OffsetOf(index)).Ease(kind).Finished();

    /// <summary>The row of a number, if it is seen now.</summary>
    public TItems? GetScrollItem(int index) => ScrollList.RowAt(Map(index)) as TItems;

    /// <summary>A list that is filled from its far end counts the other way.</summary>
    private int Map(int index) => _startAnchor is ListDirection.LeftToRight or ListDirection.BottomToTop ? _numberOfCells - 1 - index : index;

    private float OffsetOf(int index) => ((IScrollItem<TData>)_getItemsPrefab(Map(index)).Sample).Offset;

    private void ShowRow(Element row, int index)
    {
        var number = Map(index);
        _initializeItemData?.Invoke((TItems)row, number);
        row.Name = $"{_getItemsPrefab(number).Name}{number}";
    }
}

/// <summary>Gives the new rows of a list what they ask of the container.</summary>
public sealed class RecyclingListInjectItems(RecyclingList scrollList) : Component
{
    private Container? _container;

    [Inject]
    public void Construct(Container container) => _container = container;

    protected override void OnCreate() => scrollList.RowCreated += Inject;

    protected override void OnDestroy() => scrollList.RowCreated -= Inject;

    private void Inject(Element row) => _container?.InjectTree(row);
}
