using Oravine.Game.Base.Common;

namespace Oravine.Game.Events.SeasonPass;

/// <summary>What a player can see or press of the pass.</summary>
public enum QiroPassAnalyticsType
{
    Activated,
    StartPopupOpened, StartPopupClosed, StartPopupClicked,
    BadgeAppeared, BadgeClicked,
    InfoPopupOpened, InfoPopupClicked, InfoPopupClosed, TooltipOpened, InfoPopupAppeared,
    MainPopupOpened, MainPopupClosed, MainPopupClicked,
    OfferPopupOpened, OfferPopupClicked, OfferPopupClosed,
    PerksPopupOpened, PerksPopupClicked, PerksPopupClosed,
    EndPopupClosed, EndPopupClicked, EndPopupOpened,
    VaultPopupOpened, VaultPopupClosed, VaultPopupClicked,
    EndEventRewardsPopupOpened, EndEventRewardsPopupClosed, EndEventRewardsPopupClicked,
    FTUEPopupOpened, FTUEPopupClosed, FTUEPopupClicked,
}

/// <summary>One thing that a player saw or pressed of the pass.</summary>
public sealed record QiroPassAnalyticsTypeData(string EventId, QiroPassAnalyticsType Type, string Source, string PageName, string ClickSource, string? RenderedSku);

/// <summary>Asks the pass for a report.</summary>
public sealed class QiroPassAnalyticsSignal : Signal<QiroPassAnalyticsTypeData>;
