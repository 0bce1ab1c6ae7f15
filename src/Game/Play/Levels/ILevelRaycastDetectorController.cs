namespace Oravine.Game.Play.Levels;

/// <summary>Tells whether something, such as a pop-up, lies over the board.</summary>
public interface ILevelRaycastDetectorController
{
    bool IsBlocked();
}
