using Newtonsoft.Json;

namespace Oravine.Game.Base.PlayerData.Currencies.Refill;

/// <summary>How a currency refills, as its event says it.</summary>
public sealed class RefillTimerConfig
{
    [JsonProperty("amount")] public int Amount;
    [JsonProperty("configurationName")] public string? ConfigurationName;

    /// <summary>With so much or more nothing refills.</summary>
    [JsonProperty("maxCapacity")] public int MaxCapacity;

    /// <summary>Seconds between two refills.</summary>
    [JsonProperty("timeInterval")] public int TimeInterval;

    [JsonProperty("strategy")] public RefillTimerStrategy Strategy;
}

/// <summary>How much a refill brings. Stored by number.</summary>
public enum RefillTimerStrategy
{
    /// <summary>No more than there is room for.</summary>
    MaxCapacity = 0,

    /// <summary>Always all of it, while there is any room.</summary>
    FixedAmount = 1,
}
