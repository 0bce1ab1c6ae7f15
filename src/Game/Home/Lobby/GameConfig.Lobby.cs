/*
 * Adds the lobby's sections to the game's configuration as nullable properties, so readers must
 * handle an absent one; three are remote documents, and the backgrounds are bound to a JSON key.
 */
using Newtonsoft.Json;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Home.Lobby;

namespace Oravine.Game.Base.Configuration;

public sealed partial class GameConfig
{
    [RemoteDocument]
    public LobbyAnimationConfigDataModel? LobbyAnimationConfigDataModel { get; set; }

    [RemoteDocument]
    public LobbyNotificationsConfigDataModel? LobbyNotificationsConfigData { get; set; }

    [RemoteDocument]
    public WelcomeBackConfigDataModel? WelcomeBackConfigDataModel { get; set; }

    [JsonProperty("viBackgroundsConfig")]
    public ViBackgroundsConfigData? ViBackgroundsConfig { get; set; }
}
