using Oravine.Game.Base.Analytics.Sinks.Outside;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration.Remote;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Events.League;
using Oravine.Game.Home.Consent.Notifications;
using Oravine.Game.Home.Startup.Loading;
using Oravine.Game.Home.Startup.Strategies;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Curtains;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Tests.Home.Startup;

/// <summary>The guards of the start, its bar, and the outside services on its way.</summary>
public sealed class BootChainTests : IDisposable
{
    private const string Retry = "TRY_AGAIN";

    private readonly TestGame _game = new() { Level = 12 };

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_client_configuration_that_keeps_failing_asks_where_the_backend_is_and_then_the_player()
    {
        _game.Internet.Answer("/client/config", "", 500);
        _game.AllowErrors("");
        _game.BeginStart().Forget();
        _game.RunUntil(() => _game.CanPress(Retry));

        // Each call is one or more requests, as the proxy repeats what fails.
        string[] paths = [.. _game.Network.Requests.Select(request => request.Address.AbsolutePath).Where(path => path.Contains("config"))];
        var perCall = Array.IndexOf(paths, "/config_vi.json");
        Assert.Equal(3 * perCall, paths.Skip(perCall + 1).Count(path => path == "/api/v1/client/config"));
        Assert.Equal(4 * perCall + 1, paths.Length);
    }

    [Theory]
    [InlineData("/client/config", 500, "", "config_fetch_failed")]
    [InlineData("/client/config", 200, "<html>", "config_fetch_failed")]
    [InlineData("/api/v1/devices", 403, "", "device_registration_failed")]
    [InlineData("/api/v1/devices", 200, "<html>", "device_registration_failed")]
    [InlineData("/users/login", 500, "", "login_failed")]
    [InlineData("/users/login", 200, "<html>", "login_failed")]
    [InlineData("/assign-config-version", 200, "<html>", "admin_config_failed")]
    [InlineData("/get-config?", 504, "", "admin_config_failed")]
    public void A_call_that_fails_says_so_and_trying_again_goes_on(string call, int code, string answer, string reason)
    {
        _game.Internet.Answer(call, answer, code);
        FailAndRecover(reason, () => _game.Internet.Forget(call));
    }

    [Fact]
    public void A_call_that_times_out_says_so_and_trying_again_goes_on()
    {
        _game.Internet.Answer("/users/login", "{}");
        _game.Internet.Delay = 60;
        FailAndRecover("login_failed", () => _game.Internet.Forget("/users/login"));
    }

    [Theory]
    [InlineData("getStates", "state_fetch_failed")]
    [InlineData("progressionLevels", "level_data_first_fetch")]
    public void A_message_that_is_lost_says_so_and_trying_again_goes_on(string message, string reason)
    {
        // Only a new player can't start without the list of levels.
        _game.Level = 1;
        _game.Defaults["state_migration_mode"] = "phase2Simulate";
        _game.Network.Loses = sent => sent.Contains(message);
        FailAndRecover(reason, () => _game.Network.Loses = _ => false);
    }

    [Fact]
    public void A_new_player_on_a_slow_machine_gets_the_first_list_late_and_not_an_error()
    {
        (_game.Level, _game.Network.Loses) = (1, sent => sent.Contains("progressionLevels"));
        var start = _game.BeginStart();
        _game.Run(10);
        Assert.False(_game.CanPress(Retry));

        _game.Network.Loses = _ => false;
        SignalBus.Get<RequestLevelStateSignal>().Invoke(false);
        _game.Finish(start);
        _game.RunUntilFirstScreen();
        Assert.True(_game.IsInLevel);
    }

    [Fact]
    public void A_start_that_was_minimised_goes_on_when_the_player_is_back_and_tells_of_no_error()
    {
        _game.Start().Close();
        _game.ForgetRecords();
        var start = _game.BeginStart();
        _game.RunUntil(() => _game.Network.Sent.Any(message => message.Contains("getStates")));
        _game.Minimise();
        _game.Run(60);
        _game.Restore();
        _game.Finish(start);
        Assert.False(_game.Get<IOfflineService>().IsOffline);
    }

