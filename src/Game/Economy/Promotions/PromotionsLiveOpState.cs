using Oravine.Game.Base.Configuration.States;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Economy.Promotions;

/// <summary>The record of the domain "promotions".</summary>
public sealed class PromotionsLiveOpStateData : State
{
    public Dictionary<string, PromotionLiveOpStateData>? Promotions = [];
}

public sealed class PromotionLiveOpStateData
{
    public Dictionary<string, int>? OffersPurchaseCounter = [];

    public long Ttl;
}

/// <summary>Carries what the player has bought of each promotion. What they have seen stays on the device.</summary>
public sealed class PromotionsLiveOpState(ILogger logger) : StateServiceBase<PromotionsLiveOpStateData>(logger, typeof(PromotionsLiveOpDataModel))
{
    public override string Domain => "promotions";

    public override bool IsMigratedFromLegacy => false;

    protected override PromotionsLiveOpStateData SerializeInternal(IDataModelProvider provider) => new()
    {
        Promotions = (provider.Get<PromotionsLiveOpDataModel>().PromotionsData ?? []).ToDictionary(
            record => record.Key,
            record => new PromotionLiveOpStateData { OffersPurchaseCounter = new(record.Value.OfferPurchaseCounter ?? []), Ttl = record.Value.Ttl }),
    };

    protected override void Deserialize(PromotionsLiveOpStateData record, IDataModelProvider provider)
    {
        var model = provider.Get<PromotionsLiveOpDataModel>();
        model.PromotionsData = (record.Promotions ?? []).ToDictionary(received => received.Key, received =>
        {
            var local = model.PromotionsData?.GetValueOrDefault(received.Key) ?? new();
            (local.OfferPurchaseCounter, local.Ttl) = (new(received.Value.OffersPurchaseCounter ?? []), received.Value.Ttl);
            return local;
        });
    }
}
