using Oravine.Game.Base.Common;

namespace Oravine.Game.Play.Leaving.Offers;

/// <summary>A special offer was bought, and the next one takes its place.</summary>
public sealed class FailScreenFunnelOfferPurchaseCompleteSignal : Signal;

/// <summary>The offer below a lost level was tapped.</summary>
public sealed class FailScreenPromotionBannerClickedSignal : Signal;

/// <summary>That offer has opened the season pass's pop-up.</summary>
public sealed class FailScreenQiroPassPromotionImpressionSignal : Signal;

/// <summary>A button of that pop-up was tapped.</summary>
public sealed class FailScreenQiroPassPromotionClickedSignal : Signal<ButtonType>;
