using Oravine.Game.Events.Merge.Rules;
using Oravine.Game.Events.MergeGames.Data;

namespace Oravine.Game.Events.MergeGames.Producers;

/// <summary>The tiers by their places in the list; how many items a tap gives, each says itself.</summary>
public sealed class ProducerTierProvider(List<MainProducerTierData> tiers) : IProducerTierProvider
{
    public int TierCount => tiers.Count;

    public int GetItemsPerTap(int tierIndex) => tiers[tierIndex].ItemsPerTap;
}
