/*
 * Adds two remote documents to the configuration; each is null until a value is set.
 */
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Base.Configuration;

public sealed partial class GameConfig
{
    [RemoteDocument]
    public BackToLobbyDataModelConfig? BackToLobbyDataModelConfig { get; set; }

    [RemoteDocument]
    public LevelBasedEconomyDataModel? LevelBasedEconomyDataModel { get; set; }
}
