using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Layout;
using Oravine.Game.Puzzle.Model.Signals;
using Oravine.Game.Puzzle.Rules.Queue;
using Oravine.Game.Puzzle.Rules.Replays;

namespace Oravine.Game.Puzzle.Rules;

/// <summary>How a level stands.</summary>
public enum LevelResult
{
    Running,
    Won,
    Failed,
}

/// <summary>
/// Plays levels with nothing but the rules: no stage, no pictures, and board time as fast as the machine can count it.
/// One at a time, since signals are shared.
/// </summary>
public sealed class LevelRun : IDisposable
{
    private readonly Subscriptions _subscriptions = new() { IsGuarded = false };
    private readonly Container _container = new();
    private readonly VedevIvuveController _controller;
    private readonly BoardLoop _loop;
    private readonly BoardClock _clock;
    private readonly MachineTaps _taps;

    public LevelRun(ILogger logger, IConfigDefaultsService? configDefaults = null)
    {
        _container.Instance(logger);
        _container.Instance(configDefaults ?? new ConfigDefaultsService());
        _container.Install<VedevIvuveInstaller>();
        _controller = _container.Resolve<VedevIvuveController>();
        _loop = _container.Resolve<BoardLoop>();
        _clock = _container.Resolve<BoardClock>();
        _taps = _container.Resolve<MachineTaps>();
        _subscriptions
            .On(SignalBus.Get<VedevIvuveAllCellsClearedSignal>(), OnAllCellsCleared)
            .On(SignalBus.Get<VedevIvuveHolderFullSignal>(), OnHolderFull)
            .On(SignalBus.Get<VedevIvuveBlockerDeadlockSignal>(), OnBlockerDeadlock);
    }

    public Container Container => _container;

    /// <summary>The state of the level that was started last.</summary>
    public VedevIvuveLevelState State => _controller.CurrentLevelState ?? throw new InvalidOperationException("No level was started");

    public VedevIvuveLevelLayout Layout => _controller.CurrentLevelLayout!;

    /// <summary>Seconds of board time.</summary>
    public float Time => _clock.Movement.Time;

    public LevelResult Result { get; private set; }

    public string? FailReason { get; private set; }

    /// <summary>Starts the level afresh, or where it was left. The layout takes the positions that the rules use, and may be started again.</summary>
    public void Start(VedevIvuveLevelLayout layout, BoardJournal? former = null)
    {
        Result = LevelResult.Running;
        FailReason = null;
        _controller.StartLevel(layout, levelId: 0, playFtueMoveInAnimation: false, former);
    }

    public bool Tap(int machineId) => _taps.Tap(machineId);

    /// <summary>Taps the head of a queue column; false when there is none, or the tap did not count.</summary>
    public bool TapQueue(int column) => Tap(new LevelTap('q', column, Time));

    public bool TapHolder(int slot) => Tap(new LevelTap('h', slot, Time));

    /// <summary>Does a tap now, whatever its time.</summary>
    public bool Tap(LevelTap tap) => tap.FindMachine(State) is > 0 and var id && Tap(id);

    /// <summary>Plays a whole script, until the given time or the end of the level. Tells whether each tap counted.</summary>
    public void Play(IEnumerable<LevelTap> taps, float untilTime, Action<LevelTap, bool>? tapped = null)
    {
        foreach (var tap in taps)
        {
            RunUntil(Math.Min(tap.Time, untilTime));
            if (Result != LevelResult.Running || tap.Time > untilTime)
                break;
            var counted = Tap(tap);
            tapped?.Invoke(tap, counted);
        }
        RunUntil(untilTime);
    }

    public void Step() => _loop.Step();

    /// <summary>Plays on until this board time or the end of the level.</summary>
    public void RunUntil(float time)
    {
        while (Result == LevelResult.Running && Time < time - BoardClock.TickSeconds / 2)
            Step();
    }

    public void Dispose()
    {
        _controller.DeinitializeLevel();
        _subscriptions.Clear();
        _container.Dispose();
    }

    private void OnAllCellsCleared() => End(LevelResult.Won, null);

    private void OnHolderFull(int machineId) => End(LevelResult.Failed, "out_of_space");

    private void OnBlockerDeadlock(VedevIvuveBlockerDeadlockPayload deadlock) => End(LevelResult.Failed, "blocker_deadlock");

    private void End(LevelResult result, string? reason)
    {
        if (Result == LevelResult.Running)
            (Result, FailReason) = (result, reason);
    }
}
