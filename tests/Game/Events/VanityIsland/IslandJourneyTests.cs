using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Events.VanityIsland;
using Oravine.Game.Interface.Screens;

namespace Oravine.Game.Tests.Events.VanityIsland;

/// <summary>The island from its first tokens to its grand prize, against the real backend.</summary>
public sealed class IslandJourneyTests
{
    [Fact]
    public void Won_tokens_build_the_island_stage_by_stage_until_the_grand_prize()
    {
        using var game = new TestGame().WithIsland(tokens: 20, ("fountain", 25), ("golden-tree", 15)).Start();
        game.WinLevel();
        Assert.Equal(30, game.Island().Tokens);
        game.GoHome();
        game.Run(4);

        game.GoToIsland();
        var coins = PlayerData.Coin;
        game.PressWhenReady("Choose");
        game.PressWhenReady("Build");
        game.RunUntil(() => game.Island().CompletedItems.Contains("fountain"));
        Assert.Equal(5, game.Island().Tokens);
        game.RunUntil(() => game.IsVisible("Island's store"));
        game.Run(6);
        Assert.Equal(coins + 150, PlayerData.Coin);

        // Too few tokens build nothing, and the offer stays.
        game.PressWhenReady("Choose");
        game.PressWhenReady("Build");
        game.Run(1);
        Assert.Equal(5, game.Island().Tokens);
        SignalBus.Get<VanityIslandGiftTokensSignal>().Invoke(10, false);
        game.PressWhenReady("Build");
        game.RunUntil(() => game.Island().CompletedItems.Count == 16);
        game.PressWhenReady("Continue");
        game.PressWhenReady("CLAIM");
        game.PressWhenReady("Continue");
        game.RunUntil(() => game.IsVisible("Island badge"));
        game.Run(3);
        Assert.Equal(coins + 550, PlayerData.Coin);

        // The season goes on with all built, and so do its tokens.
        game.WinLevel();
        Assert.Equal(10, game.Island().Tokens);
    }

    [Fact]
    public void The_grand_prize_survives_a_kill_right_after_the_last_building()
    {
        using var game = new TestGame().WithIsland(tokens: 20, ("golden-tree", 5)).Start();
        game.GoToIsland();
        var coins = PlayerData.Coin;
        game.PressWhenReady("Choose");
        game.PressWhenReady("Build");
        game.RunUntil(() => game.Island().CompletedItems.Count == 16);
        game.Kill();
        game.Start();
        game.Run(5);
        Assert.Equal(coins + 400, PlayerData.Coin);
        game.Restart();
        game.Run(5);
        Assert.Equal(coins + 400, PlayerData.Coin);
    }

    [Fact]
    public void The_bubble_with_the_grand_prize_leaves_the_way_out_open()
    {
        using var game = new TestGame().WithIsland().Start();
        game.GoToIsland();
        game.RunUntil(() => game.IsVisible("Tooltip"));
        game.Run(1);
        Assert.True(game.CanPress("Island's store/Close"));
    }

    [Fact]
    public void The_end_of_the_season_brings_the_player_home_from_the_island()
    {
        using var game = new TestGame().WithIsland().Start();
        game.GoToIsland();
        game.Skip(TimeSpan.FromDays(14));
        game.RunUntil(() => !game.IsVisible("Island") && !game.IsVisible("Island badge"));
        game.EnterLevel();
    }

    [Fact]
    public void A_season_that_ends_after_the_next_has_begun_brings_its_visitor_home_too()
    {
        using var game = new TestGame().WithIsland();
        game.Backend.Edit("calendar", calendar =>
        {
            var next = calendar["events"]!["island-pond"]!.AsObject();
            next.Remove("lane");
            next["runs"]![0]!["day"] = 27;
        });
        game.Start().GoToIsland();
        game.Skip(TimeSpan.FromDays(8));
        game.RunUntil(() => game.Get<IVanityIslandActiveEvent>().EventId?.StartsWith("island-pond", StringComparison.Ordinal) == true);
        Assert.True(game.IsVisible("Island"));
        game.Skip(TimeSpan.FromDays(7));
        game.ExpectError("Can't unregister");
        game.RunUntil(() => !game.IsVisible("Island") && game.CanPress("Island badge"));
    }

