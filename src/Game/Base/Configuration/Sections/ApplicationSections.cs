using Newtonsoft.Json;

namespace Oravine.Game.Base.Configuration.Sections;

/// <summary>Whether this version of the game must be updated.</summary>
public sealed class RootFieldsForceUpdate
{
    public bool ForceUpdate { get; set; }
}

/// <summary>The level at which the player is asked for a rating.</summary>
public sealed class RootFieldsRateUs
{
    [JsonProperty("rate_us_show_level")]
    public int RateUsShowLevel { get; set; }
}

/// <summary>Which optional buttons the settings show.</summary>
public sealed class RootFieldsSettingsCenter
{
    public bool CleanGameDataAvailable { get; set; }

    [JsonProperty("zendesk_support")]
    public bool ZendeskSupport { get; set; }
}

/// <summary>Seconds without a connection until the player is told.</summary>
public sealed class RootFieldsOnlineOnlyModeGameplayDefaults
{
    [JsonProperty("connectionLostPopUpDelay")]
    public int ConnectionLostPopUpDelay { get; set; }

    [JsonProperty("weakConnectionAlertDelay")]
    public int WeakConnectionAlertDelay { get; set; }
}
