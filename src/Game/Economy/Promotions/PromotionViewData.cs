using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Economy.Milestones;
using Oravine.Game.Economy.Promotions.Offers;
using Oravine.Game.Economy.Promotions.Presentation;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Interface.Widgets.Icons;

namespace Oravine.Game.Economy.Promotions;

/// <summary>What the badge, the views and the reports know of one running promotion. Its event keeps it current, in place.</summary>
public sealed class PromotionViewData
    : IIconData, IIconLocationData, ITimeData, IGenericBadgeCounterData, IGenericBadgeIndicatorData, IGenericProgressData, IDynamicTextPopupData
{
    public string Id { get; set; } = "";

    public string? EventSubType { get; set; }

    public IconContainerType BadgeInContainerType { get; set; }

    public BindableProperty<TimeSpan> TimeLeft { get; set; } = new();

    /// <summary>Every reward is collected.</summary>
    public BindableProperty<bool> EventCompleted { get; } = new();

    public int Priority { get; set; }

    public string? PromotionName { get; set; }

    /// <summary>One for each offer of the configuration, in its order.</summary>
    public PromotionOfferViewData[] OffersData { get; set; } = [];

    /// <summary>What has opened the pop-up this time.</summary>
    public string? ImpressionSource { get; set; }

    public int LastAvailableTab { get; set; }

    public IPromotionOffersHandlingStrategy OffersHandlingStrategy { get; set; } = null!;

    /// <summary>What every report about the promotion tells.</summary>
    public Dictionary<string, object?> AnalyticsPayload { get; } = [];

    public List<DynamicLocalizationData>? DynamicLocalizationList { get; set; }

    public IPromotionPresentationHandlingStrategy? PromotionPresentationHandlingStrategy { get; set; }

    public BindableProperty<bool> BadgeIndicatorEnabled { get; } = new();

    /// <summary>How many rewards can be claimed.</summary>
    public BindableProperty<int> BadgeCounter { get; } = new();

    public bool ClosePopupOnCollectedAllRewards { get; set; }

    public int ClaimableFromMissionIndex { get; set; }

    /// <summary>The missions that are complete.</summary>
    public BindableProperty<int> Progress { get; set; } = new();

    public BindableProperty<int> TargetProgress { get; set; } = new();

    public MilestoneProgressBarViewData? ProgressBar { get; set; }

    public List<IAsset>? Sprites { get; set; }

    public List<OffersGroup>? OffersGroups { get; set; }

    /// <summary>The targets of the first group's missions.</summary>
    public List<int> GroupsTargetProgress { get; set; } = [];

    public PromotionOfferViewData? FindOffer(string? offerId) => Array.Find(OffersData, offer => offer.OfferId == offerId);

    /// <summary>The missions of a tab or lane, without its header.</summary>
    public IEnumerable<PromotionOfferViewData> MissionsOf(int tabIndex) =>
        OffersData.Where(offer => offer.MissionData is { IsTab: false } mission && mission.TabIndex == tabIndex);

    public override string ToString() => Id;
}
