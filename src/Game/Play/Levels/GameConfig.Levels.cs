/*
 * Adds two level lists, both marked as remote documents, and the content packs to the game's
 * configuration; each may be null, so readers must check.
 */
using Newtonsoft.Json;
using Oravine.Game.Base.Network.ClientConfiguration;
using Oravine.Game.Play.Levels.ContentBlocks;

namespace Oravine.Game.Base.Configuration;

public sealed partial class GameConfig
{
    [RemoteDocument]
    public UniqTileCountLevelModel[]? FullRandomLevels { get; set; }

    [RemoteDocument]
    public UniqTileCountLevelModel[]? SecondFullRandomLevels { get; set; }

    [JsonProperty("contentPacks")]
    public List<CollectionScreenContentPackData>? ContentPacks { get; set; }
}
