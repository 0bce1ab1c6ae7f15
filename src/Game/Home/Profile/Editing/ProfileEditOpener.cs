using Oravine.Game.Base.Foundation;
using Oravine.Game.Interface.Screens;

namespace Oravine.Game.Home.Profile.Editing;

public static class ProfileEditOpener
{
    /// <summary>Lets the player choose a name and a face.</summary>
    public static void Open() => UIContainer.Instance?.ScreenManager.OpenScreen(
        EnterCredentialsPopUp.Name, new EnterCredentialsPopUpArguments(ServiceLocator.Get<IPlayerCredentialsService>()?.IsEntered() == true));
}
