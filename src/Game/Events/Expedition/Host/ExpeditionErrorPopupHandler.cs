/*
 * Reports the failure and puts a popup into the lobby's queue instead of opening it on the spot.
 * When its turn comes, the action opens the screen and stays unfinished until the popup calls
 * Finish.
 */
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Events.Expedition.LiveOp;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Messages;

namespace Oravine.Game.Events.Expedition.Host;

/// <summary>Tells the player in the lobby that the expedition has failed.</summary>
public sealed class ExpeditionErrorPopupHandler(IActionSequencerService actionSequencer, IErrorReporter reporter) : IMinigameErrorPopupHandler
{
    public void SomethingWentWrongPopup(Action? callback, string source)
    {
        reporter.ReportError(
            ReportLogTag.Expedition, nameof(ExpeditionErrorPopupHandler), source, $"Error Popup called from: \"{source}\"", "", ELogType.Error,
            ErrorSource.CUSTOM, "", nameof(SomethingWentWrongPopup));
        actionSequencer.AddAction(SequenceKind.Lobby, new ExpeditionErrorPopupGameAction(0, callback));
    }
}

public sealed class ExpeditionErrorPopupGameAction(int priority, Action? onComplete) : GameAction(priority)
{
    /// <summary>
    /// Filled by injection, which has to happen before Run.
    /// </summary>
    private IScreenManager _screenManager = null!;

    [Inject]
    public void InjectScreens(IScreenManager screenManager) => _screenManager = screenManager;

    public override void Run()
    {
        base.Run();
        // Opening does not complete the action; Finish is handed over for that, so the action
        // lasts as long as the popup.
        _screenManager.OpenScreen("GeneralErrorPopUp", new GenericErrorPopUpArguments(Finish, SomethingWentWrongPopUpType.ExpeditionError));
    }

    private void Finish()
    {
        // The caller's callback, which may be null, is called before the action is marked
        // complete.
        Call(onComplete, "closing");
        Complete();
    }
}
