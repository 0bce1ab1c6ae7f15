using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.Network.Login;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Economy.Ads.Rewarded;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.Levels;

namespace Oravine.Game.Tests.Home;

/// <summary>The start, and what it does when the backend fails it.</summary>
public sealed class StartTests : IDisposable
{
    private const string Download = "/get-config?";
    private const string Retry = "TRY_AGAIN";

    private readonly TestGame _game = new() { Level = 12, Toggles = { ["online_mode"] = true, ["ws_connection_lost_on"] = true } };

    private int Downloads => _game.Network.Requests.Count(request => request.Address.AbsoluteUri.Contains(Download));

    private bool IsOffline => _game.Get<IOfflineService>().IsOffline;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void The_lobby_opens_only_after_configuration_state_and_levels()
    {
        string[] order = ["getStates", "getAdditionalConfig", "getProgression"];
        _game.Defaults["state_migration_mode"] = "phase2Simulate";

        _game.Finish(_game.BeginStart());

        Assert.Equal(order, _game.Network.Sent.Select(message => Array.Find(order, message.Contains)).OfType<string>().Distinct());
        Assert.NotNull(_game.Get<ILevelStateService>().LevelStateData);
        Assert.NotNull(_game.Get<IReadOnlyConfigurationResolver>().Configuration);
        Assert.NotNull(_game.Get<IReadOnlyConfigurationResolver>().AdditionalGameConfig);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Without_the_backend_a_known_player_plays_offline_with_the_last_configuration_and_levels(bool hasInternet)
    {
        _game.Defaults["answer"] = "42";
        _game.Start().Close();
        _game.Backend.Stop();
        _game.Network.IsConnected = hasInternet;
        _game.AllowErrors("");

        _game.Start();

        Assert.True(IsOffline);
        Assert.Equal(42, _game.Get<IConfigDefaultsService>().GetClientDefault("answer", 0));
        Assert.NotNull(_game.Get<IReadOnlyConfigurationResolver>().AdditionalGameConfig);
        _game.EnterLevel();
        _game.WinLevel();
        Assert.Equal(12, PlayerData.Progress);
    }

    [Theory]
    [InlineData("")]
    [InlineData("{}")]
    public void A_damaged_offline_copy_of_the_document_keeps_nobody_from_playing_offline(string text)
    {
        _game.Defaults["answer"] = "42";
        _game.Start().Close();
        File.WriteAllText(Directory.GetFiles(_game.DataFolder, "AdminConfig.json", SearchOption.AllDirectories).Single(), text);
        _game.Network.IsConnected = false;

        _game.Start();

        Assert.Equal((true, 42), (IsOffline, _game.Get<IConfigDefaultsService>().GetClientDefault("answer", 0)));
        _game.PressWhenReady("TAB_STORE");
    }

    [Fact]
    public void Without_the_backend_a_new_player_gets_the_pop_up_and_its_retry_starts_the_game()
    {
        _game.Backend.Start();
        _game.Backend.Stop();
        _game.ExpectError("Client config fetch failed");
        _game.AllowErrors("");

        var start = _game.BeginStart();
        _game.RunUntil(() => _game.CanPress(Retry));
        _game.Backend.Start();
        _game.Press(Retry);
        _game.Finish(start);

        Assert.False(IsOffline);
    }

    [Fact]
    public void A_backend_that_lost_its_data_gets_the_device_anew_after_one_restart()
    {
        _game.Start().Close();
        _game.Backend.Stop();
        Directory.Delete(_game.Backend.DataFolder, recursive: true);
        _game.Backend.Start();
        _game.AllowErrors("");
        var restarts = 0;
        using var subscriptions = new Subscriptions().On<GameRestartSignal>(() => restarts++);

        _game.BeginStart().Forget();
        _game.RunUntil(() => UIContainer.Instance?.ScreenManager.Peek() != null);

        Assert.Equal((1, true, 11), (restarts, _game.Get<ILoginService>().IsLoggedIn, PlayerData.Progress));
    }

    [Fact]
    public void A_truncated_document_is_downloaded_again_and_the_good_one_kept_for_offline_play()
    {
        const string good = """
            { "gameConfig": { "featureToggles": {
              "enable_web_socket": true, "enable_offline_mode": true, "online_mode": true, "ws_connection_lost_on": true, "good": true } } }
            """;
        var answers = new Queue<string>([good[..22], good]);
        _game.Internet.Answer(Download, _ => (200, answers.Dequeue()));
        _game.ExpectError("Unterminated string");

        _game.Start();
        Assert.Empty(answers);

        _game.LoseConnection();
        _game.Restart();
        Assert.True(IsOffline);
        Assert.True(_game.Get<IConfigDefaultsService>().GetToggle("good", false));
    }

    [Theory]
    [InlineData("null", "\"gameConfig\" can't be used")]
    [InlineData("""{ "cardsTrading": { "limit": "many" } }""", "\"cardsTrading\" can't be used")]
    [InlineData("""{ "hardCurrencyProducts": {} }""", "\"hardCurrencyProducts\" can't be used")]
    [InlineData("""{ "gameplayDefaults": { "state_migration_mode": "Phase2On" } }""", "Phase2On")]
    public void A_document_that_cannot_be_used_is_named_and_waits_for_the_players_retry(string sections, string error)
    {
        _game.Internet.Answer(Download, $$"""{ "gameConfig": {{sections}} }""");
        _game.ExpectError(error);
        _game.ExpectError("Admin config download failed");

        var start = _game.BeginStart();
        _game.RunUntil(() => _game.CanPress(Retry));
        _game.Run(5);
        Assert.Equal(1, Downloads);

        _game.Press(Retry);
        _game.RunUntil(() => Downloads == 2);
        Assert.False(start.IsCompleted);
    }

    [Fact]
    public void A_known_player_goes_on_with_the_last_good_document_when_the_new_one_keeps_failing()
    {
        _game.Defaults["answer"] = "42";
        _game.Start().Close();
        _game.Defaults["answer"] = "43";
        _game.Backend.Restart();
        _game.Internet.Answer(Download, """{ "gameConfig": null }""");
        _game.ExpectError("\"gameConfig\" can't be used");
        _game.ExpectError("Admin config download failed");

        var start = _game.BeginStart();
        _game.PressWhenReady(Retry);
        _game.RunUntil(() => !_game.CanPress(Retry));
        _game.PressWhenReady(Retry);
        _game.Finish(start);

        Assert.Equal(42, _game.Get<IConfigDefaultsService>().GetClientDefault("answer", 0));
    }

    [Theory]
    [InlineData("""{ "gameConfig": { "rewardedAdsV2": { "placementsConfigData": { "levelWon": null } } } }""", "\"rewardedAdsV2\" can't be used")]
    [InlineData("""{ "gameConfig": { "featureToggles": "null" } }""", "Failed to read property from game config: featureToggles")]
    [InlineData("{}", "The cached document is damaged")]
    public void A_cached_document_that_fails_is_dropped_without_troubling_the_player(string document, string error)
    {
        _game.Start();
        var cache = _game.Get<IFileSystem>().GetFullPath("cached_configuration.json", TargetDirectory.Cache);
        _game.Close();
        File.WriteAllText(cache, document);
        _game.ExpectError(error);
        _game.AllowErrors("The cached document is damaged");

        _game.Start();

        Assert.NotNull(_game.Get<IRewardedAdsService>().GetConfig("levelWon"));
        Assert.DoesNotContain("null", File.ReadAllText(cache));
    }
}
