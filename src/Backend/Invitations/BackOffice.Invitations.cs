using Oravine.Backend.Accounts;
using Oravine.Backend.Invitations;

namespace Oravine.Backend;

public sealed partial class BackOffice
{
    /// <summary>The link by which the player invites friends.</summary>
    public string InviteLink(string playerId) => With((InvitationStore store) => store.LinkOf(playerId));

    /// <summary>Makes new players who have come by the player's link, and far enough to count.</summary>
    /// <param name="connected">Whether each has an account in the social network.</param>
    public void BringFriends(string playerId, int count, bool connected = false)
    {
        for (var i = 0; i < count; i++)
        {
            var device = AccountStore.NewId();
            var friend = With((AccountStore accounts) => accounts.LogIn(device, null, connected ? new("facebook", device) : null));
            Do((InvitationStore store) =>
            {
                store.TokenOf(playerId);
                store.Add(friend, playerId);
                store.MarkArrived(friend);
            });
            MakeFriends(playerId, friend);
        }

        Do((Invitations.Invitations invitations) => invitations.SendState(playerId));
    }
}
