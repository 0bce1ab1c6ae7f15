namespace Oravine.Game.Events.MiniGames.Picking.Views;

/// <summary>
/// Packs a box: the largest place stands in the middle and the others beside it, right and left in turn. Places of one
/// width stack up as far as the box is high.
/// </summary>
public sealed class PickingGameCollectionBoxOrderingItems(
    List<PickingGameCollectionItemComponent> items, SceneObject? itemsContainer, Color frameColor, int maxItemsInStack, int maxHeight, int maxWidth, int maxUnitSize, int spacing)
{
    private readonly List<List<PickingGameCollectionItemComponent>> _columns = [];
    private bool _isFirstInCenter;
    private int _firstStackableColumn;
    private int _columnHeight;

    public void OrderItems()
    {
        if (items.Count == 0 || itemsContainer == null)
            return;
        items.Sort((one, other) => other.CompareTo(one));
        _columnHeight = Math.Max(maxHeight, items[0].Height * maxUnitSize + 2 * spacing);
        _isFirstInCenter = items.Count == 1 || items[0].CompareTo(items[1]) != 0;
        _firstStackableColumn = _isFirstInCenter ? 1 : 2;
        foreach (var item in items)
        {
            if (_columns.Skip(_firstStackableColumn).FirstOrDefault(column => CanTake(column, item)) is { } column)
                column.Add(item);
            else
                _columns.Add([item]);
        }

        PlaceColumns(itemsContainer);
    }

    private bool CanTake(List<PickingGameCollectionItemComponent> column, PickingGameCollectionItemComponent item) =>
        column.Count < maxItemsInStack && column[0].Width == item.Width
        && maxUnitSize * (column.Sum(stacked => stacked.Height) + item.Height) + spacing * (column.Count + 2) <= _columnHeight;

    private void PlaceColumns(SceneObject container)
    {
        var right = _isFirstInCenter ? WidthOf(0) / 2 + spacing : spacing / 2f;
        var left = -right;
        if (_isFirstInCenter)
            PlaceColumn(container, _columns[0], 0);
        for (var index = _isFirstInCenter ? 1 : 0; index < _columns.Count; index++)
        {
            var width = WidthOf(index);
            var isRight = index % 2 == 1;
            PlaceColumn(container, _columns[index], isRight ? right + width / 2 : left - width / 2);
            if (isRight)
                right += width + spacing;
            else
                left -= width + spacing;
        }

        var span = 2 * MathF.Max(right, -left) + 2 * spacing;
        var scale = MathF.Min(span > maxWidth ? maxWidth / span : 1, (float)maxHeight / _columnHeight);
        container.Scale = new(scale);
        items.ForEach(item => item.TargetScale = new(scale));

        // One side often has more columns than the other, and the whole stands in the middle of the box.
        var places = (Element)container;
        places.Offset = places.Offset with { X = -scale * (right + left) / 2 };
    }

    private float WidthOf(int column) => _columns[column][0].Width * maxUnitSize;

    private void PlaceColumn(SceneObject container, List<PickingGameCollectionItemComponent> column, float x)
    {
        var holder = new Slot("holder") { Offset = new(x, 0) };
        container.Add(holder);
        var top = (column.Sum(item => item.Height) * maxUnitSize + spacing * (column.Count - 1)) / 2f;
        foreach (var item in column)
        {
            var place = (Element)item.Owner;
            holder.Add(place);
            (place.Scale, place.Active, place.Anchor, place.Pivot) = (Vector3.One, true, Side.Center, Side.Center);
            place.Offset = new(0, top - place.Size.Y / 2);
            top -= place.Size.Y + spacing;
            item.SetFrameColor(frameColor);
        }
    }
}
