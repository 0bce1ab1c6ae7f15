using Oravine.Game.Base.Kits.Actions;

namespace Oravine.Game.Home.Lobby.Menu;

/// <summary>Opens a tab when its turn comes. A failure is the caller's, but never keeps the queue waiting.</summary>
public sealed class NavigationTabClickAction(Action open) : GameAction(priority: 0)
{
    public override void Run()
    {
        base.Run();
        if (IsOver)
            return;
        try
        {
            open();
        }
        finally
        {
            Complete();
        }
    }
}
