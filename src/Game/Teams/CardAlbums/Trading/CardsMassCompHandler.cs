using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Network;
using Oravine.Game.Economy.Rewards.CardPacks;
using Oravine.Game.Home.Social.Friends;
using Oravine.Game.Home.Social.Gifts;

namespace Oravine.Game.Teams.CardAlbums.Trading;

/// <summary>Brings the cards of a compensation into the active album. Without one they wait.</summary>
public sealed class CardsMassCompHandler(
    ILogger logger, IActionSequencerService actionSequencerService, IFriendsService friendsService, IConfigDefaultsService configDefaultsService,
    ICardsActiveEvent cardsActiveEvent, CardsDataProviderFactory cardsDataProviderFactory, ICardsTutorialService cardsTutorialService) : IListener, IMassCompGiftHandler
{
    private string _source = "";

    public event Action<IMassCompGiftHandler>? TriggerHandleGifts;

    public string Type => CardsLiveOpConst.TradingGiftType;

    public void Listen(Subscriptions signals) => signals.On<CardsUpdateActiveEventSignal>(OnCardsActiveEventUpdated);

    public IMassCompGiftHandler SetSource(string source)
    {
        _source = source;
        return this;
    }

    // The action reads the gifts anew when its turn comes.
    public void HandleGifts(IReadOnlyList<ReceivedGiftData> gifts)
    {
        if (!cardsActiveEvent.IsActive)
            return;

        var album = cardsDataProviderFactory.Create(cardsActiveEvent.EventId);
        var priority = album.Priority + 1 + (cardsTutorialService.IsFtueShown(cardsActiveEvent.EventKey) ? 0 : CardsLiveOpConst.FtuePriority);
        var receiver = new CardsGiftReceiver(
            cardsAssetsController: null, friendsService, logger, album, configDefaultsService, cardsActiveEvent.EventId, massCompReceiver: true, teamRecipients: null);
        actionSequencerService.AddAction(SequenceKind.Lobby, new ReceivedGiftAction<IReadOnlyList<ReceivedPopUpPayload>>(
            _source, cardsActiveEvent.CancellationToken, GetMassCompTtl(album.EventEndDate), receiver, new CardsMassCompPopupHandler(cardsActiveEvent, album), priority));
    }

    public long GetMassCompTtl(long eventEndDate) => configDefaultsService.CardGiftTtl(eventEndDate);

    private void OnCardsActiveEventUpdated()
    {
        if (cardsActiveEvent.IsActive)
            TriggerHandleGifts?.Invoke(this);
    }
}

/// <summary>Lists a compensation's cards for their pop-up, each copy by itself.</summary>
public sealed class CardsMassCompPopupHandler(ICardsActiveEvent cardsActiveEvent, ICardsDataProvider dataProvider)
    : IReceivedGiftPopupHandler<IReadOnlyList<ReceivedPopUpPayload>>
{
    // Looked up now, for the gift's cards may complete the album and so end it.
    public IAsset? PopupAsset { get; } = cardsActiveEvent.GetLiveOpAsset(CardsLiveOpConst.Received);

    public IReadOnlyList<ReceivedPopUpPayload> GeneratePopupViewData(IReadOnlyList<ReceivedGiftData>? giftData)
    {
        var newIds = CardsDataUtility.CheckNewIds(giftData ?? [], dataProvider);
        return [.. (giftData ?? []).SelectMany(received => Enumerable.Repeat(received.Gift.Name, Math.Max(1, received.Gift.Amount))).Select(Line)];

        ReceivedPopUpPayload Line(string cardId)
        {
            var set = dataProvider.GetSetDataByCardId(cardId)!;
            var card = set.CardsData[cardId].Copy();
            card.IsNew.Value = newIds.Remove(cardId);
            return new(card, FriendDataModel: null, set.SetColor);
        }
    }
}
