using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Triggers;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Flow;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Teams.CardAlbums;
using Oravine.Game.Teams.CardAlbums.Views;

namespace Oravine.Game.Tests.Teams.Albums;

public sealed class AlbumJourneyTests : AlbumTest
{
    [Fact]
    public void From_the_unlock_through_both_rounds_to_the_next_season()
    {
        Game.Toggles["albums_ftue"] = true;
        Game.Start().Open("Album button", "Starter packs");
        Game.Dismiss("Album button");
        Game.Dismiss("CLAIM");
        Game.Dismiss("CLAIM");
        Assert.Equal((FirstRound, 7, 0), (Game.Album().EventId, Game.Album().TotalCardsCollected, Season.GetQueuedPacks().Count));

        // A lesson that goes before the player has followed it comes again with the next start.
        Game.RunUntil(() => Game.IsVisible("Album tab tutorial"));
        Game.Find("Album tab tutorial")!.Destroy();
        Game.Run(1);
        Game.Close();
        Game.Start();
        FollowTutorial();

        var coins = Coins;
        FillAlbum();
        Assert.Equal((7, 1800 + 2000), (ClaimAll(), Coins - coins));
        Game.RunUntil(() => Game.IsVisible("Album round"));
        Assert.Equal(("album-round-2-20270301", 0), (Game.Album().EventId, Game.Album().TotalCardsCollected));
        Game.Open("Album button", "Starter packs");
        Game.Dismiss("Album button");
        ClaimAll();

        coins = Coins;
        FillAlbum();
        SignalBus.Get<ReturnToLobbySignal>().Invoke();
        Assert.Equal((7, 1800 + 3000), (ClaimAll(), Coins - coins));

        Game.OpenAlbum();
        Game.Open("Set pond", "Page pond");
        Game.Open("Card pond_card9", "Card pop-up");
        Game.Skip(Game.AlbumData().TimeLeft.Value + TimeSpan.FromSeconds(1));
        Game.RunUntil(() => Game.CanPress("Play"));
        Assert.Equal((false, false), (Game.IsVisible("Sets"), Game.IsVisible("Card pop-up")));
        Assert.Equal(4800, Coins - coins);
        Game.RunUntil(() => Game.IsVisible("Album end"));
        Game.Dismiss("Album button");
        Game.RunUntil(() => Game.IsVisible("Album start"));
        Assert.Equal(("album-20270329", 0), (Game.Album().EventId, Game.Album().TotalCardsCollected));

        Game.SendReports();
        Assert.Equal([1, 2, 3, 4, 5, 6, 7], Game.Events("ftue_step_completed").Where(step => (string?)step["album_id"] != null).Select(step => (int)step["step"]!));
    }

    [Fact]
    public void An_end_of_which_the_backend_has_not_heard_is_told_once()
    {
        Game.Toggles["ws_connection_lost_on"] = true;
        Game.StartWithAlbum().LoseConnection();
        Game.RunUntil(() => Game.Get<IOfflineService>().IsOffline);
        Game.Skip(Game.AlbumData().TimeLeft.Value + TimeSpan.FromSeconds(1));
        Game.RunUntil(() => Game.IsVisible("Album end"));
        Game.Close();

        Game.Network.IsConnected = true;
        Game.Start();
        Game.RunUntil(() => Game.Album().EventId == "album-20270329" || Game.IsVisible("Album end"));
        Assert.False(Game.IsVisible("Album end"));
    }

    [Fact]
    public void Who_comes_back_weeks_after_the_end_hears_of_it_before_the_new_season()
    {
        Game.StartWithAlbum().Close();
        Game.Skip(TimeSpan.FromDays(45));
        Game.Start();
        Game.RunUntil(() => Game.IsVisible("Album end") || Game.IsVisible("Album start"));
        Assert.True(Game.IsVisible("Album end"));
        Game.Dismiss("Album button");
        Game.PressWhenReady("WELCOME_BACK_CLAIM");
        Game.RunUntil(() => Game.IsVisible("Album start"));
    }

