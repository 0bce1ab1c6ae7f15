using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration.States.Transport;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Flow;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Teams.CardAlbums;
using Oravine.Game.Tests.Base.Configuration.States;

namespace Oravine.Game.Tests.Teams.Albums;

public sealed class CardPackTests : AlbumTest
{
    [Fact]
    public void Packs_that_waited_open_at_the_next_start_and_one_without_cards_stays()
    {
        Game.StartWithAlbum();
        Queue("pack_green", "pack_unknown", "pack_green");
        Game.ExpectError("Failed Claiming pack");
        Restart();
        Game.Run(3);
        Assert.Equal((6, "pack_unknown"), (Game.Album().TotalCardsCollected, Season.GetQueuedPacks().Single().Key));
    }

    [Fact]
    public void Packs_that_the_player_is_opening_are_not_opened_unseen()
    {
        Game.StartWithAlbum();
        Queue("pack_green", "pack_green");
        var opened = Game.Get<IGenericRewardsDataFlowHandler>().PlayRewardsClaim([new GenericRewardPackData("pack_green", 2)]);
        Game.RunUntil(() => Game.CanPress("CLAIM"));

        // As an album does that becomes the active one late.
        SignalBus.Get<CardsSilentClaimStartSignal>().Invoke();
        Game.Run(1);
        Game.Dismiss("CLAIM");
        Game.Dismiss("CLAIM");
        Game.Finish(opened);
        Assert.Equal(6, Game.Album().TotalCardsCollected);
    }

    [Fact]
    public void A_kill_between_two_packs_loses_and_doubles_none()
    {
        Game.StartWithAlbum();
        Queue("pack_green", "pack_blue", "pack_green");
        Game.Run(0.5);
        SignalBus.Get<CardsSilentClaimStartSignal>().Invoke();
        SignalBus.Get<CardsSilentClaimStartSignal>().Invoke();
        Game.Step();
        Assert.NotEqual(0, Game.Album().TotalCardsCollected);
        Assert.NotEmpty(Season.GetQueuedPacks());
        Game.Kill();
        Game.Start().RunUntil(() => Game.Album().IsActive && Season.GetQueuedPacks().Count == 0);
        Assert.Equal(10, Game.Album().TotalCardsCollected);
    }

    [Fact]
    public void Starter_packs_come_once_although_their_pop_up_never_showed()
    {
        Game.Start().PressWhenReady("Album button");
        Game.RunUntil(() => Season.GetQueuedPacks().Count > 0);
        Restart();
        Game.RunUntil(() => Season.GetQueuedPacks().Count == 0);
        Game.Run(2);
        Assert.Equal((7, 0), (Game.Album().TotalCardsCollected, Season.GetQueuedPacks().Count));
    }

    [Fact]
    public void The_packs_of_a_week_of_missions_do_not_fill_the_album()
    {
        Game.StartWithAlbum();
        OpenPacksOf("garden");
        OpenPacksOf("pond");
        Assert.InRange(Game.Album().UniqueCardsCollected, 9, Game.Album().TotalCardsInAlbum - 1);
    }

    [Fact]
    public void The_starter_packs_and_a_week_of_missions_fill_a_first_set_for_most_players()
    {
        // A busy machine may keep the backend's draw waiting, and one made here would be another.
        Game.Defaults["seasonal_album_card_generation_max_delay"] = "25000";
        Game.StartWithAlbum();
        var filled = new List<bool>();
        foreach (var player in (string[])["first", "second", "third", "fourth", "fifth"])
        {
            // The draw depends on the player, and players are numbered in the order of their arrival.
            if (player != "first")
            {
                Game.SwitchTo(player);
                Game.Dismiss("Album button");
            }

            OpenSilently("pack_green", "pack_blue");
            OpenPacksOf("garden");
            OpenPacksOf("pond");
            filled.Add(Game.AlbumData().SetsData.Values.Any(set => set.IsComplete));
        }

        // How many do depends on the draws, and those on when the collection reached the backend.
        Assert.InRange(filled.Count(isFilled => isFilled), 3, 5);
    }

    [Fact]
    public void Of_two_albums_the_earlier_is_active_and_after_its_end_packs_go_to_the_other()
    {
        Game.Backend.Edit("calendar", calendar =>
        {
            var events = calendar["events"]!;
            (events["album-b"] = events["album"]!.DeepClone()).AsObject().Remove("lane");
            (events["album"]!["runs"]![0]!["days"], events["album-b"]!["runs"]![0]!["day"], events["album-b"]!["runs"]![0]!["days"]) = (3, 2, 9);
        });
        Game.StartWithAlbum();
        Assert.Equal((FirstRound, 920), (Game.Album().EventId, Game.Album().ActiveEvent!.Priority));
        Game.Skip(TimeSpan.FromDays(2));
        Game.RunUntil(() => Game.Album().EventId != FirstRound);
        Queue("pack_green");
        Assert.Single(Game.Get<AlbumSeasonsDataModel>().GetQueuedPacks("album-b-20270302"));
    }

