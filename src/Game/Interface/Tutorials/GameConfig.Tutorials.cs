using Newtonsoft.Json;
using Oravine.Game.Interface.Tutorials;

namespace Oravine.Game.Base.Configuration;

public sealed partial class GameConfig
{
    [JsonProperty("tutorials")]
    public RootFieldsTutorials? Tutorials { get; set; }
}
