/*
 * Plays the weekly streak quest through a whole TestGame: levels are won or left, windows are
 * worked by their buttons, and the clock is moved to end the week. Points first enter a queue and
 * reach the total when the player comes home, so the tests wait for an empty queue before they
 * read totals. After a restart the quest service has to be fetched again. The longest test
 * compares a ledger of gains with payments computed from the steps.
 */
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Economy.Store.PiggyBank;
using Oravine.Game.Events.League.Popups;
using Oravine.Game.Events.StreakQuest;
using Oravine.Game.Interface.Tutorials;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Tests.Events;

/// <summary>The shipped streak quest, played by its buttons.</summary>
public sealed class StreakQuestJourneyTests
{
    /// <summary>
    /// The last day of a quest's week: one day more brings a new quest.
    /// </summary>
    private static readonly DateTime Sunday = new(2027, 1, 10, 9, 0, 0, DateTimeKind.Utc);

    [Fact]
    public void Wins_fill_the_steps_in_the_lobby_a_loss_ends_the_streak_and_monday_brings_a_new_quest()
    {
        using var game = new TestGame { Level = 31, HasStreakQuest = true, Date = Sunday }.Start();
        var quest = game.Get<GoldenTileServiceProxy>();
        Assert.True(quest.IsStreakQuestActive());
        var id = quest.GenerateEventId();

        game.EnterLevel();
        Win(game);
        game.RunUntil(() => quest.GetGoldenTileQueue() == 0);
        var points = quest.GetTotalCollectedGoldenTileCountInEvent();
        Assert.InRange(points, 1, 3);
        game.EnterLevel();
        Win(game);
        game.RunUntil(() => quest.GetGoldenTileQueue() == 0);
        game.Run(6);
        // Two wins in a row give a multiplier of 3. Leaving a level without a win, as further
        // below, sets the streak back to 0 and the multiplier to 1.
        Assert.Equal((2, 3), (quest.GetStreakQuestWinStreak(), quest.GetStreakQuestMultiplier()));
        Assert.True(quest.GetCurrentGoldenTileQuestStepIndex() >= 1);

        game.PressWhenReady("Quest bar");
        game.PressWhenReady("Map/Info");
        game.PressWhenReady("Got it");
        game.Run(1);
        game.PressWhenReady("Close");
        game.Run(1);

        game.EnterLevel();
        game.GoHome();
        Assert.Equal((0, 1), (quest.GetStreakQuestWinStreak(), quest.GetStreakQuestMultiplier()));

        // The week changes while the game runs, and a restart goes on in the new quest.
        game.Date = Sunday.AddDays(1);
        game.RunUntil(() => quest.GenerateEventId() != id);
        Assert.Equal((0, true), (quest.GetTotalCollectedGoldenTileCountInEvent(), quest.IsStreakQuestActive()));
        id = quest.GenerateEventId();
        quest.AddToGoldenTileQueue(1);
        // The game closes with one point still queued, and the next start moves it to the total
        // without a level being played.
        game.Close();
        game.Start();
        quest = game.Get<GoldenTileServiceProxy>();
        Assert.Equal((id, 1), (quest.GenerateEventId(), quest.GetGoldenTile()));

        // What still waits when the player stays away for weeks is paid at the return.
        quest.AddToGoldenTileQueue(1);
        var coins = PlayerData.Coin;
        game.Close();
        game.Date = Sunday.AddDays(17);
        game.Start();
        quest = game.Get<GoldenTileServiceProxy>();
        // The total stood at 1, and the queued point makes it 2, which fills the first step and
        // pays its 15 coins. Both points belong to the old quest, so the new one begins at 0.
        Assert.Equal((coins + 15, 0, true, true), (PlayerData.Coin, quest.GetTotalCollectedGoldenTileCountInEvent(), quest.IsStreakQuestActive(), quest.GenerateEventId() != id));
    }

    [Fact]
    public void The_week_ends_by_the_events_clock_whatever_the_machine_shows()
    {
        using var game = new TestGame { Level = 31, HasStreakQuest = true, Date = Sunday }.Start();
        var quest = game.Get<GoldenTileServiceProxy>();
        var id = quest.GenerateEventId();
        quest.AddToGoldenTileQueue(1);

        // Only the machine's clock moves here. The quest must stay the same, and the point stays
        // queued, as the player does not come home from a level.
        game.Clock.UtcNow += TimeSpan.FromDays(1);
        game.Run(3);
        Assert.Equal((id, 1), (quest.GenerateEventId(), quest.GetGoldenTileQueue()));

        game.Date = Sunday.AddDays(1);
        // The machine is put back to Sunday after the date has moved, so the two clocks disagree
        // and the new quest can come only from the events' clock.
        game.Clock.UtcNow = Sunday;
        game.Run(3);
        Assert.Equal((true, 0), (quest.GenerateEventId() != id, quest.GetGoldenTileQueue()));
    }

