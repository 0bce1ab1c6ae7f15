/*
 * Keeps each producer's tier index and items per tap in step with the tier provider. Initialize
 * fits the tiers to the table, and Execute raises the first producer that has a tier once for each
 * upgrade collected in this pass, up to the last tier.
 */
using Oravine.Game.Events.Merge.Model;
using static Oravine.Game.Events.Merge.Model.MergeGameMatcher;

namespace Oravine.Game.Events.Merge.Rules.Systems;

/// <summary>Gives producers their tier, and raises the first one's with each collected upgrade.</summary>
public sealed class ProducerTierSystem(MergeGameContext context, IMergeGameEngineActions actions, IProducerTierProvider tiers) : MergeGameSystem
{
    private readonly MergeGameGroup _producers = context.GetGroup(Produce.NoneOf(Destroyed));
    /// <summary>
    /// Destroyed is not excluded, because CollectResourcesSystem destroys an upgrade as it marks it
    /// collected. InputResetSystem removes DoubleClicked in Cleanup, so each upgrade counts in one
    /// pass only.
    /// </summary>
    private readonly MergeGameGroup _collectedUpgrades = context.GetGroup(AllOf(UpgradeItem, Collected, DoubleClicked).NoneOf(SecondaryProducerOrigin));

    public override void Initialize()
    {
        // Without tiers the upper bound below would be -1, and Math.Clamp throws when it lies
        // under the lower one.
        if (tiers.TierCount <= 0)
            return;

        foreach (var producer in _producers.GetEntitiesList())
        {
            var tier = producer.hasProducerTier ? producer.producerTier.TierIndex : 0;
            // A stored tier of 5 in a table of 3 becomes 2. The items per tap are read afresh even
            // if the tier stays.
            SetTier(producer, Math.Clamp(tier, 0, tiers.TierCount - 1));
        }
    }

    public override void Execute()
    {
        if (_collectedUpgrades.Count == 0 || _producers.GetFirstElement(entity => entity.hasProducerTier) is not { } producer)
            return;

        // With 3 tiers and a producer at index 1, two upgrades raise it once, to 2, and the second
        // has no effect.
        for (var upgrade = 0; upgrade < _collectedUpgrades.Count && producer.producerTier.TierIndex + 1 < tiers.TierCount; upgrade++)
        {
            SetTier(producer, producer.producerTier.TierIndex + 1);
            actions.ProducerTierChanged?.Invoke(producer, producer.producerTier.TierIndex);
        }
    }

    private void SetTier(MergeGameEntity producer, int tier) => producer.ReplaceProducerTier(tiers.GetItemsPerTap(tier), tier);
}