    [Theory, InlineData(true), InlineData(false)]
    public void An_end_that_comes_before_a_level_is_told_after_it_or_with_the_next_start(bool plays)
    {
        Game.StartWithAlbum().Open("Play", "PlayLevel");
        Game.Skip(Game.AlbumData().TimeLeft.Value + TimeSpan.FromSeconds(1));
        Game.RunUntil(() => Game.Album().EventId == "album-20270329");
        Assert.False(Game.IsVisible("Album end"));
        if (plays)
        {
            Game.Press("PlayLevel");
            Game.RunUntil(() => Game.IsInLevel);
            Game.WinLevel();
            Game.GoHome();
        }
        else
        {
            Game.Restart();
        }

        Game.RunUntil(() => Game.IsVisible("Album end") || Game.IsVisible("Album start"));
        Assert.True(Game.IsVisible("Album end"));
        Game.Dismiss("Album button");
        Game.Restart();
        Game.Run(3);
        Assert.False(Game.IsVisible("Album end"));
    }

    [Fact]
    public void An_end_that_only_a_wrong_clock_has_seen_is_not_told_when_the_album_is_back()
    {
        Game.StartWithAlbum().Open("Play", "PlayLevel");
        var day = Game.Date;
        Game.Skip(Game.AlbumData().TimeLeft.Value + TimeSpan.FromSeconds(1));
        Game.RunUntil(() => Game.Album().EventId == "album-20270329");
        Game.Close();
        Game.Date = day;
        Game.Start();
        Game.RunUntil(() => Game.Album().EventId == FirstRound);
        Game.Run(5);
        Assert.False(Game.IsVisible("Album end"));
    }

    [Fact]
    public void A_new_season_is_told_once_and_in_the_lobby()
    {
        Game.StartWithAlbum().EnterLevel();
        Game.Skip(Game.AlbumData().TimeLeft.Value + TimeSpan.FromSeconds(1));
        Game.RunUntil(() => Game.Album().EventId == "album-20270329");
        var rewards = Game.Get<IGenericRewardsDataFlowHandler>();
        GenericRewardPackData[] packs = [new("pack_green", 1)];
        rewards.QueueRewards(packs, InventoryUpdatePayload.CreateInventoryUpdate(InventoryUpdateReason.Unknown));
        var opened = rewards.PlayRewardsClaim(packs);
        Game.Dismiss("CLAIM");
        Game.Finish(opened);
        Assert.Equal(3, Game.Album().TotalCardsCollected);

        Assert.False(Game.IsVisible("Album start"));
        Game.Finish(Game.Get<EnvironmentManager>().ReturnToLobby());
        Game.RunUntil(() => Game.IsVisible("Album end"));
        Game.Dismiss("Album button");
        Game.RunUntil(() => Game.IsVisible("Album start"));
        Game.Dismiss("Album button");
        Game.Run(5);
        Assert.False(Game.IsVisible("Album button"));
    }

    [Fact]
    public void The_album_comes_when_the_rules_of_the_puzzles_have_been_read()
    {
        Game.Toggles["albums_ftue"] = Game.Toggles["daily_puzzle_ftue"] = true;
        Game.Start().Open("TAB_DAILY", "Daily rules tutorial");
        Game.Run(1);
        Game.PressAt(Game.Find("TutorialHand")!.WorldPosition.AsVector2() + Display.Size / 2);
        Game.Dismiss("OK");
        foreach (var button in (string[])["Album button", "Album button", "CLAIM", "CLAIM"])
            Game.Dismiss(button);
        FollowTutorial();
        Assert.True(Game.CanPress("Play"));
    }

    [Fact]
    public void Cards_are_counted_marked_and_reported_and_a_set_pays_once()
    {
        Game.StartWithAlbum().AddCards("pond_card1", "pond_card1", "pond_card2");
        Assert.Equal((2, 1, false, true, 0), (Game.Copies("pond_card1"), Game.Copies("pond_card2"), Season.IsNewCard("pond_card1"), Season.IsNewCard("pond_card2"), Season.GetOldCardSequence()));
        Game.SendReports();
        Assert.Equal([0, 1], Game.Events("new_card_collected").Select(card => (int)card["old_card_sequence"]!));
        var grant = Game.Events("cards_collected_client").Single();
        Assert.Equal([2, 1, 2, 1], ((string[])["total_new_cards_in_pack", "card_01_count", "card_02_count", "card_03_count"]).Select(name => (int)grant[name]!));

        // The game is closed before the set is celebrated.
        var coins = Coins;
        Game.AddCards(CardsOf("toys"));
        Restart();
        Assert.Equal((1, 150), (ClaimAll(), Coins - coins));
        Restart();
        Assert.Equal((0, 150), (ClaimAll(), Coins - coins));
    }

