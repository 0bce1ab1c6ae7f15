using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Actions;

namespace Oravine.Game.Base.PlayerData.Currencies;

public sealed class DynamicCurrencyService(
    DynamicCurrencyBalanceData balance, IActionSequencerService actionSequencer, ILogger logger, IGiftManager giftManager)
    : IDynamicCurrencyService, IListener
{
    private const string NameParameter = "currency_name";

    private readonly Dictionary<string, int> _currenciesQueue = [];
    private readonly HashSet<string> _currenciesIgnoringGameAction = [];
    private readonly Dictionary<string, List<IDynamicCurrencyAnalytics>> _analyticsByCurrency = [];

    public event Action<string>? CurrencyChanged;

    public void Listen(Subscriptions signals) => signals
        .On(SignalBus.Get<DynamicCurrencyGiftSignal>(), OnGift)
        .On(SignalBus.Get<DynamicCurrencyCollectedSignal>(), OnCollected);

    public void RegisterCurrenciesIgnoringGameAction(string currencyName) => _currenciesIgnoringGameAction.Add(currencyName);

    public void RegisterDynamicCurrencyAnalytics(string currencyName, IDynamicCurrencyAnalytics dynamicCurrencyAnalytics)
    {
        if (!_analyticsByCurrency.TryGetValue(currencyName, out var sources))
            _analyticsByCurrency.Add(currencyName, sources = []);
        sources.Add(dynamicCurrencyAnalytics);
    }

    public void RegisterCurrency(string currencyName, int initialAmount, long ttl)
    {
        balance.SetCurrency(currencyName, initialAmount);
        balance.SetTtl(currencyName, ttl);
    }

    public bool IsCurrencyRegistered(string currencyName) => balance.IsCurrencyRegistered(currencyName);

    public void SetTTL(string currencyName, long ttl) => balance.SetTtl(currencyName, ttl);

    public int GetCurrencyAmount(string currencyName) => balance.GetCurrency(currencyName);

    // What is still to arrive may have been spent already.
    public int GetCurrencyVisualAmount(string currencyName) => Math.Max(0, GetCurrencyAmount(currencyName) - GetCurrencyQueue(currencyName));

    public int GetCurrencyQueue(string currencyName) => _currenciesQueue.GetValueOrDefault(currencyName);

    public void SetCurrencyAmount(string currencyName, int amount) => balance.SetCurrency(currencyName, amount);

    public void AddDynamicCurrency(
        string currencyName, int value, bool useQueue, InventoryUpdateReason reason, bool shouldReportAnalytics,
        InventoryUpdatePayload? payload = null, int priority = 0, Dictionary<string, object?>? extraInfo = null)
    {
        var processing = new DynamicRewardProcessingPayload(currencyName, value, reason, payload, extraInfo);
        SignalBus.Get<DynamicRewardProcessingSignal>().Invoke(processing);
        if (processing.IsHandled)
            return;

        if (useQueue)
            _currenciesQueue[currencyName] = GetCurrencyQueue(currencyName) + value;
        if (payload != null && shouldReportAnalytics)
            ReportEarned(currencyName, value, payload, extraInfo);
        ShowInLobby(currencyName, priority);

        balance.AddCurrency(currencyName, value);
        var reasonText = (payload?.Reason ?? reason).GetEnumMemberValue();
        SignalBus.Get<DynamicCurrencyInventoryUpdatedSignal>().Invoke(new(currencyName, value, reasonText, useQueue));
        CurrencyChanged?.Invoke(currencyName);
    }

    public bool TryToUseCurrency(int amount, string currencyName, Dictionary<string, object?>? additionalParams = null)
    {
        // A negative price would be a gift.
        if (amount < 0 || GetCurrencyAmount(currencyName) < amount)
            return false;

        balance.UseCurrency(currencyName, amount);
        var parameters = additionalParams ?? [];
        parameters[NameParameter] = currencyName;
        SignalBus.Get<DynamicCurrencySpentSignal>().Invoke(new(amount, currencyName, parameters));
        CurrencyChanged?.Invoke(currencyName);
        return true;
    }

    public void Reset(string currencyName)
    {
        balance.SetCurrency(currencyName, 0);
        CurrencyChanged?.Invoke(currencyName);
    }

    public void ResetCurrenciesByPrefix(string prefix) => balance.ResetCurrenciesByPrefix(prefix);

    private void ReportEarned(string currencyName, int value, InventoryUpdatePayload payload, Dictionary<string, object?>? extraInfo)
    {
        foreach (var source in _analyticsByCurrency.GetValueOrDefault(currencyName) ?? [])
        {
            foreach (var (key, parameter) in source.GetAdditionalEarnedAnalytics() ?? [])
                (extraInfo ??= [])[key] = parameter;
        }

        foreach (var (key, parameter) in extraInfo ?? [])
            payload.AddExtraInfoStreaming(key, parameter);

        try
        {
            var gift = new DynamicCurrencyGiftData(value, (int)GiftType.DynamicCurrency, GiftType.DynamicCurrency, currencyName);
            giftManager.ProcessInventoryUpdatePayload(gift, payload);
        }
        catch (Exception e)
        {
            // The goods must not depend on their report.
            logger.Exception(e, ErrorTags.Analytics);
        }
    }

    private void ShowInLobby(string currencyName, int priority)
    {
        if (GetCurrencyQueue(currencyName) is > 0 and var queue && !_currenciesIgnoringGameAction.Contains(currencyName))
            actionSequencer.AddAction(SequenceKind.Lobby, new DynamicCurrencyGameAction(currencyName, queue, priority));
    }

    private void OnGift(DynamicCurrencyGiftPayload gift) =>
        AddDynamicCurrency(gift.Name, gift.Amount, gift.UseQueue, gift.Reason, gift.shouldReportAnalytics, gift.InventoryPayload);

    private void OnCollected(DynamicCurrencyCollectedPayload collected)
    {
        if (_currenciesQueue.TryGetValue(collected.CurrencyName, out var queue))
            _currenciesQueue[collected.CurrencyName] = Math.Max(0, queue - collected.Amount);
    }
}
