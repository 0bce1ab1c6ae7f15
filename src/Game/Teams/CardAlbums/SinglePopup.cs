using Oravine.Game.Interface.Screens.Popups;

namespace Oravine.Game.Teams.CardAlbums;

/// <summary>A pop-up of which at most one is open or on its way.</summary>
internal sealed class SinglePopup
{
    private bool _isOpening;
    private bool _isCloseWanted;

    /// <summary>The open one, if any.</summary>
    public IPopupView? View { get => field is { IsClosed: false } ? field : null; private set; }

    public async Task Show(Func<Task<IPopupView?>> show)
    {
        if (_isOpening || View != null)
            return;

        (_isOpening, _isCloseWanted) = (true, false);
        try
        {
            View = await show();
        }
        finally
        {
            _isOpening = false;
        }

        if (_isCloseWanted)
            Close();
    }

    /// <summary>A pop-up that still makes its entrance closes after it.</summary>
    public void Close()
    {
        _isCloseWanted = true;
        if (View is not Component { IsDestroyed: true })
            View?.Close();
        View = null;
    }
}
