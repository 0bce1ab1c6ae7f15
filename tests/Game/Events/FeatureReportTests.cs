using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;
using Oravine.Game.Economy.Milestones;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Multiplier;
using Oravine.Game.Economy.Store.Screens;
using Oravine.Game.Events.League;
using Oravine.Game.Events.MiniGames;
using Oravine.Game.Events.MiniGames.Cave;
using Oravine.Game.Events.MiniGames.Scripted;
using Oravine.Game.Events.Progress;
using Oravine.Game.Events.WeeklyPass;
using Oravine.Game.Home.Social.Leaderboards;
using Oravine.Game.LiveOps.Progress;
using Oravine.Game.Play.Leaving;
using Oravine.Game.Tests.Base.Analytics.Catalogue;

namespace Oravine.Game.Tests.Events;

/// <summary>The reports of events, raised here as their features will raise them.</summary>
public sealed class FeatureReportTests : IDisposable
{
    private readonly Track _track = new();
    private readonly TestGame _game;
    private readonly SentEvents _sent;

    public FeatureReportTests()
    {
        _game = new TestGame { Level = 12, Bind = bind => bind.Instance(_track).AsInterfaces(), Prepare = GiveBlocks }.Start();
        _sent = new(_game);
    }

    private static long Now => ServerClock.Current.ServerTimeInMilliseconds;

    private static GenericRewardsData Coins => new([new GenericRewardData(RewardTypes.Basic, 0, (int)GiftType.Coin, 40)]);

    private LiveEventAnalyticsService Catalogue => _game.Get<LiveEventAnalyticsService>();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_special_event_tells_its_dates_only_while_it_runs_and_counts_minutes_from_its_start()
    {
        var now = _game.Clock.UtcNow;
        Catalogue.SendSpecialEventPopupDisplayedStat(
            new("pass", "p1", "open", 3, now.AddHours(1), now.AddHours(3), "pond", ""), "Main", new Dictionary<string, object?> { ["page_name"] = "lost", ["more"] = 1 });
        Assert.Equal([" 120 -60 Main 1 -"], _sent.Read("special_event_popup_displayed", "start_date duration time_left page_name more segment"));

        foreach (var type in (string[])["GAE", "GAE_Streak", "fortune_path"])
            SignalBus.Get<CalendricWinStreakOnlineSpecialEventCreatedSignal>().Invoke(new(type, "e", "act", 3, now.AddMinutes(-5), now.AddHours(1), "t", "vip"));
        Assert.Equal(["5 vip admin -", "5 vip - 1", "5 vip - -"], _sent.Read("special_event_activated", "time_left segment configuration_origin gae_multiplier"));
    }

    [Fact]
    public void Points_of_the_quest_are_told_with_the_running_multiplier()
    {
        var (now, multiplier) = (_game.Clock.UtcNow, _game.Get<IRewardMultiplierService>());
        Catalogue.SendGaeEventPointsGrantedStat(now, now, "e", 5, 9, 0, 0, [], null);
        multiplier.ApplyMultiplier(TimeSpan.FromHours(1));
        multiplier.StartLevel();
        Catalogue.SendGaeEventPointsGrantedStat(now, now, "e", 5, 9, 2, 0, [new(30, 0, GiftType.Coin)], null);
        Assert.Equal(["5 - 1 0 -", "10 2 1 30 -"], _sent.Read("gae_event_points_granted", "amount final_mission_overflow final_mission_index reward_coins step"));
    }

    [Fact]
    public void The_league_names_its_blocks_and_its_journey_goes_at_once()
    {
        Catalogue.SendQiroMasterBlockJourney();
        SignalBus.Get<LeaderboardImpressionSignal>().Invoke(new(LeaderboardToggleType.Country, "tab"));
        Assert.Equal(["A-B- J_0-J_1-J_2-J_3-"], _sent.Read("block_journey", "blocks initial_blocks"));
        Assert.True(_sent.All.Find(sent => sent.Name == "block_journey")!.FlushImmediately);
        Assert.Equal(["leaderboard_country_tab -1 - 4"], _sent.Read("leaderboard_impression", "content rank friend collectable_count"));
    }

    [Fact]
    public void The_pass_tells_its_bank_in_whole_steps()
    {
        var week = QiroPassData.Instance.model.qiroPassWeeklyUserHistory;
        Catalogue.SendQiroPassEndStat();
        (week.qiroPassUserHistory.stepsCompleted, week.qiroPassUserHistory.qiroPassBankUserHistory.totalEarnedCups) = (true, 23);
        week.qiroPassConfigDataModel.qiroPassBank.neededCupPerStep = 10;
        Catalogue.SendQiroPassEndStat();
        Assert.Equal(["GIFTSTEPS 0 0 0", "QIROPASSBANK 2 3 23"], _sent.Read("OnQiroPassEnd", "step_type step_index current_step_progress total_collect_cup_count"));
    }

