using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData.Currencies;

namespace Oravine.Game.Events.MiniGames.Currencies;

/// <summary>A currency that is kept, and paid for won levels, with those of the other events.</summary>
public class MiniGameDynamicCurrencyController(
    IDynamicCurrencyService dynamicCurrencyService, IDynamicCurrencyAnalyticsProvider analyticProvider, MiniGameLevelRewards levelRewards) : IMiniGameCurrencyController
{
    private readonly MiniGameCurrencyAnalytics _dynamicCurrencyAnalytics = new(dynamicCurrencyService);
    private readonly Subscriptions _subscriptions = new();
    private MiniGameLiveOpData _liveOpData = new();
    private bool _isSubscribed;

    public int CurrencyAmount => dynamicCurrencyService.GetCurrencyAmount(Name);

    public int CurrencyQueue => dynamicCurrencyService.GetCurrencyQueue(Name);

    public string? CurrencyType => _liveOpData.Config?.GeneralSettings?.CurrencyType;

    public string? DynamicCurrencyName => _liveOpData.Config?.GeneralSettings?.DynamicCurrencyName;

    private string Name => DynamicCurrencyName ?? "";

    public void Initialize(
        MiniGameLiveOpData liveOpData, IMiniGameAnalyticsController miniGameAnalyticsController, MiniGameLiveOpDataModel miniGameLiveOpDataModel, bool shouldShowTutorial)
    {
        _liveOpData = liveOpData;
        _dynamicCurrencyAnalytics.Initialize(liveOpData, miniGameAnalyticsController);
        SetUpBalance(shouldShowTutorial);
        analyticProvider.Initialize(_dynamicCurrencyAnalytics);
        levelRewards.Register(this, Name, liveOpData.Config?.GeneralSettings?.CurrencyPerLevel ?? []);
        if (_isSubscribed)
            return;
        _isSubscribed = true;
        dynamicCurrencyService.RegisterDynamicCurrencyAnalytics(Name, _dynamicCurrencyAnalytics);
        dynamicCurrencyService.RegisterCurrenciesIgnoringGameAction(Name);
        _subscriptions.On(SignalBus.Get<DynamicCurrencyInventoryUpdatedSignal>(), OnCurrencyAdded);
    }

    public void Deinitialize()
    {
        _subscriptions.Clear();
        _dynamicCurrencyAnalytics.Deinitialize();
        levelRewards.Unregister(this, Name);
    }

    public void UseCurrency(int useAmount)
    {
        dynamicCurrencyService.TryToUseCurrency(useAmount, Name, _dynamicCurrencyAnalytics.GetAdditionalSpentAnalytics());
        TellSpent(useAmount);
    }

    public bool TryUseCurrency(int useAmount)
    {
        if (!dynamicCurrencyService.TryToUseCurrency(useAmount, Name, _dynamicCurrencyAnalytics.GetAdditionalSpentAnalytics()))
            return false;
        TellSpent(useAmount);
        return true;
    }

    public void AddCurrency(int amount)
    {
        var payload = InventoryUpdatePayload.CreateInventoryUpdateForDynamicCurrency(InventoryUpdateReason.MiniGame, Name);
        dynamicCurrencyService.AddDynamicCurrency(
            Name, amount, useQueue: false, InventoryUpdateReason.MiniGame, shouldReportAnalytics: true, payload, extraInfo: _dynamicCurrencyAnalytics.GetAdditionalEarnedAnalytics());
    }

    private void SetUpBalance(bool shouldShowTutorial)
    {
        if (_liveOpData.Config?.GeneralSettings is not { } settings || !Enum.TryParse<GiftType>(settings.CurrencyType, out var type) || type != GiftType.DynamicCurrency)
            return;

        // The news of another mini-game hand over this one's data again, still marked as just activated.
        if ((_liveOpData.IsFirstActivation && !_isSubscribed) || !dynamicCurrencyService.IsCurrencyRegistered(Name))
        {
            var start = settings.InitialCurrency + (shouldShowTutorial ? settings.FtueInitialCurrency : 0);
            if (settings.MoveCurrencyBetweenComboEvents && MiniGameUtils.GetIteration(_liveOpData.EventId) >= 2)
                start = Math.Max(start, CurrencyAmount);
            dynamicCurrencyService.SetCurrencyAmount(Name, start);
        }

        dynamicCurrencyService.SetTTL(Name, _liveOpData.RewardsExpiration);
    }

    private void TellSpent(int amount) =>
        SignalBus.Get<MiniGameDynamicCurrencySpentSignal>().Invoke(new(amount, CurrencyType, _dynamicCurrencyAnalytics.GetAdditionalSpentAnalytics()));

    private void OnCurrencyAdded(DynamicInventoryUpdatedPayload added)
    {
        if (added.CurrencyName == Name)
            SignalBus.Get<MiniGameCurrencyAddedSignal>().Invoke(_liveOpData.EventId, new(added is { UseQueue: true, Amount: > 0 }, added.Reason == nameof(InventoryUpdateReason.PerProgress)));
    }
}
