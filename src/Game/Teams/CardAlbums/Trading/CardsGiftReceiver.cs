using System.Diagnostics.CodeAnalysis;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Network;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Home.Social.Friends;
using Oravine.Game.Home.Social.Gifts;

namespace Oravine.Game.Teams.CardAlbums.Trading;

/// <summary>Takes cards that friends or a compensation have sent into the album, and lists them for their pop-up.</summary>
/// <param name="massCompReceiver">The cards are a compensation, so they need no known sender.</param>
public sealed class CardsGiftReceiver(
    CardsAssetsController? cardsAssetsController, IFriendsService friendsService, ILogger logger, ICardsDataProvider cardsDataProvider,
    IConfigDefaultsService configDefaultsService, string eventId, bool massCompReceiver, ICardsTeamRecipientsService? teamRecipients)
    : IGiftReceiver, IReceivedGiftPopupHandler<IReadOnlyList<ReceivedPopUpPayload>>
{
    private readonly int _maxAnalyticsAmount = Math.Max(1, configDefaultsService.GetClientDefault(CardsLiveOpConst.TradingAnalyticsMaxReportKey, 12));

    public IAsset? PopupAsset => cardsAssetsController?.GetCardsLiveOpAsset(CardsLiveOpConst.Received);

    public bool TryGetSender(string? userId, [NotNullWhen(true)] out FriendDataModel? friend) =>
        friendsService.TryGetFriend(userId, out friend) || (teamRecipients != null && teamRecipients.TryGetRecipient(userId, out friend));

    public void ValidateGifts(IReadOnlyList<ReceivedGiftData> gifts, out List<ReceivedGiftData> validGifts, out List<ReceivedGiftData> invalidGifts) =>
        (validGifts, invalidGifts) = ([.. gifts.Where(IsValid)], [.. gifts.Where(gift => !IsValid(gift))]);

    public bool IsThereValidGifts(IReadOnlyList<ReceivedGiftData> giftDatas) => giftDatas.Any(IsValid);

    // In batches, for one report describes only so many cards.
    public void ClaimGifts(IReadOnlyList<ReceivedGiftData> giftData)
    {
        foreach (var ofSender in giftData.GroupBy(received => received.FromUser ?? ""))
        {
            foreach (var batch in ofSender.Chunk(_maxAnalyticsAmount))
            {
                List<string> cards = [.. batch.SelectMany(received => Enumerable.Repeat(received.Gift.Name, Math.Max(0, received.Gift.Amount)))];
                SignalBus.Get<AddCardsToInventorySignal>().Invoke(eventId, new(cards, "", "", Describe(ofSender.Key), IsSilentClaim: false));
            }
        }
    }

    public IReadOnlyList<ReceivedPopUpPayload> GeneratePopupViewData(IReadOnlyList<ReceivedGiftData> giftsData)
    {
        var newIds = CardsDataUtility.CheckNewIds(giftsData, cardsDataProvider);
        List<ReceivedPopUpPayload> lines = [];
        foreach (var (_, fromUser, gift) in giftsData)
        {
            if (!TryGetSender(fromUser, out var sender))
            {
                logger.Error($"Friend not found, hash: {fromUser}", CardsLiveOpConst.CardsLogsTag);
            }
            else if (cardsDataProvider.GetSetDataByCardId(gift.Name) is not { } set)
            {
                logger.Error($"Card config not found, cardId: {gift.Name}", CardsLiveOpConst.CardsLogsTag);
            }
            else
            {
                var card = set.CardsData[gift.Name].Copy();
                (card.IsNew.Value, card.Amount) = (newIds.Remove(gift.Name), gift.Amount);
                lines.Add(new(card, sender, set.SetColor));
            }
        }

        return lines;
    }

    private bool IsValid(ReceivedGiftData received) =>
        cardsDataProvider.TryGetCardConfigById(received.Gift.Name, out _) && (massCompReceiver || TryGetSender(received.FromUser, out _));

    private InventoryUpdatePayload Describe(string sender)
    {
        var payload = InventoryUpdatePayload.CreateInventoryUpdate(InventoryUpdateReason.GiftReceived);
        payload.AddExtraInfoStreaming("sender_hashed_id", sender);
        payload.AddExtraInfoStreaming("source", massCompReceiver ? "mass_comp" : friendsService.TryGetFriend(sender, out _) ? "friend" : "team");
        if (!massCompReceiver)
            payload.AddExtraInfoStreaming("collector_hashed_id", friendsService.MyHashedUserId);
        return payload;
    }
}
