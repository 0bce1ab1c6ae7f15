using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Economy.Rewards;

namespace Oravine.Game.Economy.Promotions;

/// <summary>How one offer stands.</summary>
public sealed class PromotionOfferViewData
{
    public string OfferId { get; set; } = "";

    public int OfferIndex { get; set; }

    public int DisplayType { get; set; }

    public string? PromotionName { get; set; }

    public string PromotionId { get; set; } = "";

    public int PurchasesLeft { get; set; }

    public int PurchaseLimit { get; set; }

    public BindableProperty<bool> IsOfferLocked { get; } = new() { Value = true };

    public bool IsConsumed { get; set; }

    public GenericRewardsData? Rewards { get; set; }

    public int MilestonePoints { get; set; }

    public string? PromotionalSaleKey { get; set; }

    public string? PromotionalSaleValue { get; set; }

    public OfferPaymentViewData PaymentData { get; } = new();

    public MissionViewData? MissionData { get; set; }

    public bool IsBlockLinear { get; set; }

    public bool IsBlockedByAllPrevious { get; set; }

    /// <summary>The drawing beside its points, which the pop-up chooses.</summary>
    public string? MilestoneIcon { get; set; }

    public bool PushDownAfterClaim { get; set; }

    public OfferGroupViewData? GroupViewData { get; set; }

    /// <summary>It is the header of a tab or lane.</summary>
    public bool IsTab => MissionData is { IsTab: true };

    /// <summary>Its mission is complete, and neither a lock nor an earlier claim stands in the way.</summary>
    public bool HasRewardWaiting => !IsOfferLocked.Value && !IsConsumed && MissionData is { IsComplete: true };
}

/// <summary>How an offer is paid.</summary>
public sealed class OfferPaymentViewData
{
    public OfferPaymentKind PaymentKind { get; set; }

    public OfferCurrencyKind CurrencyKind { get; set; }

    /// <summary>None while the store can't sell the product.</summary>
    public string? Price { get; set; }

    public string? HardCurrencyProductId { get; set; }

    public string? Sku { get; set; }

    /// <summary>It can be bought or claimed now.</summary>
    public bool CanPurchase { get; set; }

    public bool IsFree => PaymentKind == OfferPaymentKind.Virtual && CurrencyKind == OfferCurrencyKind.Free;
}

/// <summary>A mission as its view shows it.</summary>
public class MissionViewData
{
    public string? MissionTextKey { get; set; }

    public string? MissionType { get; set; }

    public int Progress { get; set; }

    public int TargetProgress { get; set; }

    public string[]? MissionTextParams { get; set; }

    public int AnalyticsMissionIndex { get; set; }

    public int TabIndex { get; set; }

    public bool IsTab { get; set; }

    public string? MissionTooltip { get; set; }

    public string? IconSpriteName { get; set; }

    public IAsset? Icon { get; set; }

    public bool IsComplete => Progress >= TargetProgress;
}

public enum TabTitleType { Day, Hour, Other }

/// <summary>The header of a tab or lane.</summary>
public sealed class TabViewData : MissionViewData
{
    public TabTitleType TabTitleType { get; init; }

    public string TabNumber { get; init; } = "";

    public BindableProperty<bool> AllTabOffersConsumed { get; } = new();

    public BindableProperty<int> ClaimableOffersCount { get; } = new();
}

/// <param name="IsDisabled">Its group was removed before the mission was complete.</param>
public sealed record OfferGroupViewData(bool IsLastInGroup, bool IsDisabled);

/// <summary>What reports tell of a press on an offer's button.</summary>
public sealed record PromotionOfferClickedData(string OfferId, string OfferButtonText, string ClickedButtonIndex, float ClickPositionX, float ClickPositionY)
{
    public string? ClickType { get; init; }
}
