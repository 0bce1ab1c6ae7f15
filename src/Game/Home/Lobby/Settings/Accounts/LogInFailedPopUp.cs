/*
 * Tells the player why a sign-in failed and offers another try. The arguments given at the opening
 * choose the icon and the text in Activate, and TryAgain reads them again from LastScreenArguments
 * to decide how to repeat the sign-in: through the button that failed or, without one, by a signal
 * with the provider. The buttons and the log-out question also take their provider names from
 * NameOf here.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Messages;

namespace Oravine.Game.Home.Lobby.Settings.Accounts;

/// <summary>Whether the provider failed, or the internet.</summary>
public enum LoginFailType { Normal = 0, Wifi = 1 }

/// <param name="socialLoginButton">The button that failed; none for the token-based login, which is asked by its signal.</param>
public sealed class LoginFailScreenArguments(LoginFailType failType, AuthProviders provider, ISocialLoginButton? socialLoginButton = null) : ScreenArguments
{
    public LoginFailType FailType { get; } = failType;

    public AuthProviders Provider { get; } = provider;

    public ISocialLoginButton? SocialLoginButton { get; } = socialLoginButton;
}

/// <summary>A sign-in did not work.</summary>
public sealed class LogInFailedPopUp(Picture icon, Label reason) : PopUp
{
    public const string Name = "LogInFailedPopUp";

    public override string GetName() => Name;

    public override void Activate(ScreenArguments? screenArguments)
    {
        base.Activate(screenArguments);
        // With no arguments, or those of another kind, the icon and the text stay as they are.
        if (screenArguments is not LoginFailScreenArguments arguments)
            return;
        var isOffline = arguments.FailType == LoginFailType.Wifi;
        icon.Art = isOffline ? "icons/wifi-off" : "icons/login";
        reason.Text = isOffline ? Text.Of("LOGIN_FAILED_WIFI_TEXT") : Text.Of("LOGIN_FAILED_TEXT", "", NameOf(arguments.Provider));
    }

    /// <summary>
    /// Google Play is the one that needs its own spelling, for the space; another provider is shown
    /// by its enum name, so AuthProviders.Facebook gives "Facebook".
    /// </summary>
    internal static string NameOf(AuthProviders provider) => provider == AuthProviders.GooglePlay ? "Google Play" : $"{provider}";

    protected override bool ApplyCustomSortOrder()
    {
        Canvas.Layer = SortingLayers.Popups;
        return true;
    }

    [Template(UIData.TemplateFolder + Name)]
    private static SceneObject Build()
    {
        var icon = MessageLayout.Icon("icons/login");
        var reason = MessageLayout.Message(Text.Of("LOGIN_FAILED_WIFI_TEXT"));
        var popUp = new LogInFailedPopUp(icon, reason);
        return MessageLayout.Build(popUp, Text.Of("LOGIN_FAILED_TITLE"), icon, reason, new BigButton(Text.Of("TRY_AGAIN"), popUp.TryAgain));
    }

    // A button of the classic login closes this pop-up itself, when it succeeds.
    private void TryAgain()
    {
        var arguments = LastScreenArguments as LoginFailScreenArguments;
        if (arguments?.SocialLoginButton is { } button)
        {
            button.Login();
            return;
        }

        // Closed before the signal goes out: if a listener opened this pop-up again at once, a
        // later close would take the new message away. Without login arguments there is no
        // provider to ask for, and closing is all that happens.
        OnCloseButtonDown();
        if (arguments != null)
            SignalBus.Get<AuthButtonLoginSignal>().Invoke(arguments.Provider, "login failed popup");
    }
}
