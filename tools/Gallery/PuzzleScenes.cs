using Oravine.Engine.Injection;
using Oravine.Engine.Scenes;
using Oravine.Engine.Storage;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Puzzle.Model.Layout;
using Oravine.Game.Puzzle.Rules;
using Oravine.Game.Puzzle.Rules.Queue;

namespace Oravine.Tools.Gallery;

/// <summary>Boards in play. The taps are those of the board tool: the head of column 0 at half a second is "q0@0.5".</summary>
internal static class PuzzleScenes
{
    [Template("puzzle/first board")]
    private static SceneObject FirstBoard() => Play("01-heart", "q0@0.1 q1@0.6 q2@1.1 q0@1.6");

    private static SceneObject Play(string board, string taps) => PlayFile(ContentFolder.File($"boards/{board}.json"), taps);

    public static SceneObject PlayFile(string file, string taps = "q0@0.1 q1@0.6 q0@1.1") => new(Path.GetFileNameWithoutExtension(file))
    {
        new PlayedBoard(Json.Read<VedevIvuveLevelLayout>(File.ReadAllText(file))!, taps),
    };
}

/// <summary>Starts a board and taps at the given moments of board time.</summary>
internal sealed class PlayedBoard(VedevIvuveLevelLayout layout, string taps) : Component, IUpdate
{
    private readonly Queue<(string Place, float Time)> _taps =
        new(taps.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(tap => tap.Split('@')).Select(tap => (tap[0], float.Parse(tap[1]))));

    private Container _game = null!;

    /// <summary>The board on show.</summary>
    public static IVedevIvuveController Running { get; private set; } = null!;

    public void Update()
    {
        while (_taps.TryPeek(out var tap) && tap.Time <= _game.Resolve<BoardClock>().Movement.Time)
        {
            var state = _game.Resolve<IVedevIvuveController>().CurrentLevelState!;
            var index = int.Parse(_taps.Dequeue().Place[1..]);
            var machines = tap.Place[0] switch
            {
                'q' => state.MachineQueue[index],
                'h' => state.MachineHolder.Skip(index).ToList(),
                _ => state.ExtraHolder.Skip(index).ToList(),
            };
            if (machines.Count > 0)
                _game.Resolve<MachineTaps>().Tap(machines[0]);
        }
    }

    protected override void OnCreate()
    {
        _game = QiroApplication.StartServices();
        Running = _game.Resolve<IVedevIvuveController>();
        Running.StartLevel(layout, levelId: 0, playFtueMoveInAnimation: false);
    }

    protected override void OnDestroy() => _game.Dispose();
}
