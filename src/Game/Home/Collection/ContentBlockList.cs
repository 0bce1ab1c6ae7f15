using Oravine.Game.Interface.Widgets;
using Oravine.Game.Play.Levels.ContentBlocks;

namespace Oravine.Game.Home.Collection;

/// <summary>The packs in rows, the newest on top. Only the first row may have gaps.</summary>
public sealed class ContentBlockList
{
    public const float RowHeight = 470;

    private const int ItemsPerRow = 2;
    private const float ScrollDuration = 0.4f;

    private readonly Action<ContentPack, Vector3> _claim;
    private IReadOnlyList<ContentBlockViewData> _blocks = [];

    public ContentBlockList(Action<ContentPack, Vector3> claim)
    {
        _claim = claim;
        List = new(CreateRow, ShowRow) { RowLength = RowHeight, Spacing = 36, Margin = 380 };
    }

    public SwipeListAdapter List { get; }

    private int RowCount => (_blocks.Count + ItemsPerRow - 1) / ItemsPerRow;

    /// <summary>Shows the blocks, with one of them at a part of the list's height.</summary>
    public void Initialize(IReadOnlyList<ContentBlockViewData> blocks, int index, float scrollOffset)
    {
        _blocks = blocks;
        List.Show(RowCount);
        List.JumpTo(RowOf(index), scrollOffset, pivot: 0.5f);
    }

    public Tween ScrollTo(int index, float offset, float pivot) => List.ScrollTo(RowOf(index), ScrollDuration, offset, pivot);

    private Element CreateRow()
    {
        var row = new Row(44) { Size = new(924, RowHeight) };
        for (var i = 0; i < ItemsPerRow; i++)
            row.Add(new ContentBlockView(_claim));
        return row;
    }

    // Filled from the oldest block on, which is the last of the last row.
    private void ShowRow(Element row, int index)
    {
        var first = _blocks.Count - 1 - (RowCount - 1 - index) * ItemsPerRow;
        for (var i = 0; i < ItemsPerRow; i++)
        {
            var view = (ContentBlockView)row.Children[i];
            view.Active = first - i >= 0;
            if (view.Active)
                view.SetData(_blocks[first - i]);
        }
    }

    private int RowOf(int index) => Math.Clamp(RowCount - 1 - (_blocks.Count - 1 - index) / ItemsPerRow, 0, Math.Max(RowCount - 1, 0));
}
