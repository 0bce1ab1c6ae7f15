using Oravine.Game.Base.Common;
using Oravine.Game.Play.Levels.Attempts;

namespace Oravine.Game.Events.MiniGames.Currencies;

/// <summary>A currency that the event keeps with its own state, and pays itself for won levels.</summary>
public sealed class MiniGameCurrencyController(IGiftManager giftManager, IMiniGamesBalanceData miniGamesBalanceData, IMultiplierService multiplierService)
    : IMiniGameCurrencyController
{
    private readonly Subscriptions _subscriptions = new();
    private MiniGameLiveOpData _liveOpData = new();
    private bool _isSubscribed;

    public int CurrencyAmount
    {
        get => miniGamesBalanceData.GetState(EventId)?.Currency ?? 0;
        private set => miniGamesBalanceData.SetCurrency(EventId, value);
    }

    public int CurrencyQueue { get; private set; }

    public string? CurrencyType => _liveOpData.Config?.GeneralSettings?.CurrencyType;

    public string? DynamicCurrencyName => null;

    private string EventId => _liveOpData.EventId;

    public void Initialize(
        MiniGameLiveOpData liveOpData, IMiniGameAnalyticsController miniGameAnalyticsController, MiniGameLiveOpDataModel miniGameLiveOpDataModel, bool shouldShowTutorial)
    {
        _liveOpData = liveOpData;
        if (shouldShowTutorial && liveOpData.Config?.GeneralSettings is { } settings && miniGameLiveOpDataModel.Currency == settings.InitialCurrency)
            CurrencyAmount += settings.FtueInitialCurrency;
        if (_isSubscribed)
            return;
        _isSubscribed = true;
        _subscriptions
            .On(SignalBus.Get<MiniGameCurrencyCollectedSignal>(), EventId, collected => RemoveCurrencyFromQueue(collected.Amount))
            .On(SignalBus.Get<MiniGameCurrencyGiftSignal>(), OnGift)
            .On(SignalBus.Get<PreLevelWinSignal>(), (progress, _, difficulty) => OnLevelWon(progress, difficulty));
    }

    public void Deinitialize() => _subscriptions.Clear();

    public void UseCurrency(int useAmount)
    {
        var report = MiniGameUtils.CopyAnalytics(_liveOpData);
        report["event_id"] = EventId;
        report["current_mission_index"] = miniGamesBalanceData.GetState(EventId)?.StageIndex + 1;
        report["mini_game_inventory_type"] = CurrencyType;
        report["mini_game_inventory"] = CurrencyAmount;
        SignalBus.Get<MiniGameSpentSignal>().Invoke(new(useAmount, CurrencyType, report));
        CurrencyAmount -= useAmount;
        UpdateViews();
    }

    public bool TryUseCurrency(int useAmount)
    {
        if (CurrencyAmount < useAmount)
            return false;
        UseCurrency(useAmount);
        return true;
    }

    public void AddCurrency(int amount) => Add(amount, useQueue: false, isLevelReward: false);

    public void RemoveCurrencyFromQueue(int amount)
    {
        CurrencyQueue = Math.Max(0, CurrencyQueue - amount);
        UpdateViews();
    }

    private void Add(int amount, bool useQueue, bool isLevelReward)
    {
        CurrencyAmount += amount;
        if (useQueue)
            CurrencyQueue += amount;
        SignalBus.Get<MiniGameCurrencyAddedSignal>().Invoke(EventId, new(useQueue && amount > 0, isLevelReward));
        UpdateViews();
    }

    private void OnGift(MiniGameCurrencyGiftPayload gift)
    {
        if (gift.Type == CurrencyType)
            Add(gift.Amount, gift.UseQueue, isLevelReward: false);
    }

    private void OnLevelWon(int progress, LevelDifficulty difficulty)
    {
        var amount = AmountFor(progress, difficulty) * Math.Max(1, multiplierService.GetMultiplier());
        if (amount < 1)
            return;

        // Here the gift is only reported; it is granted below.
        var payload = InventoryUpdatePayload.CreateInventoryUpdate(InventoryUpdateReason.PerProgress);
        payload.AddExtraInfoStreaming("mini_game_inventory_type", CurrencyType);
        payload.AddExtraInfoStreaming("mini_game_inventory", CurrencyAmount);
        giftManager.ProcessInventoryUpdatePayload(new(amount, 0, GiftType.Hammer), payload);
        Add(amount, useQueue: true, isLevelReward: true);
    }

    // The last row that holds counts, in the order in which they are listed.
    private int AmountFor(int progress, LevelDifficulty difficulty)
    {
        var row = _liveOpData.Config?.GeneralSettings?.CurrencyPerLevel?.FindLast(row => row.From <= progress);
        return (difficulty switch { LevelDifficulty.Hard => row?.HardLevel, LevelDifficulty.SuperHard => row?.SuperHardLevel, _ => row?.RegularLevel }) ?? 0;
    }

    private void UpdateViews() => SignalBus.Get<MiniGameUpdateCurrencyOnViewSignal>().Invoke(EventId, new(CurrencyAmount, CurrencyQueue));
}
