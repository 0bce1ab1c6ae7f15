/*
 * Plays through a running game by pressing its buttons and letting time pass, then compares the
 * events in the backend's store with the player's real values. The later tests deal with sessions:
 * they move the stored times or the clock and check when a new session begins. Stored turns each
 * matching event into one line of values, so an expected list also fixes the number and order of
 * events. The steps of the long journey build on each other, since coins, lives and level carry
 * over.
 */
using System.Globalization;
using Oravine.Backend.Reports;
using Oravine.Game.Base.Analytics.Front;
using Oravine.Game.Base.Analytics.Sessions;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Home.Lobby.Settings;

namespace Oravine.Game.Tests.Base.Analytics.Catalogue;

/// <summary>What a player does, as the backend's store has it afterwards.</summary>
public sealed class AnalyticsJourneyTests : IDisposable
{
    /// <summary>
    /// The 50 coins are a known starting balance, from which the reward of the win is worked out
    /// later.
    /// </summary>
    private readonly TestGame _game = new TestGame
    {
        Level = 12,
        Prepare = () => PlayerData.Coin = 50,
    }.Start();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Settings_win_video_purchase_refill_and_minimising_arrive_with_the_real_players_values_and_no_token()
    {
        _game.PressWhenReady("Settings");
        _game.PressWhenReady("SETTINGS");
        _game.WaitForScreen(SettingsPopUpV3.Name);
        _game.Press("Close");
        _game.Run(1);

        _game.WinLevel();
        // Read before the video is watched, so that the balance holds the win's reward and nothing
        // from the video.
        var coinsAfterWin = PlayerData.Coin;
        _game.PressWhenReady("Watch");
        _game.Run(8);
        _game.GoHome();

        var coinsBeforePurchase = PlayerData.Coin;
        _game.PressWhenReady("Coins");
        _game.PressWhenReady("Buy qiro.coins1");
        _game.Run(1);
        _game.Press("PLATFORM_BUY");
        _game.PressWhenReady("CONTINUE");
        _game.Run(4);

        LifeSystemData.LooseLife(LifeSystemData.MaxLifeCount);
        _game.PressWhenReady("Lives");
        _game.Run(2);
        _game.Press("REFILL");
        _game.Run(61);

        _game.Minimise();
        _game.Restore();
        // Waiting reports go out after half a minute; 31 seconds carry the last events past it.
        _game.Run(31);

        var user = _game.Get<IUserInfo>().UserId;
        Assert.Equal(["1", "2", "3"], Stored("startup_funnel", "step"));
        Assert.Equal([$"{user} 1"], Stored("user_id_connected", "user_id session_number"));
        Assert.Equal([$"Menu 11 50 {user} LOBBY"], Stored("settings_impression", "source level coins user_id game_state"));
        // The balance after the win less the 50 at the start is the reward. The level is 12 here
        // but 11 in the settings event, because the win has already counted.
        Assert.Equal([$"{coinsAfterWin - 50} 12"], Stored("level_completed_popup_impression", "reward_coins level"));
        Assert.Equal(["own REWARDED NORMALSEQUENCE"], Stored("ad_impression", "ad_source ad_format game_state"));
        Assert.Equal(["NORMALSEQUENCE LevelWon"], Stored("return_to_lobby", "game_state source"));
        // The coins are the balance from before the purchase, although the event also names the
        // 1000 that were bought.
        Assert.Equal([$"qiro.match.coins1 1000 {coinsBeforePurchase} True"], Stored("in_app_purchase_client", "product_id reward_coins coins paying_user"));
        // Lives are told as they stand after the refill: they had been used up, and the event says
        // 5.
        Assert.Equal(["coins 5"], Stored("refill", "type life"));
        Assert.Equal([$"Refill {GameSettingsData.RefillGoldCost}"], Stored("spent", "reason coins_amount"));
        Assert.Equal(["exit_to_background 5"], Stored("session_end", "reason life"));
        Assert.Equal(["lobby"], Stored("return_from_background", "page_name"));
        Assert.Equal(["background", "foreground"], Stored("isInternetActive", "state"));
        // fps_50 is the median frame time in milliseconds, not a rate. Superset lets further
        // reports stand beside these two.
        Assert.Superset(new HashSet<string> { "Lobby 17", "Game 17" }, Stored("fps_report", "phase fps_50").ToHashSet());

        // The level's coins tell of the level that paid them, and the bought ones of their purchase.
        var transaction = Stored("in_app_purchase_client", "transaction_id").Single();
        var earned = Stored("earned", "reason level transaction_id");
        Assert.Contains("PerProgress 11 -", earned);
        Assert.Contains($"IAP 12 {transaction}", earned);

        Assert.Contains(_game.Metrics("client_level_count"), line => line.Contains("type<>win<>"));
        Assert.NotEmpty(_game.Metrics("ws_client"));

        // The user's token is looked for in the raw text of every kind of report, so a leak
        // through metrics or the socket would show as well.
        var token = _game.Get<AuthenticationHeaderProvider>().UserToken!;
        Assert.All(Enum.GetValues<ReportKind>().SelectMany(_game.Backend.Server.Office.Reports), report => Assert.DoesNotContain(token, report));
    }

