/*
 * Checks when lessons appear, how they are put away and what they do to the board meanwhile.
 * Unlike the other view tests, these turn lessons on. Some lessons come from the blockers on the
 * board when the level starts; others are added by hand to the action sequencer or, to control the
 * loading, run directly. Many tests depend on time: a card ignores presses that come too soon, and
 * BoardTime tells whether the board is waiting.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Puzzle.Model.Layout;
using Oravine.Game.Puzzle.Model.Signals;
using Oravine.Game.Puzzle.Rules;
using Oravine.Game.Puzzle.View.Tutorials;

namespace Oravine.Game.Tests.Puzzle.View;

public sealed class TutorialTests : ShownLevel
{
    private static readonly object Locked = new { name = "locked" };

    public TutorialTests() : base(hasLessons: true)
    {
        // Zero is the first level, which has its own lesson. Tests about other lessons set 20
        // before Start to keep that one away.
        PlayerData.Progress = 0;
        // Makes Level the current kind, the same one under which the tests later add their own
        // actions.
        Game.Get<IActionSequencerService>().ChangeSequenceKind(SequenceKind.Level);
    }

    private float BoardTime => Game.Get<BoardClock>().Movement.Time;

    [Fact]
    public void Introduces_each_new_thing_once_one_after_the_other_while_the_board_waits()
    {
        PlayerData.Progress = 20;
        Start(IceAndCrate());
        Game.Run(2);
        var before = BoardTime;

        Assert.Equal((true, false), (Game.IsVisible("TUTORIAL_ICE"), Game.IsVisible("TUTORIAL_CRATE")));
        Game.Press("TUTORIAL_GOT_IT");
        Game.Run(3);
        Assert.Equal((false, true), (Game.IsVisible("TUTORIAL_ICE"), Game.IsVisible("TUTORIAL_CRATE")));
        // Three seconds have passed since the button was pressed, but the board may have moved on
        // by no more than 0.9, so it waits between the two cards as well.
        Assert.Equal(before, BoardTime, 0.9f);
        before = BoardTime;
        Game.Press("TUTORIAL_GOT_IT");
        Game.Run(1);
        Assert.False(Game.IsVisible("TUTORIAL_CRATE"));
        // With the last card gone, one second of play must move the board by more than half a
        // second.
        Assert.True(BoardTime > before + 0.5f);

        // The same blockers again, in the same game: a lesson that was seen does not come back.
        Start(IceAndCrate());
        Game.Run(1);
        Assert.False(Game.IsVisible("TUTORIAL_ICE"));

        Game.SendReports();
        // Cuts the report names down to the part that differs. "BlockerTutorial" is removed before
        // "Tutorial", as otherwise the word Blocker would be left behind. The level reported is
        // the progress itself, 20, not the 21 a headline would show.
        Assert.Equal(
            ["Ice_displayed 20", "Ice_clicked 20", "Crate_displayed 20", "Crate_clicked 20"],
            Game.Events("blockers_tutorial_step_completed").Select(step => $"{step["name"]} {step["level"]}"
                .Replace("blockers_VedevIvuve", "").Replace("BlockerTutorial", "").Replace("Tutorial", "")));
    }

    [Fact]
    public void Explains_a_lock_once_it_has_moved_up_into_view()
    {
        PlayerData.Progress = 20;
        var board = new TestBoard("RRRRRR", "RRRRRR").Queue("R1 R1 R1 R1 R1").Fillers();
        // The lock stands behind five shooters, out of view. It needs 12 destroyed cells, the
        // whole board of two rows of six, so the four single shots below cannot open it before it
        // has been explained.
        Start(board.Add("queue_lock", 0, 95, Group(1)).Condition(1, UnlockConditionType.DestroyCells, 12));
        Game.Run(2);
        Assert.False(Game.IsVisible("TUTORIAL_LOCK"));

        for (var sent = 0; sent < 4; sent++)
        {
            Tap(column: 0);
            Game.Run(1);
        }

        Assert.True(Game.IsVisible("TUTORIAL_LOCK"));
    }

    [Fact]
    public void What_waits_for_its_turn_goes_with_the_level()
    {
        PlayerData.Progress = 20;
        Start(IceAndCrate());
        Game.Run(1);
        // Ends the level while the lessons are still pending. The next board has neither blocker,
        // so a card shown there could only come from the old level.
        EndLevel();
        Start(new TestBoard("RR").Queue("R2").Fillers());
        Game.Run(1);

        Assert.False(Game.IsVisible("TUTORIAL_ICE") || Game.IsVisible("TUTORIAL_CRATE"));
    }

    [Fact]
    public void The_first_level_lets_the_player_send_the_shooters_in_the_light_at_every_try()
    {
        // The second pass shows that this lesson returns at each try, unlike the blocker cards,
        // which are shown once. Closing the attempt must also take away the light that is on at
        // that moment.
        for (var attempt = 0; attempt < 2; attempt++)
        {
            Start(new TestBoard("RR", "RR").Queue("R2 R2").Fillers());
            Game.Run(1);
            Assert.True(Game.IsVisible("TUTORIAL_FIRST_SHOOTER"));
            Tap(column: 0);
            Game.Run(0.5);
            Assert.True(Game.IsVisible("TUTORIAL_NEXT_SHOOTER"));
            SignalBus.Get<LevelAttemptClosedSignal>().Invoke();
            Game.Step();
            Assert.False(Game.IsVisible("TUTORIAL_NEXT_SHOOTER"));
        }
    }

    [Theory]
    [InlineData("Firework", "FIREWORK")]
    [InlineData("Joker", "JOKER")]
    [InlineData("ExtraSkateboard", "EXTRA_SKATEBOARD")]
    public void What_the_player_took_along_is_explained_beside_the_game_which_goes_on(string lesson, string text)
    {
        PlayerData.Progress = 20;
        Start(new TestBoard("RR", "RR").Queue("R2 R2").Fillers());
        Game.Run(1);
        // The lesson name picks the asset; the other column of the theory is the matching text key
        // on the display.
        var action = new VedevIvuveGenericTutorialAction(0, new AddressableAsset($"VedevIvuve{lesson}Tutorial"), lesson);
        Game.Get<IActionSequencerService>().AddAction(SequenceKind.Level, action);
        Game.Run(1);
        Assert.True(Game.IsVisible($"TUTORIAL_{text}"));

        // It covers nothing that the player chooses from: neither the queue nor the board.
        var (bubble, targets) = (((Element)Game.Find("Bubble")!).WorldRect, Game.Get<TutorialTargets>());
        // Heights grow upwards, so the lower limit keeps the bubble above the shooter. The upper
        // limit is the trays' bottom less the bubble's height, which keeps its top edge below
        // them.
        Assert.InRange(bubble.Bottom, targets.Find("Shooter")!.Value.Top, targets.Find("Trays")!.Value.Bottom - bubble.Height);

        // Whoever plays on at once can still read it.
        Game.PressAt(Game.Get<TutorialTargets>().Find("Shooter")!.Value.Center + Display.Size / 2);
        Game.Run(0.5);
        // One shooter on the treadmill proves that the press reached the board although the bubble
        // was showing. The bubble stays for that half second and goes by itself within the next
        // two, without a press of its own.
        Assert.Equal((1, true), (State.TreadmillMachineCount.Value, Game.IsVisible($"TUTORIAL_{text}")));
        Game.Run(2);
        Assert.False(Game.IsVisible($"TUTORIAL_{text}"));
    }

    [Fact]
    public void A_tap_that_was_meant_for_the_board_puts_no_card_away_unread()
    {
        PlayerData.Progress = 20;
        Start(IceAndCrate());
        Game.RunUntil(() => Game.IsVisible("TUTORIAL_ICE"));
        Game.Run(0.7);
        // This press comes 0.7 seconds after the card appeared and must be ignored. The same press
        // one second later, at 1.7, closes it.
        Game.PressAt(10, 10);
        Game.Run(1);
        Assert.True(Game.IsVisible("TUTORIAL_ICE"));

        Game.PressAt(10, 10);
        Game.Run(1);
        Assert.False(Game.IsVisible("TUTORIAL_ICE"));
    }

    [Fact]
    public void Steady_taps_do_not_put_away_what_tells_how_a_level_is_lost()
    {
        PlayerData.Progress = 20;
        Start(new TestBoard("RR", "RR").Queue("R2 R2").Fillers());
        Game.Run(1);
        Game.Get<IActionSequencerService>().AddAction(SequenceKind.Level, new VedevIvuveGenericTutorialAction(0, new AddressableAsset("VedevIvuveHolderTutorial"), "Holder"));
        Game.RunUntil(() => Game.IsVisible("TUTORIAL_HOLDER"));
        // Eight presses half a second apart last four seconds, so the age of the card alone is not
        // enough to let a press close it.
        for (var taps = 0; taps < 8; taps++)
        {
            Game.PressAt(10, 10);
            Game.Run(0.5);
        }

        Assert.True(Game.IsVisible("TUTORIAL_HOLDER"));
        // Adds to the half second after the last press, so two seconds are quiet before the next
        // one. After such a pause a press counts as meant for the card.
        Game.Run(1.5);
        Game.PressAt(10, 10);
        Game.Run(1);
        Assert.False(Game.IsVisible("TUTORIAL_HOLDER"));
    }

    [Fact]
    public void A_tutorial_that_fails_to_load_or_comes_too_late_leaves_the_board_free()
    {
        // Announced before the load fails, so that the logged error is expected and not taken as a
        // failure.
        Game.ExpectError("No disk");
        PlayerData.Progress = 20;
        Start(new TestBoard("RR").Queue("R2").Fillers());
        Game.Run(1);
        var (inputLock, loads) = (Game.Get<IVedevIvuveUILockService>(), new SlowLoads());
        // Runs an action whose load the test itself finishes. The second Inject replaces the
        // game's loader with SlowLoads, and Next must be renewed before Run, because Run asks for
        // its task.
        VedevIvuveGenericTutorialAction Show()
        {
            var action = new VedevIvuveGenericTutorialAction(0, new AddressableAsset("Any"), "Any");
            Game.Services.Inject(action);
            action.Inject(loads, Game.Get<IVedevIvuveController>());
            loads.Next = new();
            action.Run();
            return action;
        }

        var failing = Show();
        // Input is locked from the start of the load. Any way out, whether failure or cancelling,
        // therefore has to unlock it, or the player could no longer touch the board.
        Assert.True(inputLock.IsLocked);
        loads.Next.SetException(new IOException("No disk"));
        Game.Step();
        Assert.Equal((true, false), (failing.IsCompleted, inputLock.IsLocked));

        var late = Show();
        // The level goes while the load is still open, and the object arrives only afterwards.
        // Nobody will show it then, so the action must be cancelled and must hand the object back
        // to the loader exactly once.
        SignalBus.Get<VedevIvuveLevelUnloadSignal>().Invoke();
        var tutorial = new SceneObject();
        loads.Next.SetResult(new(true, tutorial));
        Game.Step();
        Assert.Equal((true, false), (late.IsCancelled, inputLock.IsLocked));
        Assert.Equal([tutorial], loads.Released);
    }

    /// <summary>
    /// Ice stands ahead of the crate, rows 100 and 99, in the order in which their cards are
    /// expected. Both stay shut until shooters leave the queue: the ice after two, the crate after
    /// one of colour 0. A test that sends none thus keeps both blockers.
    /// </summary>
    private static TestBoard IceAndCrate()
    {
        var board = new TestBoard("RR", "RR").Queue("R4 R4").Fillers();
        var column = board.Column();
        return board
            .Add("shooter", column, 100, Color('R'), new { name = "shoot", amount = 2 }, Locked, Worn("Ice"), Group(1))
            .Add("shooter", column, 99, Color('R'), new { name = "shoot", amount = 2 }, Locked, Worn("Crate"), Group(2))
            .Condition(1, UnlockConditionType.RemoveMachinesFromQueue, 2).Condition(2, UnlockConditionType.RemoveMachinesFromQueue, 1, color: 0);
    }

    private static object Worn(string view) => new { name = "extra_layer_view_component", view_type = view };

    /// <summary>
    /// A loader that answers when the test says so. Setting a result or an exception on Next ends
    /// the load, and the calls that are not expected throw, so an action that took another path
    /// would be noticed.
    /// </summary>
    private sealed class SlowLoads : IAssetManager
    {
        public TaskCompletionSource<LoadResult<SceneObject>> Next { get; set; } = new();

        public List<object> Released { get; } = [];

        public Task<LoadResult<T>> LoadAssetAsync<T>(IAsset? asset, LogOptions logOptions, CancellationToken cancellationToken) where T : class =>
            throw new NotSupportedException();

        public Task<LoadResult<SceneObject>> InstantiateAsync(IAsset? asset, LogOptions logOptions, SceneObject? parent, CancellationToken cancellationToken) => Next.Task;

        public Task<DownloadOperationResult> DownloadDependencies(IAsset? asset, LogOptions logOptions) => throw new NotSupportedException();

        public bool IsCached(IAsset? asset) => true;

        /// <summary>
        /// Notes what is handed back, in order and with repeats, so a double release would show in
        /// the list.
        /// </summary>
        public void Release(object? loaded)
        {
            if (loaded != null)
                Released.Add(loaded);
        }
    }
}
