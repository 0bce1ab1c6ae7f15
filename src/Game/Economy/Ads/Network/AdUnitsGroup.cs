namespace Oravine.Game.Economy.Ads.Network;

/// <summary>The ad units of one format.</summary>
public sealed class AdUnitsGroup
{
    public string? ConfigurationName { get; set; }

    public List<AdUnitConfig>? Data { get; set; }
}

/// <summary>One ad unit.</summary>
public sealed class AdUnitConfig
{
    /// <summary>Its id at the ad network.</summary>
    public string? Value { get; set; }

    /// <summary>Seconds for which it may load.</summary>
    public int TimeOut { get; set; }

    /// <summary>The lowest is tried first.</summary>
    public int Priority { get; set; }

    public string? Name { get; set; }
}
