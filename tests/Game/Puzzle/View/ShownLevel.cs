using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Play.Boosters;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Rules;
using Oravine.Game.Puzzle.Rules.Queue;
using Oravine.Game.Puzzle.View;
using Oravine.Game.Tests.Puzzle.Rules;

namespace Oravine.Game.Tests.Puzzle.View;

/// <summary>A test with a running level and all that is seen of it.</summary>
public abstract class ShownLevel : IDisposable
{
    private readonly Container _game;

    // The services need a running world.
    protected ShownLevel() => _game = QiroApplication.StartServices();

    protected HeadlessHost Host { get; } = new();

    protected VedevIvuveLevelState State => _game.Resolve<IVedevIvuveController>().CurrentLevelState!;

    protected static VedevIvuveLevelView Level => Stage.Find<VedevIvuveLevelView>()!;

    public void Dispose()
    {
        EndLevel();
        Host.Finish(QiroApplication.Shutdown());
        Host.Dispose();
        GC.SuppressFinalize(this);
    }

    protected static object Group(int id, int sequence = 0) => new { name = "blocker_group", group_id = id, sequence_index = sequence };

    protected static object Color(char letter) => new { name = "color", color_index = TestBoard.Color(letter) };

    private protected void Start(TestBoard board)
    {
        _game.Resolve<IVedevIvuveController>().StartLevel(board.Layout(), levelId: 0, playFtueMoveInAnimation: false);
        Host.Step();
    }

    protected void EndLevel()
    {
        _game.Resolve<IVedevIvuveController>().DeinitializeLevel();
        Host.Step();
    }

    /// <summary>Taps the head of a column.</summary>
    protected void Tap(int column) => TapMachine(State.MachineQueue[column][0]);

    protected void TapMachine(int machineId) => _game.Resolve<MachineTaps>().Tap(machineId);

    protected void UseBooster(BoosterType type) => _game.Resolve<IVedevIvuveBoosterController>().TryUseBooster(type);
}
