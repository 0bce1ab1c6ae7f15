using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Tests.Base.Player;

public sealed class PriceTests : IDisposable
{
    private const string Economy = """
        {
          "levelSteps": [{"startLevel":1,"finishLevel":10,"refillPrice":1}, {"startLevel":10,"finishLevel":30,"refillPrice":2,"limitedShufflePrice":[{"minutes":30,"price":7}]}],
          "loopingModelStep": {"refillPrice":3},
          "stepContinuePrice": [{"from":1,"cost":100}, {"from":2,"cost":150}, {"from":4,"cost":300}],
          "playOnRewards": [{"from":1,"Rewards":{"rewards":[]}}]
        }
        """;

    private readonly HeadlessHost _host = new();

    private readonly ConfigDefaultsService _defaults = new();

    public void Dispose() => _host.Dispose();

    [Theory]
    [InlineData(0, 3)]
    [InlineData(10, 1)]
    [InlineData(11, 2)]
    [InlineData(31, 3)]
    public void Prices_follow_the_progress(int progress, int refill)
    {
        LevelBasedEconomyData.InitializeConfig(Economy);
        PlayerData.Progress = progress;
        Assert.Equal(refill, new PriceService(_defaults, new(new Revives(0)), new Standing(false)).GetRefillPrice());
    }

    [Fact]
    public void Play_ons_get_dearer()
    {
        var prices = new PriceService(_defaults, new(new Revives(0)), new Standing(false));
        LevelBasedEconomyData.InitializeConfig("{}");
        Assert.Equal([25, 38, 50, 50], Enumerable.Range(0, 4).Select(count => prices.GetContinuePrice(count, 25)));
        Assert.Null(prices.GetPlayOnAnalyticEnrichmentData());
        LevelBasedEconomyData.InitializeConfig(Economy);
        Assert.Equal([100, 100, 150, 150, 300, 300], Enumerable.Range(-1, 6).Select(count => prices.GetContinuePrice(count, 25)));

        var afterTwo = new PriceService(_defaults, new(new Revives(2)), new Standing(false));
        Assert.Equal(150, afterTwo.GetContinuePrice(afterTwo.GetReviveCount(), 25));
    }

    [Fact]
    public void Each_booster_has_its_price()
    {
        LevelBasedEconomyData.InitializeConfig(Economy);
        PlayerData.Progress = 20;
        _defaults.Init(null, new Dictionary<string, string> { ["claw-default-price"] = "77" });
        var prices = new PriceService(_defaults, new(new Revives(0)), new Standing(false));
        Assert.Equal([1000, 77, 400, 900, 0], Enumerable.Range(0, 5).Select(type => prices.GetBoosterPrice((BoosterType)type)));
        Assert.True(prices.TryGetLimitedBoosterPrice(LimitedBoosterType.LimitedClaw, 30, out var price) && price == 7);
        Assert.False(prices.TryGetLimitedBoosterPrice(LimitedBoosterType.LimitedClaw, 45, out _));
    }

    [Fact]
    public void The_league_has_its_own_economy()
    {
        LevelBasedEconomyData.InitializeConfig(Economy);
        QiroMasterEconomyData.InitializeConfig("""{"qiroMasterModel":{"refillPrice":9},"stepContinuePrice":[{"from":1,"cost":11}]}""");
        var prices = new PriceService(_defaults, new(new Revives(0)), new Standing(true));
        Assert.Equal((9, 11), (prices.GetRefillPrice(), prices.GetContinuePrice(0, 25)));
    }

    [Fact]
    public void The_built_in_economies_can_be_read()
    {
        LevelBasedEconomyData.InitializeConfig(LevelBasedEconomyData.GetInitialModel());
        QiroMasterEconomyData.InitializeConfig(QiroMasterEconomyData.GetInitialModel());
        Assert.NotEmpty(LevelBasedEconomyData.Instance.model.levelSteps);
        Assert.NotEmpty(QiroMasterEconomyData.Instance.model.stepContinuePrices!);
        Assert.All(
            [LevelBasedEconomyData.Instance.model.RevivesRewardsConfig!, QiroMasterEconomyData.Instance.model.RevivesRewardsConfig!],
            extras => Assert.NotEmpty(extras[0].Rewards!.Rewards));
    }

    private sealed class Revives(int mergers) : IPlayOnUsage
    {
        public int GetPlayOnTotalUsage() => 0;

        public int GetPlayOnBombUsage() => 0;

        public int GetPlayOnOutOfTimeUsage() => 0;

        public int GetSuperUndoUsage() => mergers;

        public bool ShouldDecreaseOneRevive() => mergers > 0;
    }

    private sealed class Standing(bool hasJoined) : ILeagueStanding
    {
        public bool HasJoined => hasJoined;

        public bool HasLeagueEconomy => hasJoined;

        public bool IsInWorldLeaderboard => false;

        public string? CurrentBlockId => null;
    }
}
