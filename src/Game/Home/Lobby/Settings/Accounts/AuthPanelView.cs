/*
 * Shows buttons to sign in and out for Facebook and Google Play, according to what the auth
 * service allows. Activate asks the service anew and sets the buttons, the text and the whole
 * panel to match; the owner calls it, and AuthButtonCompletedSignal does while the component is
 * enabled. The buttons themselves only send signals.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.Network.SocialLogin;

namespace Oravine.Game.Home.Lobby.Settings.Accounts;

/// <summary>Offers to sign in with the accounts that there are, or to sign out.</summary>
public sealed class AuthPanelView : Component
{
    private readonly Subscriptions _subscriptions = new();
    private readonly Label _signInText = new(Text.Of("SIGN_IN_TEXT")) { Style = Lettering.Plain(42), Color = Palette.Plum };
    private readonly AuthProviderButtons[] _buttons;
    private IAuthService _service = null!;

    /// <param name="source">Who asks, for the reports.</param>
    public AuthPanelView(string source)
    {
        _buttons = [new(AuthProviders.Facebook, source), new(AuthProviders.GooglePlay, source)];
        // Hidden at first, since what there is to offer is known only once Activate has asked the
        // injected service.
        Panel = new(20, "Accounts")
        {
            Active = false,
            Content = [_signInText, .. _buttons.SelectMany(buttons => new[] { buttons.Login, buttons.Logout }), this],
        };
    }

    public Column Panel { get; }

    [Inject]
    public void Inject(IAuthService service) => _service = service;

    /// <summary>Shows what can be done now.</summary>
    public void Activate()
    {
        foreach (var buttons in _buttons)
            buttons.Refresh(_service);
        // The text belongs to the sign-in buttons alone. If Facebook can only be signed out of and
        // Google Play offers nothing, the text goes but the panel stays; without a single button
        // the panel goes too.
        _signInText.Active = _buttons.Any(buttons => buttons.Login.Active);
        Panel.Active = _buttons.Any(buttons => buttons.Login.Active || buttons.Logout.Active);
    }

    public void Deactivate() => Panel.Active = false;

    protected override void OnEnable() => _subscriptions.On<AuthButtonCompletedSignal>(Activate);

    protected override void OnDisable() => _subscriptions.Clear();

    /// <summary>Of these one is seen at most.</summary>
    private sealed class AuthProviderButtons(AuthProviders provider, string source)
    {
        private readonly AuthButton _login = new(provider, source);

        public SmallButton Login => _login.Button;

        public SmallButton Logout { get; } =
            new(Text.Of("SIGN_OUT_OF", "", LogInFailedPopUp.NameOf(provider)), () => SignalBus.Get<AuthButtonLogoutSignal>().Invoke(provider, source), Tone.Calm) { Size = new(820, 128), Spends = true };

        public void Refresh(IAuthService service)
        {
            Login.Active = service.CanLogin(provider);
            Logout.Active = service.CanLogout(provider);
            // A pressed login button stays disabled and spinning until this call, so a refresh
            // also ends the waiting, however the sign-in went.
            _login.ShowIdle();
        }
    }
}