    [Fact]
    public void A_player_without_coins_is_led_from_the_token_offer_to_the_store_and_back()
    {
        using var game = new TestGame { HasPromotions = true }.WithIsland(tokens: 0, ("fountain", 25), ("golden-tree", 15));
        game.Prepare += () => PlayerData.Coin = 100;
        game.Start().GoToIsland();
        game.PressWhenReady("Island's store/Tokens");
        game.RunUntil(() => game.PromotionPopUp() != null);
        game.Run(1.5);
        game.Press("Offer tokens");
        game.RunUntil(() => UIContainer.Instance!.IsStoreActive() && game.CanPress($"{game.TopScreen}/Close"));
        game.Press($"{game.TopScreen}/Close");
        game.RunUntil(() => game.CanPress("Island/Store"));
        Assert.Equal((0, 100), (game.Island().Tokens, PlayerData.Coin));
    }

    [Fact]
    public void A_store_closed_early_leaves_the_next_stage_on_the_island()
    {
        using var game = new TestGame().WithIsland(tokens: 40, ("fountain", 25), ("golden-tree", 15)).Start();
        game.GoToIsland();
        game.PressWhenReady("Choose");
        game.PressWhenReady("Build");
        game.RunUntil(() => game.Island().CompletedItems.Contains("fountain") && game.IsVisible("Island's store"));
        var coins = PlayerData.Coin;
        game.PressWhenReady("Island's store/Close");
        game.RunUntil(() => game.Find("golden-tree") is Button { IsInteractable: true } && game.CanPress("golden-tree"));
        game.Press("golden-tree");
        game.PressWhenReady("Build");
        game.RunUntil(() => game.Island().CompletedItems.Count == 16);
        Assert.True(PlayerData.Coin >= coins + 150);
    }

    [Fact]
    public void Nothing_that_stands_further_up_lies_over_the_sign_of_what_can_be_built()
    {
        using var game = new TestGame().WithIsland(tokens: 5, ("golden-tree", 5)).Start();
        game.GoToIsland();
        var feet = game.Find("golden-tree")!.Parent!.Children.Select(place => ((Element)place).Offset.Y).ToList();
        Assert.Equal(feet.OrderDescending(), feet);
    }

    [Fact]
    public void A_stages_reward_comes_once_although_the_game_is_killed_over_it()
    {
        using var game = new TestGame().WithIsland(tokens: 25, ("fountain", 25), ("golden-tree", 15)).Start();
        game.GoToIsland();
        var coins = PlayerData.Coin;
        game.PressWhenReady("Choose");
        game.PressWhenReady("Build");
        game.RunUntil(() => game.Island().CompletedItems.Contains("fountain"));
        game.Kill();
        game.Start();
        game.Run(5);
        Assert.Equal(coins + 150, PlayerData.Coin);
        game.Restart();
        game.Run(3);
        Assert.Equal(coins + 150, PlayerData.Coin);
    }

    [Fact]
    public void The_next_season_is_another_island_and_begins_anew()
    {
        using var game = new TestGame().WithIsland(tokens: 20, ("fountain", 25), ("golden-tree", 15)).Start();
        game.RunUntil(() => game.CanPress("Island badge"));
        game.Skip(TimeSpan.FromDays(28));
        game.RunUntil(() => game.CanPress("Island badge") && VanityIslandsData.Instance.model.Islands.Count == 2);
        game.Run(3);
        game.GoToIsland();
        Assert.Equal(["island-pond"], VanityIslandsData.Instance.model.Islands.Where(island => island.Value.CompletedItems.Count == 0).Select(island => island.Key[..11]));
    }

    [Fact]
    public void A_player_who_has_just_come_far_enough_is_led_to_the_first_building()
    {
        using var game = new TestGame().WithIsland();
        (game.Level, game.Toggles["vanity_ftue"]) = (41, true);
        game.Start().Run(2);
        Assert.False(game.IsVisible("Island badge"));
        game.WinLevel();
        game.GoHome();
        game.PressWhenReady("Island badge");
        game.RunUntil(() => game.IsVisible("Island lesson 1"));
        game.PressWhenReady("Choose");
        game.PressWhenReady("Build");
        game.RunUntil(() => game.IsVisible("Island lesson 2"));
        game.Run(1);
        game.PressAt(Display.Size / 2);
        game.RunUntil(() => !game.IsVisible("Island lesson 2") && game.CanPress("Island's store/Close"));
        Assert.Equal(("fence", 10), (game.Island().CompletedItems.Single(), game.Island().Tokens));
    }
}
