/*
 * Registers the lobby's configuration documents, each with a number, a name, a source for its
 * initial model and an initializer. The welcome-back document is registered in AddKeys and again
 * in AddResolved, so its InitializeConfig is handed over in both.
 */
using Oravine.Game.Base.Configuration.Steps;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Home.Lobby;

internal sealed class LobbyConfigurationSteps : IConfigurationSteps
{
    public void AddKeys(KeySteps keys)
    {
        keys.Document(29, "LobbyNotificationsConfigData", LobbyNotificationsConfigData.GetInitialModel, LobbyNotificationsConfigData.InitializeConfig);
        keys.Document(63, "WelcomeBackConfigDataModel", WelcomeBackConfigData.GetInitialModel, WelcomeBackConfigData.InitializeConfig);
        keys.Document(70, "LobbyAnimationConfigDataModel", LobbyAnimationConfigData.GetInitialModel, LobbyAnimationConfigData.InitializeConfig);
    }

    public void AddResolved(SectionSteps sections) =>
        sections.Whole<WelcomeBackConfigDataModel>(31, "WelcomeBackConfigDataModel", WelcomeBackConfigData.InitializeConfig);
}
