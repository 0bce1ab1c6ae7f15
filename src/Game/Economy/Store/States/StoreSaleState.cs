/*
 * Copies the store's sale window, its multiplier and the rounding rules between StoreDataModel and
 * a record. The record has a nested part for the sale and one for the rounding, while the model
 * keeps them in its activity record and its rounding configuration. Unlike the other states of the
 * store, this one does not override Raise, so merging a guest's record is left to the base class.
 */
using Oravine.Game.Base.Configuration.States;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Store.Rounding;

namespace Oravine.Game.Economy.Store.States;

/// <summary>The record of the domain "storeSale".</summary>
public sealed class StoreSaleStateData : State
{
    public SaleData? Sale;
    public GlobalRoundingRulesData? GlobalRoundingRules;
}

/// <summary>The window of the store's sale, in milliseconds since 1970.</summary>
public sealed record SaleData(long SaleStartTime, long SaleEndTime, bool InSale, bool SaleInitialized, bool IsCalendricSale, float SaleMultiplier);

public sealed record GlobalRoundingRulesData(bool Enabled, List<RoundingRuleData>? Rules);

/// <summary>
/// Mirrors RoundingRule field by field. A field added there must also go through both conversions
/// in StoreSaleState, or it is lost on a round trip.
/// </summary>
public sealed record RoundingRuleData(int FromAmount, int RoundToAmount);

/// <summary>Carries the store's sale and the rules by which its amounts are rounded.</summary>
public sealed class StoreSaleState(ILogger logger) : StateServiceBase<StoreSaleStateData>(logger, typeof(StoreDataModel))
{
    public override string Domain => "storeSale";

    public override bool IsMigratedFromLegacy => true;

    protected override StoreSaleStateData SerializeInternal(IDataModelProvider provider)
    {
        var store = provider.Get<StoreDataModel>();
        var (activity, rounding) = (store.playerActivityTrackRecord, store.globalRoundingConfigDataModel);
        return new()
        {
            Sale = new(
                StateTimeUtility.ToUnixTimeMillisecondsSafe(activity.saleStartTime),
                StateTimeUtility.ToUnixTimeMillisecondsSafe(activity.saleEndTime),
                activity.inSale,
                activity.saleInitialized,
                activity.isCalendricSale,
                activity.saleMultiplier),
            GlobalRoundingRules = new(
                rounding.globalRoundingRulesEnabled, rounding.roundingRules.ConvertAll(rule => new RoundingRuleData(rule.fromAmount, rule.roundToAmount))),
        };
    }

    protected override void Deserialize(StoreSaleStateData record, IDataModelProvider provider)
    {
        var store = provider.Get<StoreDataModel>();
        // The sale is unwrapped before the first field is written; the rounding rules are
        // unwrapped only once the sale is in place.
        var (activity, sale) = (store.playerActivityTrackRecord, Required(record.Sale));
        activity.saleInitialized = sale.SaleInitialized;
        // Both ends of the window come back through ToUtcTime, whereas StoreHistoryState restores
        // purchase times through ToLocalTime, so the two should not be compared without
        // converting.
        activity.saleStartTime = StateTimeUtility.ToUtcTime(sale.SaleStartTime);
        activity.saleEndTime = StateTimeUtility.ToUtcTime(sale.SaleEndTime);
        activity.inSale = sale.InSale;
        activity.isCalendricSale = sale.IsCalendricSale;
        activity.saleMultiplier = sale.SaleMultiplier;

        var rounding = store.globalRoundingConfigDataModel;
        rounding.globalRoundingRulesEnabled = Required(record.GlobalRoundingRules).Enabled;
        // The list is replaced, not merged, and ConvertAll keeps the order of the rules.
        rounding.roundingRules = Required(record.GlobalRoundingRules.Rules)
            .ConvertAll(rule => new RoundingRule { fromAmount = rule.FromAmount, roundToAmount = rule.RoundToAmount });
    }
}
