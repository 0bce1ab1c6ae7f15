/*
 * Asks for confirmation and then carries out the sign-out itself. The opener passes the provider,
 * which only serves the wording, and a callback that runs once the stored ids are cleared and the
 * network controller has logged out. SocialUIController gives its switch to the login look as that
 * callback.
 */
using Oravine.Game.Base.Network;
using Oravine.Game.Home.Social;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Messages;

namespace Oravine.Game.Home.Lobby.Settings.Accounts;

/// <param name="logOut">Ends the sign-in; called when the player means it.</param>
public sealed class LogOutAreYouSurePopUpScreenArguments(AuthProviders provider, Action logOut) : ScreenArguments
{
    public AuthProviders Provider { get; } = provider;

    public Action LogOut { get; } = logOut;
}

/// <summary>Asks before a player is signed out.</summary>
public sealed class LogOutAreYouSurePopUp(Label warning) : PopUp
{
    private FacebookLoginController _network = null!;

    [Inject]
    public void Inject(FacebookLoginController network) => _network = network;

    public override string GetName() => "LogOutAreYouSurePopUp";

    public override void Activate(ScreenArguments? screenArguments)
    {
        base.Activate(screenArguments);
        if (screenArguments is LogOutAreYouSurePopUpScreenArguments arguments)
            warning.Text = Text.Of("LOG_OUT_TEXT", "", LogInFailedPopUp.NameOf(arguments.Provider));
    }

    [Template("Screens/LogOutAreYouSurePopUp")]
    private static SceneObject Build()
    {
        var warning = MessageLayout.Message(Text.Of("LOG_OUT_TEXT", "", "Google Play"));
        var popUp = new LogOutAreYouSurePopUp(warning);
        return MessageLayout.Build(
            popUp, Text.Of("LOG_OUT_TITLE"), MessageLayout.Icon("icons/login"), warning, new BigButton(Text.Of("LOG_OUT"), popUp.LogOut, Tone.Red));
    }

    /// <summary>
    /// Does the same whichever provider the arguments name. The callback comes after the ids are
    /// cleared, so what it reads already shows a player who is signed out. The pop-up closes even
    /// if there are no matching arguments and so no callback.
    /// </summary>
    private void LogOut()
    {
        // Either of them would sign the player in again at the next start.
        (SocialLoginData.FacebookId, SocialLoginData.AppleId) = ("", "");
        _network.Logout();
        (LastScreenArguments as LogOutAreYouSurePopUpScreenArguments)?.LogOut();
        OnCloseButtonDown();
    }
}
