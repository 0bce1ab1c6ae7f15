using Oravine.Engine.Injection;
using Oravine.Engine.Scenes;
using Oravine.Engine.Storage;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Puzzle.Model.Layout;
using Oravine.Game.Puzzle.Model.Signals;
using Oravine.Game.Puzzle.Rules;
using Oravine.Game.Puzzle.Rules.Queue;

namespace Oravine.Tools.Gallery;

/// <summary>Boards in play. The taps are those of the board tool: the head of column 0 at half a second is "q0@0.5".</summary>
internal static class PuzzleScenes
{
    [Template("puzzle/first board")]
    private static SceneObject FirstBoard() => Play("01-heart", "q0@0.1 q1@0.6 q2@1.1 q0@1.6");

    /// <summary>After half a second the claw takes the second shooter of a column.</summary>
    [Template("puzzle/claw")]
    private static SceneObject Claw() => new("Claw") { Play("01-heart", ""), new Later(PickSecond, 0.5f) };

    private static void PickSecond()
    {
        SignalBus.Get<VedevIvuveShooterPickerBoosterStartedSignal>().Invoke();
        SignalBus.Get<VedevIvuveMachineClickedSignal>().Invoke(
            VedevIvuveMachineClickedSignal.Source.ShooterPicker, PlayedBoard.Running!.CurrentLevelState!.MachineQueue[1][1]);
        SignalBus.Get<VedevIvuveShooterPickerBoosterEndedSignal>().Invoke();
        SignalBus.Get<VedevIvuveHideBoosterRegretContainerSignal>().Invoke(false);
    }

    private static SceneObject Play(string board, string taps) => PlayFile(ContentFolder.File($"boards/{board}.json"), taps);

    public static SceneObject PlayFile(string file, string taps = "q0@0.1 q1@0.6 q0@1.1") => new(Path.GetFileNameWithoutExtension(file))
    {
        new PlayedBoard(Json.Read<VedevIvuveLevelLayout>(File.ReadAllText(file))!, taps),
    };
}

/// <summary>Starts a board and taps at the given moments of board time.</summary>
internal sealed class PlayedBoard(VedevIvuveLevelLayout layout, string taps) : Component, IUpdate
{
    private readonly Queue<LevelTap> _taps = new(LevelTap.ParseAll(taps));
    private Container _game = null!;

    /// <summary>The board on show.</summary>
    public static IVedevIvuveController? Running { get; private set; }

    public void Update()
    {
        // Times are written in round numbers; the nearest tick is meant.
        var now = _game.Resolve<BoardClock>().Movement.Time + BoardClock.TickSeconds / 2;
        while (_taps.TryPeek(out var tap) && tap.Time <= now && Running!.CurrentLevelState is { } state)
        {
            _taps.Dequeue();
            if (tap.FindMachine(state) is > 0 and var machine)
                _game.Resolve<MachineTaps>().Tap(machine);
        }
    }

    protected override void OnCreate()
    {
        _game = QiroApplication.StartServices();
        Running = _game.Resolve<IVedevIvuveController>();
        Running.StartLevel(layout, levelId: 0, playFtueMoveInAnimation: false);
        // The board moves before the next update.
        Update();
    }

    protected override void OnDestroy() => _game.Dispose();
}
