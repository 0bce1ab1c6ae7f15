using Oravine.Game.Base.Common;

namespace Oravine.Game.Events.SeasonPass;

/// <summary>Where a pass was offered, for the reports of its purchase.</summary>
/// <param name="OfferIndex">Its place among the banners; -1 where it stands alone.</param>
public sealed record QiroPassSourceData(string Source, string? ImpressionSource, int OfferIndex = -1, string? ItemsList = null);

/// <summary>Shows the offer of the pass with this event id.</summary>
public sealed class QiroPassShowOfferPopupSignal : IdentitySignal<string, QiroPassSourceData>;

/// <summary>The player has taken what buying the pass with this event id brought.</summary>
public sealed class QiroPassOfferRewardsClaimedSignal : IdentitySignal<string>;

/// <summary>A pass was bought: its offer's id.</summary>
public sealed class QiroPassPurchaseSuccessfulMetricSignal : Signal<string>;
