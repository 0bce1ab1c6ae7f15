/*
 * Adds two optional card-album entries to the game configuration, each null when the JSON omits
 * it.
 */
using Newtonsoft.Json;
using Oravine.Game.Teams.CardAlbums;

namespace Oravine.Game.Base.Configuration;

public sealed partial class GameConfig
{
    [JsonProperty("unlockLevels")]
    public Dictionary<string, int>? UnlockLevels { get; set; }

    [JsonProperty("cardsTrading")]
    public CardsTradingConfig? CardsTrading { get; set; }
}
