using Oravine.Game.Base.Kits.Actions;

namespace Oravine.Game.Home.Lobby.Chains;

/// <summary>Marks the place in a chain where the lobby's badges are brought up to date.</summary>
public sealed class PlaceholderBadgeAndPopupGameAction(int priority) : GameAction(priority), IBadgeAndPopupActionHandler
{
    public HandlerKind HandlerKind => HandlerKind.Badge;

    public string EventName => "placeholder";

    public bool HasNewVisualUpdate() => true;

    public override void Run()
    {
        base.Run();
        if (!IsOver)
            Complete();
    }
}
