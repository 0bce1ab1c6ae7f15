/*
 * Gives view tests a started game, a way to start and end levels, and short paths to the state and
 * view of the current one. The constructor starts the game and clears the screens, Start builds a
 * level from a TestBoard, and Dispose ends both. State and Level are looked up at each use, so
 * they follow a new level but are missing between levels.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Play.Boosters;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Rules;
using Oravine.Game.Puzzle.Rules.Queue;
using Oravine.Game.Puzzle.View;

namespace Oravine.Game.Tests.Puzzle.View;

/// <summary>A test with a running level and all that is seen of it.</summary>
public abstract class ShownLevel : IDisposable
{
    protected ShownLevel(bool hasLessons = false)
    {
        Game = new TestGame { Level = 2, HasLessons = hasLessons }.Start();
        Game.Screens.CloseAllScreensNow();
    }

    protected TestGame Game { get; }

    protected VedevIvuveLevelState State => Game.Get<IVedevIvuveController>().CurrentLevelState!;

    protected static VedevIvuveLevelView Level => Stage.Find<VedevIvuveLevelView>()!;

    public void Dispose()
    {
        // The level goes first, while the game's services still exist. Tests may already have
        // ended it, so ending a level twice has to work.
        EndLevel();
        Game.Dispose();
        GC.SuppressFinalize(this);
    }

    protected static object Group(int id, int sequence = 0) => new { name = "blocker_group", group_id = id, sequence_index = sequence };

    protected static object Color(char letter) => new { name = "color", color_index = TestBoard.Color(letter) };

    private protected void Start(TestBoard board)
    {
        Game.Get<IVedevIvuveController>().StartLevel(board.Layout(), levelId: 0, playFtueMoveInAnimation: false);
        Game.Step();
    }

    protected void EndLevel()
    {
        // The frame after this lets the removal take effect before a test counts what is left.
        Game.Get<IVedevIvuveController>().DeinitializeLevel();
        Game.Step();
    }

    /// <summary>Taps the head of a column.</summary>
    protected void Tap(int column) => TapMachine(State.MachineQueue[column][0]);

    /// <summary>
    /// Goes straight to the rules' entry for taps, without the display or the camera.
    /// </summary>
    protected void TapMachine(int machineId) => Game.Get<MachineTaps>().Tap(machineId);

    protected void UseBooster(BoosterType type) => Game.Get<IVedevIvuveBoosterController>().TryUseBooster(type);
}
