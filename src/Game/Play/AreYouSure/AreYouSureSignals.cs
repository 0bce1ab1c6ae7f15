using Oravine.Game.Base.Common;

namespace Oravine.Game.Play.AreYouSure;

/// <summary>The pop-up opens; the level rests until it closes.</summary>
public sealed class AreYouSureV2FlowStartedSignal : Signal;

public sealed class AreYouSureV2PopupClosedSignal : Signal;

/// <summary>The attempt goes on: the pop-up closes and the revive's rewards are given.</summary>
public sealed class AreYouSureReviveSignal : Signal;

/// <summary>Only closes the pop-up.</summary>
public sealed class AreYouSureClosePopupSignal : Signal;

/// <summary>The season pass was bought, which revives a player who stands before the pop-up.</summary>
public sealed class AreYouSureQiroPassPurchasedSignal : Signal;

public sealed class HoldToSeeTheBoardClickedSignal : Signal;

public sealed class AreYouSurePopupImpressionSignal : Signal<AreYouSurePopupImpressionPayload>;

public sealed class AreYouSureStripImpressionSignal : Signal<AreYouSureStripImpressionPayload>;

public sealed class AreYouSurePopupClickedSignal : Signal<AreYouSurePopupClickedPayload>;

public sealed class AreYouSureBannerImpressionSignal : Signal<AreYouSureBannerImpressionPayload>;

public sealed class AreYouSureBannerClickedSignal : Signal<AreYouSureBannerClickedPayload>;

public sealed class AreYouSureHoldToSeeBoardSignal : Signal<AreYouSureHoldToSeeBoardPayload>;

public sealed class AreYouSureCoinBalanceClickedSignal : Signal<AreYouSureCoinBalanceClickedPayload>;

public sealed record AreYouSurePopupImpressionPayload(AreYouSureAnalyticsDataWrapper DataWrapper, AreYouSureContentType ContentType);

public sealed record AreYouSureStripImpressionPayload(AreYouSureAnalyticsDataWrapper DataWrapper);

public sealed record AreYouSurePopupClickedPayload(AreYouSureAnalyticsDataWrapper DataWrapper, AreYouSureContentType ContentType, AreYouSureClickType ClickType);

public sealed record AreYouSureBannerImpressionPayload(AreYouSureAnalyticsDataWrapper DataWrapper, AreYouSureBundleAnalyticsData BundleData);

public sealed record AreYouSureBannerClickedPayload(AreYouSureAnalyticsDataWrapper DataWrapper, AreYouSureBundleAnalyticsData BundleData);

public sealed record AreYouSureHoldToSeeBoardPayload(AreYouSureAnalyticsDataWrapper DataWrapper);

public sealed record AreYouSureCoinBalanceClickedPayload(AreYouSureAnalyticsDataWrapper DataWrapper);

/// <summary>The offer on the banner, as analytics tell of it.</summary>
public sealed record AreYouSureBundleAnalyticsData(
    string OfferToggle, string ProductID, string? ProductName, float Price, float PricePointUSD, string? Currency, string Source, string SKU,
    IReadOnlyList<GiftData> GiftData);
