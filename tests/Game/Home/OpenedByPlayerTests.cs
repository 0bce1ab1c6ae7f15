/*
 * Checks that windows the player opens are not interrupted by what waits in the lobby's action
 * queue, and that nothing waiting is lost. Most tests queue an action that only counts or notes
 * its run, then open or close something and see when it ran. Others hold the queue with a task
 * that ends on command. Look records, frame by frame, which windows come up.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Events.SeasonPass.Views;
using Oravine.Game.Home.Lobby.Menu;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Popups;

namespace Oravine.Game.Tests.Home;

/// <summary>Whatever the player opens at home has their attention until they close it.</summary>
public sealed class OpenedByPlayerTests
{
    private static readonly DateTime Monday = new(2027, 3, 8, 9, 0, 0);

    /// <summary>
    /// Names of the windows in the order they came up; one that closes and comes back is listed
    /// again.
    /// </summary>
    private readonly List<string> _met = [];
    /// <summary>
    /// What was open at the last look; Look compares with it to tell what is new.
    /// </summary>
    private List<string> _open = [];

    [Fact]
    public void What_nobody_has_asked_for_waits_until_the_window_is_closed()
    {
        using var game = new TestGame { Level = 22, Date = Monday, HasPass = true }.Start();
        new ValleyPlayer(game).Rest();
        foreach (var button in (string[])["Play", "Settings", "Coins", "Profile", "Piggy bank", "garden", "WinStreak", "Badge season-pass-20270303"])
        {
            game.PressWhenReady(button);
            game.Run(0.5);
            // Declared inside the loop, so each button has a count of its own.
            var begun = 0;
            game.Get<IActionSequencerService>().AddAction(SequenceKind.Lobby, new RunCallbackGameAction(priority: 950, () => begun++));
            game.Run(0.5);
            // The button stands on both sides only so that a failure names it.
            Assert.Equal((button, 0), (button, begun));

            Pointer.Click(WayOut.OfTopmostWindow()!);
            game.Run(1);
            Assert.Equal((button, 1), (button, begun));
        }
    }

    [Fact]
    public void A_window_that_takes_the_place_of_another_is_not_forestalled()
    {
        using var game = new TestGame { Level = 27 }.Start();
        game.Screens.OpenScreen("HamburgerMenuPopup");
        game.Run(1);
        var begun = 0;
        // Queued just before the menu gives way to the settings; if the change left a gap between
        // the two windows, the action would run in it.
        game.Get<IActionSequencerService>().AddAction(SequenceKind.Lobby, new RunCallbackGameAction(priority: 950, () => begun++));
        game.Press("SETTINGS");
        game.Run(2);
        Assert.Equal(0, begun);
    }

    [Fact]
    public void What_a_lesson_points_at_opens_before_all_that_waits()
    {
        using var game = new TestGame { Level = 22, Date = Monday }.Start();
        new ValleyPlayer(game).Rest();
        var (queue, lesson, opened) = (game.Get<IActionSequencerService>(), new TaskCompletionSource(), new List<string>());
        // Holds the queue until SetResult, so both other actions are waiting when the lesson ends.
        queue.AddAction(SequenceKind.Lobby, new RunTaskGameAction(() => lesson.Task, priority: 0));
        queue.AddAction(SequenceKind.Lobby, new RunCallbackGameAction(priority: 1, () => opened.Add("news")));
        var marked = new Button("Marked", () => queue.AddAction(SequenceKind.Lobby, new RunCallbackGameAction(priority: 900, () => opened.Add("marked")))) { Size = new(300) };
        Stage.Add(new Slot("Lesson") { Size = new(300), Content = [new Canvas { Layer = SortingLayers.Popups }, marked] });
        game.Run(1);
        game.Press("Marked");
        lesson.SetResult();
        game.Run(0.5);
        // "news" was queued earlier, with priority 1 against 900; "marked" still goes first
        // because the player's press asked for it.
        Assert.Equal(["marked", "news"], opened);
    }

    [Fact]
    public void What_waits_behind_a_page_does_not_hold_up_what_the_page_waits_for()
    {
        using var game = new TestGame { Level = 22, Date = Monday, Toggles = { ["action_sequencer_layering"] = true } }.Start();
        new ValleyPlayer(game).Rest();
        var (queue, page, opened) = (game.Get<IActionSequencerService>(), new TaskCompletionSource(), new List<string>());
        queue.AddAction(SequenceKind.Lobby, new RunTaskGameAction(() => page.Task, priority: 0));
        var marked = new Button("Marked", () => queue.AddAction(SequenceKind.Lobby, new RunCallbackGameAction(priority: 900, () => opened.Add("marked")))) { Size = new(300) };
        Stage.Add(new Slot("Page") { Size = new(300), Content = [new Canvas { Layer = SortingLayers.Popups }, marked] });
        game.Run(1);
        game.Press("Marked");
        // This action alone ends the page. If "marked", waiting behind the page, held it up,
        // neither would ever run and the list would stay empty.
        queue.AddAction(SequenceKind.Lobby, new AboveThePage(page));
        game.Run(0.5);
        Assert.Equal(["marked"], opened);
    }

    /// <summary>
    /// The names after the button are the windows expected to be open. TAB_STORE has none, so the
    /// array is empty and no window may be open.
    /// </summary>
    [Theory, InlineData("Play", "PreBoosterPopUp"), InlineData("Coins", "DynamicStorePopUp"), InlineData("Profile", "Profile"), InlineData("TAB_STORE")]
    public void Who_presses_as_soon_as_home_looks_free_gets_that_and_misses_nothing(string button, params string[] windows)
    {
        using var game = new TestGame { Level = 22, Date = Monday, PaintsPictures = false }.AsShipped();
        (game.HasAlbum, game.Toggles["daily_puzzle_ftue"]) = (false, false);
        game.Play(() =>
        {
            // Not awaited: the start goes on while the player's frames run, so the press can fall
            // in the middle of it.
            _ = game.BeginStart();
            var player = new ValleyPlayer(game) { Frame = HeadlessHost.FrameSeconds };
            player.EachFrame = () =>
            {
                Look(game);
                // The exception is the way out of Rest, in the very first frame in which the
                // button can be pressed.
                if (game.CanPress(button))
                    throw new OperationCanceledException("Home looks free");
            };
            Assert.Throws<OperationCanceledException>(player.Rest);

            // Replaced before the press, or the old callback would throw again as soon as the
            // button is free.
            player.EachFrame = () => Look(game);
            game.Press(button);
            player.Pass(2);
            Assert.Equal(windows, _open);

            player.Rest();
            // Both must still come, once each and in this order, though the press got in before
            // them.
            Assert.Equal(["DailyRewardPopUp", "Pass start"], _met.Where(name => name is "DailyRewardPopUp" or "Pass start"));
        });
    }

    [Fact]
    public void Who_goes_on_to_a_level_hears_of_the_new_pass_after_it()
    {
        using var game = new TestGame { Level = 22, Date = Monday, PaintsPictures = false }.AsShipped();
        game.HasAlbum = game.HasLessons = game.HasDailyReward = game.AsksForTerms = false;
        // Keeps the queue busy from the welcome on, so the pass can't be announced before the
        // player has pressed Play.
        var greeting = new TaskCompletionSource();
        _ = game.BeginStart();
        SignalBus.Get<WelcomeManagerStartSignal>().Subscribe(
            () => game.Get<IActionSequencerService>().AddAction(SequenceKind.Lobby, new RunTaskGameAction(() => greeting.Task, priority: 0)));
        game.Run(5);
        PlayButton.Play();
        greeting.SetResult();
        game.Run(2);
        // The greeting is over, but the player is on the way to a level, so the announcement has
        // to wait until they are home again.
        Assert.Null(Stage.Find<QiroPassStartPopupView>());

        game.PressWhenReady("PlayLevel");
        game.RunUntil(() => game.IsInLevel);
        game.WinLevel();
        game.GoHome();
        game.RunUntil(() => Stage.Find<QiroPassStartPopupView>() != null);
    }

    /// <summary>
    /// Notes the windows that have come up since the last call. It has to run every frame, or a
    /// window that opens and closes in between is missed.
    /// </summary>
    private void Look(TestGame game)
    {
        // The first frames come before the game runs or has its root; there is nothing to look at
        // yet.
        if (!game.IsRunning || UIContainer.Instance is not { } root)
            return;
        // Windows live in two places: active popups in the container, and the top screen when it
        // is a PopUp.
        var now = (game.Get<IPopupService>().PopupsContainer?.Children ?? []).Where(popup => popup.IsActive && popup.Get<PopupViewBase>() != null)
            .Concat(root.ScreenManager.Peek() is PopUp top ? [top.Owner] : []).Select(popup => popup.Name).ToList();
        // Must come before _open is replaced; a window open for many frames is then added only
        // once.
        _met.AddRange(now.Except(_open));
        _open = now;
    }

    /// <summary>
    /// Runs on the layer above the page and ends the page's task. SetResult throws the second time,
    /// so one source serves a single run.
    /// </summary>
    private sealed class AboveThePage(TaskCompletionSource page) : GameAction(priority: 0)
    {
        public override Layer Layer => Layer.Overlay1;

        public override void Run()
        {
            base.Run();
            page.SetResult();
            Complete();
        }
    }
}
