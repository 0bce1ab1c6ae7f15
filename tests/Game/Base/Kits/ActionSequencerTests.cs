/*
 * Drives the action sequencer, resolved from a container, with a test connection and test screens
 * behind it. A test queues actions for a kind, lets frames pass through the headless host and
 * compares the names gathered in _ran. Quick adds its name in a callback and then ends by itself,
 * while Held adds its name when it starts and stays until somebody completes or cancels it. The
 * order in _ran therefore shows what the queue let through and when. The constructor leaves the
 * sequencer in the Lobby kind, and the tests count on that.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Interface.Screens;

namespace Oravine.Game.Tests.Base.Kits;

public sealed class ActionSequencerTests : IDisposable
{
    private readonly HeadlessHost _host = new();
    private readonly RecordingLogger _logger = new();
    private readonly ConfigDefaultsService _toggles = new();
    private readonly Connection _connection = new();
    private readonly Screens _screens = new();
    private readonly List<string> _ran = [];
    private readonly Container _container = new();
    private readonly IActionSequencerService _sequencer;

    public ActionSequencerTests()
    {
        _container.Instance<ILogger>(_logger);
        _container.Instance<IConfigDefaultsService>(_toggles);
        _container.Instance<IOfflineService>(_connection);
        // One object stands behind both screen interfaces, so what the sequencer opens through one
        // of them can be read back from this field.
        _container.Instance<IScreenManager>(_screens);
        _container.Instance<IOpenWindows>(_screens);
        _container.Install<ActionSequencerInstaller>();
        _container.Start();
        _sequencer = _container.Resolve<IActionSequencerService>();
        // The returned tasks are not awaited, so the tests rely on whatever the services have set
        // up by the time the calls return.
        foreach (var service in _container.ResolveAll<IService>())
            service.InitializeAsync();
        // The profile signal comes before the choice of kind. The login test repeats this order,
        // because the signal empties the queues.
        SignalBus.Get<OnProfileFetchedSignal>().Invoke();
        _sequencer.ChangeSequenceKind(SequenceKind.Lobby);
    }

    public void Dispose()
    {
        // Services are shut down while the host still exists, and the host goes last.
        foreach (var service in _container.ResolveAll<IService>())
            service.DeinitializeAsync();
        _host.Dispose();
    }

    [Fact]
    public void Actions_that_end_at_once_run_by_priority_within_one_frame()
    {
        // Lower numbers run first and equal ones keep the order in which they were added: B and D
        // share 1 and go as B, D, then C with 3 and A with 5.
        foreach (var (name, priority) in new[] { ("A", 5), ("B", 1), ("C", 3), ("D", 1) })
            _sequencer.AddAction(SequenceKind.Lobby, Quick(name, priority));
        // Adding only queues. Nothing starts before the next frame, which is why all four can
        // still be sorted.
        Assert.Empty(_ran);
        _host.Step();
        Assert.Equal(["B", "D", "C", "A"], _ran);
    }

    [Fact]
    public void One_runs_at_a_time_and_a_newcomer_takes_the_place_of_its_priority()
    {
        var (first, second) = (new Held("first", _ran), new Held("second", _ran));
        _sequencer.AddAction(SequenceKind.Lobby, first);
        _sequencer.AddAction(SequenceKind.Lobby, second);
        _sequencer.AddAction(SequenceKind.Lobby, Quick("late", 9));
        _host.Step();
        // At -1 this goes ahead of "second", which has 0, but it does not push out "first", which
        // is already running.
        _sequencer.AddAction(SequenceKind.Lobby, Quick("early", -1));
        _host.Run(1);
        Assert.Equal(["first"], _ran);
        // No frame passes between this call and the check: completing an action starts the next
        // one within the same call. "early" ends at once, so "second" starts in it too.
        first.Complete();
        Assert.Equal(["first", "early", "second"], _ran);
        second.Complete();
        Assert.Equal("late", _ran[^1]);
    }

    [Fact]
    public void A_failing_or_cancelled_action_is_over_and_the_queue_goes_on()
    {
        var cancelled = Quick("cancelled");
        var ready = new WaitForSignalAction(0, SignalBus.Get<OnSessionChangedSignal>());
        var late = new Held("late", _ran);
        // A listener that throws on completion must not keep "last" from running.
        late.Completed += _ => throw new InvalidOperationException("a listener broke");
        // Each entry before "late" ends in a different abnormal or early way: it throws at the
        // start, completes and then throws, is cancelled, throws in its callback, throws a frame
        // later in its task, or is complete before its turn. If one of them blocked the queue,
        // "late" would not start.
        IAction[] actions =
        [
            new Failing(completesFirst: false), new Failing(completesFirst: true), cancelled,
            new RunCallbackGameAction(0, () => throw new InvalidOperationException("no callback")),
            new RunTaskGameAction(async () => { await Wait.NextFrame(); throw new IOException("no task"); }, 0),
            ready, late, Quick("last"),
        ];
        foreach (var action in actions)
            _sequencer.AddAction(SequenceKind.Lobby, action);
        // No frame has passed yet, so these two end while they are still waiting in the queue.
        cancelled.Cancel();
        ready.Complete();
        // More than a single step is needed, since the task action fails only after it has waited
        // for a frame.
        _host.Run(0.1);
        Assert.Equal(["late"], _ran);
        late.Complete();
        Assert.Equal(["late", "last"], _ran);
        // Both Failing actions are reported through the host's log, whereas the failed task is
        // reported through the injected logger.
        Assert.Equal(2, _host.Logged.Count(line => line.Text.Contains("[Failing, priority: 0]")));
        Assert.Contains(_logger.Lines, line => line.Contains("[RunTaskGameAction") && line.Contains("no task"));
    }

    [Fact]
    public void Another_kind_starts_when_the_running_action_of_the_former_has_ended()
    {
        var (popup, shared) = (new Held("popup", _ran), Quick("shared"));
        _sequencer.AddAction(SequenceKind.Lobby, popup);
        // The kinds are flags, so this one action is meant for the Lobby and the Level alike.
        _sequencer.AddAction(SequenceKind.Lobby | SequenceKind.Level, shared);
        _sequencer.AddAction(SequenceKind.Lobby, Quick("lobby"));
        _sequencer.AddAction(SequenceKind.Lobby, shared);
        Assert.Equal(2, _logger.Lines.Count(line => line.Contains("already added")));
        _host.Step();
        // The change does not interrupt "popup". The Level's queue has to wait until it completes,
        // even over several frames.
        _sequencer.ChangeSequenceKind(SequenceKind.Level);
        _host.Run(0.1);
        Assert.Equal(["popup"], _ran);
        popup.Complete();
        _host.Step();
        Assert.Equal(["popup", "shared"], _ran);
        // "lobby" was kept while the Level was active. "shared" has already run there and does not
        // run a second time here.
        _sequencer.ChangeSequenceKind(SequenceKind.Lobby);
        _host.Step();
        Assert.Equal(["popup", "shared", "lobby"], _ran);
    }

    [Fact]
    public void Another_login_drops_what_waits()
    {
        var held = new Held("held", _ran);
        _sequencer.AddAction(SequenceKind.Lobby, held);
        _sequencer.AddAction(SequenceKind.Lobby, Quick("dropped"));
        _host.Step();
        // The signal arrives while "held" runs and "dropped" waits. The running action may still
        // finish, but completing it must not bring back the one that was dropped.
        SignalBus.Get<OnProfileFetchedSignal>().Invoke();
        _sequencer.ChangeSequenceKind(SequenceKind.Lobby);
        held.Complete();
        _host.Step();
        Assert.Equal(["held"], _ran);
    }

    [Fact]
    public void Everybody_who_paused_has_to_resume()
    {
        // Pauses are counted by their owner, so two different objects are used. After the first
        // Resume the other owner still holds the queue.
        _sequencer.Pause(this);
        _sequencer.Pause(_host);
        _sequencer.AddAction(SequenceKind.Lobby, Quick("A"));
        _sequencer.Resume(this);
        _host.Step();
        Assert.Empty(_ran);
        _sequencer.Resume(_host);
        _host.Step();
        Assert.Equal(["A"], _ran);
    }

    [Fact]
    public void Layers_run_side_by_side_only_when_they_are_switched_on()
    {
        foreach (var isOn in new[] { false, true })
        {
            // The toggle is switched after the sequencer was built, so its value has to take
            // effect without a new sequencer.
            _toggles.Init(new Dictionary<string, bool> { ["action_sequencer_layering"] = isOn }, null);
            var (below, above) = (new Held("below", _ran), new Held("above", _ran, Layer.Overlay2));
            _sequencer.AddAction(SequenceKind.Lobby, below);
            _sequencer.AddAction(SequenceKind.Lobby, above);
            _host.Step();
            // Both actions have the same kind and differ only in layer. Without layering the upper
            // one waits for the lower one; with layering both run after one frame.
            Assert.Equal(isOn, above.IsRunning);
            // Both must end here, or the second round would begin with an action still in the way.
            below.Complete();
            above.Complete();
        }
    }

    [Fact]
    public void What_is_queued_again_when_it_is_cancelled_waits_for_the_next_time()
    {
        Queue();
        // Cancelling makes the listener add a fresh action at once. Only those queued beforehand
        // may be cancelled, otherwise each replacement would be cancelled in turn without end.
        _sequencer.CancelActionsInSequence(SequenceKind.Lobby);
        _host.Step();
        Assert.Equal(["news"], _ran);

        void Queue()
        {
            var news = Quick("news");
            // Every new action gets the listener too, so a replacement exists after each
            // cancellation.
            news.Cancelled += _ => Queue();
            _sequencer.AddAction(SequenceKind.Lobby, news);
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Nothing_begins_while_a_queue_is_emptied(bool isInterrupted)
    {
        var signal = SignalBus.Get<OnSessionChangedSignal>();
        var ends = new TaskCompletionSource();
        // The two cases end the running action differently. The task version completes its own
        // task from the interrupt callback, so its end arrives in the middle of the cancelling;
        // the other one waits for a signal and is simply cancelled.
        GameAction running = isInterrupted ? new RunTaskGameAction(() => ends.Task, 0, ends.SetResult) : new WaitForSignalAction(0, signal);
        var waiting = Quick("waiting");
        // This puts a startable action into the queue while it is being emptied, which is the
        // moment when nothing may begin.
        waiting.Cancelled += _ => _sequencer.AddAction(SequenceKind.Lobby, Quick("again"));
        _sequencer.AddAction(SequenceKind.Lobby, running);
        _sequencer.AddAction(SequenceKind.Lobby, waiting);
        _host.Step();

        // As at a level's start, which empties the lobby's queue before it leaves the lobby.
        _sequencer.CancelActionsInSequence(SequenceKind.Lobby);
        // Had "again" been started by the end of the running action, its name would show up in
        // _ran below, although the kind is about to change.
        Assert.Null(_sequencer.RunningActionName);
        _sequencer.ChangeSequenceKind(SequenceKind.Curtain);
        _host.Run(0.1);
        Assert.Empty(_ran);

        // "again" has survived in the Lobby's queue and starts once that kind is active again.
        _sequencer.ChangeSequenceKind(SequenceKind.Lobby);
        _host.Step();
        Assert.Equal(["again"], _ran);
        signal.Invoke();
    }

    [Fact]
    public void Cancelling_a_kind_drops_what_waits_and_interrupts_what_runs()
    {
        var interrupted = 0;
        var ends = new TaskCompletionSource();
        // The interrupt callback only counts and leaves the task open, so the action goes on
        // occupying the sequencer until the task itself ends.
        _sequencer.AddAction(SequenceKind.Lobby, new RunTaskGameAction(() => ends.Task, 0, () => interrupted++));
        _sequencer.AddAction(SequenceKind.Lobby, Quick("waiting"));
        _host.Step();
        Assert.Equal("RunTaskGameAction", _sequencer.RunningActionName);
        _sequencer.CancelActionsInSequence(SequenceKind.Lobby);
        Assert.Equal(1, interrupted);
        // Added after the cancelling, this one is not dropped, but it waits for the interrupted
        // task to finish.
        _sequencer.AddAction(SequenceKind.Lobby, Quick("next"));
        _host.Step();
        Assert.Empty(_ran);
        ends.SetResult();
        _host.Step();
        Assert.Equal(["next"], _ran);
    }

    [Fact]
    public void What_outlasts_a_level_stays_in_the_queue_unless_it_is_a_step_of_something_else()
    {
        // The step asks to outlast the level, but it is the chain that stands in the queue, and
        // the chain does not ask. Cancelling the chain therefore cancels the step as well.
        var step = new Held("step", _ran) { OutlastsLevel = true };
        var chain = new ActionSequence();
        chain.AddAction(step);
        _sequencer.AddAction(SequenceKind.Lobby, chain);
        _sequencer.AddAction(SequenceKind.Lobby, new Held("kept", _ran) { OutlastsLevel = true });
        _sequencer.CancelActionsInSequence(SequenceKind.Lobby);
        Assert.True(step.IsCancelled);
        _host.Step();
        Assert.Equal(["kept"], _ran);
    }

    [Fact]
    public void The_snapshot_tells_what_runs_what_waits_and_what_was_last()
    {
        _connection.IsOffline = true;
        // While offline this action is passed over: its name never reaches _ran, yet the snapshot
        // reports it as the last one finished, with the result "completed".
        _sequencer.AddAction(SequenceKind.Lobby, new Held("online only", _ran) { RequiresOnlineConnection = true });
        var nested = new ActionSequence();
        nested.AddAction(new Held("inner", _ran));
        _sequencer.AddAction(SequenceKind.Lobby, nested);
        // Seven waiting actions exceed the five names that the snapshot spells out, so the rest
        // appear as "+2".
        for (var i = 0; i < 7; i++)
            _sequencer.AddAction(SequenceKind.Lobby, new WaitForSequenceAction(1));
        _host.Run(2);
        var snapshot = _sequencer.GetSnapshot();
        Assert.Equal(["inner"], _ran);
        Assert.Equal(("Held", "completed"), (snapshot.LastFinishedAction, snapshot.LastFinishedActionResult));
        Assert.Equal("Lobby", snapshot.ActiveSequence);
        // The name is that of the innermost running action, while the path leads to it from the
        // queued one.
        Assert.Equal(("Held", "ActionSequence>Held"), (snapshot.RunningAction, snapshot.RunningActionPath));
        Assert.Equal(7, snapshot.PendingActionsCount);
        Assert.Equal(string.Join(",", Enumerable.Repeat("WaitForSequenceAction", 5)) + "+2", snapshot.PendingActions);
        // The skipped action ended and the inner one began around the first frame, so both times
        // are close to the two seconds that were run.
        Assert.Equal(2, snapshot.RunningActionElapsedSeconds, 0.1);
        Assert.Equal(2, snapshot.SecondsSinceLastActionFinished, 0.1);
    }

    [Fact]
    public void A_batch_ends_with_its_last_action_in_whatever_way_each_ends()
    {
        var ended = 0;
        var signal = SignalBus.Get<OnSessionChangedSignal>();
        var (held, waiting) = (new Held("held", _ran), new WaitForSignalAction(0, signal));
        var batch = new ParallelRunningGameAction([held, Quick("quick"), new Failing(false), waiting], 0);
        batch.Completed += _ => ended++;
        _sequencer.AddAction(SequenceKind.Lobby, batch);
        _host.Step();
        // The batch starts its members from the end of the list, so "quick" comes before "held".
        // The failing member between them counts as ended.
        Assert.Equal(["quick", "held"], _ran);
        held.Complete();
        Assert.Equal(0, ended);
        waiting.Cancel();
        Assert.Equal(1, ended);
        signal.Invoke();
    }

    [Fact]
    public void An_action_that_is_cancelled_while_its_batch_waits_leaves_the_others_to_run()
    {
        var (cancelled, held) = (new Held("cancelled", _ran), new Held("held", _ran));
        var batch = new ParallelRunningGameAction([held, cancelled, Quick("quick")], 0);
        // The cancellation happens after the batch was built but before it runs. The batch must
        // neither start this member nor wait for it, so it ends with "held".
        cancelled.Cancel();
        _sequencer.AddAction(SequenceKind.Lobby, batch);
        _host.Step();
        Assert.Equal(["quick", "held"], _ran);
        Assert.False(batch.IsCompleted);

        held.Complete();
        Assert.True(batch.IsCompleted);
    }

    [Fact]
    public void Collected_actions_are_flushed_as_one()
    {
        var batcher = _container.Resolve<IActionBatcher>();
        // A flush with nothing collected must be harmless and leave nothing in the queue.
        batcher.Flush();
        batcher.BatchAction(Quick("alone"));
        batcher.Flush();
        batcher.BatchAction(new Held("A", _ran));
        batcher.BatchAction(new Held("B", _ran));
        batcher.Flush();
        _host.Step();
        // "alone" was flushed by itself and runs first. A and B went as one batch, which starts
        // from its end.
        Assert.Equal(["alone", "B", "A"], _ran);
    }

    /// <summary>
    /// With first run 3 and frequency 2 the action shows on attempts 3, 5, 7 and 9. With 2 and 3 it
    /// would show on 2, 5 and 8, but a cap of 2 removes the 8. A cap of 0 sets no limit.
    /// </summary>
    [Theory]
    [InlineData(1, 1, 0, "123456789")]
    [InlineData(3, 2, 0, "3579")]
    [InlineData(2, 3, 2, "25")]
    public void Frequent_actions_show_on_chosen_attempts_until_they_are_capped(int firstRun, int frequency, int capping, string shown)
    {
        for (var attempt = 1; attempt <= 9; attempt++)
        {
            // A new object is made for each attempt, so the counts are kept under the name "event"
            // and not in the action. The constructor takes frequency before first run, the reverse
            // of this test's parameters.
            var action = new FrequencyGameAction("event", Quick($"{attempt}"), frequency, firstRun, capping, 0);
            // This is asked before the action runs and must already tell whether the attempt will
            // show.
            Assert.Equal(shown.Contains($"{attempt}"), action.ShouldBlockFlow);
            _sequencer.AddAction(SequenceKind.Lobby, action);
            _host.Step();
        }

        Assert.Equal(shown, string.Concat(_ran));
        Assert.Equal(shown.Length, FrequencyGameAction.GetShownCount("event"));
    }

    [Fact]
    public void A_frequent_action_that_fails_to_start_does_not_count()
    {
        var action = new FrequencyGameAction("event", new Failing(false), 1, 1, 0, 0);
        _sequencer.AddAction(SequenceKind.Lobby, action);
        _host.Step();
        Assert.True(action.IsCompleted);
        // A start that throws leaves both counts at zero, so it uses up neither an attempt nor a
        // showing.
        Assert.Equal((0, 0), (action.GetShowAttemptCount(), action.GetShownCount()));
    }

    [Fact]
    public void A_screen_holds_the_queue_until_it_says_that_it_is_done()
    {
        var closed = 0;
        var arguments = new ScreenArguments { OnCompleteAction = () => closed++ };
        // Kept for the last check: the action puts its own callback in this place while the screen
        // is open and has to restore the caller's afterwards.
        var original = arguments.OnCompleteAction;
        _sequencer.AddAction(SequenceKind.Lobby, new ShowScreenGameAction<ScreenArguments>("Store", arguments, Layer.Overlay2));
        _sequencer.AddAction(SequenceKind.Lobby, Quick("next"));
        _host.Step();
        Assert.Equal("Store", _screens.Opened);
        Assert.Empty(_ran);
        // Read again from the arguments, because the callback found there now both calls the
        // original and ends the action, which lets "next" run at once.
        arguments.OnCompleteAction!();
        Assert.Equal((1, "next"), (closed, _ran[0]));
        Assert.Same(original, arguments.OnCompleteAction);
    }

    private RunCallbackGameAction Quick(string name, int priority = 0) => new(priority, () => _ran.Add(name));

    /// <summary>
    /// Ends only from outside, which lets a test hold the queue at a chosen point. Its name is
    /// added at the start, not at the end.
    /// </summary>
    private sealed class Held(string name, List<string> ran, Layer layer = Layer.BaseLayer) : GameAction(0)
    {
        public override Layer Layer => layer;

        public override void Run()
        {
            base.Run();
            ran.Add(name);
        }
    }

    /// <summary>
    /// Throws from Run in both cases. With completesFirst the action is already over when the
    /// exception comes, so its end is met twice.
    /// </summary>
    private sealed class Failing(bool completesFirst) : GameAction(0)
    {
        public override void Run()
        {
            base.Run();
            if (completesFirst)
                Complete();
            throw new InvalidOperationException("broken");
        }
    }

    private sealed class Connection : IOfflineService
    {
        public bool IsEnable => true;
        public bool IsOffline { get; set; }
        public bool IsOnline => !IsOffline;
        public GameplayMode CurrentMode => IsOffline ? GameplayMode.Offline : GameplayMode.Online;
        public bool OfflineModeIsReadyToUse => true;
        public void OnLoginFailure() => IsOffline = true;
    }

    private sealed class Screens : IScreenManager, IOpenWindows
    {
        public bool IsWindowOpen { get; set; }

        public string? Opened { get; private set; }

        /// <summary>
        /// Only the name is noted. The arguments are left alone, so a test must call their
        /// completion callback itself.
        /// </summary>
        public void OpenScreen(string screen, ScreenArguments? args) => Opened = screen;
    }
}
