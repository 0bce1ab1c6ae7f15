/*
 * Defines the signals of card trading and the data they carry, so that the send flow can announce
 * its steps without knowing who listens.
 */
using Oravine.Game.Base.Common;

namespace Oravine.Game.Teams.CardAlbums.Trading;

public sealed class SendCardPressedSignal : Signal<CardViewData>;

/// <summary>Whether the player has confirmed the send.</summary>
public sealed class TradingConfirmationSignal : Signal<bool>;

/// <summary>A card has left for its recipient.</summary>
public sealed class CardGivenSignal : Signal;

/// <summary>
/// The trading controller raises this for gifts to friends; after a team send it raises only
/// CardGivenSignal.
/// </summary>
public sealed class CardSentSignal : Signal<CardSentAnalyticsPayload>;

public sealed record CardSentAnalyticsPayload(string CardId, string? FriendId, string? MyHashedUserId);

public sealed class TradingPopupDisplayedSignal : Signal<TradingPopupEventPayload>;

public sealed class TradingPopupClickedSignal : Signal<TradingPopupEventPayload>;

public sealed class TradingPopupClosedSignal : Signal<TradingPopupEventPayload>;

/// <summary>
/// ClickedButton is set only for clicks, and FriendId is null until a recipient has been chosen.
/// </summary>
public sealed record TradingPopupEventPayload(
    string PageName, string Source, int RemainedCardsToSend, string? CardId, int FriendsCount, string? FriendId, string? MyHashedId, string? ClickedButton)
    : CardsSpecialEventPopupBasePayload(PageName, Source);