    [Fact]
    public void The_gains_of_a_tenth_level_are_seen_as_those_of_any_other()
    {
        using var game = new TestGame { Level = 30, HasStreakQuest = true, Date = Sunday }.Start();
        game.WinLevel();
        game.PressWhenReady("CONTINUE");
        game.RunUntil(() => game.IsVisible("Flying tile"));
    }

    [Fact]
    public void A_game_that_ends_while_a_prize_flies_has_paid_it_once()
    {
        using var game = new TestGame { Level = 31, HasStreakQuest = true, Date = Sunday }.Start();
        var quest = game.Get<GoldenTileServiceProxy>();
        game.EnterLevel();
        // Two points are what the first step needs. They are queued inside the level, so that
        // coming home collects them.
        quest.AddToGoldenTileQueue(2);
        var coins = PlayerData.Coin;
        game.GoHome();
        // The step index moves on while the prize is still in flight, so the kill falls into that
        // time. The 15 coins must be neither missing nor doubled after the start.
        game.RunUntil(() => quest.GetCurrentGoldenTileQuestStepIndex() == 1);

        game.Kill();
        game.Start();

        quest = game.Get<GoldenTileServiceProxy>();
        Assert.Equal((coins + 15, 1, 0), (PlayerData.Coin, quest.GetCurrentGoldenTileQuestStepIndex(), quest.GetGoldenTileQueue()));
    }

    [Fact]
    public void Points_wait_for_a_player_who_comes_home_without_a_connection()
    {
        using var game = new TestGame { Level = 31, HasStreakQuest = true, Date = Sunday }.Start();
        var quest = game.Get<GoldenTileServiceProxy>();
        game.EnterLevel();
        game.LoseConnection();
        game.RunUntil(() => game.Get<IOfflineService>().IsOffline);
        game.WinLevel();
        game.GoHome();
        // One win without a streak earns one point. Offline the bar is hidden, and the point has
        // to stay queued.
        Assert.Equal((false, 1), (game.IsVisible("Quest bar"), quest.GetGoldenTileQueue()));

        game.RegainConnection();
        game.RunUntil(() => game.IsVisible("Quest bar"));
        // The queue is emptied on coming home, so a level is entered and left again. Leaving it
        // without a win does not cost the waiting point.
        game.EnterLevel();
        game.GoHome();
        game.RunUntil(() => quest.GetGoldenTileQueue() == 0);
        Assert.Equal(1, quest.GetTotalCollectedGoldenTileCountInEvent());
    }

    [Fact]
    public void A_new_player_is_shown_the_bar_the_rules_and_the_way()
    {
        using var game = new TestGame { Level = 31, HasStreakQuest = true, HasLessons = true, Date = Sunday }.Start();

        // A player who closes the window before the rules are read meets them again.
        game.PressWhenReady("Quest bar");
        game.RunUntil(() => game.CanPress("Got it"));
        game.Restart();

        game.PressWhenReady("Quest bar");
        game.PressWhenReady("Got it");
        game.Run(6);
        // The way has led to the last step.
        Assert.Equal(1, ((ScrollArea)game.Find("Steps")!).NormalizedPosition.Y, 0.01f);
        game.PressWhenReady("Close");
        game.Run(1);

        Assert.True(game.Get<TutorialsDataModel>().IsSeenFtue(StreakQuestFtueAction.FeatureName));
    }

    [Fact]
    public void The_whole_way_from_the_lock_to_the_last_step_pays_each_step_once_and_starts_anew_on_monday()
    {
        var ledger = new Ledger();
        using var game = new TestGame
        {
            Level = 28, HasStreakQuest = true, Date = Sunday, PaintsPictures = false, Bind = bind => bind.Instance<IEarnedEventDecorator>(ledger),
        }.Start();
        game.Play(() => FollowTheWholeWay(game, ledger));
    }

