/*
 * Adds the calendric win streak events to GameConfig, null when the JSON lacks them.
 */
using Newtonsoft.Json;
using Oravine.Game.Play.WinStreak.Calendric;

namespace Oravine.Game.Base.Configuration.Sticky;

public sealed partial class GameConfig
{
    [JsonProperty("calendricFortunePathEvents")]
    public List<CalendricWinStreakEvent>? CalendricWinStreakEvents { get; set; }
}
