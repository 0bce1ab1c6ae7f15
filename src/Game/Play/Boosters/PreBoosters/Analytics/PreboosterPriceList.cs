using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Promotions;
using Oravine.Game.Economy.Rewards;

namespace Oravine.Game.Play.Boosters.PreBoosters.Analytics;

/// <summary>What one of each helper is worth in coins, by the promotions that always sell them.</summary>
public sealed class PreboosterPriceList
{
    private const string PermanentPromotion = "permanent_promotion";

    private readonly Dictionary<PreBoosterKind, int> _prices = [];

    /// <summary>0 for one that is not sold.</summary>
    public int this[PreBoosterKind kind] => _prices.GetValueOrDefault(kind);

    public void Rebuild(PromotionsResponse? response)
    {
        _prices.Clear();
        foreach (var offer in (response?.Promotions ?? []).Where(promotion => promotion.Config.Type == PermanentPromotion).SelectMany(promotion => promotion.Config.Offers))
        {
            // Each helper of an offer is counted as if the whole price were for it; chests are left out.
            var items = (offer.Rewards?.Rewards ?? offer.LegacyRewards?.Rewards ?? []).OfType<GenericRewardData>();
            foreach (var gift in items.Select(RewardsUtil.CreateGiftDataFromGenericReward).Where(gift => gift.giftType == GiftType.NewPrebooster))
                _prices[(PreBoosterKind)gift.type] = gift.amount == 0 ? 0 : offer.Payment.Price / gift.amount;
        }
    }
}
