using Oravine.Game.Base.Common;
using Oravine.Game.Interface.Widgets.Tooltips;

namespace Oravine.Game.Events.SeasonPass.Reports;

/// <summary>What all reports of a pass tell.</summary>
/// <param name="MissionOverflowValue">The points that the player brought along into the current mission.</param>
public sealed record QiroPassAnalyticsCommonData(
    QiroPassLiveOpData? Data, string Id, int MissionOverflowValue, string Source = "", string Page = "", string? RenderedSku = null);

public sealed record QiroPassPopupShownData(QiroPassAnalyticsCommonData Common, int UnclaimedRewardsCount);

public sealed class QiroPassPopupShownSignal : Signal<QiroPassPopupShownData>;

public sealed record QiroPassPopupCloseData(QiroPassAnalyticsCommonData Common, int UnclaimedRewardsCount, string ClickedButton);

public sealed class QiroPassPopupClosedSignal : Signal<QiroPassPopupCloseData>;

public sealed record QiroPassPopupClickedData(QiroPassAnalyticsCommonData Common, int UnclaimedRewardsCount, string ClickedButton);

public sealed class QiroPassPopupClickedSignal : Signal<QiroPassPopupClickedData>;

public sealed record QiroPassTooltipData(QiroPassAnalyticsCommonData Common, ITooltipData tooltipData, string TooltipType);

public sealed class QiroPassTooltipClickedSignal : Signal<QiroPassTooltipData>;

/// <param name="BadgeAction">"badge_in" or "badge_clicked".</param>
public sealed record QiroPassAnalyticsIconData(string BadgeAction, QiroPassAnalyticsCommonData Data, int UnclaimedRewardsCount);

public sealed class QiroPassBadgeSignal : Signal<QiroPassAnalyticsIconData>;
