using Oravine.Game.Base.Common;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Layout;
using Oravine.Game.Puzzle.Model.Signals;

namespace Oravine.Game.Puzzle.Rules;

/// <summary>
/// The puzzle's time. It moves in ticks of equal length whatever the frame rate, so the same taps at the same board times
/// always make the same level. Each reason to pause is counted, and time goes on when none is left.
/// </summary>
public sealed class BoardClock : IVedevIvuveService
{
    public const int TicksPerSecond = 60;
    public const float TickSeconds = 1f / TicksPerSecond;

    private readonly int[] _reasons = new int[Enum.GetValues<VedevIvuvePauseReason>().Length];
    private readonly Subscriptions _subscriptions = new() { IsGuarded = false };

    /// <summary>The time of the shooters: any pause stops it. This is what "board time" means.</summary>
    public BoardTimeline Movement { get; } = new();

    /// <summary>Stops only while the whole board is frozen, and runs on while a booster is at work.</summary>
    public BoardTimeline Board { get; } = new();

    /// <summary>The time of bullets, which only something lying over the board stops.</summary>
    public BoardTimeline Bullets { get; } = new();

    /// <summary>Runs as long as the level does.</summary>
    public BoardTimeline Level { get; } = new();

    /// <summary>Raised when a reason comes or goes, after the timelines have taken it up.</summary>
    public event Action? ReasonsChanged;

    public void StartLevel(IVedevIvuveController controller, VedevIvuveLevelLayout layout, VedevIvuveLevelState state)
    {
        Reset();
        _subscriptions
            .On<VedevIvuveHolderFullSignal>(() => AddReason(VedevIvuvePauseReason.OutOfSpace))
            .On<VedevIvuvePlayOnActivatedSignal>(() => RemoveReason(VedevIvuvePauseReason.OutOfSpace))
            .On<VedevIvuveBlockerDeadlockSignal>(() => AddReason(VedevIvuvePauseReason.BlockerDeadlock))
            .On<VedevIvuveDeadlockPlayOnActivatedSignal>(() =>
            {
                // In this order the shooters stand still without a gap until the player moves.
                AddReason(VedevIvuvePauseReason.WaitingForFirstMove);
                RemoveReason(VedevIvuvePauseReason.BlockerDeadlock);
            })
            .On<VedevIvuveLevelFailedSignal>(() => AddReason(VedevIvuvePauseReason.LevelFailed))
            .On<LevelReviveSignal>(() => RemoveReason(VedevIvuvePauseReason.LevelFailed))
            .On<VedevIvuveShooterPickerBoosterStartedSignal>(() => AddReason(VedevIvuvePauseReason.ShooterPickerBooster))
            .On<VedevIvuveShooterPickerBoosterEndedSignal>(() => RemoveReason(VedevIvuvePauseReason.ShooterPickerBooster))
            .On<VedevIvuvePropellerBoosterStartedSignal>(() => AddReason(VedevIvuvePauseReason.PropellerBooster))
            .On<VedevIvuvePropellerBoosterEndedSignal>(() => RemoveReason(VedevIvuvePauseReason.PropellerBooster));
    }

    public void DeinitializeLevel()
    {
        _subscriptions.Clear();
        Reset();
    }

    public bool Has(VedevIvuvePauseReason reason) => _reasons[(int)reason] > 0;

    public void AddReason(VedevIvuvePauseReason reason)
    {
        _reasons[(int)reason]++;
        ApplyReasons();
    }

    public void RemoveReason(VedevIvuvePauseReason reason)
    {
        if (!Has(reason))
            return;
        _reasons[(int)reason]--;
        ApplyReasons();
    }

    internal void Tick()
    {
        Level.Tick();
        Board.Tick();
        Bullets.Tick();
        Movement.Tick();
    }

    /// <summary>So many ticks from now on bring nothing but time.</summary>
    internal int CountFreeTicks() =>
        Math.Min(Math.Min(Level.CountFreeTicks(), Board.CountFreeTicks()), Math.Min(Bullets.CountFreeTicks(), Movement.CountFreeTicks()));

    internal void Skip(int ticks)
    {
        if (ticks <= 0)
            return;
        Level.Skip(ticks);
        Board.Skip(ticks);
        Bullets.Skip(ticks);
        Movement.Skip(ticks);
    }

    private void Reset()
    {
        Array.Clear(_reasons);
        Movement.Reset();
        Board.Reset();
        Bullets.Reset();
        Level.Reset();
        ReasonsChanged?.Invoke();
    }

    private void ApplyReasons()
    {
        Movement.IsPaused = Array.Exists(_reasons, count => count > 0);
        Board.IsPaused = Has(VedevIvuvePauseReason.PauseButton)
            || Has(VedevIvuvePauseReason.OutOfSpace)
            || Has(VedevIvuvePauseReason.BlockerDeadlock);
        Bullets.IsPaused = Has(VedevIvuvePauseReason.UiOverlay);
        ReasonsChanged?.Invoke();
    }
}