    [Fact]
    public void A_known_player_whose_login_fails_is_asked_twice_and_then_plays_offline()
    {
        _game.Start().Close();
        _game.Internet.Answer("/users/login", "", 500);
        _game.AllowErrors("");

        var start = _game.BeginStart();
        _game.PressWhenReady(Retry);
        _game.RunUntil(() => !_game.CanPress(Retry));
        _game.PressWhenReady(Retry);
        _game.Finish(start);
        _game.RunUntilFirstScreen();

        Assert.True(_game.Get<IOfflineService>().IsOffline);
        Assert.Equal(2, _game.Logged.Count(line => line.Text.Contains("[reason=login_failed]")));
    }

    [Fact]
    public void An_empty_offline_copy_of_the_client_configuration_is_a_failure_that_the_backend_mends()
    {
        _game.Start().Close();
        File.WriteAllText(Directory.GetFiles(_game.DataFolder, "ClientConfig.json", SearchOption.AllDirectories).Single(), "");
        _game.Backend.Stop();

        FailAndRecover("config_fetch_failed", _game.Backend.Start);
    }

    [Fact]
    public void Two_steps_that_fail_side_by_side_both_go_on_after_one_answer()
    {
        var values = new FailingRemoteValues();
        _game.Bind = bind => bind.From<IFirebaseInstanceProvider>(values.Wrap).OnlyFor<FirebaseInitializer>();
        _game.Internet.Answer("/users/login", "", 500);

        FailAndRecover("firebase_config_failed", () =>
        {
            _game.Run(1);
            values.Fails = false;
            _game.Internet.Forget("/users/login");
        });
    }

    [Fact]
    public void The_panel_covers_the_start_until_the_lobby_stands_and_its_bar_ends_full()
    {
        var start = _game.BeginStart();
        _game.RunUntil(() => Stage.Find<LoadingPanel>() != null);
        var bar = Stage.Find<LoadingPanel>()!.GetBelow<ProgressBar>()!;
        _game.Finish(start);
        Assert.Equal(1, bar.Value);

        _game.RunUntil(() => Stage.Find<LoadingPanel>() == null);
        Assert.NotNull(UIContainer.Instance!.ScreenManager.Peek());
        Assert.False(BaseData.PreventObscuredSave);
    }

    [Fact]
    public void The_made_up_progress_never_goes_back_or_beyond_the_end()
    {
        for (var seed = 0; seed < 500; seed++)
        {
            var curve = new FakeLoadingCurve(new(seed));
            for (var shown = 0f; !curve.IsOver;)
            {
                var next = curve.Advance(0.03f);
                Assert.InRange(next, shown, 1);
                shown = next;
            }
        }
    }

    [Theory]
    [InlineData(false, "AppsFlyer Firebase OneSignal Facebook AppLovin AdQuality")]
    [InlineData(true, "AppsFlyer Firebase OneSignal Facebook AppLovin")]
    public void Each_outside_service_is_timed_in_its_turn_and_one_that_fails_stops_no_other(bool isWeak, string order)
    {
        Platform.MemoryInMB = isWeak ? 2048 : 8192;
        _game.Toggles["skip-ad-quality-to-weak-devices"] = true;
        using var steering = new Subscriptions().On<ClientConfigArrivedSignal>(
            () => _game.Get<StandInSocialAnalytics>().OnStart = () => throw new InvalidOperationException("No network of that name"));
        _game.ExpectError("Facebook initialization failed");

        _game.Start().Run(1);
        Assert.Equal(!isWeak, _game.Get<StandInAdMediation>().IsInitialized);
        _game.Run(3);
        _game.SendReports();

        Assert.Equal(order.Split(' '), _game.Metrics("client_initialized_sdk_time").Select(line => line.Split("<>")[^2]));
    }

