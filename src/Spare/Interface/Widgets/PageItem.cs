namespace Oravine.Game.Interface.Widgets;

/// <summary>Makes a page of its element. The finger takes hold of it anywhere.</summary>
public sealed class PageItem : Component, IBeginDrag, IDrag, IEndDrag
{
    private PagingManager? _pages;

    public int PageIndex { get; private set; }

    public Element Page => (Element)Owner;

    public void OnBeginDrag(PointerEvent e) => _pages?.OnBeginDrag(e.Position.X, PageIndex);

    public void OnDrag(PointerEvent e) => _pages?.OnDrag(e.Position.X, PageIndex);

    public void OnEndDrag(PointerEvent e) => _pages?.OnEndDrag(e.Position.X, PageIndex);

    internal void Join(PagingManager pages, int pageIndex) => (_pages, PageIndex) = (pages, pageIndex);
}
