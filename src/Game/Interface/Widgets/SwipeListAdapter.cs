using Oravine.Game.Home.Lobby.Menu;

namespace Oravine.Game.Interface.Widgets;

/// <summary>
/// A list that may stand on a page of the lobby. A drag belongs to one of them from its beginning to its end: one along
/// the list to the list, one across it to the page.
/// </summary>
public sealed class SwipeListAdapter(Func<object, Element> create, Action<Element, int> show) : RecyclingList(create, show)
{
    private ISwipeMenu? _swipeMenuItem;

    public SwipeListAdapter(Func<Element> create, Action<Element, int> show) : this(_ => create(), show) { }

    public override void OnBeginDrag(PointerEvent e)
    {
        var way = e.Position - e.PressPosition;
        _swipeMenuItem = MathF.Abs(way.Y) > MathF.Abs(way.X) ? null : GetAbove<ISwipeMenu>();
        if (_swipeMenuItem != null)
            _swipeMenuItem.OnBeginDrag(e);
        else
            base.OnBeginDrag(e);
    }

    public override void OnDrag(PointerEvent e)
    {
        if (_swipeMenuItem != null)
            _swipeMenuItem.OnDrag(e);
        else
            base.OnDrag(e);
    }

    public override void OnEndDrag(PointerEvent e)
    {
        if (_swipeMenuItem != null)
            _swipeMenuItem.OnEndDrag(e);
        else
            base.OnEndDrag(e);
    }
}
