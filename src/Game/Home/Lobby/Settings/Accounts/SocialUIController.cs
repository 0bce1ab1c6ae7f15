/*
 * Builds the panel of accounts and switches between its looks. A caller sets the location with
 * Initialize, which the sign-in buttons read for their click reports, and picks the login or the
 * log-out look. Both go through Show, which hides all parts and then brings up either the classic
 * ones it was given or the token-based panel. The sign-in buttons call back here for the loading
 * bar and the log-out look, and the log-out question for the login look.
 */
using Oravine.Game.Base.Network;
using Oravine.Game.Base.Network.ClientConfiguration;
using Oravine.Game.Home.Social;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Widgets;

namespace Oravine.Game.Home.Lobby.Settings.Accounts;

/// <summary>The accounts of the classic settings: a button to sign in or one to sign out, or the panel of the token-based login in their place.</summary>
public sealed class SocialUIController : Component
{
    private readonly Label _signInText = new(Text.Of("SIGN_IN_TEXT")) { Style = Lettering.Plain(42), Color = Palette.Plum };
    private readonly Picture _loadingBar = new("icons/loading", "Signing in")
    {
        Size = new(80), Color = Palette.Lilac, Active = false, Content = [new LoadingCircle { PlaysOnEnable = true }],
    };

    private readonly AuthPanelView _newAuthPanelView;
    private readonly SmallButton _signOutButton;
    private ConfigurationService _configuration = null!;

    /// <param name="windowLocation">Where it stands, for the reports of the token-based login.</param>
    public SocialUIController(string windowLocation)
    {
        _newAuthPanelView = new(windowLocation);
        (FacebookButtonController, AppleButtonController) = (new(this), new(this));
        _signOutButton = new(Text.Of("LOG_OUT"), AskToSignOut, Tone.Calm) { Name = "Sign out", Size = new(820, 128) };
        Panel = new(20, "Social")
        {
            _signInText, FacebookButtonController.Button, AppleButtonController.Button, _signOutButton, _loadingBar, _newAuthPanelView.Panel, this,
        };
    }

    public Column Panel { get; }

    public FacebookButtonController FacebookButtonController { get; }

    /// <summary>Stays hidden on this platform.</summary>
    public AppleButtonController AppleButtonController { get; }

    public SettingsLocation SettingsPopupLocation { get; private set; }

    /// <summary>
    /// Without configuration data this is false, and the classic buttons are shown. It is read at
    /// each Show, so data that comes later has an effect only at the next switch of looks.
    /// </summary>
    private bool IsTokenBased => _configuration.ClientConfigData?.TokenBasedSocialLogin == true;

    [Inject]
    public void Inject(ConfigurationService configuration) => _configuration = configuration;

    public void Initialize(SettingsLocation location) => SettingsPopupLocation = location;

    /// <summary>
    /// Leaves the loading bar alone: that has its own switch, which a running sign-in turns off
    /// when it ends.
    /// </summary>
    public void DeactiveAll()
    {
        Panel.Active = _signInText.Active = _signOutButton.Active = false;
        FacebookButtonController.Button.Active = AppleButtonController.Button.Active = false;
        _newAuthPanelView.Deactivate();
    }

    /// <summary>The look for a player who is signed in.</summary>
    public void ActivateLogOutVisual() => Show(_signOutButton);

    /// <summary>
    /// Names only the Facebook button, so the Apple one stays as DeactiveAll left it.
    /// </summary>
    public void ActivateLoginVisual() => Show(_signInText, FacebookButtonController.Button);

    public void ActivateLoadingBar() => ShowLoading(true);

    public void DeactivateLoadingBar() => ShowLoading(false);

    /// <summary>
    /// The two always go opposite ways: the panel catches no taps while the bar is shown, and gets
    /// them back when it goes. Each ActivateLoadingBar thus needs its DeactivateLoadingBar.
    /// </summary>
    private void ShowLoading(bool isLoading) => (_loadingBar.Active, Panel.CatchesTaps) = (isLoading, !isLoading);

    /// <summary>
    /// With the token-based login the given parts are ignored and both looks come to the same, as
    /// that panel asks the auth service itself what to offer.
    /// </summary>
    private void Show(params Element[] classic)
    {
        DeactiveAll();
        Panel.Active = true;
        if (IsTokenBased)
            _newAuthPanelView.Activate();
        else
            Array.ForEach(classic, part => part.Active = true);
    }

    /// <summary>
    /// The Apple id is looked at first: if both ids are stored, the question names Apple. Without
    /// an Apple id it names Facebook, whether or not a Facebook id is there.
    /// </summary>
    private void AskToSignOut() => UIContainer.Instance!.ScreenManager.OpenScreen(
        "LogOutAreYouSurePopUp",
        new LogOutAreYouSurePopUpScreenArguments(string.IsNullOrEmpty(SocialLoginData.AppleId) ? AuthProviders.Facebook : AuthProviders.Apple, ActivateLoginVisual));
}
