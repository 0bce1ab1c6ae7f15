using Oravine.Game.Puzzle.View;

namespace Oravine.Game.Puzzle.Rules;

/// <summary>
/// Puts up what a level looks like and takes it down. Rules run without one: it shows them and never holds them up.
/// </summary>
public interface IVedevIvuveLevelScenery
{
    VedevIvuveLevelView? LevelView { get; }

    /// <summary>The controller's level stands, but none of its services has started.</summary>
    void PutUp(IVedevIvuveController controller, bool playFtueMoveInAnimation);

    /// <summary>Puts up a level that was played unseen, and shows it as it stands. The level's start is over by then.</summary>
    void PutUpInPlay(IVedevIvuveController controller);

    /// <summary>The level's services have stopped, and its end has been announced.</summary>
    void TakeDown();
}
