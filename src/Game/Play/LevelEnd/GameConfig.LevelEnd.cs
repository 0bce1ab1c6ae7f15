using Newtonsoft.Json;
using Oravine.Game.Play.AreYouSure;
using Oravine.Game.Play.Winning.Unlocks;
using Oravine.Game.Play.WinStreak;

namespace Oravine.Game.Base.Configuration;

public sealed partial class GameConfig
{
    [RemoteDocument]
    public WinStreakConfigDataModel? WinStreakConfigData { get; set; }

    [JsonProperty("areYouSure")]
    public AreYouSureConfigData? AreYouSureConfigData { get; set; }

    [JsonProperty("levelCompleteFeatureUnlock")]
    public FeatureUnlockConfigData? LevelCompleteFeatureUnlock { get; set; }
}
