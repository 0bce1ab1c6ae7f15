namespace Oravine.Game.Home.Lobby.Settings.Accounts;

/// <summary>A card for a welcome screen that offers to sign in. It goes as soon as the player takes the offer.</summary>
public sealed class FacebookConnectPopup(SocialUIController socialController, Element popupHolder) : Component
{
    public const string Template = "Popups/FacebookConnect";

    protected override void OnStart()
    {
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