    [Theory]
    [InlineData(false, 0)]
    [InlineData(true, 2.5)]
    public void The_login_waits_for_attribution_only_where_the_backend_wants_it_and_not_for_ever(bool isWanted, double seconds)
    {
        _game.Backend.Edit("client-config", config => config["send_appsflyer_parameter_to_be"] = isWanted);
        using var steering = new Subscriptions().On<ClientConfigArrivedSignal>(
            () => _game.Get<StandInAttribution>().OnStart = () => new TaskCompletionSource().Task);

        _game.BeginStart().Forget();
        _game.RunUntil(() => _game.Network.Requests.Any(request => request.Address.AbsolutePath.EndsWith("/login")));

        Assert.InRange(_game.Clock.Time, seconds, seconds + 1.5);
    }

    [Fact]
    public void The_backend_hears_once_that_notifications_were_forbidden_while_the_game_was_away()
    {
        int Updates() => _game.Network.Requests.Count(request => request.Method == "PUT" && request.Address.AbsolutePath.EndsWith("/devices"));
        _game.Start();

        _game.Get<StandInNotifications>().Permission = NotificationPermission.Denied;
        for (var i = 0; i < 2; i++)
        {
            _game.Minimise();
            _game.Restore();
        }

        Assert.Equal(1, Updates());
    }

    [Theory]
    [InlineData(1, true, GameState.NORMALSEQUENCE)]
    [InlineData(1, false, GameState.LOBBY)]
    [InlineData(8, true, GameState.LOBBY)]
    public void Only_a_new_player_skips_the_lobby_and_only_by_the_toggle(int level, bool isDirect, GameState first)
    {
        (_game.Level, _game.Toggles[DirectToLevelStrategy.FTUE_DIRECT_TO_LEVEL_KEY]) = (level, isDirect);

        Assert.Equal(first, _game.Start().Get<GameStateManager>().GameState);
    }

    [Theory]
    [InlineData(ErrorType.AlreadyEnrolled, false)]
    [InlineData(ErrorType.Empty, true)]
    public void The_mark_of_a_repaired_league_block_goes_only_when_the_player_is_enrolled_already(ErrorType answer, bool stays)
    {
        _game.Prepare = () => QiroMasterPlayersBlocksData.SaveData(
            new QiroMasterPlayersBlocksModel { isConversionBlockFixed = true, previousAndCurrentBlocks = [new() { uniqueId = "CON", levelCount = 7 }] });
        _game.Internet.Answer("clear-corrupted-data", $$"""{"type":{{(int)answer}}}""");

        _game.Start().SendReports();

        Assert.Equal(stays, QiroMasterPlayersBlocksData.Instance.model.isConversionBlockFixed);
        Assert.Contains(_game.Events("conversion_block_level_fix"), report => (int?)report["conversion_level_count"] == 7);
    }

    private void FailAndRecover(string reason, Action mend)
    {
        _game.ExpectError($"[reason={reason}]");
        _game.AllowErrors("");
        var start = _game.BeginStart();
        _game.RunUntil(() => _game.CanPress(Retry), limit: 120);
        Assert.Null(UIContainer.Instance);

        mend();
        _game.Press(Retry);
        _game.RunUntil(() => start.IsCompleted);
        _game.RunUntilFirstScreen();
        Assert.Equal((false, _game.Level - 1), (_game.Get<IOfflineService>().IsOffline, PlayerData.Progress));
    }

    private sealed class FailingRemoteValues : IFirebaseInstanceProvider, IFirebaseRemoteConfig
    {
        private Lazy<IFirebaseInstanceProvider> _real = null!;

        public bool Fails { get; set; } = true;

        public IFirebaseRemoteConfig FirebaseRemoteConfig => this;

        public FirebaseInstallations FirebaseInstallations => _real.Value.FirebaseInstallations;

        public string? AnalyticsInstanceId => null;

        public IEnumerable<string> Keys => [];

        public FailingRemoteValues Wrap(Container container)
        {
            _real = container.Resolve<Lazy<IFirebaseInstanceProvider>>();
            return this;
        }

        public Task<DependencyStatus> CheckAndFixDependenciesAsync() => Task.FromResult(DependencyStatus.Available);

        public Task InitializeAnalyticsInstanceIdAsync() => Task.CompletedTask;

        public Task<bool> FetchAsync() => Fails ? Task.FromResult(false) : _real.Value.FirebaseRemoteConfig.FetchAsync();

        public string GetValue(string key) => "";
    }
}
