using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards;

namespace Oravine.Game.Teams.CardAlbums;

// What the player does in the album's page and pop-ups.

/// <summary>The button's name, and the info page from 1.</summary>
public sealed class AlbumInfoButtonClickedSignal : Signal<string, int?>;

/// <summary>The info page, from 0.</summary>
public sealed class AlbumInfoPopupImpressionSignal : Signal<int>;

/// <summary>The info page, from 0.</summary>
public sealed class AlbumInfoPopupClosedSignal : Signal<int>;

public sealed class SetIconClickedSignal : Signal<SetViewData>;

/// <summary>A set has come into view: from where, and which.</summary>
public sealed class SetFocusedSignal : Signal<string, SetViewData>;

/// <summary>The player turns away from this set.</summary>
public sealed class SetNavigationClickedSignal : Signal<ClickedArrow, SetViewData>;

public enum ClickedArrow
{
    /// <summary>A swipe.</summary>
    None = 0,
    Left = 1,
    Right = 2,
}

public sealed class SetPopupCloseButtonClickedSignal : Signal;

/// <summary>The card's id.</summary>
public sealed class CardItemClickedSignal : Signal<string>;

/// <summary>A card, and the colour of its set.</summary>
public sealed class CardPopupOpenSignal : Signal<CardViewData, Color>;

public sealed class CardPopupFocusedSignal : Signal<CardViewData, TradeCardParams>;

/// <summary>What a card's pop-up offers, as it is reported.</summary>
public sealed class TradeCardParams
{
    public int IsSend { get; set; }

    public int IsAsk { get; set; }

    public int RemainedCardsToSend { get; set; }
}

public sealed class CardPopupCloseSignal : Signal;

public sealed class SetCompletedPopupDisplayedSignal : Signal<SetViewData>;

public sealed class AlbumCompletedPopupDisplayedSignal : Signal;

public sealed class AlbumCompletedPopupClickedSignal : Signal;

public sealed class CardsSpecialEventPopupDisplayedSignal : Signal<CardsSpecialEventPopupBasePayload>;

public sealed class CardsSpecialEventPopupClickedSignal : Signal<CardsSpecialEventPopupClickedPayload>;

public sealed class CardsSpecialEventPopupClosedSignal : Signal<CardsSpecialEventPopupBasePayload>;

public record CardsSpecialEventPopupBasePayload(string PageName, string Source);

public sealed record CardsSpecialEventPopupClickedPayload(string PageName, string Source, string ClickedButton, GenericRewardsData? Rewards);

public sealed class HelpCenterPopupDisplayed : Signal<TooltipAnalyticData>;

public sealed class HelpCenterPopupClicked : Signal<TooltipAnalyticData>;

/// <summary>An analytics event that lacks only the album's own parameters.</summary>
public sealed class SendCardsBaseAnalyticsSignal : Signal<BaseCardEventPayload>;

public sealed record BaseCardEventPayload(string Name, Dictionary<string, object?>? ExtraParams);
