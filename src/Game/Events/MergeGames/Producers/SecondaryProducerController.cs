/*
 * Runs a producer that stays idle until its feed item is collected, and then hands out one
 * shuffled deck of rewards. The collected item reaches Activate, which draws the deck;
 * GetRewardItemIdForTap then reads the next id, and OnItemProduced moves past it, so reading alone
 * uses nothing up. With the last item the producer goes idle again. Deck, index and flags are
 * restored by Initialize and written back by SaveState; Deinitialize must follow Initialize to
 * release the engine events.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Events.Merge.Model;
using Oravine.Game.Events.Merge.Rules;
using Oravine.Game.Events.MergeGames.Data;

namespace Oravine.Game.Events.MergeGames.Producers;

/// <summary>A producer that waits for its feed item, and then gives a charge of items, one with each free tap.</summary>
public sealed class SecondaryProducerController(string eventId, IMergeGameEngineActions engineActions, ILogger logger) : ISecondaryProducerProvider
{
    private List<ProducerCycleItemData> _rewardItems = [];
    private List<string> _deck = [];
    /// <summary>
    /// Place of the next item to give: a deck of 5 with index 2 has given 2 and holds a charge of
    /// 3.
    /// </summary>
    private int _deckIndex;

    public bool IsActive { get; private set; }

    public string? FeedItemId { get; private set; }

    public int ChargeRemaining => Math.Max(_deck.Count - _deckIndex, 0);

    /// <summary>It was fed, and not yet tapped.</summary>
    public bool IsFirstTapPending { get; private set; }

    public void Initialize(MergeChainGameConfigData config, SecondaryProducerState? state)
    {
        (FeedItemId, _rewardItems) = (config.SecondaryProducerConfig.FeedItemId, config.SecondaryProducerConfig.RewardItems);
        // A saved deck counts only while its index points at an item left to give: index 3 in a
        // deck of 3 is spent, so the producer starts idle and empty. No signal tells of the
        // restored state.
        if (state is { IsActive: true, Deck: { } deck } && state.DeckIndex >= 0 && state.DeckIndex < deck.Count)
            (IsActive, _deck, _deckIndex, IsFirstTapPending) = (true, [.. deck], state.DeckIndex, state.IsFirstTapPending);
        else
            (IsActive, _deck, _deckIndex, IsFirstTapPending) = (false, [], 0, false);
        engineActions.ResourceEntityCollected += OnResourceEntityCollected;
        engineActions.SecondaryProducerBoardFull += OnBoardFull;
    }

    public void Deinitialize()
    {
        engineActions.ResourceEntityCollected -= OnResourceEntityCollected;
        engineActions.SecondaryProducerBoardFull -= OnBoardFull;
    }

    public void SaveState(SecondaryProducerState state) =>
        (state.IsActive, state.Deck, state.DeckIndex, state.IsFirstTapPending) = (IsActive, [.. _deck], _deckIndex, IsFirstTapPending);

    public string? GetRewardItemIdForTap()
    {
        if (ChargeRemaining > 0)
            return _deck[_deckIndex];
        Complain("cannot get next item");
        return null;
    }

    public void OnTapped()
    {
        if (!IsActive || !IsFirstTapPending)
            return;
        IsFirstTapPending = false;
        TellState();
    }

    public void OnItemProduced()
    {
        if (!IsActive)
            return;
        _deckIndex++;
        // The index has already moved here, so the last item ends the charge: 4 becoming 5 in a
        // deck of 5 leaves 0.
        IsActive = ChargeRemaining > 0;
        TellState();
    }

    public void OnFeedItemConsumeBlocked() => SignalBus.Get<SecondaryProducerFeedBlockedSignal>().Invoke(eventId);

    public void Activate()
    {
        // A charge in progress is kept: another feed item draws no new deck and sends just the
        // blocked signal.
        if (IsActive)
        {
            OnFeedItemConsumeBlocked();
            return;
        }

        DrawNewDeck();
        if (_deck.Count == 0)
        {
            // Active without a charge it would never end, and hold up the merging of its feed item.
            Complain("cannot be activated");
            return;
        }

        (IsActive, IsFirstTapPending) = (true, true);
        TellState();
    }

    public void ActivateForCheat() => Activate();

    public void DrawNewDeck() => (_deck, _deckIndex) = (Deck.Shuffle(_rewardItems), 0);

    private void OnResourceEntityCollected(MergeGameEntity element)
    {
        if (element.hasItemId && element.itemId.Id is { Length: > 0 } itemId && itemId == FeedItemId)
            Activate();
    }

    private void OnBoardFull() => SignalBus.Get<SecondaryProducerBoardFullSignal>().Invoke(eventId);

    private void TellState() => SignalBus.Get<SecondaryProducerStateChangedSignal>().Invoke(eventId, new(IsActive, ChargeRemaining, IsFirstTapPending));

    private void Complain(string what) => logger.Error($"SecondaryProducerController: deck is empty, {what}.", MergeChainLiveOpConst.Tag);
}
