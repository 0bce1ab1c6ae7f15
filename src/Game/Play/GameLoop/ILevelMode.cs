using Oravine.Game.Base.Common;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Puzzle.Model.Layout;

namespace Oravine.Game.Play.GameLoop;

/// <summary>A reason to play a level: it says which board that is, and what a win brings.</summary>
public interface ILevelMode
{
    GameState GameState { get; }

    VedevIvuveLevelLayout GetBoard();

    /// <summary>
    /// Gives the player what the won level brings. All of it reaches the disk at once and before the celebration, so that
    /// closing the window in the middle loses nothing and gives nothing twice.
    /// </summary>
    /// <returns>The screen that celebrates it, and what it shows.</returns>
    (string Screen, ScreenArguments Arguments) Settle();
}
