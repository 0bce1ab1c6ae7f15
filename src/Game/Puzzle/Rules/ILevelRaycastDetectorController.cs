namespace Oravine.Game.Puzzle.Rules;

/// <summary>Tells whether something, such as a pop-up, lies over the board.</summary>
public interface ILevelRaycastDetectorController
{
    bool IsBlocked();
}
