using System.Diagnostics.CodeAnalysis;
using Oravine.Game.Base.Common;

namespace Oravine.Game.Play.Levels;

/// <summary>What comes along into a level on one step of the streak.</summary>
public sealed record LevelWinStreakStep(IReadOnlyList<PreBoosterKind> PreBoosters);

/// <summary>Where the player stands in the streak.</summary>
public interface IReadOnlyLevelWinStreak
{
    bool GetFeatureUnlockedState();

    int GetCurrentStep();
}

/// <summary>Gives players who win one level after the other more and more help for the next.</summary>
public interface ILevelWinStreakService : IReadOnlyLevelWinStreak
{
    /// <summary>The step on which the present level was begun.</summary>
    int InitialProgress { get; set; }

    int FeatureUnlockLevel { get; }

    int MaxSteps { get; }

    void IncrementStep();

    bool HasRewardsToLoose();

    void ResetProgress();

    bool GetFeatureActiveState();

    bool HasTutorialBeenShown();

    void SetTutorialShownState(bool isShown);

    /// <summary>Changes nothing while the streak is locked.</summary>
    void SetStep(int step);

    /// <summary>Stores whether the streak is on and open; a locked one has no steps.</summary>
    void ValidateActiveStatusOnProgressUpdated();

    /// <summary>Ends a streak whose last attempt the end of the program cut off.</summary>
    void ValidateCurrentStepOnProgressUpdated();

    /// <summary>One for each step, the first first.</summary>
    IReadOnlyList<LevelWinStreakStep> GetStepRewards();

    bool TryGetExistentCurrentReward([NotNullWhen(true)] out LevelWinStreakStep? step);
}

/// <summary>Counts the levels that were won one after another, without an end and without a reward of its own.</summary>
public interface IGeneralLevelWinStreakService
{
    /// <summary>The streak with which the present level was begun.</summary>
    int InitialProgress { get; set; }

    int GetGeneralLevelWinStreak();

    void IncrementStep();

    void ResetProgress();
}

public enum LevelWinStreakStates
{
    LevelWin = 0,
    LevelLose = 1,
    LevelRevive = 2,
}

/// <summary>A win climbs a step, a loss ends the streak, and playing on keeps it.</summary>
public sealed class LevelWinStreakProgressUpdateCommand(ILevelWinStreakService service, LevelWinStreakStates levelStatus)
{
    public void Execute()
    {
        if (levelStatus == LevelWinStreakStates.LevelWin)
            service.IncrementStep();
        else if (levelStatus == LevelWinStreakStates.LevelLose)
            service.ResetProgress();
    }
}
