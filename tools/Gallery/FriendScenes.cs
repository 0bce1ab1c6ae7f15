using Oravine.Game.Home.Social.Leaderboards;

namespace Oravine.Tools.Gallery;

/// <summary>What friends see of each other.</summary>
internal static class FriendScenes
{
    [Template("friends/short-board")]
    private static SceneObject ShortBoard()
    {
        var view = new FriendsLeaderboardView();
        view.Activate(hasFriends: false, isInviteFriendsActive: true, isConnectedToFacebook: false);
        return new Panel(Text.Of("GIFTS_INVITE")) { Size = new(1025, 900), Content = [view] };
    }
}
