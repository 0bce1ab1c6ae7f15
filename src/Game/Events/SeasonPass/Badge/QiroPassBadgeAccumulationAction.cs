using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Home.Lobby.Chains;

namespace Oravine.Game.Events.SeasonPass.Badge;

/// <summary>Lets the badges of all passes tell of the player's progress. It does not wait for them.</summary>
public sealed class QiroPassBadgeAccumulationAction(int priority, IQiroPassIconService icons)
    : GameAction(icons.IconControllers.Values.Select(icon => icon.Priority).DefaultIfEmpty(priority).Min()), IBadgeAndPopupActionHandler
{
    public HandlerKind HandlerKind => HandlerKind.Badge;

    public string EventName => QiroPassLiveOpConst.Tag;

    public bool HasNewVisualUpdate() => true;

    public override void Run()
    {
        base.Run();
        if (IsOver)
            return;
        foreach (var (eventId, icon) in icons.IconControllers)
        {
            (icon.BackendTriggerActivated ? icon.UpdateBadgeState() : icon.ShowLobbyAnimation(eventId)).Forget(QiroPassLiveOpConst.Tag);
            icon.BackendTriggerActivated = false;
        }

        Complete();
    }
}

/// <summary>Gives the badges their turn when the player comes back to the lobby.</summary>
public sealed class QiroPassBadgeStep(IQiroPassIconService icons) : ILobbyChainStep
{
    public LobbyChainPlace Place => LobbyChainPlace.Badges;

    public IAction CreateAction(int priority, RequestFrom requestFrom) => new QiroPassBadgeAccumulationAction(priority, icons);
}
