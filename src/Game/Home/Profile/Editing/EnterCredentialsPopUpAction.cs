using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Interface.Screens;

namespace Oravine.Game.Home.Profile.Editing;

/// <summary>Asks, in its turn, for a name and a face.</summary>
public sealed class EnterCredentialsPopUpAction(int priority, Action? onClosePopup) : GameAction(priority)
{
    public override void Run()
    {
        base.Run();
        UIContainer.Instance!.ScreenManager.OpenScreen(EnterCredentialsPopUp.Name, new EnterCredentialsPopUpArguments(false, onCompleteAction: OnClose));
    }

    private void OnClose()
    {
        Call(onClosePopup, "closing");
        Complete();
    }
}
