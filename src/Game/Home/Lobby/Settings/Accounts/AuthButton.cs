using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;
using Oravine.Game.Interface.Widgets;

namespace Oravine.Game.Home.Lobby.Settings.Accounts;

/// <summary>Asks for a sign-in with one provider, and waits until it is told to be idle again.</summary>
public sealed class AuthButton
{
    private readonly AuthProviders _provider;
    private readonly string _source;
    private readonly LoadingCircle _circle = new();

    /// <param name="source">Who asks, for the reports.</param>
    public AuthButton(AuthProviders provider, string source)
    {
        (_provider, _source) = (provider, source);
        Button = new(Text.Of("SIGN_IN_WITH", "", LogInFailedPopUp.NameOf(provider)), OnLoginClick, icon: "icons/login") { Size = new(820, 128) };
        Button.Icon.Add(_circle);
    }

    public SmallButton Button { get; }

    public void OnLoginClick()
    {
        (Button.Interactable, Button.Icon.Art) = (false, "icons/loading");
        _circle.Play();
        SignalBus.Get<AuthButtonLoginSignal>().Invoke(_provider, _source);
    }

    public void ShowIdle()
    {
        (Button.Interactable, Button.Icon.Art) = (true, "icons/login");
        _circle.StopAnimation();
    }
}
