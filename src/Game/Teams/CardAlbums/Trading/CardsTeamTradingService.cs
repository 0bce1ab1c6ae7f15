/*
 * Answers which cards of the active album can be requested, donated or collected in a team, and
 * carries out the donations. Card questions go through GetSet, which finds nothing unless the
 * album asked about is the active one, and then through the trading rules. Both kinds of send
 * share one path: check the card, get a gift id from the gift service, then take the copy out of
 * the album under that id. Received cards are only counted here; a lobby action collects them.
 */
using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration;
using Oravine.Game.Base.Configuration.States.Transport;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Network;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Home.Social.Gifts;
using Oravine.Game.Teams.CardAlbums.Balance;

namespace Oravine.Game.Teams.CardAlbums.Trading;

public sealed class CardsTeamTradingService(
    ICardsActiveEvent cards, ITeamsGiftService gifts, IActionSequencerService actions, IClaimableClientRewardsService claims, IUserInfo user,
    IStatesRepository states, CardsTeamServices teams) : ICardsTeamTradingService
{
    /// <summary>
    /// In milliseconds: 14 × 86,400,000 = 1,209,600,000. Added to the album's end date, it lets
    /// received cards be collected for two weeks after the album is over.
    /// </summary>
    private const long ClaimLifetime = 14 * TimeSpan.MillisecondsPerDay;

    /// <summary>
    /// Shared by both kinds of send, so a donation and a direct send can't run at the same time and
    /// spend the same spare copy.
    /// </summary>
    private bool _sending;

    public string AlbumId => cards.EventId;

    public string? ParentAlbumId => Album?.LiveOpData.ParentEventId;

    public int UnclaimedCardsCount => GiftAlbumIds.Sum(CountUnclaimed);

    private AlbumProgressionController? Album => cards.ActiveEvent?.ProgressionController;

    // A card that was sent in another round of the season comes under the season's id.
    private IEnumerable<string> GiftAlbumIds => new[] { AlbumId, ParentAlbumId ?? "" }.Where(id => id.Length > 0).Distinct();

    public IReadOnlyList<CardViewData> GetRequestableCards() => [.. Album?.ViewData.Cards.Where(CardsTeamTradingRules.CanRequest) ?? []];

    public IReadOnlyList<SetViewData> GetRequestableSets() => Album?.ViewData.SetsInOrder().FindAll(set => set.CardsData.Values.Any(CardsTeamTradingRules.CanRequest)) ?? [];

    public SetViewData? GetSet(string? albumId, string? cardId) => albumId == AlbumId ? Album?.ViewData.SetOf(cardId) : null;

    /// <summary>
    /// The indexer runs only when a set was found, so it relies on SetOf giving a set that holds
    /// the card.
    /// </summary>
    public CardViewData? GetCard(string? albumId, string? cardId) => GetSet(albumId, cardId)?.CardsData[cardId!];

    public bool CanDonate(string? albumId, string? cardId) => CardsTeamTradingRules.CanDonate(GetCard(albumId, cardId));

    public bool IsRequestVisible(string? albumId, string? cardId, bool own) => CardsTeamTradingRules.IsRequestVisible(GetCard(albumId, cardId), own);

    public void CollectReceived()
    {
        foreach (var albumId in GiftAlbumIds)
            CollectReceived(albumId);
    }

    public bool ApplyConfirmedDonation(string? albumId, string? cardId, string? giftId)
    {
        if (cards.ActiveEvent is not { } album || album.EventId != albumId)
            return false;

        // The result says that the album matched, not that a copy was taken: a gift booked before
        // changes nothing and still gives true.
        Apply(album, cardId ?? "", giftId ?? "");
        return true;
    }

    public async Task<bool> AreDonationsPersistedAsync(string albumId, IEnumerable<string> giftIds)
    {
        // Remembered before the request, because an answer that arrives after a change of player
        // says nothing about the new one.
        var userId = user.UserId;
        var (isSuccess, payload) = await states.RequestStates([CardsStateService.DomainName]);
        if (!isSuccess || payload == null || userId != user.UserId)
            return false;

        // Each level may be missing, for example when the backend has no state for this album yet.
        // The stored set is then empty, and any gift id asked about counts as not persisted.
        var season = ((payload.States[CardsStateService.DomainName] as JObject)?["seasons"] as JObject)?[albumId] as JObject;
        var stored = (season?["donatedTeamGiftIds"] as JArray ?? []).Select(id => (string?)id).ToHashSet();
        if (giftIds.All(stored.Contains))
            return true;

        // This only asks for the state to be sent. The answer stays false until a later call finds
        // the ids in the backend's copy.
        SignalBus.Get<ReplicateStateToBackendSignal>().Invoke();
        return false;
    }

    public Task DonateAsync(string? teamId, string requestId, string albumId, string cardId) =>
        SendAsync(albumId, cardId, analytics => gifts.SendTeamCardAsync(teamId, requestId, albumId, cardId, analytics, ParentAlbumId));

    public Task SendFromAlbumAsync(string? teamId, string recipientId, string operationId, string albumId, string cardId) =>
        SendAsync(albumId, cardId, analytics => gifts.SendAlbumCardAsync(teamId, recipientId, operationId, albumId, cardId, analytics, ParentAlbumId));

    private async Task SendAsync(string albumId, string cardId, Func<Dictionary<string, object?>, Task<string>> send)
    {
        if (_sending)
            throw new InvalidOperationException("A card donation is already in progress.");
        if (!CanDonate(albumId, cardId))
            throw new InvalidOperationException("You do not have this card to donate.");

        // Taken before the request, since the active album and the player can change while it
        // runs. The copy must leave the album that was checked.
        var (album, userId, set) = (cards.ActiveEvent!, user.UserId, GetSet(albumId, cardId)!);
        var analytics = CardTradingAnalytics.Properties(set.CardsData[cardId], remaining: 0, setId: set.SetId);
        analytics["amount"] = set.CardsData[cardId].Amount;
        _sending = true;
        try
        {
            var giftId = await send(analytics);
            // A changed player ends as a cancellation, which the trading controller treats apart
            // from failures: it closes the list without a warning.
            if (userId != user.UserId)
                throw new OperationCanceledException("The player changed during the donation.");
            Apply(album, cardId, giftId);
        }
        finally
        {
            _sending = false;
        }
    }

    private void Apply(CardsEvent album, string cardId, string giftId)
    {
        // The view is refreshed only when a copy was really taken and the album is still the
        // active one.
        if (album.DataModel.ApplyTeamDonation(cardId, giftId) && cards.ActiveEvent == album)
            album.ProgressionController.UpdateViewData();
    }

    private int CountUnclaimed(string albumId)
    {
        gifts.TryGetReceivedGiftsBySource(CardsTeamGiftReceiver.SourceOf(albumId), out var received);
        // The card is looked up under the active album's id even for gifts of the parent album,
        // because GetCard finds nothing under another id.
        return received.Count(each => !claims.IsRewardAlreadyClaimed(each.Gift.Id) && CardsTeamTradingRules.IsTradable(GetCard(AlbumId, each.Gift.Name)));
    }

    private void CollectReceived(string albumId)
    {
        if (cards.ActiveEvent is not { } album || CountUnclaimed(albumId) == 0)
            return;

        var source = CardsTeamGiftReceiver.SourceOf(albumId);
        var receiver = new CardsTeamGiftReceiver(cards, source, teams.Recipients);
        actions.AddAction(SequenceKind.Lobby, new ReceivedGiftAction<IReadOnlyList<ReceivedPopUpPayload>>(
            source, album.CancellationToken, album.ProgressionController.LiveOpData.EndDate + ClaimLifetime, receiver, receiver, album.Priority + 1));
    }
}
