using Newtonsoft.Json;

namespace Oravine.Game.Base.Configuration.Sections;

/// <summary>After how many levels the daily puzzle opens.</summary>
public sealed class RootFieldsDailyPuzzle
{
    public int DailyQuestUnlockAfter { get; set; }
}

/// <summary>Whether the league's crowns are multiplied.</summary>
public sealed class RootFieldsEventsQiroMasters
{
    public bool IsCrownMultiplierActive { get; set; }
}

/// <summary>Whether the streak quest follows the calendar.</summary>
public sealed class RootFieldsFeatureTogglesCalendaricGae
{
    public bool CalendricGoldenTileEnabled { get; set; }
}

/// <summary>Whether the league opens without finished rooms.</summary>
public sealed class QiroMasterRemovalRoomCompleteEnabled
{
    [JsonProperty("QiroMasterRemovalRoomCompleteEnabled")]
    public bool Enabled { get; set; }
}

/// <summary>Whether the player's lotus balance is corrected.</summary>
public sealed class LotusCorrectionEnabled
{
    [JsonProperty("LotusCorrectionEnabled")]
    public bool Enabled { get; set; }
}
