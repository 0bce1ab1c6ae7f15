namespace Oravine.Game.Home.Lobby.Settings.Accounts;

/// <summary>A card for a welcome screen that offers to sign in to who is not. It goes as soon as the player takes the offer.</summary>
public sealed class FacebookConnectPopup(SocialUIController socialController, Element popupHolder) : Component
{
    public const string Template = "Popups/FacebookConnect";

    private IGameSettingsService _settings = null!;

    [Inject]
    public void Inject(IGameSettingsService settings) => _settings = settings;

    protected override void OnStart()
    {
        popupHolder.Active = _settings is { IsSocialLoginEnabled: true, IsUserAlreadyLoggedIn: false };
        // The sign-in itself is the buttons' own affair.
        foreach (var button in socialController.Panel.GetAllBelow<Button>(inactive: true))
            button.Clicked += () => popupHolder.Active = false;
        socialController.Initialize(SettingsLocation.Lobby);
        socialController.ActivateLoginVisual();
    }

    [Template(Template)]
    private static SceneObject Build()
    {
        var social = new SocialUIController("welcome popup");
        var holder = new Plate(Moulds.OutlinedCard, "Holder") { Size = new(920, 440), Content = [social.Panel] };
        return new Slot("Connect") { Inset = default, Content = [holder, new FacebookConnectPopup(social, holder)] };
    }
}
