using Oravine.Game.Base.Common;

namespace Oravine.Game.LiveOps.Sales;

/// <summary>Offers must be priced again.</summary>
public sealed class SaleChangedSignal : Signal;

/// <summary>The sale with this id has no cheaper product for one of its offers.</summary>
public sealed class SaleNoSkuFoundSignal : Signal<string>;

/// <summary>The offer of the parent with this scheduler name was bought.</summary>
public sealed class SalePurchasedSignal : Signal<string>;

/// <summary>For analytics: how a sale stands at its start, and when the player comes back to the game.</summary>
public sealed class SaleStateReportSignal : Signal<SaleStatus>;
