using Newtonsoft.Json;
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

    /// <summary>None without any: a record that looks like its former one makes nobody's state old.</summary>
    [JsonProperty(NullValueHandling = NullValueHandling.Ignore)]
    public List<string>? PaidLanes;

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
            record => new PromotionLiveOpStateData
            {
                OffersPurchaseCounter = new(record.Value.OfferPurchaseCounter ?? []),
                PaidLanes = record.Value.PaidLanes is { Count: > 0 } lanes ? [.. lanes] : null,
                Ttl = record.Value.Ttl,
            }),
    };

    protected override void Deserialize(PromotionsLiveOpStateData record, IDataModelProvider provider)
    {
        var model = provider.Get<PromotionsLiveOpDataModel>();
        model.PromotionsData = (record.Promotions ?? []).ToDictionary(received => received.Key, received =>
        {
            var local = model.PromotionsData?.GetValueOrDefault(received.Key) ?? new();
            (local.OfferPurchaseCounter, local.Ttl) = (new(received.Value.OffersPurchaseCounter ?? []), received.Value.Ttl);
            local.PaidLanes = [.. received.Value.PaidLanes ?? []];
            return local;
        });
    }

    // A lane that was paid for stays open; what was taken of it and of all else is the account's own.
    protected override void Raise(PromotionsLiveOpStateData account, PromotionsLiveOpStateData guest)
    {
        var promotions = account.Promotions ??= [];
        foreach (var (id, bought) in guest.Promotions!.Where(promotion => promotion.Value.PaidLanes != null))
        {
            var promotion = promotions[id] = promotions.GetValueOrDefault(id) ?? new() { Ttl = bought.Ttl };
            promotion.PaidLanes = [.. (promotion.PaidLanes ?? []).Union(bought.PaidLanes!)];
            promotion.OffersPurchaseCounter ??= [];
            promotion.PaidLanes.ForEach(lane => promotion.OffersPurchaseCounter[lane] = 1);
        }
    }
}
