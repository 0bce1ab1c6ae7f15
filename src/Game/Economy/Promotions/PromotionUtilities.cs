using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Interface.Widgets.Icons;

namespace Oravine.Game.Economy.Promotions;

/// <summary>Tells the kinds of promotion apart, and where they are at home.</summary>
public static class PromotionUtilities
{
    public const string LogTag = "promotions";
    public const string PermanentPromotion = "permanent_promotion";
    public const string InLevelBoosters = "in_level_boosters";
    public const int PlaceHolderDisplayType = -1;

    public static bool IsExpeditionAchievement(string? eventSubType) => eventSubType == "ach_expedition";

    public static bool IsMultiLaneAchievement(string? eventSubType) => eventSubType == "achievement_multi_lane";

    /// <summary>The part of the game whose screen holds this place for badges; none for those of the lobby.</summary>
    public static SequenceKind GetHostSequenceKind(IconContainerType containerType) => containerType switch
    {
        IconContainerType.MetaRight or IconContainerType.MetaLeftBottom or IconContainerType.MetaLeftTop => SequenceKind.Expedition,
        IconContainerType.MergeChain or IconContainerType.MergeReveal or IconContainerType.MergeBingo => SequenceKind.MiniGame,
        _ => SequenceKind.None,
    };

    public static bool IsHosted(PromotionLiveOpConfig config, SequenceKind sequenceKind) =>
        sequenceKind != SequenceKind.None && config.BadgeLocations?.Exists(place => GetHostSequenceKind(place) == sequenceKind) == true;

    public static bool TryGetHostSequenceKind(PromotionLiveOpConfig config, SequenceKind activeSequenceKind, out SequenceKind sequenceKind)
    {
        var isExpedition = IsExpeditionAchievement(config.SubType);
        sequenceKind = isExpedition ? SequenceKind.Expedition : activeSequenceKind;
        return isExpedition || IsHosted(config, activeSequenceKind);
    }

    public static IEnumerable<PromotionOfferViewData> RemovePlaceHolderOffers(IEnumerable<PromotionOfferViewData> offers) =>
        offers.Where(offer => offer.DisplayType != PlaceHolderDisplayType);
}

/// <summary>Names the counters of a promotion's triggers.</summary>
public static class PromotionTriggerUtilities
{
    public static string GetTriggerId(string promotionId, string? triggerName) => $"{promotionId}_{triggerName}";
}
