namespace Oravine.Game.Teams.Screens.Menu;

/// <summary>Takes the lobby's bar out of sight and reach while a team fills the page.</summary>
public sealed class TeamsInfoMenuVisibility
{
    private Element? _menu;
    private bool _interactable, _catchesTaps;

    public void SetHidden(Element? menu, bool hidden)
    {
        if (!hidden || menu == null)
        {
            Restore();
            return;
        }

        if (menu != _menu)
        {
            Restore();
            (_menu, _interactable, _catchesTaps) = (menu, menu.Interactable, menu.CatchesTaps);
        }

        (menu.Alpha, menu.Interactable, menu.CatchesTaps) = (0, false, false);
    }

    public void Restore()
    {
        if (_menu == null)
            return;
        (_menu.Alpha, _menu.Interactable, _menu.CatchesTaps) = (1, _interactable, _catchesTaps);
        _menu = null;
    }
}
