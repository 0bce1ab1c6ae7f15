using Newtonsoft.Json;
using Oravine.Game.Base.Configuration.Sections;
using Oravine.Game.Events.StreakQuest;

namespace Oravine.Game.Base.Configuration;

public sealed partial class GameConfig
{
    [JsonProperty("multipliers")]
    public Dictionary<string, Dictionary<string, LevelDifficultyMultipliers?>?>? Multipliers { get; set; }

    [RemoteDocument]
    public CalendricGoldenTileConfigDataModel? CalendricGoldenTileConfigData { get; set; }

    [RemoteDocument]
    public GoldenTileQuestConfigDataModel? GoldenTileQuestConfigData { get; set; }
}
