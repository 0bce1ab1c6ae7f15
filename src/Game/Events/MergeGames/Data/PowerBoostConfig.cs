using System.Diagnostics.CodeAnalysis;
using System.Runtime.Serialization;
using Newtonsoft.Json;

namespace Oravine.Game.Events.MergeGames.Data;

/// <summary>How many times the energy a tap may take, for a higher item.</summary>
public sealed class PowerBoostConfig
{
    [JsonProperty("powerBoostEnabled")] public bool Enabled { get; set; }

    /// <summary>Null when the event says nothing of a power boost, which makes it invalid.</summary>
    [JsonProperty("multipliers")] public List<MultiplierConfig>? Multipliers { get; set; }

    [OnDeserialized]
    private void OnRead(StreamingContext context) => Multipliers ??= [new() { Multiplier = MergeChainLiveOpConst.Multiplier.DefaultMultiplier }];
}

public sealed class MultiplierConfig
{
    [JsonProperty("multiplier")] public int Multiplier { get; set; }

    /// <summary>The first item of the main chain at this level unlocks it.</summary>
    [JsonProperty("unlockLevel")] public int UnlockLevel { get; set; }

    /// <summary>That item, to be shown.</summary>
    [JsonProperty("itemId")] public string? ItemId { get; set; }
}

/// <summary>Finds the multipliers of an event. Two of the same value make it throw.</summary>
public sealed class MultipliersData
{
    private readonly PowerBoostConfig _config;
    private readonly Dictionary<int, int> _indexes;

    public MultipliersData(PowerBoostConfig powerBoostConfig)
    {
        _config = powerBoostConfig;
        _indexes = Multipliers.Index().ToDictionary(entry => entry.Item.Multiplier, entry => entry.Index);
    }

    public List<MultiplierConfig> Multipliers => _config.Multipliers!;

    public int MultipliersCount => Multipliers.Count;

    public bool MultiplierEnabled => _config.Enabled;

    public bool TryGetIndexByMultiplier(int multiplier, out int index) => _indexes.TryGetValue(multiplier, out index);

    public bool TryGetDataByIndex(int index, [NotNullWhen(true)] out MultiplierConfig? config) => (config = Multipliers.ElementAtOrDefault(index)) != null;

    public bool TryGetDataByMultiplier(int multiplier, [NotNullWhen(true)] out MultiplierConfig? config)
    {
        config = _indexes.TryGetValue(multiplier, out var index) ? Multipliers[index] : null;
        return config != null;
    }
}
