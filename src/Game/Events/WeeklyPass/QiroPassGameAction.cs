using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Home.Lobby.Chains;

namespace Oravine.Game.Events.WeeklyPass;

/// <summary>Opens the weekly pass as its state asks, and is done when the player has closed it.</summary>
public sealed class QiroPassGameAction(int priority, RequestFrom kind) : GameAction(priority), IBadgeAndPopupActionHandler
{
    private QiroPassController _pass = null!;

    public HandlerKind HandlerKind => HandlerKind.Popup;

    public string EventName => "QiroPass";

    /// <summary>Asked again and again while the action waits, so it counts nothing.</summary>
    public override bool ShouldBlockFlow => Displayer.ShouldDisplayAtLobbyReturn(willTryDisplayAutomatically: false);

    private ILiveEventDisplayer Displayer => _pass.QiroPassDisplayerHandler.LiveEventDisplayer;

    /// <summary>The action, and behind it the rewards that the player has claimed there.</summary>
    public static PrioritisedActionSequence Create(int priority, RequestFrom from, bool shouldBlockUI)
    {
        var sequence = new PrioritisedActionSequence { Priority = priority };
        sequence.AddAction(new QiroPassGameAction(0, from));
        sequence.AddAction(new QiroPassRewardAction(0, shouldBlockUI));
        return sequence;
    }

    [Inject]
    public void Construct(QiroPassController pass) => _pass = pass;

    public bool HasNewVisualUpdate() => _pass.QiroPassStateInfoHandler.GetInfo().qiroPassState == QiroPassState.UnlockedNewStep;

    public override void Run()
    {
        base.Run();
        if (IsOver)
            return;

        _pass.UpdateInfo();
        var isDue = kind switch
        {
            RequestFrom.SessionStart => Displayer.ShouldDisplayAtSessionStart(willTryDisplayAutomatically: false),
            RequestFrom.ReturnToLobby => Displayer.ShouldDisplayAtLobbyReturn(willTryDisplayAutomatically: true),
            RequestFrom.UserClick => _pass.GetLastInfo().qiroPassState != QiroPassState.NotActive,
            _ => false,
        };
        if (isDue)
            Displayer.OpenScreensAccordingToState(Complete, fromLobby: false);
        else
            Complete();
    }
}

/// <summary>Gives the pass its turn when the player comes to the lobby.</summary>
internal sealed class QiroPassLobbyStep : ILobbyChainStep
{
    public LobbyChainPlace Place => LobbyChainPlace.OlderSeasonPass;

    public IAction CreateAction(int priority, RequestFrom requestFrom)
    {
        if (requestFrom == RequestFrom.SessionStart)
            return QiroPassGameAction.Create(priority, requestFrom, shouldBlockUI: false);
        var sequence = new PrioritisedActionSequence { Priority = priority };
        sequence.AddAction(new QiroPassCupsGameAction(0));
        sequence.AddAction(new QiroPassGameAction(0, requestFrom));
        return sequence;
    }
}
