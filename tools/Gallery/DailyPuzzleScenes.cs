/*
 * Brings the daily puzzle's page, levels and results into the state each picture needs. The
 * helpers build on each other: Start sets level and date and starts the game, Page adds won days
 * and opens the daily page, and Play goes on into the chosen day. QuestPage does the like for the
 * older quests, with the new_daily_puzzle toggle off. Toggles, dates, backend edits and Prepare
 * therefore have to be set before a helper is called, while signals, presses and popups follow it.
 */
using System.Text.Json.Nodes;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Events.DailyPuzzle;
using Oravine.Game.Events.DailyPuzzle.Cheats;
using Oravine.Game.Events.DailyPuzzle.Months;
using Oravine.Game.Events.DailyPuzzle.Page;
using Oravine.Game.Events.DailyPuzzle.Playing;
using Oravine.Game.Events.DailyPuzzle.Quests;
using Oravine.Game.Home.Lobby.Menu;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.Leaving;
using Oravine.Game.Puzzle.Model.Signals;

namespace Oravine.Tools.Gallery;

/// <summary>Daily puzzles, and what a won one brings.</summary>
internal static class DailyPuzzleScenes
{
    [PlayedScene("opened/daily-level")]
    private static void Level(TestGame game) => Play(game);

    [PlayedScene("opened/daily-fail")]
    private static void Fail(TestGame game)
    {
        Play(game);
        game.Screens.OpenScreen(FailScreen.Name);
    }

    /// <summary>For who has lost the day's puzzle and wants no help.</summary>
    [PlayedScene("opened/daily-retry")]
    private static void Retry(TestGame game)
    {
        Play(game);
        // The signal is sent directly, so no puzzle has to be lost move by move. The game then
        // runs for 2.5 seconds before the restart is asked for.
        SignalBus.Get<VedevIvuveHolderFullSignal>().Invoke(0);
        game.Run(2.5);
        new RestartCommand(ButtonLocation.AreYouSureScreenQuitButton, GameState.DAILYQUEST).Execute();
    }

    /// <summary>Look at it after 1 and 4 seconds.</summary>
    [PlayedScene("opened/daily-win")]
    private static void Win(TestGame game)
    {
        Play(game);
        SignalBus.Get<VedevIvuveAllCellsClearedSignal>().Invoke();
        // Stops as soon as the popup exists, so the seconds named above count from its appearance
        // and not from the win.
        game.RunUntil(() => Stage.Find<DailyPuzzleLevelWinPopup>() != null);
    }

    /// <summary>The older day quest.</summary>
    [PlayedScene("opened/daily-quest-win")]
    private static void QuestWin(TestGame game)
    {
        game.Toggles["new_daily_puzzle"] = false;
        Start(game, day: 7);
        // The quest is looked up by the game's own date, which Start has settled by now.
        game.Screens.OpenScreen(DailyQuestWinScreen.Name, new DailyQuestScreenArguments(game.Get<DailyQuests>().GetQuest(game.Date)));
    }

    [PlayedScene("opened/daily-quest-play-on")]
    private static void QuestPlayOn(TestGame game)
    {
        Play(game);
        game.Screens.OpenScreen(DailyQuestPlayOnScreen.Name);
    }

    [PlayedScene("opened/daily-continue")]
    private static void Continue(TestGame game)
    {
        Play(game);
        game.Screens.OpenScreen(DailyPuzzleContinuePopUp.Name);
    }

    [PlayedScene("daily/new")]
    private static void NewMonth(TestGame game) => Page(game, day: 2);

    /// <summary>
    /// Days 5, 10, 11, 15 and 17 are left out, so the page shows missed days among the won ones.
    /// </summary>
    [PlayedScene("daily/month")]
    private static void Month(TestGame game) => Page(game, day: 18, 1, 2, 3, 4, 6, 7, 8, 9, 12, 13, 14, 16);

    /// <summary>
    /// The range includes day 18, so the current day is won as well.
    /// </summary>
    [PlayedScene("daily/done")]
    private static void Done(TestGame game) => Page(game, day: 18, [.. Enumerable.Range(1, 18)]);

    /// <summary>All of the month before is open, too.</summary>
    [PlayedScene("daily/last-month")]
    private static void LastMonth(TestGame game)
    {
        Page(game, day: 18);
        game.Press("Previous month");
    }

    [PlayedScene("daily/locked")]
    private static void Locked(TestGame game)
    {
        // Page would set level 21 through Start, so this scene starts the game itself.
        game.Level = 4;
        game.Start().OpenDailyPage();
    }

    /// <summary>The whole way back from a day that reaches a milestone; look at it after 0, 1, 2 and 4 seconds.</summary>
    [PlayedScene("daily/won")]
    private static void Won(TestGame game)
    {
        // Two won days are too few for Page to take a chest, so the third, won below, is the one
        // that reaches the milestone.
        Page(game, day: 3, 1, 2);
        game.PlayChosenDay();
        SignalBus.Get<VedevIvuveAllCellsClearedSignal>().Invoke();
        game.PressWhenReady("Leave won day");
        game.RunUntil(() => game.IsVisible("Flying tick"));
    }

