using Newtonsoft.Json;
using Oravine.Game.Teams.Service;

namespace Oravine.Game.Base.Configuration;

public sealed partial class GameConfig
{
    [JsonProperty("teamconfig")]
    public TeamConfigData? TeamConfig { get; set; }
}
