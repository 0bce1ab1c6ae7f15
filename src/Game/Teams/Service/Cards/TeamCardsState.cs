using Newtonsoft.Json;

namespace Oravine.Game.Teams.Service.Cards;

/// <summary>What the backend says about cards in the player's team. Times are the server's, in milliseconds.</summary>
public sealed class TeamCardsState
{
    [JsonProperty("serverTime")] public long ServerTime { get; set; }

    /// <summary>When the player may next ask for a card.</summary>
    [JsonProperty("nextRequestAt")] public long NextRequestAt { get; set; }

    [JsonProperty("dailyDonationLimit")] public int DailyDonationLimit { get; set; }

    [JsonProperty("dailyDonationsRemaining")] public int DailyDonationsRemaining { get; set; }

    [JsonProperty("dailyDonationResetAt")] public long DailyDonationResetAt { get; set; }

    [JsonProperty("requests")] public List<TeamCardRequest> Requests { get; set; } = [];

    /// <summary>What the player gave and has not yet acknowledged.</summary>
    [JsonProperty("donations")] public List<TeamCardDonation> Donations { get; set; } = [];
}

/// <summary>A player's call for one card.</summary>
public sealed class TeamCardRequest
{
    [JsonProperty("id")] public string Id { get; set; } = "";

    [JsonProperty("albumId")] public string AlbumId { get; set; } = "";

    [JsonProperty("parentAlbumId")] public string? ParentAlbumId { get; set; }

    [JsonProperty("cardId")] public string CardId { get; set; } = "";

    [JsonProperty("senderId")] public string? SenderId { get; set; }

    [JsonProperty("senderName")] public string? SenderName { get; set; }

    [JsonProperty("own")] public bool Own { get; set; }

    [JsonProperty("createdAt")] public long CreatedAt { get; set; }

    [JsonProperty("expiresAt")] public long ExpiresAt { get; set; }

    /// <summary>The player has given the card.</summary>
    [JsonIgnore] public bool IsDonated { get; set; }
}

/// <summary>A card that the player gave. The album keeps its gift id, so that it leaves the album once.</summary>
public sealed class TeamCardDonation
{
    /// <summary>Empty for the answer to a request.</summary>
    [JsonProperty("recipientId")] public string? RecipientId { get; set; }

    [JsonProperty("teamId")] public string? TeamId { get; set; }

    [JsonProperty("requestId")] public string RequestId { get; set; } = "";

    [JsonProperty("giftId")] public string GiftId { get; set; } = "";

    [JsonProperty("albumId")] public string AlbumId { get; set; } = "";

    [JsonProperty("cardId")] public string CardId { get; set; } = "";

    [JsonProperty("delivered")] public bool Delivered { get; set; }
}
