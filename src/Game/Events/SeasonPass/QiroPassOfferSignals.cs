using Oravine.Game.Base.Common;
using Oravine.Game.Events.SeasonPass.Purchases;
using Oravine.Game.Events.SeasonPass.ViewData;

namespace Oravine.Game.Events.SeasonPass;

// The key of every keyed signal is the pass's event id, so that passes which run together never hear each other's.

/// <summary>Where a pass was offered, for the reports of its purchase.</summary>
/// <param name="OfferIndex">Its place among the banners; -1 where it stands alone.</param>
/// <param name="Sku">The product that was shown, where one was.</param>
/// <param name="SaleUnsupported">The place never shows a sale, so its price is not compared with what the sale gives.</param>
/// <param name="Sale">The sale that was shown.</param>
public sealed record QiroPassSourceData(
    string Source, string? ImpressionSource, int OfferIndex = -1, string? ItemsList = "", string? Sku = "", bool SaleUnsupported = false, QiroPassSaleViewData? Sale = null);

/// <summary>Shows the offer of a pass, or goes straight on to its purchase.</summary>
public sealed class QiroPassShowOfferPopupSignal : IdentitySignal<string, QiroPassSourceData>;

/// <summary>The button of the offer was pressed.</summary>
public sealed class QiroPassOfferPurchaseClickedSignal : IdentitySignal<string, QiroPassSourceData>;

public sealed class QiroPassOfferPurchaseSuccessSignal : IdentitySignal<string, QiroPassOfferData>;

public sealed class QiroPassOfferPurchaseFailedSignal : IdentitySignal<string, QiroPassOfferData>;

/// <summary>The pass ends, and can't be bought any more.</summary>
public sealed class QiroPassOfferOverSignal : IdentitySignal<string>;

/// <summary>The player has been thanked, and is to get what was bought.</summary>
public sealed class QiroPassOfferPurchaseClaimSignal : IdentitySignal<string, QiroPassOfferData>;

/// <summary>The goods of a purchase have still to be handed over.</summary>
public sealed class QiroPassRestoreClaimFlowSignal : IdentitySignal<string>;

/// <summary>The player has taken the perks.</summary>
public sealed class QiroPassPerksClaimedSignal : IdentitySignal<string>;

/// <summary>The player has taken what buying the pass brought.</summary>
public sealed class QiroPassOfferRewardsClaimedSignal : IdentitySignal<string>;

/// <summary>The paid track of a bought pass stands open.</summary>
public sealed class QiroPassPurchaseCompleted : IdentitySignal<string>;

/// <param name="SaleParams">What reports tell of the ended sale.</param>
public sealed record QiroPassSalePurchaseBlockedData(QiroPassOfferData Offer, IReadOnlyDictionary<string, object?> SaleParams);

/// <summary>A purchase was refused because the sale that was shown is over.</summary>
public sealed class QiroPassSalePurchaseBlockedSignal : Signal<QiroPassSalePurchaseBlockedData>;

/// <summary>A pass was bought: its event id.</summary>
public sealed class QiroPassPurchaseSuccessfulMetricSignal : Signal<string>;
