using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Play.Levels.Recovery.Snapshots;
using Oravine.Game.Puzzle.Rules;
using Oravine.Game.Puzzle.Rules.Replays;

namespace Oravine.Game.Play.Levels.Recovery;

/// <summary>
/// Keeps the journal of the board for as long as snapshots of its level are kept, so that the board can be played again up to
/// the moment in which the program ended.
/// </summary>
public sealed class BoardJournalKeeper(
    BoardDoor door, BoardClock clock, BoardJournalFile file, IVedevIvuveController puzzle, ILevelRecoveryModeStateProvider recovery)
    : ILevelRecoveryStateCustomData, ITickable, IService
{
    public const string Domain = "BoardJournal";

    // The time of which a kill can take a part.
    private const int TicksBetweenLooks = BoardClock.TicksPerSecond;

    private string? _attempt;
    private int _nextLook;

    public string LevelRecoveryDomain => Domain;

    public Task InitializeAsync()
    {
        Platform.Quitting += Look;
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        Platform.Quitting -= Look;
        End();
        return Task.CompletedTask;
    }

    /// <summary>Begins with what the running level has seen so far.</summary>
    public void Begin()
    {
        End();
        // The snapshot of a level that goes on is replaced later than the journal.
        _attempt = puzzle.IsContinued && recovery.TryLoadGameStateData<string>(Domain, out var former) ? former : Guid.NewGuid().ToString("N");
        _nextLook = 0;
        file.Begin(_attempt, door.Journal);
        door.Written += file.Add;
    }

    public void End()
    {
        _attempt = null;
        door.Written -= file.Add;
    }

    public JToken? Serialize() => _attempt == null ? null : new JValue(_attempt);

    // While the shooters stand still there is nothing that a kill could take.
    public void Tick()
    {
        if (_attempt == null || clock.Movement.Ticks < _nextLook)
            return;
        _nextLook = clock.Movement.Ticks + TicksBetweenLooks;
        door.Look();
    }

    private void Look()
    {
        if (_attempt != null)
            door.Look();
    }
}
