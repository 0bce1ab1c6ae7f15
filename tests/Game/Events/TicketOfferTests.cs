using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration;
using Oravine.Game.Base.Configuration.Steps;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Events.DailyPuzzle.Playing;
using Oravine.Game.Events.DailyPuzzle.Tickets;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Puzzle.Model.Signals;

namespace Oravine.Game.Tests.Events;

/// <summary>What a player without tickets can do about it.</summary>
public sealed class TicketOfferTests : IDisposable
{
    private static readonly DateTime Ten = new(2026, 4, 15, 10, 0, 0, DateTimeKind.Utc);

    private readonly TestGame _game = new TestGame { Level = 21, Date = Ten, Toggles = { ["rewarded_ads_V2"] = false } }.Start();
    private readonly DailyPuzzleAdsHolder _offers = new();

    public TicketOfferTests()
    {
        PlayerData.Coin = 1000;
        Configure(skip: true, ads: true);
        BlueHeartsSystemData.ClaimPassedTime();
        BlueHeartsSystemData.LooseBlueLife(5);
    }

    private static bool IsOpen => UIContainer.Instance!.IsScreenActive(DailyPuzzleOutOfTicketsPopup.Name);

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_ticket_for_coins_is_paid_once_and_the_wait_begins_anew()
    {
        Pass(hours: 2.5);
        Play();
        _game.Press("Skip wait");
        Assert.Equal((940, 1, 4 * 3600), (PlayerData.Coin, BlueHeartsSystemData.CurrentBlueLifeCount, BlueHeartsSystemData.GetTimeLeftForClaimBlueLife()));
        Assert.False(_game.IsVisible("Skip wait"));
        _game.Run(1);
        Assert.Equal((940, 1, false), (PlayerData.Coin, BlueHeartsSystemData.CurrentBlueLifeCount, IsOpen));
    }

    [Fact]
    public void After_the_last_tickets_attempt_another_one_leads_on()
    {
        Pass(hours: 4);
        new DailyPuzzlePlayCommand(GameState.DAILYQUEST).Execute();
        _game.Run(2);
        SignalBus.Get<VedevIvuveHolderFullSignal>().Invoke(0);
        _game.Run(2.5);
        _game.Press("GIVE_UP");
        _game.Run(1);
        _game.PressWhenReady("TRY_AGAIN");
        // What costs coins takes a press once it has been seen.
        _game.Run(3);
        Assert.Equal((true, 0), (IsOpen, BlueHeartsSystemData.CurrentBlueLifeCount));
        _game.Press("Skip wait");
        _game.Run(0.5);
        _game.PressWhenReady("TRY_AGAIN");
        _game.Run(1);
        Assert.Equal((LevelState.InLevel, 1), (_game.Get<GameStateManager>().LevelState, BlueHeartsSystemData.CurrentBlueLifeCount));
    }

    [Fact]
    public void Nobody_pays_for_a_ticket_that_is_there()
    {
        var button = new DailyPuzzleSkipButton(inPopUp: true);
        Pass(hours: 4);
        button.Skip();
        Assert.Equal((1000, 1), (PlayerData.Coin, BlueHeartsSystemData.CurrentBlueLifeCount));
        // The server tells whole seconds.
        Pass(hours: 16.01);
        button.Skip();
        Assert.Equal((1000, 5), (PlayerData.Coin, BlueHeartsSystemData.CurrentBlueLifeCount));
    }

    [Fact]
    public void Without_the_coins_the_store_opens()
    {
        PlayerData.Coin = 99;
        Play();
        _game.Press("Skip wait");
        Assert.Equal((99, 0, true), (PlayerData.Coin, BlueHeartsSystemData.CurrentBlueLifeCount, UIContainer.Instance!.IsStoreActive()));
    }

    [Fact]
    public void The_price_falls_with_the_wait_and_is_never_taken_in_part()
    {
        BlueHeartsSystemData.InitializeSettingConfig(new()
        {
            TotalNumberOfDpLives = 5, TimeToRefill = 24 * 60, MaxCostForSkippingCooldown = 200, MinCostForSkippingCooldown = 50, IsSkipInCoinsEnabled = true,
        });
        BlueHeartsSystemData.UpdateRefillTime();
        Pass(hours: 13);
        PlayerData.Coin = 159;
        Assert.Equal(160, BlueHeartsSystemData.CalculatePrice());
        Play();
        _game.Press("Skip wait");
        Assert.Equal((159, 0, true), (PlayerData.Coin, BlueHeartsSystemData.CurrentBlueLifeCount, UIContainer.Instance!.IsStoreActive()));

        var ads = new Videos();
        ServiceLocator.Add<IAdsManager>(ads);
        UIContainer.Instance.ScreenManager.CloseAllPopUpsUntilScreen();
        Pass(hours: 6);
        Play();
        _game.Press("Shorten wait");
        ads.End(isWatched: true);
        _game.Run(1);
        Assert.Equal((false, 1), (IsOpen, BlueHeartsSystemData.CurrentBlueLifeCount));
    }

