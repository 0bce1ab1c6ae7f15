/*
 * Pays event currencies when a level is won. Events register rows of amounts under a currency id,
 * and the win signal sends OnLevelComplete through the tables that exist at that moment. TotalFor
 * picks the row and applies the multiplier, both for the payment and for
 * GetAmountForLevelByCurrency, so a preview follows the same rule. The totals stay in
 * _lastPayments until the next win.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData.Currencies;
using Oravine.Game.Economy.Rewards.Multiplier;
using Oravine.Game.Play.Levels;

namespace Oravine.Game.Economy.Rewards.LevelFlow;

/// <summary>Pays the currencies of events for every won level, by tables that the events register while they run.</summary>
public interface IGenericRewardLevelFlowHandler
{
    /// <summary>Adds a row to the currency's table.</summary>
    /// <param name="from">The first level, counted from 1, for which the row holds.</param>
    void RegisterLevelRewards(string id, int from, int regularLevel, int hardLevel, int superHardLevel, bool shouldAnimate);

    void UnregisterLevelRewards(string id);

    /// <summary>What a win pays, doubled if it is doubled now.</summary>
    /// <param name="level">The player's progress before that win.</param>
    int GetAmountForLevelByCurrency(string currencyId, int level, LevelDifficulty levelDifficulty);

    /// <summary>
    /// GetAmountForLevelByCurrency has applied this already, so its result must not be multiplied
    /// again.
    /// </summary>
    int GetMultiplierForCurrency(string currencyId);

    /// <summary>What the last won level has paid of it.</summary>
    int GetLastPayment(string currencyId);
}

public sealed class GenericRewardLevelFlow(
    IDynamicCurrencyService dynamicCurrencyService, IRewardMultiplierService multiplierService, IExpertLevelsService expertLevelsService)
    : IGenericRewardLevelFlowHandler, IListener
{
    private readonly OrderedDictionary<string, List<LevelConfig>> _levelConfigs = [];
    private readonly Dictionary<string, int> _lastPayments = [];

    public void Listen(Subscriptions signals) => signals.On(SignalBus.Get<PreLevelWinSignal>(), (level, _, difficulty) => OnLevelComplete(level, difficulty));

    public void RegisterLevelRewards(string id, int from, int regularLevel, int hardLevel, int superHardLevel, bool shouldAnimate)
    {
        // A repeated id extends its table instead of replacing it, so old rows stay until the id
        // is unregistered.
        _levelConfigs.TryAdd(id, []);
        _levelConfigs[id].Add(new(from, regularLevel, hardLevel, superHardLevel, shouldAnimate));
    }

    public void UnregisterLevelRewards(string id) => _levelConfigs.Remove(id);

    public int GetAmountForLevelByCurrency(string currencyId, int level, LevelDifficulty levelDifficulty) => TotalFor(currencyId, level, levelDifficulty) ?? 0;

    public int GetMultiplierForCurrency(string currencyId) => multiplierService.GetDynamicCurrencyMultiplier(currencyId);

    public int GetLastPayment(string currencyId) => _lastPayments.GetValueOrDefault(currencyId);

    /// <summary>
    /// The row with the highest From that is not above the coming level wins, and of equal ones the
    /// first registered. With rows from 1 and 10, progress 8 means level 9 and takes the row from
    /// 1; progress 9 takes the row from 10. Without a table or a fitting row the result is null,
    /// which the multiplication keeps.
    /// </summary>
    private int? TotalFor(string currency, int level, LevelDifficulty difficulty) =>
        _levelConfigs.GetValueOrDefault(currency)?.Where(row => row.From <= level + 1).MaxBy(row => row.From)?.AmountFor(difficulty) * GetMultiplierForCurrency(currency);

    private void OnLevelComplete(int level, LevelDifficulty difficulty)
    {
        // A currency that this win doesn't pay then reads 0 instead of an older amount.
        _lastPayments.Clear();
        // A payment may end an event, which then takes its table away.
        foreach (var (currency, rows) in _levelConfigs.ToList())
        {
            // Reads the live tables, not the copy, so a currency whose table an earlier payment
            // took away is skipped. A total of 0 is not null and goes on.
            if (TotalFor(currency, level, difficulty) is not { } total)
                continue;

            _lastPayments[currency] = total;
            var reason = expertLevelsService.GetInventoryUpdateReason(level);
            dynamicCurrencyService.AddDynamicCurrency(
                currency, total, useQueue: true, reason, shouldReportAnalytics: true, InventoryUpdatePayload.CreateInventoryUpdate(reason));
            // One animated row is enough, even if another row paid. The copy still holds the rows
            // if the payment removed the table.
            if (rows.Exists(row => row.ShouldAnimate))
                GiftManager.QueueGiftAnimation(new DynamicCurrencyGiftData(total, 0, GiftType.DynamicCurrency, currency));
        }
    }

    private sealed record LevelConfig(int From, int RegularLevel, int HardLevel, int SuperHardLevel, bool ShouldAnimate)
    {
        public int AmountFor(LevelDifficulty difficulty) => difficulty switch
        {
            LevelDifficulty.Hard => HardLevel,
            LevelDifficulty.SuperHard => SuperHardLevel,
            _ => RegularLevel,
        };
    }
}

[RootInstaller]
public sealed class DynamicBalanceInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<GenericRewardLevelFlow>().AsInterfaces();
        bind.Single<DynamicCurrencyAnalytics>().AsInterfaces();
    }
}