    // The longest month on the sheet, with the most below it.
    [PlayedScene("daily/no-tickets")]
    private static void NoTickets(TestGame game)
    {
        // Start keeps a date in August, so this one survives; a date in another month would be
        // replaced.
        game.Date = new(2026, 8, 20, 12, 0, 0);
        Page(game, day: 20, 1, 2, 4, 5);
        TicketScenes.Lose(ads: true, skip: true);
    }

    [PlayedScene("daily/chest")]
    private static void Chest(TestGame game)
    {
        // Prepare is given the method itself, not a result, and must be set before Page starts the
        // game.
        game.Prepare = DailyPuzzleFtueData.Instance.MarkFtueAsShown;
        Page(game, day: 8, 1, 2, 3, 4);
    }

    [PlayedScene("daily/rules")]
    private static void Rules(TestGame game)
    {
        Page(game, day: 8);
        game.Screens.OpenScreen(DailyPuzzleInfoPopUp.Name);
    }

    /// <summary>The same in a month in which something is to be found.</summary>
    [PlayedScene("daily/rules-finding")]
    private static void FindingRules(TestGame game)
    {
        game.Backend.Edit("calendar", calendar =>
        {
            // Both entries are changed, so it does not matter which of them the shown month uses.
            // Their data is replaced as a whole.
            foreach (var month in (string[])["daily-puzzle-odd", "daily-puzzle-even"])
                calendar["events"]![month]!["data"] = new JsonObject { ["selectedLevelsAlgo"] = nameof(LevelAlgorithm.WhereisQuillo) };
        });
        Rules(game);
    }

    /// <summary>Days that an older calendar had counted; look at it after 1 and 3 seconds.</summary>
    [PlayedScene("daily/migrated")]
    private static void Migrated(TestGame game)
    {
        Page(game, day: 8);
        var data = game.Get<IDailyPuzzleController>().CurrentLiveOp!.Data;
        // A changed copy of the state takes the place of the old one, before the switch below is
        // asked for.
        data.State = data.State! with { MissionIndex = 1, CurrentAmount = 4, DynamicDataPerEvent = [1, 2, 3, 4], IsMigrated = true };
        game.Get<IDailyPuzzleController>().SwitchToMigratedMonth().Forget();
    }

    /// <summary>The lobby calls to a day that was not looked at.</summary>
    [PlayedScene("daily/called")]
    private static void Called(TestGame game)
    {
        Page(game, day: 8);
        UIContainer.Instance!.MenuManager.OpenPage(MenuManager.MainScreenIndex);
        // The skip comes after the return to the main page, so the day changes while the lobby is
        // shown. From noon on day 8, 1.5 days lead to the midnight that begins day 10.
        game.Skip(TimeSpan.FromDays(1.5));
    }

    /// <summary>For those who work on the daily puzzle.</summary>
    [PlayedScene("daily/cheats")]
    private static void Cheats(TestGame game)
    {
        Page(game, day: 18, 1, 2, 3);
        var panel = new CheatCalendarView();
        // The panel is made by hand, so it gets a canvas of its own to sort on the popup layer.
        panel.Add(new Canvas { OverrideSorting = true, Layer = SortingLayers.Popups });
        UIContainer.Instance!.SystemParent.Add(panel);
        game.Services.Create<DailyPuzzleCheats>(panel, new DailyPuzzleCheatsConfig()).ShowCalendarCheat();
    }

    /// <summary>The older page, with its plant.</summary>
    [PlayedScene("daily/quests")]
    private static void Quests(TestGame game) => QuestPage(game, day: 18);

    /// <summary>Where days cost no tickets, one that was missed costs a video.</summary>
    [PlayedScene("daily/quests-video")]
    private static void Video(TestGame game)
    {
        QuestPage(game, day: 28);
        // The day pressed must be a missed one: 25 is before the current day 28 and not among
        // those that QuestPage completes.
        game.Press("Day 25");
    }

    [PlayedScene("daily/plants")]
    private static void Plants(TestGame game)
    {
        // With the toggle off, the screen kept under DailyPuzzleLobbyScreen's name has to be a
        // DailyQuestLobbyScreen; the cast below relies on that.
        QuestPage(game, day: 18);
        ((DailyQuestLobbyScreen)game.Screens.GetScreen(DailyPuzzleLobbyScreen.Name)!).OpenCollection();
    }

    private static void Start(TestGame game, int day)
    {
        game.Level = 21;
        // A scene that has chosen a date in August keeps it, and its day argument then changes
        // nothing here. Otherwise the date becomes noon of that day in December.
        if (game.Date.Month != 8)
            game.Date = new(2026, 12, day, 12, 0, 0);
        game.Start();
    }

    private static void Page(TestGame game, int day, params int[] wonDays)
    {
        Start(game, day);
        if (wonDays.Length > 0)
            game.WinDays(wonDays);
        game.OpenDailyPage();
        // A chest is taken from three won days on; one or two leave it alone.
        if (wonDays.Length > 2)
            game.TakeChest();
    }

    private static void Play(TestGame game)
    {
        Page(game, day: 7);
        game.PlayChosenDay();
    }

    private static void QuestPage(TestGame game, int day)
    {
        game.Toggles["new_daily_puzzle"] = false;
        Start(game, day);
        // The days are completed in the same December that Start sets, and before the page opens.
        foreach (var won in (int[])[1, 2, 3, 4, 6, 7, 8, 9, 12, 13, 14, 16])
            QuestData.CompleteDailyChallenge(new(2026, 12, won));
        game.OpenDailyPage();
    }
}
