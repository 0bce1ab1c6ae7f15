using Newtonsoft.Json;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Base.Configuration;

public sealed partial class GameConfig
{
    [RemoteDocument]
    public InGameExperienceConfigDataModel? InGameExperienceConfigDataModel { get; set; }

    [RemoteDocument]
    public LevelDifficultyConfigDataModel? LevelDifficultyConfigDataModel { get; set; }

    [JsonProperty("improveLevelChest")]
    public RootFieldsImprovedLevelChestConfig? ImprovedLevelChestConfig { get; set; }

    [JsonProperty("viGameplayGameSettings")]
    public GumbrookGameSettingsConfig? GumbrookGameSettings { get; set; }
}
