using Newtonsoft.Json;

namespace Oravine.Game.Economy.Rewards.CardPacks;

/// <summary>Asks for a draw; the player's collection, by the album's event id.</summary>
public sealed record CardGenerationRequestPayload([property: JsonProperty("albums")] Dictionary<string, CardGenerationRequestSeasonPayload> Albums);

public sealed record CardGenerationRequestSeasonPayload(
    [property: JsonProperty("oldCardSequence")] int OldCardSequence,
    [property: JsonProperty("collectedCards")] Dictionary<string, CollectedCardAmountPayload> CollectedCards);

public sealed record CollectedCardAmountPayload([property: JsonProperty("amount")] int Amount);

/// <summary>A draw, by the album's event id.</summary>
public sealed record CardGenerationResponsePayload(Dictionary<string, CardGenerationResponseAlbumPayload>? Albums)
{
    internal CardGenerationResponseAlbumPayload? Of(string? eventId) => string.IsNullOrEmpty(eventId) ? null : Albums?.GetValueOrDefault(eventId);
}

/// <summary>What each kind of pack would hold if it were opened next.</summary>
public sealed record CardGenerationResponseAlbumPayload(Dictionary<string, CardGenerationResponseCardsPayload>? Packs, string? PackUuid);

public sealed record CardGenerationResponseCardsPayload(List<CardGenerationResponsePackPayload>? Cards, Dictionary<string, object?>? Analytics);

public sealed record CardGenerationResponsePackPayload([property: JsonProperty("cardId")] string CardId, Dictionary<string, object?>? Analytics);
