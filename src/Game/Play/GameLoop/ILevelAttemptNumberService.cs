namespace Oravine.Game.Play.GameLoop;

public interface ILevelAttemptNumberService
{
    /// <summary>How often the player has tried the present level.</summary>
    int GetLevelAttemptNumber();
}
