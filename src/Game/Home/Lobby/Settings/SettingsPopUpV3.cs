using Oravine.Game.Interface.Screens;

namespace Oravine.Game.Home.Lobby.Settings;

/// <summary>The settings behind the menu, which has the profile, friends and accounts itself.</summary>
public sealed class SettingsPopUpV3() : LobbySettingsPopUp("Menu")
{
    public const string Name = "SettingsPopUpV3";

    public override string GetName() => Name;

    public override void OnCloseButtonDown()
    {
        Tell("X");
        base.OnCloseButtonDown();
    }

    [Template(UIData.TemplateFolder + Name)]
    private static SceneObject Build() => new SettingsPopUpV3().Compose(above: [], below: []);
}
