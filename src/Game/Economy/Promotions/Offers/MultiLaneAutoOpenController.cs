using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Interface.Widgets.Icons;
using Oravine.Game.LiveOps;

namespace Oravine.Game.Economy.Promotions.Offers;

/// <summary>Opens lanes that live on another event's screen when that comes up with missions done that the player hasn't seen.</summary>
public sealed class MultiLaneAutoOpenController(string promotionId, IPromotionLiveOpModelDataProvider modelDataProvider, ILiveOpsService liveOpsService)
{
    public const string ImpressionSource = "auto_trigger_host_liveop";

    public static int GetCompletedMissionsCount(PromotionViewData? viewData) =>
        viewData?.OffersData.Count(offer => offer.MissionData is { IsTab: false, IsComplete: true }) ?? 0;

    public bool TryGetAutoOpenSequence(PromotionLiveOpConfig config, PromotionViewData viewData, IconContainerType containerType, out SequenceKind sequenceKind)
    {
        sequenceKind = PromotionUtilities.GetHostSequenceKind(containerType);
        return sequenceKind != SequenceKind.None && config.BadgeLocations?.Contains(containerType) == true && HasNews(config, viewData);
    }

    /// <summary>Asked again when its turn has come: the host may have gone, or be busy.</summary>
    public bool ShouldAutoOpen(PromotionLiveOpConfig config, PromotionViewData viewData, SequenceKind sequenceKind) =>
        PromotionUtilities.IsHosted(config, sequenceKind) && HasNews(config, viewData)
        && liveOpsService.GetActiveEvents<IHostLiveOp>().FirstOrDefault(host => host.HostSequenceKind == sequenceKind && host.IsHostScreenOpen) is { CanShowHostedAutoPopup: true };

    public void MarkCompletedMissionsAsSeen(PromotionLiveOpConfig config, PromotionViewData viewData)
    {
        if (PromotionUtilities.IsMultiLaneAchievement(config.SubType))
            modelDataProvider.SetSeenCompletedMissionsCount(promotionId, GetCompletedMissionsCount(viewData));
    }

    private bool HasNews(PromotionLiveOpConfig config, PromotionViewData viewData) =>
        PromotionUtilities.IsMultiLaneAchievement(config.SubType) && modelDataProvider.GetSeenCompletedMissionsCount(promotionId) < GetCompletedMissionsCount(viewData);
}
