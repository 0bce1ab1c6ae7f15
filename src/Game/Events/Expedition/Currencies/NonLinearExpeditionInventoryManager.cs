/*
 * Answers what the player can pay for in the expedition, takes the payments and tells listeners
 * when the purse changes. Balances stay with the currency service, and costs are looked up in the
 * info model by interaction id. InitInventory must run for a chapter before changes are noticed:
 * it registers the currencies, stores their ids in the inventory model and starts listening. From
 * then on each signal of an added or spent currency goes through OnDynamicCurrencyChanged, which
 * sorts it by currency and raises the matching event.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData.Currencies;
using Oravine.Game.Economy.Rewards.LevelFlow;
using Oravine.Game.Events.Expedition.Chapters;
using Oravine.Game.Events.Expedition.LiveOp;
using Oravine.Game.Events.Expedition.Models;

namespace Oravine.Game.Events.Expedition.Currencies;

public sealed class NonLinearExpeditionInventoryManager(
    INonLinearExpeditionInfoModel infoModel, INonLinearExpeditionInventoryModel inventoryModel, IDynamicCurrencyService currencies,
    IGenericRewardLevelFlowHandler levelFlow, IExpeditionDataProvider data, Lazy<IExpeditionAnalyticsDataProvider> analyticsData)
    : INonLinearExpeditionInventoryManager, IService
{
    private readonly Subscriptions _subscriptions = new();
    private bool _isListening;

    public event Action? ExpeditionCurrencyInventoryUpdated;

    public event Action? BonusKeysInventoryUpdated;

    public string ExpeditionCurrencyId => inventoryModel.GenericCurrencyId;

    public List<string> BonusKeysCurrencyIds => inventoryModel.SupportedInventoryKeys;

    /// <summary>
    /// False when nothing is open, unlike the check below. If only free interactions are open, this
    /// one is true and the one below is false.
    /// </summary>
    public bool IsEnoughCurrencyForAnyAvailableInteraction => infoModel.NextAvailableInteractions.Keys.Any(IsEnoughCurrencyForInteraction);

    public bool IsEnoughCurrencyForAnyAvailableInteractionWithCost => infoModel.NextAvailableInteractions is { Count: 0 }
        || infoModel.NextAvailableInteractions.Keys.Any(IsEnoughCurrencyForInteractionWithCost);

    /// <summary>
    /// One open bonus gate whose whole cost is covered is enough.
    /// </summary>
    public bool IsEnoughKeysForBonusGate => infoModel.NextAvailableInteractions.Keys
        .Any(id => infoModel.GetInteractionDataById(id)?.Type == InteractionTypes.BonusGate && IsEnoughCurrencyForInteraction(id));

    public Task InitializeAsync() => Task.CompletedTask;

    public Task DeinitializeAsync()
    {
        // Cleared together with the flag: if the flag stayed true, the next InitInventory would
        // return early from Listen and no change would be heard.
        _subscriptions.Clear();
        _isListening = false;
        return Task.CompletedTask;
    }

    public int GetCurrencyAmount(string currencyName) => currencies.GetCurrencyAmount(currencyName);

    public bool IsEnoughCurrencyByCostData(NonLinearInteractionCostData cost) => GetCurrencyAmount(cost.Name!) >= cost.Amount;

    /// <summary>
    /// Holds for an empty cost, which is how free and unknown interactions come out as affordable.
    /// </summary>
    public bool IsEnoughCurrencyForInteraction(string interactionId) => CostOf(interactionId).TrueForAll(IsEnoughCurrencyByCostData);

    public bool IsEnoughCurrencyForInteractionWithCost(string interactionId) =>
        CostOf(interactionId) is { Count: > 0 } cost && cost.TrueForAll(IsEnoughCurrencyByCostData);

    /// <summary>
    /// Nothing selected counts as enough.
    /// </summary>
    public bool IsEnoughCurrencyForSelectedInteraction() =>
        infoModel.SelectedInteractionId is not { } selected || IsEnoughCurrencyForInteraction(selected);

    /// <summary>
    /// Looks at the main currency alone, so missing keys or materials don't matter here. True when
    /// the cost doesn't name that currency.
    /// </summary>
    public bool IsEnoughExpeditionCurrencyForInteraction(NonLinearInteractionData interactionData) =>
        interactionData.Cost?.Find(cost => cost.Name == ExpeditionCurrencyId) is not { } cost || IsEnoughCurrencyByCostData(cost);

    public void InitInventory(long remainingSeconds, List<string> currencyIds)
    {
        // Extends the caller's own list, so it must be one that may change. Distinct then keeps a
        // currency that the chapter also names from being registered twice.
        currencyIds.Add(ExpeditionCurrencyId);
        currencyIds.AddRange(BonusKeysCurrencyIds);
        List<string> all = [.. currencyIds.Distinct()];
        foreach (var currency in all)
            RegisterCurrency(currency, remainingSeconds);
        // Must be set before Listen, which replays the last changes at once, and their handler
        // looks the currency up in this list.
        inventoryModel.ExpeditionItemIds = all;
        analyticsData.Value.UpdateExpeditionItems();
        Listen();
    }

    public void RegisterCurrency(string currencyName, long remainingSeconds)
    {
        currencies.RegisterCurrenciesIgnoringGameAction(currencyName);
        // Runs again for each chapter. A currency that is known already only gets its expiry set
        // anew, and one that isn't is registered with 0. Both expire at the event's own end time.
        if (currencies.IsCurrencyRegistered(currencyName))
            currencies.SetTTL(currencyName, data.EventDataTtl);
        else
            currencies.RegisterCurrency(currencyName, 0, data.EventDataTtl);
    }

    public bool TryUseExpeditionCurrency(int amount) => TryUseCurrency(ExpeditionCurrencyId, amount);

    public bool TryUseCurrency(string currencyName, int amount)
    {
        var properties = analyticsData.Value.DefaultExpeditionProperties;
        properties["amount"] = amount;
        properties["reason"] = "Inventory";
        return currencies.TryToUseCurrency(amount, currencyName, properties);
    }

    public bool TryUseInteractionCost(string interactionId)
    {
        // The whole cost is checked before anything is taken. With a cost of 50 of the main
        // currency and 1 key, a player with 80 and no key gets false and keeps the 80. A free or
        // unknown interaction takes nothing and gives true.
        if (!IsEnoughCurrencyForInteraction(interactionId))
            return false;
        foreach (var cost in CostOf(interactionId))
            TryUseCurrency(cost.Name!, (int)cost.Amount);
        return true;
    }

    /// <summary>
    /// Other currencies in the cost are left out, so an interaction paid only with keys gives 0.
    /// </summary>
    public long GetInteractionEcCost(string interactionId) => CostOf(interactionId).Where(cost => cost.Name == ExpeditionCurrencyId).Sum(cost => cost.Amount);

    public int GetCurrencyAmountForLevel(int level, LevelDifficulty levelDifficulty) =>
        levelFlow.GetAmountForLevelByCurrency(ExpeditionCurrencyId, level, levelDifficulty);

    public int GetCurrencyMultiplierForLevel() => levelFlow.GetMultiplierForCurrency(ExpeditionCurrencyId);

    public void AddExpeditionCurrency(int amount, Dictionary<string, object?>? extraInfo) => currencies.AddDynamicCurrency(
        ExpeditionCurrencyId, amount, useQueue: false, InventoryUpdateReason.Expedition, shouldReportAnalytics: true,
        InventoryUpdatePayload.CreateInventoryUpdateForDynamicCurrency(InventoryUpdateReason.Expedition, ExpeditionCurrencyId), priority: 0, extraInfo);

    /// <summary>
    /// Goes by the prefix, so it resets each currency whose name starts with it, not just the main
    /// one.
    /// </summary>
    public void ClearExpeditionCurrency() => currencies.ResetCurrenciesByPrefix(ExpeditionPurses.Prefix);

    /// <summary>
    /// An unknown id and a missing cost both become an empty list, on which the checks above rely
    /// instead of testing for null. Callers only read the list, as it may be the interaction's own.
    /// </summary>
    private List<NonLinearInteractionCostData> CostOf(string interactionId) => infoModel.GetInteractionDataById(interactionId)?.Cost ?? [];

    // Each new chapter hears of the last changes again; later ones must reach each handler once.
    private void Listen()
    {
        var (added, spent) = (SignalBus.Get<DynamicCurrencyAddedSignal>(), SignalBus.Get<DynamicCurrencySpentSignal>());
        // Null when there was no such change yet, and then there is nothing to replay.
        if (added.GetLast(null!) is { } lastAdded)
            OnAdded(lastAdded);
        if (spent.GetLast(null!) is { } lastSpent)
            OnSpent(lastSpent);
        if (_isListening)
            return;

        _isListening = true;
        _subscriptions.On(added, OnAdded).On(spent, OnSpent);
    }

    private void OnAdded(DynamicCurrencyAddedPayload change) => OnDynamicCurrencyChanged(change.name, "expedition_currency_earned");

    private void OnSpent(DynamicCurrencySpentPayload change) => OnDynamicCurrencyChanged(change.Currency, "expedition_currency_spent");

    /// <summary>
    /// Each currency of the chapter refreshes the analytics, but only two kinds raise an event. A
    /// material that is neither the main currency nor a key stops after the first check. The main
    /// currency is tested first, so it would never count as a key as well.
    /// </summary>
    private void OnDynamicCurrencyChanged(string currencyName, string metricActionName)
    {
        if (inventoryModel.ExpeditionItemIds.Contains(currencyName))
            analyticsData.Value.UpdateExpeditionItems();

        if (currencyName == ExpeditionCurrencyId)
        {
            SignalBus.Get<ReportExpeditionMetricSignal>().Invoke(new(metricActionName, data.CurrentChapterId));
            ExpeditionCurrencyInventoryUpdated?.Invoke();
        }
        else if (BonusKeysCurrencyIds.Contains(currencyName))
        {
            BonusKeysInventoryUpdated?.Invoke();
        }
    }
}