    [Fact]
    public void What_an_album_left_unopened_and_what_came_after_it_opens_in_the_next_one()
    {
        Game.Backend.Edit("calendar", calendar =>
        {
            var events = calendar["events"]!;
            events["album-b"] = events["album"]!.DeepClone();
            (events["album"]!["runs"]![0]!["days"], events["album-b"]!["runs"]![0]!["day"], events["album-b"]!["runs"]![0]!["days"]) = (3, 6, 9);
        });
        Game.StartWithAlbum();
        Queue("pack_green");
        Game.Skip(TimeSpan.FromDays(2));
        Game.RunUntil(() => !Game.Album().IsActive);
        Queue("pack_blue");
        Game.Finish(Game.Get<IGenericRewardsDataFlowHandler>().PlayRewardsClaim([new GenericRewardPackData("pack_blue", 1)]));
        Assert.False(Game.Screens.IsScreenActive("GeneralErrorPopUp"));

        Game.Skip(TimeSpan.FromDays(2));
        Game.RunUntil(() => Game.Album().IsActive && Season.GetQueuedPacks().Count == 0);
        Assert.Equal(("album-b-20270306", 7), (Game.Album().EventId, Game.Album().TotalCardsCollected));
    }

    /// <summary>The album that is over pays for its set first, in the lobby.</summary>
    [Fact]
    public void Packs_that_come_between_the_end_of_a_season_and_its_last_prize_open_in_the_next_album()
    {
        Game.Date = new(2027, 3, 27, 12, 0, 0);
        Game.StartWithAlbum().EnterLevel();
        Game.AddCards(CardsOf("toys"));
        Queue("pack_green");
        Game.Close();
        Game.Skip(TimeSpan.FromDays(12));
        Game.Start().Run(1);
        Queue("pack_blue");
        Game.Finish(Game.Get<IGenericRewardsDataFlowHandler>().PlayRewardsClaim([new GenericRewardPackData("pack_blue", 1)]));
        Game.Finish(Game.Get<EnvironmentManager>().ReturnToLobby());
        Game.RunUntil(() => Game.Album().IsActive && Season.GetQueuedPacks().Count == 0);
        Assert.Equal((7, 150), (Game.Album().TotalCardsCollected, Coins));
    }

    [Fact]
    public void The_backend_keeps_a_copy_of_cards_and_packs()
    {
        Game.StartWithAlbum().AddCards("toys_card1", "toys_card1", "toys_card2");
        Queue("pack_red");
        Game.Run(1);
        var stored = Game.Finish(Game.Get<IStatesRepository>().RequestStates(["cards"])).Payload!.States["cards"]!["seasons"]![FirstRound]!;
        Assert.Equal((2, "pack_red"), ((int)stored["collectedCards"]!["toys_card1"]!["amount"]!, (string)stored["queuedPacks"]![0]!["key"]!));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Packs_that_are_granted_offline_are_neither_lost_nor_doubled(bool startsAnew)
    {
        Game.StartWithAlbum().LoseConnection();
        Game.AllowErrors("Failed Claiming pack");
        Queue("pack_green", "pack_green", "pack_green");
        SignalBus.Get<CardsSilentClaimStartSignal>().Invoke();
        Game.RunUntil(() => Game.Get<IOfflineService>().IsOffline);
        Assert.Equal(9, Game.Album().TotalCardsCollected + (3 * Season.GetQueuedPacks().Count));

        Game.RegainConnection();
        if (startsAnew)
            Restart();
        Game.RunUntil(() => Season.GetQueuedPacks().Count == 0);
        Assert.Equal(9, Game.Album().TotalCardsCollected);
    }

    [Fact]
    public void A_new_installation_gets_the_cards_back_and_opens_the_packs_that_waited()
    {
        Game.StartWithAlbum().AddCards("toys_card1", "toys_card1", "toys_card2");
        Queue("pack_green");
        Game.Run(1);
        Game.Reinstall();
        Game.RunUntil(() => Game.Album().IsActive && Season.GetQueuedPacks().Count == 0);
        Assert.Equal(6, Game.Album().TotalCardsCollected);
    }

    private void Queue(params string[] packs) => Game.Get<IGenericRewardsDataFlowHandler>().QueueRewards(
        packs.Select(pack => new GenericRewardPackData(pack, 1)), InventoryUpdatePayload.CreateInventoryUpdate(InventoryUpdateReason.Unknown));

    private void OpenPacksOf(string mission)
    {
        var missions = JObject.Parse(File.ReadAllText(ContentFolder.File("backend/calendar/promotions.json")))["promotions"]!;
        foreach (var pack in missions[mission]!.SelectTokens("$..rewardsV2[?(@.type == 'pack')]"))
            OpenSilently([.. Enumerable.Repeat((string)pack["name"]!, (int)pack["amount"]!)]);
    }

    private void OpenSilently(params string[] packs)
    {
        // One by one, each with the draw that the backend has made for it.
        foreach (var pack in packs)
        {
            Game.Settle();
            Queue(pack);
            SignalBus.Get<CardsSilentClaimStartSignal>().Invoke();
            Game.RunUntil(() => Season.GetQueuedPacks().Count == 0);
        }
    }
}
