/*
 * Decides whether one item may be merged onto another, what comes out, and which partner on the
 * board an item could take. CanMerge is the gate: CanTakePart filters both items, the merge type
 * compares their ids, and GetMergeResult must lead to a defined item. TryGetRandomItemToMerge puts
 * the items that the query offers through the same gate.
 */
using System.Diagnostics.CodeAnalysis;
using Oravine.Game.Events.Merge.Model;

namespace Oravine.Game.Events.Merge.Rules;

/// <inheritdoc cref="IMergeController"/>
public sealed class MergeController(
    IChainDataProvider chainDataProvider, IItemDataProvider itemDataProvider, IMergeGameQuery query, ISecondaryProducerProvider? secondaryProducerProvider)
    : IMergeController
{
    public bool CanMerge(MergeGameEntity? item, MergeGameEntity? target)
    {
        // Both item ids are checked first because CanTakePart reads them.
        if (item is not { hasMerge: true, hasItemId: true } || target is not { hasItemId: true } || !CanTakePart(item) || !CanTakePart(target))
            return false;

        // Only the dragged side's merge type counts, so swapping the arguments can change the
        // answer.
        var fits = item.merge.MergeType switch
        {
            MergeType.Same => item.itemId.Id == target.itemId.Id,
            MergeType.SpecificItem => item.merge.SpecificMergeItemId == target.itemId.Id,
            _ => false,
        };
        return fits && itemDataProvider.TryGetBoardItemData(GetMergeResult(item, target)) != null;
    }

    public string? GetMergeResult(MergeGameEntity? item, MergeGameEntity? target) =>
        item is { hasItemId: true } && target != null && chainDataProvider.TryGetNextItemInChain(item.itemId.Id, out var next) ? next : null;

    public bool TryGetRandomItemToMerge(MergeGameEntity first, [NotNullWhen(true)] out MergeGameEntity? second)
    {
        // The id must be equal here even for SpecificItem, so a differing pair that CanMerge
        // accepts is not proposed.
        var partners = query.GetAllItemsEntities(item =>
            item.id.Id != first.id.Id && item.hasItemId && first.hasItemId && item.itemId.Id == first.itemId.Id
            && item is { hasLock: true, @lock.Type: CellType.Free or CellType.Locked } && CanMerge(first, item));
        second = partners.Count == 0 ? null : Dice.Pick(partners);
        return second != null;
    }

    private bool CanTakePart(MergeGameEntity item) =>
        !item.isUnavailable && !item.isUpgradeItem && !item.IsBox() && !chainDataProvider.IsMaxLevelItem(item.itemId.Id)
        && !(secondaryProducerProvider is { IsActive: true } producer && item.itemId.Id == producer.FeedItemId);
}
