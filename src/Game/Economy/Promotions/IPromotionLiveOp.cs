using Oravine.Game.Base.Kits;
using Oravine.Game.Economy.Rewards;

namespace Oravine.Game.Economy.Promotions;

/// <summary>A running promotion, as those see it who advertise it.</summary>
public interface IPromotionLiveOp
{
    /// <summary>It has a banner, and something is left to get.</summary>
    bool ShowBanner { get; }

    int Priority { get; }

    string? Type { get; }

    string? SubType { get; }

    IAsset? GetBannerAsset();

    PromotionViewData? GetViewData();
}

/// <summary>Shows a promotion's offers.</summary>
public interface IPromotionPopupView
{
    void Initialize(PromotionViewData viewData);
}

/// <summary>What the views of one promotion show.</summary>
public sealed record PromotionViewData(string Id, string? PromotionName, IReadOnlyList<PromotionOfferViewData> OffersData);

public sealed record PromotionOfferViewData(GenericRewardsData? Rewards, OfferPaymentViewData? PaymentData);

public sealed record OfferPaymentViewData(OfferPaymentKind PaymentKind, OfferCurrencyKind CurrencyKind, string? Sku);

public enum OfferPaymentKind
{
    Virtual,
    Real,
}

public enum OfferCurrencyKind
{
    Coins,
    Free,
}
