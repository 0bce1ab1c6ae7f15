/*
 * Sends a card as a gift through the backend and reads received gifts from the general gift
 * service. Both public sends end in one private method, where the presence of a recipient id
 * decides between a direct send and a donation to a team's request. Only an answer that says
 * delivered and names a gift counts as success; any other outcome reaches the caller as an
 * exception.
 */
using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Network;
using Oravine.Game.Home.Social.Gifts;

namespace Oravine.Game.Teams.CardAlbums.Trading;

/// <summary>Has the backend turn a card into a gift for a teammate. A send gives the gift's id, or throws.</summary>
public interface ITeamsGiftService
{
    Task<string> SendTeamCardAsync(string? teamId, string requestId, string albumId, string cardId, Dictionary<string, object?>? analytics, string? parentAlbumId);

    Task<string> SendAlbumCardAsync(
        string? teamId, string recipientId, string operationId, string albumId, string cardId, Dictionary<string, object?>? analytics, string? parentAlbumId);

    /// <summary>Each gift once; false, with an empty list, when there is none.</summary>
    bool TryGetReceivedGiftsBySource(string source, out List<ReceivedGiftData> gifts);
}

public sealed class TeamsGiftService(IGiftsService giftsService, HttpProxyFactory httpFactory, IBackendConfiguration backend, IUserInfo user) : ITeamsGiftService
{
    /// <summary>
    /// Created at the first send and used again for later ones.
    /// </summary>
    private HttpProxy? _http;

    public Task<string> SendTeamCardAsync(string? teamId, string requestId, string albumId, string cardId, Dictionary<string, object?>? analytics, string? parentAlbumId) =>
        SendAsync(teamId, requestId, albumId, cardId, analytics, recipientId: null, parentAlbumId);

    public Task<string> SendAlbumCardAsync(
        string? teamId, string recipientId, string operationId, string albumId, string cardId, Dictionary<string, object?>? analytics, string? parentAlbumId) =>
        SendAsync(teamId, operationId, albumId, cardId, analytics, recipientId, parentAlbumId);

    public bool TryGetReceivedGiftsBySource(string source, out List<ReceivedGiftData> gifts)
    {
        // Of several entries with one gift id the first is kept, so ids a, a, b give two gifts and
        // are counted as two.
        gifts = giftsService.TryGetReceivedGiftsBySource(source, out var received) ? [.. received.DistinctBy(each => each.Gift.Id)] : [];
        return gifts.Count > 0;
    }

    private async Task<string> SendAsync(
        string? teamId, string requestId, string albumId, string cardId, Dictionary<string, object?>? analytics, string? recipientId, string? parentAlbumId)
    {
        // A donation needs a team, while a direct send may go without one. Both need an id that
        // parses as a GUID, because the parsed form goes along with the post as well as the text
        // in the body.
        if ((recipientId == null && string.IsNullOrEmpty(teamId)) || !Guid.TryParse(requestId, out var request))
            throw new ArgumentException("A team and card request are required.");

        var body = new JObject { ["requestId"] = requestId, ["albumId"] = albumId, ["cardId"] = cardId };
        // Optional values are left out of the body when absent, not sent as empty text.
        if (!string.IsNullOrEmpty(teamId))
            body["teamId"] = teamId;
        if (!string.IsNullOrEmpty(parentAlbumId))
            body["parentAlbumId"] = parentAlbumId;
        if (analytics != null)
            body["analytics"] = JObject.FromObject(analytics);
        if (recipientId != null)
            body["recipientId"] = recipientId;

        // No attempt is repeated here. A caller that wants to try again can do so with the same
        // request id.
        _http ??= httpFactory.Create(new() { RetryAttempts = 0, Timeout = 15, VerboseLogging = false });
        // The user id is escaped so that a character such as a slash can't split the path.
        var address = backend.Address($"users/{Uri.EscapeDataString(user.UserId ?? "")}/teams/cards/{(recipientId == null ? "donate" : "send")}");
        // A missing answer, one that isn't delivered and one with an empty gift id all fail the
        // pattern, so a caller never takes a card out without an id to book it under.
        return await _http.Post<Answer>(address, body, request) is { Delivered: true, GiftId: { Length: > 0 } giftId }
            ? giftId
            : throw new InvalidOperationException("The card donation has not been confirmed.");
    }

    private sealed record Answer(bool Delivered, string? GiftId);
}
