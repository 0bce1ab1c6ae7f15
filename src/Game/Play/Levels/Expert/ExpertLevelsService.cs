/*
 * Decides whether a level is played on its expert board, which extra coins the running attempt
 * earns and when the level falls back to its regular board. Most answers rest on IsExpertLevel,
 * which joins the feature toggle, the level's boards and the fallback flags in the balance data.
 * Signals drive the changes: opening the pre-level screen or starting an attempt notes an expert
 * level, and leaving an attempt may trigger the fallback. Reconcile does the catching up at the
 * start, once game data and a list of levels are there.
 */
using System.Globalization;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Triggers;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.Network.ClientConfiguration;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.LobbyQueue;
using Oravine.Game.Play.GameLoop;
using static Oravine.Game.Play.Levels.Expert.ExpertLevelConst;

namespace Oravine.Game.Play.Levels.Expert;

public sealed class ExpertLevelsService(
    ILevelStateService levelState,
    ILevelAttemptNumberService attempts,
    IExpertLevelsBalanceData balance,
    IConfigDefaultsService configDefaults,
    Lazy<IGiftManager> gifts,
    Lazy<ILobbyRewardAnimationService> lobbyRewards,
    Lazy<ILevelRecoveryModeStateProvider> recovery,
    ILogger logger,
    IQiroMasterProgressService league) : IExpertLevelsService, IService
{
    private readonly Subscriptions _subscriptions = new();
    /// <summary>
    /// Kept apart from the lasting subscriptions, so that Reconcile can clear it without ending
    /// those.
    /// </summary>
    private readonly Subscriptions _start = new();
    private GumbrookGameSettingsConfig? _settings;

    private bool HasJoinedLeague => league.HasJoined();

    /// <summary>
    /// Null until the settings signal has brought a config, or when that config lacks the list;
    /// callers must handle both.
    /// </summary>
    private List<int>? Coins => (HasJoinedLeague ? _settings?.LevelEarnings?.EGT : _settings?.LevelEarnings?.Main)?.ExpertLevelsCoins;

    public Task InitializeAsync()
    {
        _subscriptions
            .On(SignalBus.Get<UpdateAdminOnlyRuntimeDataSignal>(), config => _settings = config?.GumbrookGameSettings)
            .On(SignalBus.Get<ExpertLevelPreLevelScreenOpenedSignal>(), OnPreLevelScreenOpened)
            .On<LevelPreAttemptSignal>(() => NoteIfExpert(GetCurrentProgress()))
            .On<ExpertLevelAttemptExitedSignal>(() => TryTriggerFallback(GetCurrentProgress()));

        // Only then is it known whether an attempt goes on from a snapshot.
        _start.On<GameDataLoadedSignal>(Reconcile);
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        _subscriptions.Dispose();
        _start.Dispose();
        return Task.CompletedTask;
    }

    public bool IsExpertEnabled() => configDefaults.GetToggle(FeatureToggleName, false);

    /// <summary>
    /// The fallback flag is part of the test, so setting it turns the level regular for board
    /// choice, coins and remaining attempts at once.
    /// </summary>
    public bool IsExpertLevel(int levelIndex) =>
        IsExpertEnabled() && BoardsOf(levelIndex)?.Exists(board => board.IsExpertLevel) == true && !HasTriggeredFallback(levelIndex);

    public InventoryUpdateReason GetInventoryUpdateReason(int currentLevelIndex) =>
        IsExpertLevel(currentLevelIndex) ? InventoryUpdateReason.ExpertLevel : InventoryUpdateReason.PerProgress;

    public int GetCurrentProgress() => HasJoinedLeague ? PlayerData.Round : PlayerData.Progress;

    public int GetCurrentAttemptNumber() => attempts.GetLevelAttemptNumber();

    /// <summary>
    /// With three attempts, 2 remain during the first and 0 during the third; the clamp keeps a
    /// higher count from going negative.
    /// </summary>
    public int GetRemainingAttempts(int levelIndex) => IsExpertLevel(levelIndex) ? Math.Max(0, MaxAttempts - GetCurrentAttemptNumber()) : 0;

    public int GetCurrentAttemptReward(int levelIndex)
    {
        if (!IsExpertLevel(levelIndex))
            return 0;
        if (Coins is not { } coins)
        {
            logger.Warning($"{LogPrefix} Expert rewards config is null", LogTag);
            return 0;
        }

        // Attempts count from 1 and the list from 0, so attempt 2 pays coins[1]. A number past the
        // maximum pays nothing silently, while 0 or a list that is too short is logged as an
        // error.
        var attempt = GetCurrentAttemptNumber();
        if (attempt > MaxAttempts)
            return 0;
        if (attempt > 0 && attempt <= coins.Count)
            return coins[attempt - 1];

        LogError($"Invalid attempt number {attempt - 1} for expert rewards");
        return 0;
    }

    public List<int> GetAllAttemptRewards()
    {
        // The pattern demands enough entries for the slice; surplus ones are cut off, and the
        // caller gets a new list.
        if (Coins is { Count: >= MaxAttempts } coins)
            return coins[..MaxAttempts];

        LogError("Expert rewards config is null or incomplete");
        return [0, 0, 0];
    }

    public bool TryTriggerFallback(int levelIndex)
    {
        // Once the flag is set, IsExpertLevel turns false, so a second call for the same level
        // returns false and the signal isn't sent again.
        if (levelIndex != GetCurrentProgress() || !IsExpertLevel(levelIndex) || GetCurrentAttemptNumber() < MaxAttempts)
            return false;

        // Set before the signal, so that its listeners already see the level as regular.
        balance.SetIsFallbackTriggered(true);
        SignalBus.Get<ExpertLevelFallbackTriggeredSignal>().Invoke(levelIndex);
        return true;
    }

    /// <summary>
    /// At progress 12, level 12 reads the present flag and level 11 the one that Reset carried
    /// over; older and later levels count as not fallen back.
    /// </summary>
    public bool HasTriggeredFallback(int levelIndex) => (GetCurrentProgress() - levelIndex) switch
    {
        0 => balance.GetIsFallbackTriggered(),
        1 => balance.GetWasPreviousLevelFallback(),
        _ => false,
    };

    public bool ShouldShowFallbackAnimation(int levelIndex) =>
        levelIndex == GetCurrentProgress() && HasTriggeredFallback(levelIndex) && !balance.GetWasFallbackAnimationPlayed();

    public void MarkFallbackAsDone()
    {
        // Ends ShouldShowFallbackAnimation for this level; the reset then lets the regular board
        // start with its own count.
        balance.SetWasFallbackAnimationPlayed(true);
        attempts.ResetExpertLevelAttempts();
    }

    public int GetLevelSplitIndex(int levelIndex) => IsExpertLevel(levelIndex) ? 1 : 0;

    public TileBoardModel? GetLevelSplit(List<TileBoardModel>? splits, int levelIndex)
    {
        if (splits is not [var first, ..])
        {
            LogError($"Cannot select split - splits list is null or empty for level {levelIndex}");
            return null;
        }

        // A sole board is returned whatever its kind, without an error.
        if (splits.Count == 1)
            return first;

        var isExpert = IsExpertLevel(levelIndex);
        // After a fallback isExpert is false, so this picks the first regular board although the
        // list still holds the expert one.
        if (splits.Find(board => board.IsExpertLevel == isExpert) is { } split)
            return split;

        LogError($"Could not find {(isExpert ? "expert" : "fallback")} split for level {levelIndex}, using first split");
        return first;
    }

    public TileBoardModel? GetLevelSplit(int levelIndex)
    {
        var split = BoardsOf(levelIndex) is { } boards ? GetLevelSplit(boards, levelIndex) : null;
        if (split == null)
            LogError($"Cannot get split for level {levelIndex} - config not found");
        return split;
    }

    public SocialProofData? GetSocialProofData(int levelIndex) => GetLevelSplit(levelIndex)?.SocialProof;

    public CoinReward? CreateAndCreditExpertReward(int levelIndex, LevelWinParams levelWinParams)
    {
        // The amount depends on the attempt number and on the level still being expert; 0 means
        // that nothing is credited or queued.
        var amount = GetCurrentAttemptReward(levelIndex);
        if (amount <= 0)
            return null;

        var payload = InventoryUpdatePayload.CreateInventoryUpdate(InventoryUpdateReason.ExpertLevel);
        payload.AddExtraInfo("gameState", levelWinParams.GameState);
        payload.AddExtraInfoStreaming("reason", "expert_level_reward");
        payload.AddExtraInfoStreaming("attempt_num", GetCurrentAttemptNumber().ToString(CultureInfo.InvariantCulture));
        var coins = new CoinReward(amount);
        gifts.Value.ProcessInventoryUpdatePayload(new(amount, 0, GiftType.Coin), payload);
        lobbyRewards.Value.LobbyRewardQueue.AddToQueue(coins);
        return coins;
    }

    /// <summary>
    /// Null while no level data has arrived, which makes every level count as regular until then.
    /// </summary>
    private List<TileBoardModel>? BoardsOf(int levelIndex) => levelState.LevelStateData?.GetCurrentLevelConfig(levelIndex, HasJoinedLeague)?.UniqTileBoardModels;

    private void OnPreLevelScreenOpened(int levelIndex)
    {
        // From here on HasTriggeredFallback no longer reports the level before the present one as
        // fallen back.
        balance.SetWasPreviousLevelFallback(false);
        NoteIfExpert(levelIndex);
    }

    /// <summary>
    /// Only ever sets the note. A level that has since lost its expert board keeps it, and that
    /// difference is what Reconcile looks for.
    /// </summary>
    private void NoteIfExpert(int levelIndex)
    {
        if (IsExpertLevel(levelIndex))
            balance.SetWasExpertWhenAttempted(true);
    }

    /// <summary>Catches up, once at the start, with a third attempt that ended with the program and with a list that has changed.</summary>
    private void Reconcile()
    {
        // Must come first: it drops the subscription that led here, and would otherwise also drop
        // the wait added below.
        _start.Clear();
        // Without a list every level looks regular, and the comparison below would wrongly reset
        // the attempts of an expert level.
        if (levelState.LevelStateData == null)
        {
            _start.On(SignalBus.Get<LevelsDataFetchedSignal>(), _ => Reconcile());
            return;
        }

        // An attempt that goes on where it stopped has not ended, and may still win its coins.
        if (recovery.Value.IsSnapshotLoaded)
            return;

        var level = GetCurrentProgress();
        // Marked as done at once, so the player gets no fallback animation for an attempt that was
        // cut off in an earlier run.
        if (TryTriggerFallback(level))
            MarkFallbackAsDone();

        // Attempts at one board don't count for the other.
        var isExpert = IsExpertLevel(level);
        // A fallen-back level is no longer expert while its note may still say so; without the
        // second test, attempts at the regular board would be reset here. Otherwise a mismatch
        // counts: noted as regular, now expert, with 2 attempts begun, the count starts over and
        // the note becomes true.
        if (isExpert == balance.GetWasExpertWhenAttempted() || balance.GetIsFallbackTriggered())
            return;
        if (GetCurrentAttemptNumber() > 0)
            attempts.ResetExpertLevelAttempts();
        balance.SetWasExpertWhenAttempted(isExpert);
    }

    private void LogError(string message) => logger.Error($"{LogPrefix} {message}", LogTag);
}