    /// <summary>
    /// The limit itself still belongs to the old session: 1800 seconds away continue it, 1801 end
    /// it.
    /// </summary>
    [Theory]
    [InlineData(1800, false)]
    [InlineData(1801, true)]
    public void A_session_is_over_after_more_than_half_an_hour_away(int secondsAway, bool isOver)
    {
        _game.Run(2);
        var now = Stage.Clock.UtcNow.ToUnixTime();
        // The old session lasted 4000 seconds and ended secondsAway ago. With 1800 away it began
        // 5800 seconds ago, and that start must stay untouched; with 1801 it is replaced by the
        // present time and the stored end is removed.
        Preferences.Current.Set(SessionTracker.SESSION_START, now - secondsAway - 4000);
        Preferences.Current.Set(SessionTracker.SESSION_END, now - secondsAway);
        var sent = new SentEvents(_game);

        _game.Get<SessionTracker>().OnAppForeground();

        Assert.Equal(isOver ? ["4000"] : [], sent.Read("prevSessionDuration", "duration"));
        Assert.Equal(isOver ? ["1801"] : [], sent.Read("timeDiffBtwnSession", "duration"));
        Assert.Equal(isOver ? now : now - 5800, Preferences.Current.GetLong(SessionTracker.SESSION_START));
        Assert.Equal(!isOver, Preferences.Current.Has(SessionTracker.SESSION_END));
    }

    [Fact]
    public void The_next_start_is_the_second_session_and_tells_of_the_first()
    {
        var first = _game.Get<VLMAnalytics>().GetSessionId();
        _game.Run(6);
        _game.Close();
        // An hour is well beyond the half hour that ends a session. The gap checked below may be
        // up to five seconds longer, for the time that starting takes.
        _game.Skip(TimeSpan.FromHours(1));
        _game.Start();
        _game.Run(31);

        var second = _game.Get<VLMAnalytics>().GetSessionId();
        Assert.True(second > first);
        Assert.Equal([$"2 {second} -"], Stored("OnSessionStart", "session_number session_id first_open_time"));
        Assert.InRange(double.Parse(Stored("timeDiffBtwnSession", "duration").Single(), CultureInfo.InvariantCulture), 3600, 3605);
    }

    [Fact]
    public void Half_an_hour_of_unbroken_play_begins_another_session()
    {
        var counted = 0;
        var sessions = new SessionCounter(() => counted++);
        var first = sessions.SessionId;

        // Two stretches of 29 minutes make 58, yet no new session begins, because the pause
        // between them restarts the count. The further 61 seconds bring the second stretch to 1801
        // seconds, just over the limit.
        Stage.Clock.UnscaledTime += 29 * 60;
        sessions.OnApplicationResignOrPause();
        sessions.OnApplicationResume();
        Stage.Clock.UnscaledTime += 29 * 60;
        sessions.Check();
        Assert.Equal((first, 0), (sessions.SessionId, counted));

        Stage.Clock.UnscaledTime += 61;
        sessions.Check();
        Assert.True(sessions.SessionId > first);
        Assert.Equal(1, counted);
    }

    /// <summary>
    /// Events can return other names than the one asked for, hence the exact comparison. Absent
    /// parameters read as "-".
    /// </summary>
    private List<string> Stored(string name, string keys) =>
    [
        .. from reported in _game.Events(name)
           where reported.Name == name
           select SentEvents.Read(reported.Parameters.ToObject<Dictionary<string, object?>>()!, keys),
    ];
}
