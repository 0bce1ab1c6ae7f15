using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Ads;
using Oravine.Game.Economy.Ads.Interstitials;
using Oravine.Game.Economy.Ads.Network.StandIn;
using Oravine.Game.Play.Boosters.Buttons;

namespace Oravine.Game.Tests.Economy.Ads;

public sealed class BannerTests : IDisposable
{
    private const string Strip = "Banner advert";

    private readonly TestGame _game = new() { Level = 14 };

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData("allowed", true)]
    [InlineData("not on the road", false)]
    [InlineData("as shipped", false)]
    [InlineData("paid for none", false)]
    [InlineData("none is found", false)]
    [InlineData("hidden again at once", false)]
    public void A_banner_stands_only_where_it_may(string how, bool isShown)
    {
        _game.Start();
        UserAdsInfoConfigData.Instance.model.silver.shouldShowBanner |= how != "as shipped";
        BannerConfigData.Instance.model.isOpenInNormalSequence = how != "not on the road";
        PlayerData.NoAdsPurchased = how == "paid for none";
        _game.AdSdk.Banner.Fills = how != "none is found";

        _game.EnterLevel();
        if (how == "hidden again at once")
        {
            _game.Get<IAdsManager>().ShowBanner();
            _game.Get<IAdsManager>().HideBanner();
        }

        _game.Run(4);

        Assert.Equal(isShown, _game.IsVisible(Strip));
    }

    [Fact]
    public void It_covers_no_booster_and_no_tab_and_ends_with_the_purchase()
    {
        _game.Backend.Configure("""{ "interstitialAds": { "enabled": true } }""");
        _game.Start().WaitForAds();
        UserAdsInfoConfigData.InitializeConfig("""{ "silver": { "shouldShowInter": false } }""");
        _game.EnterLevel();
        _game.Run(2);

        var strip = ((Element)Stage.Find<OwnAdStrip>()!.Owner).WorldRect;
        var boosters = _game.Screens.Peek()!.Owner.GetAllBelow<BoosterButtonController>();
        Assert.NotEmpty(boosters);
        Assert.All(boosters, booster => Assert.False(booster.WorldRect.Overlaps(strip)));

        _game.WinLevel();
        _game.GoHome();
        _game.Get<IAdsManager>().ShowBanner();
        _game.Run(1);
        Assert.True(_game.IsVisible(Strip));
        Assert.False(((Element)_game.Find("TAB_HOME")!.Children[0]).WorldRect.Overlaps(strip));

        _game.PressWhenReady("No ads");
        _game.PressWhenReady("PLATFORM_BUY");
        _game.RunUntil(() => PlayerData.NoAdsPurchased);
        _game.Screens.CloseAllScreensNow();
        _game.EnterLevel();
        _game.Run(1);
        Assert.False(_game.IsVisible(Strip));
        _game.Get<IInterstitialAdsService>().CanShow(InterstitialAdTrigger.LevelWin, out var refusal);
        Assert.Equal(InterstitialAdsError.NoAdsPack, refusal);
    }
}
