namespace Oravine.Game.Play.Levels;

/// <summary>Counts the levels that were won one after another.</summary>
public interface ILevelWinStreakService
{
    bool GetFeatureUnlockedState();

    int GetCurrentStep();
}
