using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.Network.SocialLogin;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Widgets;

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
        _signInText.Active = _buttons.Any(buttons => buttons.Login.Active);
        Panel.Active = _buttons.Any(buttons => buttons.Login.Active || buttons.Logout.Active);
    }

    public void Deactivate() => Panel.Active = false;

    protected override void OnEnable() => _subscriptions.On<AuthButtonCompletedSignal>(Activate);

    protected override void OnDisable() => _subscriptions.Clear();

    /// <summary>Of these one is seen at most.</summary>
    private sealed class AuthProviderButtons
    {
        private readonly AuthProviders _provider;
        private readonly LoadingCircle _circle = new();

        public AuthProviderButtons(AuthProviders provider, string source)
        {
            _provider = provider;
            var name = LogInFailedPopUp.NameOf(provider);
            Login = new(Text.Of("SIGN_IN_WITH", "", name), () => LogIn(source), icon: "icons/login") { Size = new(820, 128) };
            Login.Icon.Add(_circle);
            Logout = new(Text.Of("SIGN_OUT_OF", "", name), () => AskToLogOut(source), Tone.Calm)
            {
                Size = new(820, 128),
            };
        }

        public SmallButton Login { get; }

        public SmallButton Logout { get; }

        public void Refresh(IAuthService service)
        {
            Login.Active = service.CanLogin(_provider);
            Logout.Active = service.CanLogout(_provider);
            ShowLoading(false);
        }

        private void LogIn(string source)
        {
            ShowLoading(true);
            SignalBus.Get<AuthButtonLoginSignal>().Invoke(_provider, source);
        }

        private void AskToLogOut(string source) => UIContainer.Instance!.ScreenManager.OpenScreen(
            "LogOutAreYouSurePopUp",
            new LogOutAreYouSurePopUpScreenArguments(_provider, () => SignalBus.Get<AuthButtonLogoutSignal>().Invoke(_provider, source)));

        private void ShowLoading(bool isLoading)
        {
            Login.Interactable = !isLoading;
            Login.Icon.Art = isLoading ? "icons/loading" : "icons/login";
            if (isLoading)
                _circle.Play();
            else
                _circle.StopAnimation();
        }
    }
}
