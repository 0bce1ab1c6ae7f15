using System.Text.Json.Nodes;
using Oravine.Backend.Accounts;
using Oravine.Backend.Friends;
using Oravine.Backend.Gifts;

namespace Oravine.Backend;

public sealed partial class BackOffice
{
    /// <summary>Gives a player any gift: JSON with "id", "type", "name" and "amount".</summary>
    public void GiveGift(string playerId, string source, string gift, string fromUser = "")
    {
        var given = JsonNode.Parse(gift)!;
        Do((GiftPost post) => post.Give(AccountStore.HashOf(playerId), source, fromUser, (string)given["id"]!, given));
    }

    /// <summary>The gifts that the player has not acknowledged, as they are pushed.</summary>
    public IReadOnlyList<JsonNode?> WaitingGifts(string playerId) => With((GiftPost post) => post.WaitingFor(playerId));

    public void MakeFriends(string playerId, string otherId) =>
        Do((Friendships friendships) => friendships.Add(AccountStore.HashOf(playerId), AccountStore.HashOf(otherId)));
}
