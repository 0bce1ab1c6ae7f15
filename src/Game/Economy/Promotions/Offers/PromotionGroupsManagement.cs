using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Economy.Promotions.Offers;

/// <summary>Marks the offers of a promotion's groups for the views, and counts what waits in the groups that are active.</summary>
public sealed class PromotionGroupsManagement(ILogger logger, string? eventType, PromotionGroupValidatorProvider groupsValidatorsProvider)
{
    public const string RemovedGroup = "removedGroup";

    private readonly IPromotionGroupsValidator _groupsValidator = groupsValidatorsProvider.GetValidator(eventType);
    private PromotionLiveOpConfig _config = null!;
    private PromotionViewData _promotionViewData = null!;

    private List<OffersGroup> Groups => _config.OffersGroups ?? [];

    public void UpdateData(PromotionLiveOpConfig config) => _config = config;

    public void UpdateViewData(PromotionViewData promotionViewData)
    {
        _promotionViewData = promotionViewData;
        UpdateGroupsTargetProgress();
        UpdateOfferGroupData();
    }

    public int GetActiveGroupsClaimableRewards() =>
        Groups.Where(_groupsValidator.IsValid).Sum(group => group.OffersIndex.Count(index => FindOffer(group, index) is { HasRewardWaiting: true }));

    private void UpdateGroupsTargetProgress() => _promotionViewData.GroupsTargetProgress = Groups is [var first, ..]
        ? [.. _promotionViewData.OffersData.Where(offer => first.OffersIndex.Contains(offer.OfferIndex)).Select(offer => offer.MissionData?.TargetProgress ?? 0)]
        : [];

    private void UpdateOfferGroupData()
    {
        foreach (var group in Groups)
        {
            foreach (var (position, index) in group.OffersIndex.Index())
            {
                if (FindOffer(group, index) is { } offer)
                    offer.GroupViewData = new(position == group.OffersIndex.Count - 1, group.Type == RemovedGroup && offer.MissionData is not { IsComplete: true });
            }
        }
    }

    private PromotionOfferViewData? FindOffer(OffersGroup group, int index)
    {
        var offer = _promotionViewData.OffersData.ElementAtOrDefault(index);
        if (offer == null)
            logger.Error($"Offer index {index} not found in offers list but exist in group {group.Index}, event id {_config.Name}", "promotion");
        return offer;
    }
}
