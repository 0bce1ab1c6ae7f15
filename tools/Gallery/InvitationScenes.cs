/*
 * Shows both sides of an invitation: the inviter's pop-up with different numbers of friends, and
 * the welcome that an invited player gets. First and Lesson play the first meeting as it comes;
 * the scenes built on Open get past it, bring friends on the server and open the pop-up again.
 * Greet starts as the inviter, then restarts as a friend who holds the link.
 */
using Oravine.Game.Home.Social.InviteFriends.Opening;

namespace Oravine.Tools.Gallery;

/// <summary>How friends are invited, and what the invited are told.</summary>
internal static class InvitationScenes
{
    private static readonly DateTime PartyDay = new(2026, 1, 24, 9, 30, 0);

    /// <summary>The first meeting, with the friend who always joins.</summary>
    [PlayedScene("invitations/first")]
    private static void First(TestGame game)
    {
        (game.Level, game.HasInvitations) = (30, true);
        StartTwice(game);
        game.RunUntil(() => game.IsVisible("InviteFriends"));
        game.Run(0.9);
    }

    /// <summary>Where the player finds the link from now on.</summary>
    [PlayedScene("invitations/lesson")]
    private static void Lesson(TestGame game)
    {
        First(game);
        game.Run(3);
        game.PressWhenReady("InviteFriends/Close");
        game.Run(1.5);
    }

    [PlayedScene("invitations/idle")]
    private static void Idle(TestGame game) => Open(game, friends: 0);

    [PlayedScene("invitations/party")]
    private static void Party(TestGame game)
    {
        // The date has to be set before Open, which starts the game.
        game.Date = PartyDay;
        Open(game, friends: 2);
        game.Run(8);
    }

    [PlayedScene("invitations/arriving")]
    private static void Arriving(TestGame game) => Open(game, friends: 3);

    /// <summary>A mission is paid.</summary>
    [PlayedScene("invitations/paid")]
    private static void Paid(TestGame game)
    {
        // The same steps as the arriving scene, run on by 2 to reach the payment.
        Open(game, friends: 3);
        game.Run(2);
    }

    [PlayedScene("invitations/connected")]
    private static void Connected(TestGame game)
    {
        Open(game, friends: 2, connected: true);
        game.Run(0.3);
    }

    [PlayedScene("invitations/done")]
    private static void Done(TestGame game)
    {
        Open(game, friends: 10);
        game.Run(14);
    }

    [PlayedScene("invitations/welcome")]
    private static void Welcome(TestGame game) => Greet(game, level: 5);

    [PlayedScene("invitations/gift")]
    private static void Gift(TestGame game) => Greet(game, level: 10);

    /// <summary>A device's first start gets the event when the lobby's greeting is over.</summary>
    private static void StartTwice(TestGame game)
    {
        game.Start();
        game.Restart();
    }

    private static void Open(TestGame game, int friends, bool connected = false)
    {
        (game.Level, game.HasInvitations) = (30, true);
        // Switched off before the start, so the lesson doesn't get in the way when the pop-up is
        // closed below.
        game.Toggles["invite_friends_ftue"] = false;
        StartTwice(game);
        game.RunUntil(() => game.IsVisible("InviteFriends"));
        game.Run(3);
        game.PressWhenReady("InviteFriends/Close");
        game.Run(1);
        // The friends come while the pop-up is closed, and Settle follows, so it is the reopening
        // that shows them.
        game.Backend.Server.Office.BringFriends(game.Backend.Server.Office.Players[0], friends, connected);
        game.Settle();
        game.Get<InviteFriendsManualOpenService>().TryShowMainPopupAsync("gallery").Forget();
        game.RunUntil(() => game.IsVisible("InviteFriends"));
        game.Run(0.8);
    }

    private static void Greet(TestGame game, int level)
    {
        (game.Level, game.HasInvitations) = (30, true);
        // This start is the inviter's: the link set next is made for the office's first player.
        // The level and the link are then changed before the restart, which brings the game up as
        // the friend.
        game.Start();
        (game.Level, game.Link) = (level, game.Backend.Server.Office.InviteLink(game.Backend.Server.Office.Players[0]));
        game.SwitchTo("friend");
        game.Restart();
        game.RunUntil(() => game.IsVisible("WelcomeChallenge"));
        game.Run(1);
    }
}
