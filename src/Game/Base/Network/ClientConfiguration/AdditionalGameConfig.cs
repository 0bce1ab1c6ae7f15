using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards;

namespace Oravine.Game.Base.Network.ClientConfiguration;

/// <summary>The part of the configuration that comes over the socket.</summary>
public sealed class AdditionalGameConfig
{
    public List<ContentPackRewards>? ContentPacksRewards { get; set; }
}

/// <summary>What the player gets for all levels of the pack with this name.</summary>
public sealed class ContentPackRewards
{
    public int Index { get; set; }

    public string? Name { get; set; }

    public GenericRewardsData? Rewards { get; set; }
}

/// <summary>Gives the additional configuration; none before it has arrived.</summary>
public interface IAdditionalConfigurationResolver
{
    AdditionalGameConfig? AdditionalGameConfig { get; }
}

/// <summary>The additional configuration has arrived, or was restored for offline play.</summary>
public sealed class AdditionalConfigReceivedSignal : Signal;
