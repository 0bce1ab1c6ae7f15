using Newtonsoft.Json;
using Oravine.Game.Play.LevelEnd;

namespace Oravine.Game.Base.Configuration.Sticky;

public sealed partial class GameConfig
{
    [JsonProperty("calendricFortunePathEvents")]
    public List<CalendricWinStreakEvent>? CalendricWinStreakEvents { get; set; }
}
