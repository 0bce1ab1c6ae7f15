using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.LevelScreen;
using Oravine.Game.Puzzle.Rules;
using Oravine.Game.Puzzle.View.Toys;

namespace Oravine.Game.Puzzle.View;

/// <summary>Puts a level's view and its play screen up, and takes them down.</summary>
public sealed class LevelScenery(Container container) : IVedevIvuveLevelScenery
{
    private SceneObject? _level;
    private BackdropScenery? _background;

    /// <summary>The running level's view; none between levels.</summary>
    public VedevIvuveLevelView? LevelView => _level?.Get<VedevIvuveLevelView>();

    /// <summary>The screen that is to lie over the next board.</summary>
    public string PlayScreenName { get; set; } = VedevIvuvePlayScreen.Name;

    /// <summary>Puts a picture behind the running level and those after it; none gives them their usual look.</summary>
    public void SetBackground(BackdropScenery? background)
    {
        _background = background;
        if (LevelView is { } view)
            view.Backdrop.Scenery = background;
    }

    public void PutUp(IVedevIvuveController controller, bool playFtueMoveInAnimation)
    {
        _level = container.Spawn("Puzzle/Level");
        LevelView!.Backdrop.Scenery = _background;
        if (playFtueMoveInAnimation)
            LevelView.PlayInAnimation();

        // Tools and tests play levels without the rest of the game.
        var root = UIContainer.Instance ?? container.Spawn(UIContainer.Template).Get<UIContainer>()!;
        root.ScreenManager.OpenScreen(PlayScreenName, new VedevIvuvePlayScreenArguments(
            controller.CurrentLevelState!, LevelView!, controller.CurrentLevelLayout!, playFtueMoveInAnimation));
    }

    public void PutUpInPlay(IVedevIvuveController controller)
    {
        PutUp(controller, playFtueMoveInAnimation: false);
        LevelView!.ShowInPlay(controller.CurrentLevelLayout!, controller.CurrentLevelState!);
    }

    public void TakeDown()
    {
        if (_level == null)
            return;

        // What is destroyed is drawn until the frame ends, and the next level may stand before that.
        _level.Active = false;
        _level.Destroy();
        _level = null;
    }
}
