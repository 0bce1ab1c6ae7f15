using Oravine.Game.Interface.Screens;

namespace Oravine.Game.Home.Lobby.Menu;

/// <summary>What gets the drags that go across the lists inside it.</summary>
public interface ISwipeMenu
{
    void OnBeginDrag(PointerEvent e);

    void OnEndDrag(PointerEvent e);

    void OnDrag(PointerEvent e);
}

/// <summary>Makes a page of the lobby out of a screen. It stands on the screen's own element.</summary>
public sealed class SwipeMenuItem(int pageIndex, Screen screen, MenuManager menuManager) : Component, ISwipeMenu
{
    public int PageIndex => pageIndex;

    public Screen Screen => screen;

    /// <summary>A page that is chosen again is told again.</summary>
    public void SelectItem(string impressionSource)
    {
        screen.IsPageSelected = true;
        screen.OnPageSelected(impressionSource);
    }

    public void DeselectItem()
    {
        if (!screen.IsPageSelected)
            return;
        screen.IsPageSelected = false;
        screen.OnPageDeselected();
    }

    public void OnBeginDrag(PointerEvent e) => menuManager.OnBeginDrag(e.Position, pageIndex);

    public void OnEndDrag(PointerEvent e) => menuManager.OnEndDrag(e.Position, pageIndex);

    public void OnDrag(PointerEvent e) => menuManager.OnDrag(e.Position, pageIndex);
}
