using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Home.Social.Friends;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Tests.Home.Social;

public sealed class InvitationJourneyTests
{
    private const string Popup = "InviteFriends";
    private const string Greeting = "WelcomeChallenge";

    [Fact]
    public void One_game_invites_another_and_both_are_paid_once()
    {
        using var game = new TestGame { Level = 30, HasInvitations = true, Toggles = { ["invite_friends_ftue"] = false } }.Start();
        // A device that has never met the event gets it when the greeting is over.
        game.Restart();
        Close(game);
        game.PressWhenReady("Settings");
        game.PressWhenReady("INVITE_FRIENDS");
        game.PressWhenReady($"{Popup}/Share");
        var link = Clipboard.Text[Clipboard.Text.IndexOf("oravine://", StringComparison.Ordinal)..];
        Close(game);
        var inviterCoins = PlayerData.Coin;

        (game.Link, game.Level) = (link, 9);
        game.SwitchTo("friend");
        game.Restart();
        game.PressWhenReady($"{Greeting}/Main");
        var coins = WinAndGoHome(game);
        game.PressWhenReady($"{Greeting}/Main");
        game.Press($"{Greeting}/Main");
        game.Run(5);
        Assert.Equal(coins + 600, PlayerData.Coin);
        game.Restart();
        game.Run(3);
        Assert.False(game.IsVisible(Greeting));
        coins = WinAndGoHome(game);
        game.Run(3);
        Assert.Equal(coins, PlayerData.Coin);

        // The inviter starts with the same link, which is their own.
        game.SwitchTo("first");
        game.RunUntil(() => game.IsVisible(Popup));
        game.Run(1);
        game.Kill();
        game.Start();
        game.Run(3);
        Assert.Equal((inviterCoins + 500, false), (PlayerData.Coin, game.IsVisible(Popup)));
        Assert.Equal(10, Assert.Single(game.Get<IFriendsService>().FriendsDataModels).FriendUserData?.UserPayload?.TotalScore);

        game.SendReports();
        Assert.Equal("friend_joined", Assert.Single(game.Events("feature_popup_impression"), shown => (int?)shown["new_friends_number"] == 1)["content"]);
        Assert.Single(game.Events("special_event_mission_completed"));
    }

    [Theory, InlineData(true), InlineData(false)]
    public void The_first_meeting_leads_to_the_menu_once_and_gives_the_lobby_back(bool followsTheLesson)
    {
        using var game = new TestGame { Level = 24, HasInvitations = true }.Start();
        game.Restart();
        Close(game);
        if (followsTheLesson)
        {
            game.PressWhenReady("Settings");
            game.PressWhenReady("INVITE_FRIENDS");
            Close(game);
        }
        else
        {
            SignalBus.Get<AbortTutorialSignal>().Invoke("InviteFriendsFtue");
        }

        game.Run(1);
        Assert.True(game.CanPress("Settings") && game.CanPress("TAB_STORE"));
        game.SendReports();
        const string firstMeeting = "unlocked, popup_impression quillo_joined, popup_clicked quillo_joined, popup_closed quillo_joined, tutorial_step_impression";
        const string fromTheMenu = ", tutorial_step_click, popup_impression default_view, popup_clicked default_view, popup_closed default_view";

        // The start before may have shown it already.
        Assert.EndsWith(
            firstMeeting + (followsTheLesson ? fromTheMenu : ""),
            string.Join(", ", game.Events("feature_").Where(sent => $"{sent["type"]}" == "invite_friends").Select(sent => $"{sent.Name["feature_".Length..]} {sent["content"]}".Trim())));
        game.Restart();
        game.Run(3);
        Assert.Equal(!followsTheLesson, game.IsVisible(Popup));
    }

    private static void Close(TestGame game)
    {
        game.RunUntil(() => game.IsVisible(Popup));
        game.Run(1);
        game.PressWhenReady($"{Popup}/Close");
        game.Run(1);
    }

    /// <returns>The coins before anything else is paid.</returns>
    private static int WinAndGoHome(TestGame game)
    {
        game.WinLevel();
        var coins = PlayerData.Coin;
        // The pop-ups that greet the player come before the lobby takes input.
        game.Get<EnvironmentManager>().ReturnToLobby().Forget();
        return coins;
    }
}
