using Oravine.Backend.Sockets;

namespace Oravine.Backend.Friends;

/// <summary>Sends a game its player's friends.</summary>
internal sealed class FriendTopics(Friendships friendships, NetworkFriends networkFriends) : ITopics, IReconnectListener
{
    public void Map(Topics topics) => topics.Hear("getFriends", "getFriends", frame =>
    {
        networkFriends.AddMissing(frame.PlayerId);
        friendships.SendTo(frame.Sender);
    });

    public void OnReconnected(Connection connection) => friendships.SendTo(connection);
}
