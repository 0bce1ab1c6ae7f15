namespace Oravine.Game.Events.League.Leaderboard;

/// <summary>Keeps a copy of one row at the edge of a list behind which that row lies, and hides it while the row is seen.</summary>
public sealed class FloatingCard
{
    private const int NoEdge = -1;
    private const int BottomEdge = 0;
    private const int TopEdge = 1;
    private const float Overhang = 10;

    private readonly RecyclingList _list;
    private readonly Element _card;
    private int _index;
    private int _edge = NoEdge;
    private bool _isActive;

    /// <param name="card">Lies over the list.</param>
    public FloatingCard(RecyclingList list, Element card)
    {
        (_list, _card) = (list, card);
        card.Active = false;
        list.Moved += Place;
    }

    /// <param name="index">The row; -1 for one that is not in the list, whose card stays at the bottom.</param>
    public void Follow(int index)
    {
        Clear();
        (_index, _isActive) = (index, true);
        Place();
    }

    public void Clear() => (_isActive, _edge, _card.Active) = (false, NoEdge, false);

    private void Place()
    {
        if (!_isActive || FindEdge() is var edge && edge == _edge)
            return;
        (_edge, _card.Active) = (edge, edge != NoEdge);
        if (edge != NoEdge)
            (_card.Dock, _card.Offset) = (new(0.5f, edge), new(0, edge == TopEdge ? Overhang : -Overhang));
    }

    private int FindEdge()
    {
        if (_index < 0)
            return BottomEdge;

        // Once half of the row is hidden, the card takes its place. The list may have leapt there, and have no such row yet.
        var half = _card.Size.Y / 2;
        var place = _list.Margin + _index * (_list.RowLength + _list.Spacing) + half - _list.Scroll;
        return place < half - Overhang ? TopEdge : place > _list.Rect.Height - half + Overhang ? BottomEdge : NoEdge;
    }
}
