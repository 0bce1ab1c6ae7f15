namespace Oravine.Game.Events.DailyPuzzle;

public interface IDailyPuzzleController
{
    /// <summary>The seconds that the attempt has in all, and those that are left.</summary>
    void SetTimeValues(float duration, float timeLeft);
}
