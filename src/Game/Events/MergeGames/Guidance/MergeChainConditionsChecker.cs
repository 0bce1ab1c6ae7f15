using System.Diagnostics.CodeAnalysis;
using Oravine.Game.Events.Merge.Model;
using Oravine.Game.Events.Merge.Rules;
using Oravine.Game.Events.Merge.Tutorials;
using Oravine.Game.Events.MergeGames.Producers;

namespace Oravine.Game.Events.MergeGames.Guidance;

/// <summary>Finds what the player could do on a board, for hints and lessons.</summary>
public sealed class MergeChainConditionsChecker(
    IMergeGameQuery query, IMergeController mergeController, IProducerTierProvider? tiers, ISecondaryProducerProvider? secondaryProducer, IPositionProvider positions,
    IMergeGameEngineCurrencyController currency, IMultiplierProvider multiplier, IMergeGameEngineConfig config, IMergeGameQueueController? queue,
    ProducerCycleController? cycle) : IMergeChainTutorialConditions
{
    public bool CanUpgradeProducer() =>
        tiers != null && query.GetProducerEntities(producer => producer.hasProducerTier).FirstOrDefault() is { } upgraded && upgraded.producerTier.TierIndex + 1 < tiers.TierCount;

    public bool TryGetProducerUpgradeItem([NotNullWhen(true)] out object? item) =>
        (item = CanUpgradeProducer() ? query.GetAllItemsEntities(IsUpgradeItem).FirstOrDefault() : null) != null;

    public bool IsProducerUpgradeItemAvailable(int entityId) => CanUpgradeProducer() && query.GetItemEntityByEntityId(entityId) is { } item && IsUpgradeItem(item);

    public bool CanActivateSecondaryProducer() => secondaryProducer is { IsActive: false, FeedItemId.Length: > 0 };

    public bool TryGetSecondaryProducerActivator([NotNullWhen(true)] out object? item) =>
        (item = CanActivateSecondaryProducer() ? query.GetAllItemsEntities(IsActivator).FirstOrDefault() : null) != null;

    public bool IsSecondaryProducerActivatorAvailable(int entityId) =>
        CanActivateSecondaryProducer() && query.GetItemEntityByEntityId(entityId) is { } item && IsActivator(item);

    public bool CanUseSecondaryProducer() =>
        secondaryProducer is { IsActive: true } && positions.TryGetFirstPosition(default, PositionProviderStrategyType.TopLeftFill, out _, query.IsEmptyCell);

    public bool CanMerge(int firstEntityId, int secondEntityId) =>
        query.GetItemEntityByEntityId(firstEntityId) is { } first && query.GetItemEntityByEntityId(secondEntityId) is { } second && CanMerge(first, second);

    public bool TryGetMergePair([NotNullWhen(true)] out MergeGameEntity? first, [NotNullWhen(true)] out MergeGameEntity? second)
    {
        var items = query.GetAllItemsEntities();
        foreach (var source in items)
        {
            if (IsAvailable(source) && items.Find(target => CanMerge(source, target)) is { } partner)
            {
                (first, second) = (source, partner);
                return true;
            }
        }

        (first, second) = (null, null);
        return false;
    }

    public bool CanUseMainProducer() => query.GetProducerEntities(producer => producer is { hasPosition: true, produce.Items.Count: > 0 }).Exists(HasEnergyAndRoom);

    private static bool IsAvailable(MergeGameEntity item) => MergeGameItemAvailability.IsAvailable(item) && item.hasPosition;

    private static bool IsUpgradeItem(MergeGameEntity item) =>
        IsAvailable(item) && item is { isUpgradeItem: true, isCollectable: true, isResource: true, isSecondaryProducerOrigin: false };

    // What is chained can be merged with, but not what lies in a box.
    private static bool IsMergeTarget(MergeGameEntity item) =>
        item is { isOnBoard: true, isDestroyed: false, isCollected: false, isCovered: false, isUnavailable: false, hasPosition: true, hasLock: true, @lock.Type: CellType.Free or CellType.Locked };

    private bool IsActivator(MergeGameEntity item) =>
        IsAvailable(item) && item is { isCollectable: true, isResource: true, hasItemId: true } && item.itemId.Id == secondaryProducer?.FeedItemId;

    private bool CanMerge(MergeGameEntity source, MergeGameEntity target) =>
        source != target && IsAvailable(source) && IsMergeTarget(target) && source is { hasItemId: true, hasMerge: true } && target is { hasItemId: true, hasMerge: true }
        && mergeController.CanMerge(source, target);

    private bool HasEnergyAndRoom(MergeGameEntity producer)
    {
        if (currency.CurrencyAmount < multiplier.GetMultipliedItemData(producer.produce.Items[0].ItemId!).Cost)
            return false;
        var (itemsPerTap, bonuses) = producer.hasProducerTier
            ? (producer.producerTier.ItemsPerTap, cycle?.GetBonusItemCountForNextTap(producer.producerTier.TierIndex) ?? 0)
            : (1, 0);
        var needed = queue is { IsActive: true } ? 1 : itemsPerTap * (1 + bonuses);
        return positions.GetPositions(producer.position.Position, config.ProduceStrategy, query.IsEmptyCell).Count >= needed;
    }
}
