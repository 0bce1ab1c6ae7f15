/*
 * Holds the pop-ups for a failed sign-in and for confirming a sign-out, each with the arguments it
 * expects. Activate turns the arguments into text, and the button later reads them again from
 * LastScreenArguments. Trying again raises a login signal for the same provider, while signing out
 * runs the action that the caller handed over.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;
using Oravine.Game.Home.Social;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Messages;

namespace Oravine.Game.Home.Lobby.Settings;

/// <summary>
/// Wifi selects the offline picture and text; any other value gets the general text with the
/// provider's name.
/// </summary>
public enum LoginFailType { Normal = 0, Wifi = 1 }

public sealed class LoginFailScreenArguments(LoginFailType failType, AuthProviders provider) : ScreenArguments
{
    public LoginFailType FailType { get; } = failType;

    public AuthProviders Provider { get; } = provider;
}

/// <summary>A sign-in did not work.</summary>
public sealed class LogInFailedPopUp(Picture icon, Label reason) : PopUp
{
    public override string GetName() => "LogInFailedPopUp";

    /// <summary>
    /// Without the expected arguments the icon and text stay as they are, which on a new pop-up
    /// means those set in Build.
    /// </summary>
    public override void Activate(ScreenArguments? screenArguments)
    {
        base.Activate(screenArguments);
        if (screenArguments is not LoginFailScreenArguments arguments)
            return;
        var isOffline = arguments.FailType == LoginFailType.Wifi;
        icon.Art = isOffline ? "icons/wifi-off" : "icons/login";
        reason.Text = isOffline ? Text.Of("LOGIN_FAILED_WIFI_TEXT") : Text.Of("LOGIN_FAILED_TEXT", "", NameOf(arguments.Provider));
    }

    /// <summary>
    /// Only Google Play needs a space put in; other providers appear under their enum name. The
    /// sign-out pop-up uses this too, so both write a provider the same way.
    /// </summary>
    internal static string NameOf(AuthProviders provider) => provider == AuthProviders.GooglePlay ? "Google Play" : $"{provider}";

    protected override bool ApplyCustomSortOrder()
    {
        Canvas.Layer = Engine.Graphics.SortingLayers.Popups;
        return true;
    }

    [Template("Screens/LogInFailedPopUp")]
    private static SceneObject Build()
    {
        var icon = MessageLayout.Icon("icons/login");
        // Only a first text, which Activate replaces once it knows the kind of failure.
        var reason = MessageLayout.Message(Text.Of("LOGIN_FAILED_WIFI_TEXT"));
        var popUp = new LogInFailedPopUp(icon, reason);
        return MessageLayout.Build(popUp, Text.Of("LOGIN_FAILED_TITLE"), icon, reason, new BigButton(Text.Of("TRY_AGAIN"), popUp.TryAgain));
    }

    /// <summary>
    /// Takes the arguments before closing, so the provider is at hand whatever closing does. The
    /// signal goes out after the close request, so the new attempt doesn't start from under this
    /// pop-up. Without arguments it only closes.
    /// </summary>
    private void TryAgain()
    {
        var arguments = LastScreenArguments as LoginFailScreenArguments;
        OnCloseButtonDown();
        if (arguments != null)
            SignalBus.Get<AuthButtonLoginSignal>().Invoke(arguments.Provider, "login failed popup");
    }
}

/// <param name="logOut">Ends the sign-in; called when the player means it.</param>
public sealed class LogOutAreYouSurePopUpScreenArguments(AuthProviders provider, Action logOut) : ScreenArguments
{
    public AuthProviders Provider { get; } = provider;

    /// <summary>
    /// The pop-up doesn't sign out of the provider itself but leaves that to this action, so the
    /// caller decides what it involves.
    /// </summary>
    public Action LogOut { get; } = logOut;
}

/// <summary>Asks before a player is signed out.</summary>
public sealed class LogOutAreYouSurePopUp(Label warning) : PopUp
{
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
        // Google Play fills the gap in the text until Activate puts in the actual provider.
        var warning = MessageLayout.Message(Text.Of("LOG_OUT_TEXT", "", "Google Play"));
        var popUp = new LogOutAreYouSurePopUp(warning);
        return MessageLayout.Build(
            popUp, Text.Of("LOG_OUT_TITLE"), MessageLayout.Icon("icons/login"), warning, new BigButton(Text.Of("LOG_OUT"), popUp.LogOut, Tone.Red));
    }

    /// <summary>
    /// The stored ids are reset before the caller's action runs, so whatever that action starts
    /// already finds them cleared. Closing comes last.
    /// </summary>
    private void LogOut()
    {
        // Either of them would sign the player in again at the next start.
        (SocialLoginData.FacebookId, SocialLoginData.AppleId) = ("", "");
        (LastScreenArguments as LogOutAreYouSurePopUpScreenArguments)?.LogOut();
        OnCloseButtonDown();
    }
}
