/*
 * Lays level packs out in rows of two and feeds them to a swipe list. Initialize turns the flat
 * pack list into row data, which the adapter's callback from the constructor reads by index;
 * CreateRow builds a row view, injects its tree and remembers it. Construct must have run before
 * the list asks for a row, because CreateRow uses the injected container.
 */
using Oravine.Game.Interface.Widgets;
using Oravine.Game.Play.Levels.ContentBlocks;

namespace Oravine.Game.Home.Collection;

/// <summary>The blocks of one row; an entry may be missing.</summary>
public sealed record ContentBlockRowData(List<ContentBlockViewData?> BlocksData);

/// <summary>The packs in rows, the newest on top. Only the first row may have gaps.</summary>
public sealed class ContentBlockList : Component
{
    public const float RowHeight = 470;

    private const int ItemsPerRow = 2;
    private const float ScrollDuration = 0.4f;

    /// <summary>
    /// Holds each row that CreateRow has made, so that ClearAllRewardViews reaches them whatever
    /// data they show.
    /// </summary>
    private readonly List<ContentBlockContainerView> _rowViews = [];
    private List<ContentBlockRowData> _dataList = [];
    private Container _container = null!;

    public ContentBlockList()
    {
        List = new(CreateRow, (row, index) => ((ContentBlockContainerView)row).SetData(_dataList[index])) { RowLength = RowHeight, Spacing = 32, Margin = 40, FadeLength = 60 };
        List.Add(this);
    }

    public SwipeListAdapter List { get; }

    /// <summary>Filled from the oldest block on, which is the first of the last row.</summary>
    public static List<ContentBlockRowData> DataToRowData(IReadOnlyList<ContentBlockViewData> blocks, int itemsPerRow) =>
    [
        .. blocks.Reverse().Chunk(itemsPerRow).Reverse()
            .Select(row => new ContentBlockRowData([.. Enumerable.Range(0, itemsPerRow).Select(i => row.ElementAtOrDefault(i))])),
    ];

    [Inject]
    public void Construct(Container container) => _container = container;

    /// <summary>Shows the blocks, with one of them at a part of the list's height.</summary>
    public void Initialize(IReadOnlyList<ContentBlockViewData> blocks, int index, float scrollOffset)
    {
        // Five blocks b0 to b4 become the rows [b0, gap], [b2, b1], [b4, b3]: cutting from the end
        // leaves the remainder to the top row. Set before Show, since the adapter's callback reads
        // its rows from this field.
        _dataList = DataToRowData(blocks, ItemsPerRow);
        List.Show(_dataList.Count);
        List.JumpTo(RowOf(index), scrollOffset, pivot: 0.5f);
    }

    public Tween ScrollTo(int itemIndex, float offset, float pivot) => List.ScrollTo(RowOf(itemIndex), ScrollDuration, offset, pivot);

    public void ClearAllRewardViews() => _rowViews.ForEach(row => row.ClearRewardViews());

    private ContentBlockContainerView CreateRow()
    {
        var row = new ContentBlockContainerView(ItemsPerRow);
        _container.InjectTree(row);
        _rowViews.Add(row);
        return row;
    }

    private int RowOf(int itemIndex) => Math.Clamp((itemIndex + ItemsPerRow - 1) / ItemsPerRow, 0, Math.Max(_dataList.Count - 1, 0));
}

/// <summary>One row of blocks.</summary>
public sealed class ContentBlockContainerView : Element
{
    private readonly List<ContentBlockView> _blockViewList;

    public ContentBlockContainerView(int count) : base("Blocks")
    {
        // 924 is two cards of 440 plus the gap of 44, so another count needs another width.
        Size = new(924, ContentBlockList.RowHeight);
        _blockViewList = [.. Enumerable.Range(0, count).Select(_ => new ContentBlockView())];
        Add(new Row(44) { Inset = default, Content = [.. _blockViewList.Select(view => (SceneItem)view)] });
    }

    public void SetData(ContentBlockRowData? row)
    {
        // A gap hides its card, which then keeps its former data. With a null row Zip yields no
        // pairs, and the cards stay as they were.
        foreach (var (view, block) in _blockViewList.Zip(row?.BlocksData ?? []))
        {
            view.Active = block != null;
            view.SetData(block);
        }
    }

    public void ClearRewardViews() => _blockViewList.ForEach(view => view.DestroyRewardViews());
}