    [Fact]
    public void The_cave_reports_only_its_own_event_and_only_while_it_runs()
    {
        var cave = _game.Get<ICaveAnalyticsDataProvider>();
        cave.Initialize(new() { EventId = "dig", EndDate = Now + 150_000 }, null, null);
        foreach (var id in (string[])["dig", "other"])
            SignalBus.Get<CaveTileRevealedSignal>().Invoke(id, new(0, 0, new(0, "coins", 1, Coins), 7, 0, true, 5, 0));
        SignalBus.Get<CaveStageCompletedSignal>().Invoke("dig", new(2, 0, 9, false));
        SignalBus.Get<MiniGamePopupClosedSignal>().Invoke("dig", new("Info"));
        cave.Deinitialize();
        SignalBus.Get<CaveCompletedSignal>().Invoke("dig", new(3, 20));

        Assert.Equal(["cave_tile_revealed", "cave_stage_completed"], _sent.All.Select(sent => sent.Name).Where(name => name.StartsWith("cave")));
        Assert.Equal(["2 1 5x5 40 1"], _sent.Read("cave_tile_revealed", "time_left cave_stage board_dimensions reward_amount is_last_tile"));
        Assert.Equal(["3 "], _sent.Read("cave_stage_completed", "cave_stage board_dimensions"));
    }

    [Fact]
    public void A_track_reports_its_mission_and_keeps_the_last_tooltip()
    {
        GenericProgressMission[] missions =
        [
            new() { MissionIndex = 0, TargetPoint = 2 },
            new() { MissionIndex = 1, StartPoint = 2, TargetPoint = 10, IsCheckpoint = true, LegacyRewards = Coins },
        ];
        _game.Get<IGenericProgressService>().SetData(new()
        {
            State = new("trail", MissionIndex: 1, CurrentAmount: 12, MetaData: new()), Config = new() { Missions = [.. missions] },
            Analytics = new() { ["start_date"] = Now - 300_000, ["end_date"] = Now - 120_000 },
        });
        _game.Backend.Server.Office.HoldRewards(_game.Backend.Server.Office.Players[0], """
            [{ "id": "prize", "gifts": [{ "type": "basic", "rewardType": 0, "subType": 4, "amount": 40 }], "source": { "type": "track", "data": { "eventId": "trail", "missionIndex": 0 } } }]
            """);
        _game.Settle();
        _game.Get<IGenericProgressAnalyticsService>().GetTooltipAnalyticData("trail", 4);
        SignalBus.Get<GenericProgressPopupShownSignal>().Invoke(new("trail", "icon", "Main"));
        Assert.Equal(
            ["8 1 1 -2 3 4 40 [0]"],
            _sent.Read("special_event_popup_displayed",
                "current_points_in_mission last_mission_ind last_checkpoint time_left duration mission_index_clicked reward_coins unclaimed_mission_items"));

        _game.ExpectError("Error reporting OnGenericProgressIconShown");
        _game.Get<IGenericProgressService>().GetData("trail")!.Analytics!["end_date"] = "soon";
        SignalBus.Get<GenericProgressIconShownSignal>().Invoke("trail");
        Assert.Empty(_sent.Read("badge_in", "event_id"));
    }

    [Fact]
    public void A_track_at_stake_speaks_before_a_level_is_given_up()
    {
        _track.IsAtStake = true;
        _game.LoseLevel();
        _game.Press("GIVE_UP");
        _game.WaitForScreen(FailScreen.Name);
        Assert.True(_game.IsVisible("Track") && _track.WasShown);
    }

    [Fact]
    public void A_milestone_is_told_with_its_rewards_and_the_features_own_values()
    {
        SignalBus.Get<MilestoneProgressBarProgressAnalyticSignal>().Invoke(new(new(1, 50, Coins), new Dictionary<string, object?> { ["index"] = 9 }, [0, 2]));
        Assert.StartsWith("9 [0,2] {\"Rewards\":[{", Assert.Single(_sent.Read("liveop_progress_bar", "index unclaimed_mission_items reward_items")));
    }

    [Fact]
    public void A_scripted_game_does_not_wait_for_a_store_that_it_has_not_opened()
    {
        _game.PressWhenReady("Coins");
        _game.WaitForScreen(DynamicStorePopUp.Name);
        _game.Get<IConfigDefaultsService>().Init(new Dictionary<string, bool> { ["action_sequencer_layering"] = true }, null);
        Assert.True(_game.Get<IDynamicMiniGameStorePresenter>().OpenOutOfCoins().IsCompletedSuccessfully);
    }

    private static void GiveBlocks() => QiroMasterPlayersBlocksData.SaveData(new QiroMasterPlayersBlocksModel
    {
        previousAndCurrentBlocks = [new() { uniqueId = "A", levelCount = 7 }, new() { uniqueId = "" }, new() { uniqueId = "B", levelCount = 20 }],
    });

    private sealed class Track : IGenericProgressAreYouSureController
    {
        public bool IsAtStake { get; set; }

        public bool WasShown { get; private set; }

        public bool ShouldDisplay() => IsAtStake;

        public AreYouSureAssets? GetAreYouSureAssets() => null;

        public void Activate() => WasShown = true;

        public void LoadAsset() { }

        public void Deinitialize() { }
    }
}
