namespace Oravine.Game.Interface.Screens.Popups;

public sealed class PopupSortingOrderAllocator : IPopupSortingOrderAllocator
{
    private int _openedPopupsCount;
    private int _lastSortingOrderIndex;

    public int GetSortingOrder() => _lastSortingOrderIndex++;

    public void OnPopupOpened() => _openedPopupsCount++;

    public void OnPopupClosed()
    {
        if (--_openedPopupsCount == 0)
            _lastSortingOrderIndex = 0;
    }
}
