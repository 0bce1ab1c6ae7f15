using Oravine.Engine.Injection;
using Oravine.Engine.Scenes;
using Oravine.Game.Base.Common;
using Oravine.Game.Puzzle.Rules;
using Oravine.Game.Puzzle.View.Screen;

namespace Oravine.Game.Puzzle.View;

/// <summary>Puts a level's view and its play screen up, and takes them down.</summary>
public sealed class LevelScenery(Container container, IReadOnlyPlayerProgress? progress = null) : IVedevIvuveLevelScenery
{
    private SceneObject? _level;
    private VedevIvuvePlayScreen? _screen;

    /// <summary>The running level's view; none between levels.</summary>
    public VedevIvuveLevelView? LevelView => _level?.Get<VedevIvuveLevelView>();

    public void PutUp(IVedevIvuveController controller, bool playFtueMoveInAnimation)
    {
        _level = container.Spawn("Puzzle/Level");
        if (playFtueMoveInAnimation)
            LevelView!.PlayInAnimation();
        _screen = Stage.Add(new VedevIvuvePlayScreen(controller.CurrentLevelState!.LevelDifficulty, (progress?.Progress ?? 0) + 1));
    }

    public void TakeDown()
    {
        _level?.Destroy();
        _screen?.Destroy();
        (_level, _screen) = (null, null);
    }
}
