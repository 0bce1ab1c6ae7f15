using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Events.VanityIsland.Season;

namespace Oravine.Game.Events.VanityIsland.Flow;

/// <summary>
/// The player's tokens of a season. Those of a won level are theirs at once, and are counted on the badge when they have
/// flown there.
/// </summary>
public sealed class VanityIslandTokensController(
    VanityIslandLiveOpConfig config, VanityIslandViewData viewData, IVanityIslandData data, IGiftManager giftManager, IActionSequencerService actionSequencer)
{
    private readonly Subscriptions _subscriptions = new();

    private VanityIslandClaimLevelWinTokensAction? _claimLevelWinTokensAction;

    /// <summary>Tokens that the player has, but has not been shown.</summary>
    private int _tokensQueue;

    /// <summary>The part of <see cref="_tokensQueue"/> that a queued claim will show.</summary>
    private int _queuedLevelRewards;

    public void Initialize() => _subscriptions
        .On(SignalBus.Get<VanityIslandGiftTokensSignal>(), OnTokensGiftReceived)
        .On(SignalBus.Get<VanityIslandTokensCollectedSignal>(), OnTokensCollectedFromQueue)
        .On(SignalBus.Get<PreLevelWinSignal>(), OnLevelComplete);

    public void DeInitialize()
    {
        _subscriptions.Clear();
        CancelClaimLevelWinTokensAction();
    }

    /// <param name="level">The levels won before it.</param>
    public bool TryGetLevelTokensReward(int level, LevelDifficulty levelDifficulty, out int tokensAmount)
    {
        var row = Array.FindLast(config.TokensPerLevel, row => row.MinLevel <= level + 1);
        tokensAmount = levelDifficulty switch
        {
            _ when row == null => 0,
            LevelDifficulty.Hard => row.HardLevel,
            LevelDifficulty.SuperHard => row.SuperHardLevel,
            _ => row.RegularLevel,
        };
        return row != null;
    }

    /// <summary>Shows all that is left, also what was still on its way.</summary>
    public void SetTokens(long amount)
    {
        _tokensQueue = 0;
        CancelClaimLevelWinTokensAction();
        data.SetTokens(amount);
        UpdateViewData();
    }

    public void UpdateViewData() => viewData.Tokens.Value = Math.Max(data.Tokens - _tokensQueue, 0);

    private void OnTokensGiftReceived(int amount, bool useQueue)
    {
        data.SetTokens(data.Tokens + amount);
        if (useQueue)
            _tokensQueue += amount;
        UpdateViewData();
    }

    private void OnTokensCollectedFromQueue(int amount)
    {
        _tokensQueue = Math.Max(_tokensQueue - amount, 0);
        UpdateViewData();
    }

    private void OnLevelComplete(int level, int finishedLevel, LevelDifficulty levelDifficulty)
    {
        if (!TryGetLevelTokensReward(level, levelDifficulty, out var tokens) || tokens <= 0)
            return;
        giftManager.ProcessInventoryUpdatePayload(
            new(tokens, 0, GiftType.VanityTokenCurrency), InventoryUpdatePayload.CreateInventoryUpdate(InventoryUpdateReason.PerProgress));
        OnTokensGiftReceived(tokens, useQueue: true);
        _queuedLevelRewards += tokens;

        // One claim for all wins until the next lobby.
        Detach()?.Cancel();
        var action = new VanityIslandClaimLevelWinTokensAction(viewData.Priority, _queuedLevelRewards);
        action.Completed += OnClaimCompleted;
        action.Cancelled += OnClaimCancelled;
        _claimLevelWinTokensAction = action;
        actionSequencer.AddAction(SequenceKind.Lobby, action);
    }

    private void OnClaimCompleted(IAction action)
    {
        Detach();
        _queuedLevelRewards = 0;
    }

    private void OnClaimCancelled(IAction action) => Detach();

    private void CancelClaimLevelWinTokensAction()
    {
        if (Detach() is not { } action)
            return;
        _queuedLevelRewards = 0;
        action.Cancel();
    }

    private VanityIslandClaimLevelWinTokensAction? Detach()
    {
        if (_claimLevelWinTokensAction is not { } action)
            return null;
        action.Completed -= OnClaimCompleted;
        action.Cancelled -= OnClaimCancelled;
        _claimLevelWinTokensAction = null;
        return action;
    }
}
