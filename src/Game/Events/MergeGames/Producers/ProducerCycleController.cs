using Oravine.Game.Base.Foundation;
using Oravine.Game.Events.Merge.Rules;
using Oravine.Game.Events.MergeGames.Data;

namespace Oravine.Game.Events.MergeGames.Producers;

/// <summary>
/// Deals the main producer's items from a shuffled deck for each tier, and adds a bonus now and then: one of once in n taps
/// comes with a chance of 1/n, and with the n-th tap at the latest. All bonuses share one count.
/// </summary>
/// <param name="nextBonusRoll">Gives numbers from 0 to below 1.</param>
public sealed class ProducerCycleController(ILogger logger, Func<double>? nextBonusRoll = null) : IProducerCycleProvider
{
    private readonly Func<double> _nextBonusRoll = nextBonusRoll ?? (() => Dice.Float());
    private readonly List<string> _preparedBonusItems = [];
    private List<MainProducerTierData> _config = [];
    private int _tierIndex;
    private List<string> _deck = [];
    private int _deckIndex;
    private int _tapsCount;
    private int? _lastUsedMultiplier;

    public void Initialize(List<MainProducerTierData> config, ProducerCycleState state)
    {
        _config = config;
        _tierIndex = Clamp(state.TierIndex);
        _lastUsedMultiplier = state.LastUsedMultiplier;
        _tapsCount = _lastUsedMultiplier == null ? 0 : state.TapsCount;
        if (state.Deck is { } deck && state.DeckIndex >= 0 && state.DeckIndex < deck.Count)
            (_deck, _deckIndex) = ([.. deck], state.DeckIndex);
        else
            DrawNewDeck();
    }

    public void SaveState(ProducerCycleState state)
    {
        (state.Deck, state.DeckIndex) = ([.. _deck], _deckIndex);
        (state.TapsCount, state.LastUsedMultiplier, state.TierIndex) = (_tapsCount, _lastUsedMultiplier, _tierIndex);
    }

    public string? GetNextMainItemId(int tierIndex)
    {
        SyncTier(tierIndex);
        if (_deck.Count == 0)
        {
            logger.Error("ProducerCycleController: deck is empty, cannot get next item.", MergeChainLiveOpConst.Tag);
            return null;
        }

        var itemId = _deck[_deckIndex++];
        if (_deckIndex == _deck.Count)
            DrawNewDeck();
        return itemId;
    }

    public IReadOnlyList<string> GetBonusItemIdsForTap(int tierIndex, int multiplier)
    {
        _preparedBonusItems.Clear();
        var tap = GetNextTapCount(multiplier);
        foreach (var bonus in _config[Clamp(tierIndex)].BonusItems ?? [])
        {
            if (bonus.NumOfTaps >= 1 && (tap >= bonus.NumOfTaps || _nextBonusRoll() < 1.0 / bonus.NumOfTaps))
                _preparedBonusItems.Add(bonus.ItemId!);
        }

        return _preparedBonusItems;
    }

    public void CommitSuccessfulTap(int tierIndex, int multiplier)
    {
        var tap = GetNextTapCount(multiplier);
        SyncTier(tierIndex);
        _tapsCount = _preparedBonusItems.Count > 0 ? 0 : tap;
        _lastUsedMultiplier = multiplier;
    }

    /// <summary>The most that the coming tap can bring besides.</summary>
    public int GetBonusItemCountForNextTap(int tierIndex) => _config[Clamp(tierIndex)].BonusItems?.Count(bonus => bonus.NumOfTaps >= 1) ?? 0;

    /// <summary>Another multiplier begins the count anew.</summary>
    public int GetNextTapCount(int multiplier) => _lastUsedMultiplier is { } last && last != multiplier ? 1 : _tapsCount + 1;

    public MainProducerTierData? GetCurrentTierConfig() => _config.ElementAtOrDefault(_tierIndex);

    public void DrawNewDeck() => (_deck, _deckIndex) = (Deck.Shuffle(GetCurrentTierConfig()?.MainItems), 0);

    /// <summary>A new tier drops what is left of the deck.</summary>
    public void SyncTier(int tierIndex)
    {
        if (Clamp(tierIndex) is var tier && tier == _tierIndex)
            return;
        _tierIndex = tier;
        DrawNewDeck();
    }

    private int Clamp(int tierIndex) => Math.Clamp(tierIndex, 0, _config.Count - 1);
}
