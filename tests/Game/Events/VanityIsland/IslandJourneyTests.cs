using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Events.VanityIsland;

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
    public void The_end_of_the_season_brings_the_player_home_from_the_island()
    {
        using var game = new TestGame().WithIsland().Start();
        game.GoToIsland();
        game.Skip(TimeSpan.FromDays(14));
        game.RunUntil(() => !game.IsVisible("Island") && !game.IsVisible("Island badge"));
        game.EnterLevel();
    }
}
