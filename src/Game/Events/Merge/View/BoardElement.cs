using Oravine.Game.Events.Merge.Model;
using Oravine.Game.Events.Merge.View.Items;

namespace Oravine.Game.Events.Merge.View;

/// <summary>An item's view with the cell that it lies on. What a game puts beside its board has neither cell nor entity.</summary>
public sealed class BoardElement(MergeGameCellView? cellView, MergeGameItemView itemView, MergeGameEntity? entity)
{
    public MergeGameCellView? CellView { get; set; } = cellView;

    public MergeGameItemView ItemView { get; } = itemView;

    public MergeGameEntity? Entity { get; } = entity;

    /// <summary>Puts the item onto another cell. It still stands where it was, and has to be moved there.</summary>
    public void SetCell(MergeGameCellView cellView)
    {
        CellView = cellView;
        ItemView.RectTransform.SetParent(cellView.ItemHolder);
        SetSiblingIndex(cellView.Owner.SiblingIndex);
    }

    public void SetSiblingIndex(int siblingIndex) => ItemView.RectTransform.SiblingIndex = siblingIndex;
}
