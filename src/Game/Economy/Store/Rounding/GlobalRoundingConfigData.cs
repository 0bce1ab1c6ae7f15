using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Economy.Store.Rounding;

/// <summary>Numbers from an amount on are rounded to multiples of another.</summary>
public sealed class RoundingRule
{
    public int fromAmount;
    public int roundToAmount;
}

public sealed class GlobalRoundingConfigDataModel : DataModel
{
    /// <summary>With rising amounts.</summary>
    public List<RoundingRule> roundingRules = [];

    public bool globalRoundingRulesEnabled;
}

/// <summary>How the store rounds the coins of a sale, as the configuration says it now.</summary>
public sealed class GlobalRoundingConfigData : BaseData<GlobalRoundingConfigDataModel, GlobalRoundingConfigData>
{
    /// <summary>Without rules everything stays as it is.</summary>
    public static void InitializeConfig(IReadOnlyList<RoundingRule>? rules, IConfigDefaultsService configDefaults)
    {
        if (rules is not { Count: > 0 })
            return;
        Model.globalRoundingRulesEnabled = configDefaults.GetToggle("global_rounding_rules", false);
        Set(ref Model.roundingRules, [.. rules]);
    }
}
