/*
 * Keeps the selected and the highest unlocked multiplier of one event in its state, and works out
 * which item a boosted tap gives and what it costs. Initialize loads the configuration through
 * Update, which also repairs stored values that no longer fit, and then subscribes. A signal from
 * the player steps the selection on, and created items of the main chain can unlock more. Changes
 * go through SetMultiplier and SetUnlockedMultiplier, which store, announce and request a save.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Events.Merge.Model;
using Oravine.Game.Events.Merge.Rules;
using Oravine.Game.Events.MergeGames.Data;

namespace Oravine.Game.Events.MergeGames.PowerBoost;

/// <inheritdoc cref="IMergeGameMultiplierProvider"/>
/// <remarks>With m times the energy, an item comes log2(m) levels higher. Items of the main chain unlock the multipliers.</remarks>
/// <param name="unlockAllMultipliers">Whether the player may use them all from the beginning.</param>
public sealed class MergeGameMultiplierProvider(string eventId, IStateDataProvider stateDataProvider, bool unlockAllMultipliers) : IMergeGameMultiplierProvider
{
    private readonly Subscriptions _subscriptions = new();
    private Dictionary<string, List<ChainItemData>> _chains = [];
    private MultipliersData _multipliersData = new(new() { Multipliers = [] });

    public int SelectedMultiplier => stateDataProvider.MultiplierBalance.SelectedMultiplier;

    public int UnlockedMultiplier => stateDataProvider.MultiplierBalance.UnlockedMultiplier;

    public bool MultiplierEnabled => _multipliersData.MultiplierEnabled;

    public string SecondMultiplierUnlockItemId => _multipliersData.TryGetDataByIndex(1, out var second) ? second.ItemId ?? "" : "";

    public void Initialize(PowerBoostConfig powerBoostConfig, Dictionary<string, List<ChainItemData>> chains)
    {
        // Loaded before subscribing, so that no signal is handled with the empty chains and
        // multipliers.
        Update(powerBoostConfig, chains);
        _subscriptions
            .On(SignalBus.Get<MergeGameMultiplierSignal.SetNextMultiplier>(), eventId, SetNextMultiplier)
            .On(SignalBus.Get<MergeGameElementCreatedSignal>(), eventId, OnNewElementCreated);
    }

    public void Deinitialize() => _subscriptions.Clear();

    public void Update(PowerBoostConfig powerBoostConfig, Dictionary<string, List<ChainItemData>> chains)
    {
        (_multipliersData, _chains) = (new(powerBoostConfig), chains);
        ValidateCurrentMultiplierData();
    }

    public void SetMaxMultiplier(int energyAmount)
    {
        // The energy is the upper limit: with multipliers 1, 2 and 4, an amount of 3 selects 2.
        var highest = GetMaxSupportedMultiplier(energyAmount);
        if (highest != SelectedMultiplier)
            SetMultiplier(highest);
    }

    public (string ItemId, int Cost) GetMultipliedItemData(string itemId)
    {
        if (!MultiplierEnabled || TryGetChainData(itemId) is not { } chain)
            return (itemId, MergeChainLiveOpConst.Multiplier.DefaultMultiplier);

        // Multiplier 4 gives 2 levels and 1 gives none; others round down. Max keeps a stored zero
        // or negative number from becoming a huge unsigned one.
        var levels = BitOperations.Log2((uint)Math.Max(SelectedMultiplier, 1));
        var place = chain.FindIndex(item => item.ItemId == itemId);
        // The two ways differ when indexes have gaps. With indexes 1, 2, 4 and one level up from
        // 2, counting places finds the item with index 4, while counting indexes looks for 3 and
        // finds nothing.
        var target = unlockAllMultipliers ? chain.ElementAtOrDefault(place + levels) : chain.Find(item => item.Index == chain[place].Index + levels);

        // A boost that would lead out of the chain neither raises the item nor costs more.
        return target?.ItemId is { } raised ? (raised, SelectedMultiplier) : (itemId, MergeChainLiveOpConst.Multiplier.DefaultMultiplier);
    }

    public void SetMultiplier(int multiplier)
    {
        // Stored before the signal, so that listeners who read SelectedMultiplier get the new
        // value.
        stateDataProvider.MultiplierBalance.SelectedMultiplier = multiplier;
        SignalBus.Get<MergeGameMultiplierSignal.MultiplierChanged>().Invoke(eventId, multiplier);
        Save();
    }

    public void SetUnlockedMultiplier(int multiplier)
    {
        stateDataProvider.MultiplierBalance.UnlockedMultiplier = multiplier;
        Save();
        SignalBus.Get<MergeGameMultiplierSignal.MultiplierUnlocked>().Invoke(eventId, multiplier);
    }

    /// <summary>Behind the highest unlocked one the first comes again.</summary>
    public void SetNextMultiplier()
    {
        if (!MultiplierEnabled || !_multipliersData.TryGetIndexByMultiplier(SelectedMultiplier, out var selected))
            return;
        _multipliersData.TryGetIndexByMultiplier(UnlockedMultiplier, out var unlocked);
        // With 1, 2 and 4 configured and 2 unlocked, the choice goes 1, 2, 1. If only the first is
        // unlocked, next equals selected and nothing is sent.
        var next = selected < unlocked ? selected + 1 : 0;
        if (next != selected)
            SetMultiplier(_multipliersData.Multipliers[next].Multiplier);
    }

    /// <summary>
    /// The appended default is the result when no configured value fits, and keeps Max from
    /// throwing on an empty sequence.
    /// </summary>
    public int GetMaxSupportedMultiplier(int multiplier) => _multipliersData.Multipliers
        .Select(config => config.Multiplier).Where(value => value <= multiplier).Append(MergeChainLiveOpConst.Multiplier.DefaultMultiplier).Max();

    public List<ChainItemData>? TryGetChainData(string? itemId) => _chains.Values.FirstOrDefault(chain => chain.Exists(item => item.ItemId == itemId));

    /// <summary>
    /// Without a match, FirstOrDefault gives a default pair, whose key is null.
    /// </summary>
    public string? TryGetChainId(string? itemId) => _chains.FirstOrDefault(chain => chain.Value.Exists(item => item.ItemId == itemId)).Key;

    /// <summary>The main chain is that of the first multiplier's item.</summary>
    public bool IsItemPartOfMainChain(string? itemId) =>
        _multipliersData.TryGetDataByIndex(0, out var first) && TryGetChainId(first.ItemId) is { } mainChain && mainChain == TryGetChainId(itemId);

    public void OnNewElementCreated(MergeGameEntity element)
    {
        if (!MultiplierEnabled || unlockAllMultipliers || !element.hasId || !element.hasItemId || !IsItemPartOfMainChain(element.itemId.Id))
            return;

        // Neither lookup can be null here, since the main chain check has just found the item in a
        // chain.
        var level = TryGetChainData(element.itemId.Id)!.Find(item => item.ItemId == element.itemId.Id)!.Index;
        // An item no higher than the level of the present unlock brings nothing new.
        if (!_multipliersData.TryGetDataByMultiplier(UnlockedMultiplier, out var best) || best.UnlockLevel >= level)
            return;
        foreach (var config in _multipliersData.Multipliers)
        {
            // Keeps the highest unlock level that the item reaches, so steps can be skipped: with
            // 1, 2 and 4 unlocked at levels 1, 5 and 8, an item of level 8 leads from 1 straight
            // to 4. On equal levels the later entry wins.
            if (config.UnlockLevel <= level && config.UnlockLevel >= best.UnlockLevel)
                best = config;
        }

        if (best.Multiplier != UnlockedMultiplier)
            SetUnlockedMultiplier(best.Multiplier);
    }

    private void ValidateCurrentMultiplierData()
    {
        // No configured value exceeds int.MaxValue, so this takes the largest.
        if (unlockAllMultipliers)
            SetUnlockedMultiplier(GetMaxSupportedMultiplier(int.MaxValue));
        if (!_multipliersData.TryGetIndexByMultiplier(SelectedMultiplier, out _))
            SetMultiplier(MergeChainLiveOpConst.Multiplier.DefaultMultiplier);
        // Falls to the nearest configured value below: a stored 4 becomes 3 when 1, 3 and 5 are
        // configured.
        if (!_multipliersData.TryGetIndexByMultiplier(UnlockedMultiplier, out _))
            SetUnlockedMultiplier(GetMaxSupportedMultiplier(UnlockedMultiplier));
    }

    private void Save() => SignalBus.Get<SaveMergeEngineSnapshotSignal>().Invoke(eventId);
}