    [Fact]
    public void Who_taps_the_play_button_while_sets_are_paid_begins_no_level_under_the_next_one()
    {
        Game.Toggles["speed_up_lobby_animations"] = true;
        Game.StartWithAlbum().Open("Play", "PlayLevel");
        Game.WinLevel();
        Game.AddCards([.. CardsOf("toys"), .. CardsOf("picnic")]);
        Game.Finish(Game.Get<EnvironmentManager>().ReturnToLobby());
        foreach (var button in (string[])["Claim reward", "Claim reward", "CLAIM"])
        {
            Game.PressWhenReady(button);

            // The coins are on their way.
            Game.Run(0.5);
            if (Game.CanPress("Play"))
                Game.Press("Play");
            Assert.Equal(button == "CLAIM", Game.IsVisible("PlayLevel"));
        }
    }

    [Fact]
    public void The_carousel_goes_round_and_a_set_that_was_left_is_seen()
    {
        Game.StartWithAlbum().AddCards("workshop_card1", "toys_card1", "pond_card1");
        Assert.True(Game.Find("TAB_ALBUM")!.Find("Tab notification")!.Active);
        Game.OpenAlbum();
        Game.Open("Set workshop", "Page workshop");
        Assert.Equal(("6/6", true), (Game.Text("Page number"), Game.IsVisible("New")));
        Game.Open("Next set", "Page toys");
        Assert.Equal("1/6", Game.Text("Page number"));
        Game.Drag("Page toys", new(-120, 0));
        Game.Run(0.5);
        Assert.Equal(("2/6", true, false), (Game.Text("Page number"), Game.IsVisible("Card garden_card9"), Game.IsVisible("Page toys")));

        Game.Dismiss("Close");
        Assert.Equal(["pond"], Game.AlbumData().SetsData.Values.Where(set => set.NewCardsAmount.Value > 0).Select(set => set.SetId));
        Game.Open("Set pond", "Page pond");
        Game.SendReports();
        Assert.Equal(["right_arrow", "swipe"], Game.Events("seasonal_navigation_clicked").Select(turn => (string)turn["reason"]!));
    }

    [Fact]
    public void The_info_pages_are_reported_one_by_one()
    {
        Game.StartWithAlbum().OpenAlbum();
        Game.Open("Album info", "Next page");
        Game.Dismiss("Next page");
        Game.Drag(Display.Size / 2, Display.Size / 2 - new Vector2(300, 0));
        Game.Run(0.5);
        Game.Press("Trading group");
        Game.Dismiss("Next page");
        Game.SendReports();
        Assert.Equal([1, 2, 3], Game.Events("feature_info_popup_impression").Select(page => (int)page["step"]!));
        Assert.Equal((3, "/cards/trading.html"), ((int)Game.Events("feature_info_popup_closed").Single()["step"]!, Game.OpenedLinks.Single().AbsolutePath));
    }

    [Theory, InlineData(false), InlineData(true)]
    public void A_set_that_is_complete_when_the_season_ends_in_a_level_is_paid_once_in_the_lobby(bool staysAway)
    {
        Game.Date = new(2027, 3, 27, 12, 0, 0);
        Game.StartWithAlbum().EnterLevel();
        var coins = Coins;
        Game.AddCards(CardsOf("toys"));
        if (staysAway)
            Game.Close();
        Game.Skip(TimeSpan.FromDays(staysAway ? 12 : 1.5) + TimeSpan.FromSeconds(1));
        if (staysAway)
            Game.Start();
        Assert.Equal((false, coins), (Game.Album().IsActive, Coins));
        Game.Finish(Game.Get<EnvironmentManager>().ReturnToLobby());
        Game.RunUntil(() => Game.IsVisible("Album end"));
        Assert.Equal(150, Coins - coins);
    }

