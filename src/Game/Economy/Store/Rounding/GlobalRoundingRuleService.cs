/*
 * Rounds rewards by the rules that were in force at the last Reset, not by those of the present
 * configuration. Reset copies the rules into the store's data and saves them, and
 * CalculateRoundReward reads them from there. The present switch still counts: while it is off,
 * amounts come back unchanged and Reset leaves the copy alone.
 */
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Economy.Store.Rounding;

public interface IGlobalRoundingService
{
    bool IsEnabled();

    /// <summary>The amount as the present sale rounds it.</summary>
    int CalculateRoundReward(int rewardAmount);

    /// <summary>A sale begins: it keeps the present rules to its end.</summary>
    void Reset();
}

public sealed class GlobalRoundingRuleService : IGlobalRoundingService
{
    private static GlobalRoundingConfigDataModel OfSale => StoreData.Instance.model.globalRoundingConfigDataModel;

    public bool IsEnabled() => GlobalRoundingConfigData.Instance.model.globalRoundingRulesEnabled;

    public int CalculateRoundReward(int rewardAmount) => IsEnabled() && OfSale is { globalRoundingRulesEnabled: true } rules
        ? GlobalRoundingCalculator.RoundReward(rules, rewardAmount)
        : rewardAmount;

    public void Reset()
    {
        if (!IsEnabled())
            return;
        var rules = GlobalRoundingConfigData.Instance.model.roundingRules;
        // The list is a new one, so refilling the configured list later leaves the sale's rules as
        // they are.
        StoreData.Instance.model.globalRoundingConfigDataModel = new() { globalRoundingRulesEnabled = true, roundingRules = [.. rules] };
        StoreData.SaveData();
    }
}

[RootInstaller]
public sealed class RoundingInstaller : Installer
{
    protected override void Install(Container bind) => bind.Single<GlobalRoundingRuleService>().AsInterfaces();
}
