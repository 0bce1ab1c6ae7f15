using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Home.Social.Friends;
using Oravine.Game.Home.Social.Gifts;

namespace Oravine.Game.Teams.CardAlbums.Trading;

/// <summary>Takes the cards that teammates have sent into the active album, and lists them for their pop-up.</summary>
public sealed class CardsTeamGiftReceiver(ICardsActiveEvent cards, string source, ICardsTeamRecipientsService? recipients)
    : IGiftReceiver, IReceivedGiftPopupHandler<IReadOnlyList<ReceivedPopUpPayload>>
{
    private readonly List<ReceivedPopUpPayload> _popupCards = [];

    public IAsset? PopupAsset { get; } = cards.GetLiveOpAsset(CardsLiveOpConst.Received);

    public static string SourceOf(string? albumId) => $"teams_cards:{albumId}";

    public bool IsThereValidGifts(IReadOnlyList<ReceivedGiftData> giftDatas) => giftDatas.Any(IsValid);

    public void ValidateGifts(IReadOnlyList<ReceivedGiftData> gifts, out List<ReceivedGiftData> validGifts, out List<ReceivedGiftData> invalidGifts) =>
        (validGifts, invalidGifts) = ([.. gifts.Where(IsValid).DistinctBy(received => received.Gift.Id)], [.. gifts.Where(gift => !IsValid(gift))]);

    public void ClaimGifts(IReadOnlyList<ReceivedGiftData> giftData)
    {
        // The list first: afterwards the album can't tell which cards it lacked.
        HashSet<string> met = [];
        foreach (var received in giftData)
        {
            var (owned, color) = cards.GetCardViewDataById(received.Gift.Name);
            var card = owned!.Copy();
            (card.IsExists, card.IsNew.Value, card.Amount) = (true, met.Add(card.Id) && owned.Amount == 0, received.Gift.Amount);
            _popupCards.Add(new(card, SenderOf(received), color, IsTeamGift: true));
        }

        var albumId = cards.EventId;
        foreach (var received in giftData)
            SignalBus.Get<AddCardsToInventorySignal>().Invoke(albumId, new([received.Gift.Name], "", "", Describe(received), IsSilentClaim: false));
    }

    public IReadOnlyList<ReceivedPopUpPayload> GeneratePopupViewData(IReadOnlyList<ReceivedGiftData> giftData) => _popupCards;

    private static InventoryUpdatePayload Describe(ReceivedGiftData received)
    {
        var payload = InventoryUpdatePayload.CreateInventoryUpdate(InventoryUpdateReason.GiftReceived);
        payload.AddExtraInfoStreaming("source", "team");
        if (received.Gift.RequestId is { Length: > 0 } requestId)
            payload.AddExtraInfoStreaming("request_id", requestId);
        if ((received.Gift.SenderHashedId ?? received.FromUser) is { Length: > 0 } sender)
            payload.AddExtraInfoStreaming("sender_hashed_id", sender);
        return payload;
    }

    private bool IsValid(ReceivedGiftData received) =>
        cards.ActiveEvent is { ProgressionController: var album }
        && received.Source == source
        && (source == SourceOf(cards.EventId) || source == SourceOf(album.LiveOpData.ParentEventId))
        && received.Gift is { Type: CardsLiveOpConst.TradingGiftType, Amount: 1 }
        && CardsTeamTradingRules.IsTradable(album.GetCardViewData(received.Gift.Name).Card);

    private FriendDataModel? SenderOf(ReceivedGiftData received)
    {
        if (received.Gift.TeamSender is { } profile && !string.IsNullOrWhiteSpace(profile.NickName))
            return new() { HashedUserId = received.Gift.SenderHashedId ?? "", FriendUserData = new() { UserPayload = profile, RelationType = [] } };
        return recipients != null && recipients.TryGetRecipient(received.FromUser, out var teammate) ? teammate : null;
    }
}