    [Fact]
    public void A_set_is_not_paid_again_when_cards_are_kept_longer_than_before()
    {
        Game.Date = new(2027, 3, 27, 12, 0, 0);
        Game.Backend.Configure("""{ "gameplayDefaults": { "cards_ttl_days_offset": "7" } }""");
        Game.StartWithAlbum().AddCards(CardsOf("toys"));
        Restart();
        Assert.Equal((1, 150), (ClaimAll(), Coins));
        Game.Close();
        Game.Backend.Configure("""{ "gameplayDefaults": { "cards_ttl_days_offset": "90" } }""");
        Game.Skip(TimeSpan.FromDays(10));
        Game.Start().RunUntil(() => Game.IsVisible("Album end"));
        Assert.Equal(150, Coins);
    }

    [Fact]
    public void A_broken_album_is_logged_with_its_id_and_the_lobby_goes_on()
    {
        Game.Backend.Edit("album", album => album["theme"]!["clientAssets"]!.AsArray().RemoveAt(1));
        Game.ExpectError(FirstRound);
        Game.Start().Run(2);
        Assert.False(Game.Album().IsActive);
        Game.EnterLevel();
    }

    [Fact]
    public void A_round_that_ends_while_it_starts_never_becomes_the_active_one()
    {
        Game.StartWithAlbum();
        var (album, season) = ((CardsDataProvider)Game.Get<CardsDataProviderFactory>().Create(FirstRound), Season);

        // As after a game that was closed during the last pop-up: all is paid, but the backend has not heard of the end.
        foreach (var card in Game.AlbumData().Cards)
            season.AddCard(card.Id);
        foreach (var rewardId in album.GetClaimableRewardsIds())
            Game.Get<IClaimableClientRewardsService>().AddClaimedReward(rewardId, album.EventEndDate, FirstRound);
        var coins = Coins;
        Restart();
        Game.RunUntil(() => Game.IsVisible("Album round"));
        Game.Run(1);
        Assert.Equal(("album-round-2-20270301", coins), (Game.Album().EventId, Coins));
    }

    [Fact]
    public void A_tap_on_a_set_whose_album_is_gone_does_not_freeze_the_screen()
    {
        var gone = Game.StartWithAlbum().AlbumData().SetsData["toys"];
        Restart();
        Game.OpenAlbum();
        Game.Find("Set toys")!.Get<SetComponentView>()!.Initialize(gone);
        Game.Press("Set toys");
        Game.Open("Set pond", "Page pond");
    }

    [Fact]
    public void A_trading_link_that_is_no_web_page_is_not_opened()
    {
        Game.Backend.Configure("""{ "cardsTrading": { "groupLink": "file:///bin/sh" } }""");
        Game.ExpectError("Unable to open url");
        Game.StartWithAlbum().OpenAlbum();
        Game.Find("Album view")!.Get<AlbumScreenView>()!.OnTradingGroupButtonClicked();
        Assert.Empty(Game.OpenedLinks);
    }

    private void FillAlbum() => Game.AddCards([.. Game.AlbumData().Cards.Select(card => card.Id)]);

    private void FollowTutorial()
    {
        Game.RunUntil(() => Game.IsVisible("Album tab tutorial"));
        Game.Run(1);
        Game.Open("TAB_ALBUM", "Album set tutorial");
        Game.Open($"Set {Game.AlbumData().SetsInOrder().First(set => set.CollectedCards.Value > 0).SetId}", "Album reward tutorial");
        TapThrough();
        Game.Open("Close", "Album prize tutorial");
        TapThrough();
        Assert.True(Game.Get<ICardsTutorialService>().IsFtueShown(Game.Album().EventKey));
        Game.Dismiss("TAB_HOME");
    }

    private void TapThrough()
    {
        Game.Run(0.6);
        Game.PressAt(Display.Size / 2);
        Game.Run(1);
    }
}
