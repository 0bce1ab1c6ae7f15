/*
 * Answers the engine's questions about energy, multiplier, tiers, bonuses and the second producer
 * from the stored state and the document. The engine gets this host as its provider, so these
 * methods are called from the engine's side during a tap. Queries leave the state alone;
 * TryUseCurrency, CommitSuccessfulTap, OnItemProduced and Feed change it.
 */
using Oravine.Game.Events.Merge.Model;
using Oravine.Game.Events.Merge.Rules;

namespace Oravine.Harness.Merge;

/// <content>What the board asks of the game around it.</content>
public sealed partial class MergeBoardHost
    : IMergeGameEngineCurrencyController, IMultiplierProvider, IProducerTierProvider, IProducerCycleProvider, ISecondaryProducerProvider
{
    private const int TapsBetweenBonuses = 5;

    /// <summary>
    /// Must stay in rising order from 1, each twice the one before: the search for the highest
    /// affordable one and the doubling both count on it.
    /// </summary>
    private static readonly int[] Multipliers = [1, 2, 4, 8];

    public int CurrencyAmount => _state.Energy;

    public int SelectedMultiplier => _state.Multiplier;

    public int TierCount => _document.ItemsPerTap.Count;

    public bool IsActive => _state.SecondaryTaps > 0;

    public string? FeedItemId => _document.SecondaryProducer?.FeedItemId;

    public bool TryUseCurrency(int useAmount)
    {
        if (_state.Energy < useAmount)
            return false;
        _state.Energy -= useAmount;
        return true;
    }

    public void SetMaxMultiplier(int energyAmount)
    {
        // Takes the highest multiplier that the energy covers: 5 gives 4, 100 gives 8, and 0 falls
        // back to 1.
        _state.Multiplier = Multipliers.LastOrDefault(multiplier => multiplier <= energyAmount, 1);
        Changed?.Invoke();
    }

    /// <summary>Twice the price, one step up the chain.</summary>
    public (string ItemId, int Cost) GetMultipliedItemData(string itemId)
    {
        // Each doubling is one step up the chain, so x4 goes up two steps and x1 none. At the end
        // of the chain the item stays as it is, but the cost is still the full multiplier.
        for (var factor = 1; factor < _state.Multiplier && Controller.ChainDataProvider.TryGetNextItemInChain(itemId, out var next); factor *= 2)
            itemId = next;
        return (itemId, _state.Multiplier);
    }

    public int GetItemsPerTap(int tierIndex) => _document.ItemsPerTap[tierIndex];

    public string? GetNextMainItemId(int tierIndex) => null;

    public IReadOnlyList<string> GetBonusItemIdsForTap(int tierIndex, int multiplier)
    {
        // The tap in progress is not counted yet, hence the + 1. With 4 taps stored, this is the
        // fifth: round 1, rest 0, first bonus item. The tenth brings the second, and the list
        // starts over at its end.
        var (round, rest) = Math.DivRem(_state.ProducerTaps + 1, TapsBetweenBonuses);
        return rest == 0 && _document.BonusItemIds.Count > 0 ? [_document.BonusItemIds[(round - 1) % _document.BonusItemIds.Count]] : [];
    }

    public void CommitSuccessfulTap(int tierIndex, int multiplier) => _state.ProducerTaps++;

    public void OnTapped()
    {
    }

    public string? GetRewardItemIdForTap() =>
        _document.SecondaryProducer is { ItemIds: var items } ? items[_state.SecondaryTaps % items.Count] : null;

    public void OnItemProduced() => _state.SecondaryTaps--;

    public void OnFeedItemConsumeBlocked()
    {
    }

    private void Feed(MergeGameEntity item, ProducerConsumptionTarget target)
    {
        if (target == ProducerConsumptionTarget.SecondaryProducer)
            _state.SecondaryTaps += _document.SecondaryProducer!.TapsPerFeed;
    }
}
