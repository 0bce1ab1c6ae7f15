using Oravine.Engine.Injection;
using Oravine.Engine.Scenes;
using Oravine.Game.Puzzle.Rules;

namespace Oravine.Game.Puzzle.View;

/// <summary>Puts a level's view and its play screen up, and takes them down.</summary>
public sealed class LevelScenery(Container container) : IVedevIvuveLevelScenery
{
    private SceneObject? _level;

    /// <summary>The running level's view; none between levels.</summary>
    public VedevIvuveLevelView? LevelView => _level?.Get<VedevIvuveLevelView>();

    public void PutUp(IVedevIvuveController controller, bool playFtueMoveInAnimation)
    {
        _level = container.Spawn("Puzzle/Level");
        if (playFtueMoveInAnimation)
            LevelView!.PlayInAnimation();
    }

    public void TakeDown()
    {
        _level?.Destroy();
        _level = null;
    }
}
