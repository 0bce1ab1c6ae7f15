using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Common;
using Oravine.Game.Play.Boosters;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Layout;
using Oravine.Game.Puzzle.Rules;
using Oravine.Game.Puzzle.Rules.Queue;

namespace Oravine.Tools.Gallery;

/// <summary>Boards in play. The taps are those of the board tool: the head of column 0 at half a second is "q0@0.5".</summary>
internal static class PuzzleScenes
{
    [Template("puzzle/first board")]
    private static SceneObject FirstBoard() => Play("01-heart", "q0@0.1 q1@0.6 q2@1.1 q0@1.6");

    /// <summary>After half a second the claw comes out, and takes the second shooter of a column half a second later.</summary>
    [Template("puzzle/claw")]
    private static SceneObject Claw() => PlayBooster(BoosterType.Claw, state => state.MachineQueue[1][1]);

    /// <summary>As above; the propeller takes the head of a column.</summary>
    [Template("puzzle/propeller")]
    private static SceneObject Propeller() => PlayBooster(BoosterType.Propeller, state => state.MachineQueue[1][0]);

    [Template("puzzle/propeller for nobody")]
    private static SceneObject PropellerForNobody() => new("Propeller")
    {
        new PlayedBoard(new TestBoard("BBBBB", "BBBBB", "BBBBB").Queue("R3 B9").Fillers().Layout(), ""), new Later(() => PlayedBoard.UseBooster(BoosterType.Propeller), 0.5f),
    };

    /// <summary>Two reds wait in the holder: they are one at 13 seconds, and a slot more comes a second later.</summary>
    [Template("puzzle/merger and slot")]
    private static SceneObject MergerAndSlot() => new("Merger")
    {
        new PlayedBoard(new TestBoard("BBBBB", "BBBBB", "BBBBB", "BBBBB").Queue("R3 G2 R4 B9").Fillers().Layout(), "q0@0.1 q0@0.6 q0@1.1"),
        new Later(() => PlayedBoard.UseBooster(BoosterType.Merger), 13),
        new Later(() => PlayedBoard.UseBooster(BoosterType.AddSlot), 14),
    };

    private static SceneObject PlayBooster(BoosterType type, Func<VedevIvuveLevelState, int> pick) => new(type.ToString())
    {
        Play("01-heart", ""),
        new Later(() => PlayedBoard.UseBooster(type), 0.5f),
        new Later(() => PlayedBoard.Tap(pick(PlayedBoard.Running!.CurrentLevelState!)), 1f),
    };

    private static SceneObject Play(string board, string taps) => PlayFile(ContentFolder.File($"boards/{board}.json"), taps);

    public static SceneObject PlayFile(string file, string taps = "q0@0.1 q1@0.6 q0@1.1") => new(Path.GetFileNameWithoutExtension(file))
    {
        new PlayedBoard(Json.Read<VedevIvuveLevelLayout>(File.ReadAllText(file))!, taps),
    };
}

/// <summary>Starts a board and taps at the given moments of board time.</summary>
internal sealed class PlayedBoard(VedevIvuveLevelLayout layout, string taps, params PreBoosterKind[] takenAlong) : Component, IUpdate
{
    private readonly Queue<LevelTap> _taps = new(LevelTap.ParseAll(taps));
    private static Container _game = null!;

    /// <summary>The board on show.</summary>
    public static IVedevIvuveController? Running { get; private set; }

    public static void UseBooster(BoosterType type) => _game.Resolve<IVedevIvuveBoosterController>().TryUseBooster(type);

    public static void Tap(int machineId) => _game.Resolve<MachineTaps>().Tap(machineId);

    public void Update()
    {
        // Times are written in round numbers; the nearest tick is meant.
        var now = _game.Resolve<BoardClock>().Movement.Time + BoardClock.TickSeconds / 2;
        while (_taps.TryPeek(out var tap) && tap.Time <= now && Running!.CurrentLevelState is { } state)
        {
            _taps.Dequeue();
            if (tap.FindMachine(state) is > 0 and var machine)
                Tap(machine);
        }
    }

    protected override void OnCreate()
    {
        _game = QiroApplication.RootContainer;
        Running = _game.Resolve<IVedevIvuveController>();
        foreach (var kind in takenAlong)
            _game.Resolve<IPreBoosterProviderContainer>().Add(kind, PreBoosterSource.Inventory);
        Running.StartLevel(layout, levelId: 0, playFtueMoveInAnimation: false);
        // No level's queue runs here that would give the board its turn.
        Running.LevelView!.NotifyBoardActivated();
        Running.LevelView.TreadmillView.RevealExtraSkateboards(takenAlong.Count(kind => kind == PreBoosterKind.ExtraSkateboard));
        // The board moves before the next update.
        Update();
    }
}
