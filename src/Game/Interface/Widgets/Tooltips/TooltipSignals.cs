using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;

namespace Oravine.Game.Interface.Widgets.Tooltips;

/// <summary>Asks for a tooltip.</summary>
public sealed class ShowTooltipSignal : Signal<ShowTooltipSignalPayload>;

/// <summary>The same for a place in the world of the expedition.</summary>
public sealed class ShowExpeditionToolTipSignal : Signal<ShowTooltipSignalPayload>;

/// <summary>Closes all tooltips.</summary>
public sealed class CloseTooltipSignal : Signal;

/// <param name="Asset">The template of the tooltip's view.</param>
/// <param name="TooltipAnalyticData">For the analytics, which hear the signal too.</param>
/// <param name="Token">Takes the request back.</param>
/// <param name="ShouldCloseOthers">Whether all open tooltips go first, also the one that holds the target.</param>
public sealed record ShowTooltipSignalPayload(
    IAsset Asset, ITooltipData TooltipData, TooltipAnalyticData TooltipAnalyticData, CancellationToken Token,
    bool ShouldCloseOthers, bool ShouldCloseByTime, bool ShouldCloseByClick);
