using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Analytics.Sinks.Outside;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration;
using Oravine.Game.Base.Network.ClientConfiguration;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Ads;
using Oravine.Game.Economy.Ads.Network;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Tests.Economy;

public sealed class BannerTests
{
    [Theory]
    [InlineData("allowed", GameState.NORMALSEQUENCE, true)]
    [InlineData("not in daily puzzles", GameState.DAILYQUEST, false)]
    [InlineData("not for this player", GameState.NORMALSEQUENCE, false)]
    [InlineData("paid for none", GameState.NORMALSEQUENCE, false)]
    [InlineData("hidden again at once", GameState.NORMALSEQUENCE, false)]
    public void A_banner_stands_only_where_it_may(string how, GameState where, bool isShown)
    {
        using var host = new HeadlessHost();
        var gameState = new GameStateManager(new Container());
        gameState.SetGameState(where);
        var network = new BannerNetwork();
        var players = new UserAdsInfoService();
        var analytics = Silent.Of<IAppCycleAnalyticsService>();
        var ads = new AdsManager(new(network, new StandInAdMediation(), new(players), analytics), players, new BannerService(), gameState, new NoConfiguration());
        UserAdsInfoConfigData.Active.shouldShowBanner = how != "not for this player";
        BannerConfigData.Instance.model.isOpenInDaily = how != "not in daily puzzles";
        PlayerData.NoAdsPurchased = how == "paid for none";

        ads.ShowBanner();
        if (how == "hidden again at once")
            ads.HideBanner();
        for (var frame = 0; frame < 20; frame++)
            ads.Tick();
        Assert.Equal(isShown, network.IsShown);
    }

    private sealed class BannerNetwork : IAdNetwork
    {
        public bool IsShown { get; private set; }

        public string Name => "test";

        public bool HasBanners => true;

        public bool IsLoaded(AdUnitType type) => true;

        public Task<AdError?> Show(AdUnitType type, string placement, Action onRewardEarned) => Task.FromResult((AdError?)null);

        public void ShowBanner() => IsShown = true;

        public void HideBanner() => IsShown = false;
    }

    private sealed class NoConfiguration : IReadOnlyConfigurationResolver
    {
        public GameConfig? Configuration => null;

        public GameConfig? AdminConfiguration => null;

        public AdditionalGameConfig? AdditionalGameConfig => null;
    }
}
