/*
 * Shows the partners pop-up with three friends, and a leaderboard for a player who has none. For
 * the partners the game starts once to get its player, the server's office is filled with friends,
 * and a restart follows before the pop-up is opened through the settings.
 */
using Oravine.Game.Home.Social.Leaderboards;

namespace Oravine.Tools.Gallery;

/// <summary>What friends see of each other.</summary>
internal static class FriendScenes
{
    /// <summary>
    /// One name for each of the three friends brought below; more friends would run past the end.
    /// </summary>
    private static readonly string[] Names = ["Poppy", "Bartholomew", "Mo"];

    [PlayedScene("friends/partners")]
    private static void Partners(TestGame game) => OpenPartners(game);

    [PlayedScene("friends/partners-lesson")]
    private static void PartnersLesson(TestGame game)
    {
        game.HasLessons = true;
        OpenPartners(game);
    }

    [Template("friends/short-board")]
    private static SceneObject ShortBoard()
    {
        var view = new FriendsLeaderboardView();
        view.Activate(hasFriends: false, isInviteFriendsActive: true, isConnectedToFacebook: false);
        return new Plate(Moulds.Bar) { Size = new(1025, 900), Content = [view] };
    }

    private static void OpenPartners(TestGame game)
    {
        game.Level = 30;
        game.WithPromotion("partners").Start();
        var office = game.Backend.Server.Office;
        var player = office.Players[0];
        office.BringFriends(player, 3);
        // Skips the player, who is first. The friends get levels 31, 17 and 3, one above the
        // player's 30 and two below.
        foreach (var (index, partner) in office.Players.Skip(1).Index())
        {
            office.PutState(partner, "userInfo", $$"""{ "nickName": "{{Names[index]}}", "profilePicture": {{index + 3}} }""");
            office.PutState(partner, "level", $$"""{ "level": {{31 - index * 14}} }""");
        }

        game.Restart();
        game.PressWhenReady("Settings");
        game.PressWhenReady("INVITE_PARTNERS");
        game.Run(3);
    }
}
