using Newtonsoft.Json;
using Oravine.Game.Base.Configuration.Sections;
using Oravine.Game.Base.Network.ClientConfiguration;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Events.DailyPuzzle;

namespace Oravine.Game.Base.Configuration;

public sealed partial class GameConfig
{
    [RemoteDocument]
    public DailyDataModelConfig? DailyDataModelConfig { get; set; }

    [RemoteDocument]
    public MonthlyQuestModel? NewMonthlyQuests { get; set; }

    public NewMonthlyQuestsV2Model? NewMonthlyQuestsV2 { get; set; }

    [JsonProperty("gameplayConfig_blueHearts")]
    public RootFieldsBlueHearts? GameplayConfigBlueHeart { get; set; }

    [JsonProperty("dailyPuzzleSettings")]
    public DailyPuzzleSettings? DailyPuzzleSettings { get; set; }
}
