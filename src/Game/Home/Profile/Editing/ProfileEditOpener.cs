using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Interface.Screens;

namespace Oravine.Game.Home.Profile.Editing;

/// <summary>Lets the player choose a name and a face.</summary>
public static class ProfileEditOpener
{
    public static void Open()
    {
        var services = QiroApplication.RootContainer;
        var isEntered = services.Resolve<IPlayerCredentialsService>().IsEntered();
        UIContainer.Instance!.ScreenManager.OpenScreen(EnterCredentialsPopUp.Name, new EnterCredentialsPopUpArguments(isInitializedCredentials: isEntered));
        if (isEntered)
            services.Resolve<LiveEventStatSender>().SendOnEditIconButtonClickedStat();
    }
}
