/*
 * Gives the sticky game config its list of streak quest events, null when absent.
 */
using Newtonsoft.Json;
using Oravine.Game.Events.StreakQuest;

namespace Oravine.Game.Base.Configuration.Sticky;

public sealed partial class GameConfig
{
    [JsonProperty("improvedGae")]
    public List<ImprovedGoldenTileQuestEvent>? ImprovedGoldenTileQuestEvents { get; set; }
}