    private static void FollowTheWholeWay(TestGame game, Ledger ledger)
    {
        var (quest, tutorials) = (game.Get<GoldenTileServiceProxy>(), game.Get<TutorialsDataModel>());
        Assert.Equal((false, true, "Unlocks at level 29"), (quest.IsStreakQuestActive(), game.IsVisible("Quest bar"), game.Text("Unlock level")));

        // What waits there can be read already.
        game.PressWhenReady("Quest bar");
        game.RunUntil(() => game.CanPress("GoldenTileExplanationPopUp/Close"));
        Assert.StartsWith("From level 29 on", game.Text("GoldenTileExplanationPopUp/Message"));
        game.Press("GoldenTileExplanationPopUp/Close");
        game.RunUntil(() => game.CanPress("Play"));

        // Of all lessons only the quest's own is still to come, with the level that unlocks it.
        tutorials.SetFtueState(StreakQuestFtueAction.FeatureName, false);
        game.WinLevel();
        game.Finish(game.Get<EnvironmentManager>().ReturnToLobby());
        game.RunUntil(() => game.IsVisible("Streak quest lesson"));
        game.PressWhenReady("Quest bar");
        game.PressWhenReady("Got it");
        game.RunUntil(() => game.IsVisible("Steps"));
        game.PressWhenReady("Close");
        game.RunUntil(() => game.CanPress("Play") && tutorials.IsSeenFtue(StreakQuestFtueAction.FeatureName));
        Assert.Equal((true, true, false), (quest.IsStreakQuestActive(), tutorials.IsSeenFtue(StreakQuestFtueAction.FeatureName), game.IsVisible("Unlock level")));
        // The win that unlocks the quest earns nothing in it: points and streak begin with the
        // next level.
        Assert.Equal((0, 0), (quest.GetTotalCollectedGoldenTileCountInEvent(), quest.GetStreakQuestWinStreak()));

        var (steps, id) = (quest.GetStreakQuestStages(), quest.GenerateEventId());
        Assert.Equal(20, steps.Count);
        // Coins that the ledger has not seen are set apart here. From now on this base plus the
        // ledger must equal the balance, so a coin paid without a record, or recorded but not
        // paid, would show.
        var (way, coins) = (steps.Sum(step => step.targetGoldenTileCount), PlayerData.Coin - ledger.Coins);
        while (quest.GetTotalCollectedGoldenTileCountInEvent() < way)
            WinAndCollect(game, quest);

        // Points beyond the last step go on with the first one.
        var total = quest.GetTotalCollectedGoldenTileCountInEvent();
        // A win can bring several points, so the total may go past the last step. PaidFor
        // therefore works from the total reached, not from the length of the way.
        Assert.Equal(PaidFor(steps, total), Paid(ledger));
        Assert.Equal(coins + ledger.Coins, PlayerData.Coin);

        game.Date = Sunday.AddDays(1);
        game.RunUntil(() => quest.GenerateEventId() != id);
        Assert.Equal((true, 0), (quest.IsStreakQuestActive(), quest.GetStreakQuestWinStreak()));
        Assert.Equal((0, 0), (quest.GetCurrentGoldenTileQuestStepIndex(), quest.GetTotalCollectedGoldenTileCountInEvent()));
        Assert.Equal(PaidFor(steps, total), Paid(ledger));
        game.PressWhenReady("Quest bar");
        game.RunUntil(() => game.IsVisible("Points"));
        Assert.Equal("0 / 2 points", game.Text("Points"));
        game.PressWhenReady("Close");

        WinAndCollect(game, quest);
        WinAndCollect(game, quest);
        // The new quest counts from zero, so its payments are computed apart and follow those of
        // the first. Two wins bring at least the 2 points of its first step.
        Assert.Equal([.. PaidFor(steps, total), .. PaidFor(steps, quest.GetTotalCollectedGoldenTileCountInEvent())], Paid(ledger));
        Assert.Equal(coins + ledger.Coins, PlayerData.Coin);
    }

    private static void WinAndCollect(TestGame game, GoldenTileServiceProxy quest)
    {
        Win(game);
        // The league's gems come before the quest's points.
        if (game.TopScreen == QiroMasterCollectableRewardPopUp.Name)
            game.PressWhenReady("GEM_REWARD_COLLECT");
        // The piggy bank's window may cover the Play button, so either of them ends this wait.
        // Play must be ready when the method returns, as the next win starts from there.
        game.RunUntil(() => quest.GetGoldenTileQueue() == 0 && (game.CanPress("Play") || game.TopScreen == PiggyBankPopUp.Name));
        // On the long way it fills.
        if (game.TopScreen == PiggyBankPopUp.Name)
            game.PressWhenReady("Close");
        game.RunUntil(() => game.CanPress("Play"));
    }

    /// <summary>
    /// Gains with any other reason are left out. Each text has the same form as in PaidFor, so the
    /// two lists can be compared in order.
    /// </summary>
    private static List<string> Paid(Ledger ledger) =>
        [.. ledger.Gains.Where(gain => gain.Reason == nameof(InventoryUpdateReason.GoldenCollection)).Select(gain => $"{gain.Kind} {gain.Amount}")];

    /// <summary>What the steps hold that so many points fill.</summary>
    private static List<string> PaidFor(IReadOnlyList<ImprovedGoldenTileQuestStep> steps, int points)
    {
        var paid = new List<string>();
        // After the last step the first comes again: with 20 steps, done 20 is step 0. With a
        // first target of 2, one point pays nothing, while three pay that step and leave one for
        // the next. There must be at least one step, and if all targets were zero the loop would
        // not end.
        for (var done = 0; points >= steps[done % steps.Count].targetGoldenTileCount; done++)
        {
            var step = steps[done % steps.Count];
            points -= step.targetGoldenTileCount;
            paid.AddRange(step.gifts.Select(gift => $"{gift.giftType} {gift.amount}"));
        }

        return paid;
    }

    /// <summary>
    /// The points may still be queued when this returns, so callers wait for the queue to empty.
    /// </summary>
    private static void Win(TestGame game)
    {
        game.WinLevel();
        game.GoHome();
    }
}
