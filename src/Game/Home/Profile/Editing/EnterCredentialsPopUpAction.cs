/*
 * Opens the profile editor when its turn comes and stays unfinished until that closes; saving and
 * leaving both end in OnClose, which calls back before completing.
 */
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Interface.Screens;

namespace Oravine.Game.Home.Profile.Editing;

/// <summary>Asks, in its turn, for a name and a face.</summary>
public sealed class EnterCredentialsPopUpAction(int priority, Action? onClosePopup) : GameAction(priority)
{
    public override void Run()
    {
        base.Run();
        // The base call may already have ended the action.
        if (!IsOver)
            UIContainer.Instance!.ScreenManager.OpenScreen(EnterCredentialsPopUp.Name, new EnterCredentialsPopUpArguments(OnClose, onClosedAction: OnClose));
    }

    private void OnClose()
    {
        Call(onClosePopup, "closing");
        Complete();
    }
}
