/*
 * Brings the league and the leaderboards to their various screens, mostly by driving a test game.
 * Three helpers carry most scenes: Open starts the game and opens a popup by its name,
 * OpenLeaderboard goes there through the tab, and StartInRounds begins with the rounds already
 * under way. Level and Prepare are set before Start, while popups, signals and changes to services
 * come after it. LobbyParts is the exception, a template that shows single views without a game.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Events.League;
using Oravine.Game.Events.League.Lobby;
using Oravine.Game.Events.League.Popups;
using Oravine.Game.Events.League.Winning;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Winning;

namespace Oravine.Tools.Gallery;

/// <summary>The league and the leaderboards.</summary>
internal static class LeagueScenes
{
    [PlayedScene("league/leaderboard")]
    private static void Leaderboard(TestGame game) => OpenLeaderboard(game);

    [PlayedScene("league/leaderboard-end")]
    private static void LeaderboardEnd(TestGame game)
    {
        OpenLeaderboard(game);
        game.Press("Own card");
    }

    [PlayedScene("league/leaderboard-friends")]
    private static void Friends(TestGame game)
    {
        OpenLeaderboard(game);
        game.Press("Tab Friends");
    }

    [PlayedScene("league/leaderboard-teams")]
    private static void Teams(TestGame game)
    {
        OpenLeaderboard(game);
        game.Press("Tab Teams");
    }

    /// <summary>
    /// Sets Prepare before calling OpenLeaderboard, since that method starts the game. The level
    /// and round are the same as in StartInRounds.
    /// </summary>
    [PlayedScene("league/leaderboard-crown")]
    private static void LeaderboardInLeague(TestGame game)
    {
        game.Prepare = () => PlayerData.Round = 7;
        OpenLeaderboard(game, level: 121);
    }

    [PlayedScene("league/gem")]
    private static void Gem(TestGame game)
    {
        game.Level = 30;
        game.Start();
        var league = game.Get<QiroMasterService>();
        // The result is not looked at. The scene relies on level 30 having a gem in progress, and
        // without one the next line fails on null.
        league.TryGetCurrentCollectableProgressData(out var gem);
        game.Screens.OpenScreen(QiroMasterCollectableRewardPopUp.Name, new QiroMasterCollectableRewardPopUpArguments(gem!, gem!.chestInfo, null));
    }

    [PlayedScene("league/info")]
    private static void Info(TestGame game) => Open(game, QiroMasterInfoPopUp.Name);

    [PlayedScene("league/join")]
    private static void Join(TestGame game) =>
        Open(game, QiroMasterRoomsNotCompletedPopup.Name, new QiroMasterRoomsNotCompletedArguments(QiroMasterRoomsNotCompletedPopupType.Join, null));

    [PlayedScene("league/introduction")]
    private static void Introduction(TestGame game) => Open(game, QiroMasterIntroductionPopup.Name, new QiroMasterIntroductionScreenArguments(default, 0, 120, null));

    /// <summary>
    /// Closes the open screens first, so that the leaderboard with separate tabs does not share the
    /// stage with the screens from the start.
    /// </summary>
    [PlayedScene("league/tabs")]
    private static void SeparateTabs(TestGame game)
    {
        game.Level = 32;
        game.Start();
        game.Screens.CloseAllScreensNow();
        game.ShowLeaderboardWithSeparateTabs();
    }

    /// <summary>
    /// Opens the leaderboard once in the normal way, then empties the world list and cuts the
    /// connection. Going home and back makes the tab open again with both changes in place, and the
    /// run between the presses gives the first change of tab time to happen.
    /// </summary>
    [PlayedScene("league/no-players")]
    private static void NoPlayers(TestGame game)
    {
        OpenLeaderboard(game);
        game.Get<QiroMasterController>().UpdateWorld([]);
        game.LoseConnection();
        game.Press("TAB_HOME");
        game.Run(1);
        game.Press("TAB_LEADERBOARD");
    }

    [PlayedScene("league/failed")]
    private static void Failed(TestGame game)
    {
        game.Level = 32;
        game.Start();
        // Changed after Start, when the controller can be fetched, but before the tab is opened
        // for the first time, so that the page meets this state as it opens.
        game.Get<QiroMasterController>().State.UpdateFrom(new() { QiroMastersBlockId = "J_9" });
        game.Press("TAB_LEADERBOARD");
    }

    [PlayedScene("league/gate")]
    private static void Gate(TestGame game) => Open(game, QiroMasterEnterPopup.Name, new());

    /// <summary>
    /// Lets the popup from Gate run for a while, then sends the start signal itself instead of
    /// pressing the button, which GatePassed does.
    /// </summary>
    [PlayedScene("league/gate-opens")]
    private static void GateOpens(TestGame game)
    {
        Gate(game);
        game.Run(4);
        SignalBus.Get<QiroMasterEnterAnimationStartSignal>().Invoke();
    }

    [PlayedScene("league/continue")]
    private static void Continue(TestGame game) =>
        Open(game, QiroMasterRoomsNotCompletedPopup.Name, new QiroMasterRoomsNotCompletedArguments(QiroMasterRoomsNotCompletedPopupType.Default, null));

    [PlayedScene("league/claim")]
    private static void Claim(TestGame game) =>
        Open(game, QiroMasterRoomsNotCompletedPopup.Name, new QiroMasterRoomsNotCompletedArguments(QiroMasterRoomsNotCompletedPopupType.Claim, null));

    [PlayedScene("league/gems")]
    private static void Gems(TestGame game) => Open(game, QiroMasterGemInfoPopUp.Name);

    [PlayedScene("league/table-info")]
    private static void TableInfo(TestGame game) => Open(game, QiroMasterLeaderboardInfoPopUp.Name);

    /// <summary>
    /// Fills the league through the prepare argument, so the entries are there when the popup
    /// opens. The 86,400 seconds left are exactly one day.
    /// </summary>
    [PlayedScene("league/table")]
    private static void Table(TestGame game) => Open(game, QiroMasterLeagueLeaderboardPopup.Name, prepare: () => game.FillLeague(secondsLeft: 86_400));

    /// <summary>
    /// Differs from Table only in the time left: zero seconds, so the league is over when the popup
    /// opens.
    /// </summary>
    [PlayedScene("league/table-result")]
    private static void TableResult(TestGame game) => Open(game, QiroMasterLeagueLeaderboardPopup.Name, prepare: () => game.FillLeague(secondsLeft: 0));

    [PlayedScene("league/lobby")]
    private static void Lobby(TestGame game) => StartInRounds(game);

    /// <summary>The way from the play button into the rounds, half way through the gate.</summary>
    [PlayedScene("league/gate-passed")]
    private static void GatePassed(TestGame game)
    {
        // Sets no round, unlike StartInRounds, because this way leads through the gate instead of
        // starting behind it.
        game.Level = 121;
        game.Start();
        game.Press("Play");
        game.Run(4);
        game.Press("LEAGUE_ENTER");
        game.Run(3);
    }

    [PlayedScene("league/round-won")]
    private static void RoundWon(TestGame game)
    {
        StartInRounds(game);
        game.PressWhenReady("Play");
        game.PressWhenReady("PlayLevel");
        // The level has to be running before it can be won, so this waits for the level itself and
        // not for a fixed time.
        game.RunUntil(() => game.IsInLevel);
        game.WinLevel();
        game.Run(6);
    }

    /// <summary>Home again, while the round's crown leaps.</summary>
    [PlayedScene("league/crown")]
    private static void Crown(TestGame game)
    {
        RoundWon(game);
        game.Press("QiroMasterWinScreen/Home");
        // Nothing runs after this wait, so the scene ends at the first moment the crown can be
        // seen. A further run would show a later part of the leap.
        game.RunUntil(() => game.IsVisible("Crown animation/Crown"));
    }

    /// <summary>With the switch by which an attempt is worth crowns.</summary>
    [PlayedScene("league/pre-level")]
    private static void PreLevel(TestGame game)
    {
        StartInRounds(game);
        // Set between the start and the press on Play, so that the window opens with the switch
        // already active. The setting is static and does not belong to this game object.
        GameSettingsData.IsCrownMultiplierActive = true;
        game.PressWhenReady("Play");
    }

    [PlayedScene("league/win")]
    private static void Win(TestGame game) =>
        Open(game, QiroMasterWinScreen.Name, new WinScreenArguments(new(40, 2), new(0), 2, true, null, null)
        {
            WinScreenAction = WinScreenAction.GoToNextLevel, HasStreakQuestProgress = true, StreakQuestPreviousIndex = 1, StreakQuestNextIndex = 2,
        });

    /// <summary>
    /// Compares three states of the same lobby button, untouched, in progress and unavailable, with
    /// the crown multiplier below them. The states are set by calling the views directly, before
    /// they are placed on the plate.
    /// </summary>
    [Template("league/lobby-parts")]
    private static SceneObject LobbyParts()
    {
        var (progress, unavailable, crowns) = (new QiroMasterLobbyButtonView(), new QiroMasterLobbyButtonView(), new QiroMasterCrownMultiplierContentView("Crowns"));
        progress.DisplayProgress(3, 5400);
        unavailable.DisplayUnavailable();
        crowns.Activate(2);
        return new Plate(Moulds.Bar) { Size = new(1000, 1400), Content = [new Column(80) { Content = [new QiroMasterLobbyButtonView(), progress, unavailable, crowns] }] };
    }

    /// <summary>
    /// Level and Prepare must both be in place before Start, which is why scenes inside the rounds
    /// come through here.
    /// </summary>
    private static void StartInRounds(TestGame game)
    {
        (game.Level, game.Prepare) = (121, () => PlayerData.Round = 7);
        game.Start();
    }

    /// <summary>
    /// Ends with a short run, so callers can press cards and tabs on a page that has had time to
    /// open.
    /// </summary>
    private static void OpenLeaderboard(TestGame game, int level = 32)
    {
        game.Level = level;
        game.Start();
        game.PressWhenReady("TAB_LEADERBOARD");
        game.Run(2);
    }

    /// <summary>
    /// Runs prepare after the start and before the popup opens, unlike game.Prepare, which is
    /// handed over before the start. The level is always set to 30 here, so a level chosen by the
    /// caller would be overwritten.
    /// </summary>
    private static void Open(TestGame game, string screen, ScreenArguments? arguments = null, Action? prepare = null)
    {
        game.Level = 30;
        game.Start();
        prepare?.Invoke();
        game.Screens.OpenScreen(screen, arguments);
    }
}