    [Fact]
    public void Each_video_shortens_the_wait_until_one_brings_the_ticket()
    {
        var ads = new Videos();
        ServiceLocator.Add<IAdsManager>(ads);
        Play();
        _game.Press("Shorten wait");
        _game.Drag("Shorten wait", default);
        Assert.Equal((1, 5), (ads.Shown, DailyPuzzleAdsData.GetAvailableAds()));
        ads.End(isWatched: false);
        _game.Run(0.1);
        Assert.Equal((5, true), (DailyPuzzleAdsData.GetAvailableAds(), BlueHeartsSystemData.GetTimeLeftForClaimBlueLife() > 3.9 * 3600));

        _game.Press("Shorten wait");
        ads.End(isWatched: true);
        _game.Run(0.1);
        Assert.Equal((4, true, 0), (DailyPuzzleAdsData.GetAvailableAds(), IsOpen, BlueHeartsSystemData.CurrentBlueLifeCount));
        Assert.InRange(BlueHeartsSystemData.GetTimeLeftForClaimBlueLife(), 7190, 7200);

        _game.Press("Shorten wait");
        ads.End(isWatched: true);
        _game.Run(1);
        Assert.Equal((3, false, 1), (DailyPuzzleAdsData.GetAvailableAds(), IsOpen, BlueHeartsSystemData.CurrentBlueLifeCount));
    }

    [Fact]
    public void After_the_last_video_there_is_none_until_the_next_day()
    {
        var ads = new Videos();
        ServiceLocator.Add<IAdsManager>(ads);
        DailyPuzzleAdsData.GetAvailableAds();
        DailyPuzzleAdsData.UpdateAmountOfAvailableAds(0);
        Configure(skip: true, ads: true, wait: 100 * 60);
        Play();
        _game.Press("Shorten wait");
        Assert.Equal(0, ads.Shown);
        Pass(hours: 14);
        _game.Run(0.5);
        _game.Press("Shorten wait");
        Assert.Equal(1, ads.Shown);
    }

    [Fact]
    public void The_count_of_videos_starts_anew_once_a_day_at_its_minute()
    {
        Configure(skip: true, ads: true, resetTime: 90);
        Pass(hours: 24);
        Use(5);
        Pass(hours: 15.4);
        Assert.Equal(0, DailyPuzzleAdsData.GetAvailableAds());
        Pass(hours: 0.2);
        Use(5);
        Pass(hours: 23.8);
        Assert.Equal(0, DailyPuzzleAdsData.GetAvailableAds());
        Pass(hours: 24 * 30);
        Use(5);
        Assert.Equal(0, DailyPuzzleAdsData.GetAvailableAds());

        static void Use(int videos)
        {
            Assert.Equal(videos, DailyPuzzleAdsData.GetAvailableAds());
            DailyPuzzleAdsData.UpdateAmountOfAvailableAds(0);
        }
    }

    [Fact]
    public void A_clock_that_ran_ahead_does_not_keep_the_videos_away()
    {
        DailyPuzzleAdsData.Instance.model.resetTime = Ten.AddYears(1).Ticks;
        DailyPuzzleAdsData.UpdateAmountOfAvailableAds(0);
        Assert.Equal(5, DailyPuzzleAdsData.GetAvailableAds());
    }

    [Fact]
    public void Offers_show_only_while_they_can_be_used()
    {
        UIContainer.Instance!.SystemParent.Add(_offers);
        _game.Run(0.1);
        Assert.Equal((true, true, true), (_offers.Active, _offers.AdsButtonIsEnable, _offers.SkipButtonIsEnable));
        PlayerData.NoAdsPurchased = true;
        Configure(skip: false, ads: true);
        _game.Run(0.1);
        Assert.False(_offers.Active);
        Apply("""{ "dailyPuzzleSettings": { "totalNumberOfDpLives": 5, "timeToRefill": 240, "isSkipInCoinsEnabled": true } }""");
        Assert.Equal((true, false, true), (_offers.Active, _offers.AdsButtonIsEnable, _offers.SkipButtonIsEnable));
        Pass(hours: 4);
        _game.Run(0.1);
        Assert.False(_offers.Active);
        BlueHeartsSystemData.LooseBlueLife();
        Assert.True(_offers.Active);
    }

    private void Apply(string config) => _game.Services.Create<UpdateAdminOnlyRuntimeDataCommand>().Execute(Json.Read<GameConfig>(config));

    private static void Configure(bool skip, bool ads, int wait = 240, int resetTime = 0) => BlueHeartsSystemData.InitializeSettingConfig(new()
    {
        TotalNumberOfDpLives = 5, TimeToRefill = wait, Intervals = 60, IntervalReduction = 20, MaxCostForSkippingCooldown = 100,
        MinCostForSkippingCooldown = 20, IsSkipInCoinsEnabled = skip, IsReduceInAdsEnabled = ads, AdCooldownReduction = 120, AdsResetTime = resetTime,
    });

    private void Play()
    {
        new DailyPuzzlePlayCommand(GameState.DAILYQUEST).Execute();
        _game.Run(0.5);
        Assert.True(IsOpen);
    }

    private void Pass(double hours) => _game.Skip(TimeSpan.FromHours(hours));

    private sealed class Videos : IAdsManager
    {
        private TaskCompletionSource<(bool, AdError?)> _answer = new();

        public int Shown { get; private set; }

        public bool IsRewardedAdLoaded => true;

        public bool IsInterstitialAdLoaded => false;

        public bool NoAdsPurchased => false;

        public bool HasRemovableAds => false;

        public void End(bool isWatched) => _answer.SetResult((isWatched, null));

        public void HideBanner() { }

        public void ShowBanner() { }

        public Task<(bool IsSuccessful, AdError? Error)> ShowRewardedVideo(string rewardedPlace)
        {
            Shown++;
            _answer = new();
            return _answer.Task;
        }

        public Task<(bool IsSuccessful, AdError? Error)> ShowInterstitialAd(string trigger) => Task.FromResult((false, (AdError?)null));
    }
}
