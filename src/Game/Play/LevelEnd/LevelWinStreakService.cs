/*
 * Keeps the player's step on the level streak within what the configuration allows. Reads go
 * through GetCurrentStep and writes through SetStep, which both depend on the unlocked state,
 * while the two Validate methods bring the saved data into line. Loaded game data starts the work,
 * since the configuration is read only then.
 */
using System.Diagnostics.CodeAnalysis;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Play.Levels;

namespace Oravine.Game.Play.LevelEnd;

/// <summary>The streak of three or five steps, each of which adds one helper to those before it.</summary>
public sealed class LevelWinStreakService(
    ILevelWinStreakData data, IPlayerProgress progress, ILevelWinStreakConfigData config, ILevelRecoveryModeStateProvider recovery)
    : ILevelWinStreakService, IListener
{
    public int InitialProgress { get; set; }

    public int FeatureUnlockLevel => config.UnlockLevel;

    public int MaxSteps => config.MaxStreak;

    /// <summary>
    /// The order matters: until Initialize has run the streak counts as off, and the last call
    /// would then save a step of 0. The attempt check comes before it so that the step it leaves is
    /// the one clamped.
    /// </summary>
    public void Listen(Subscriptions signals) => signals.On<GameDataLoadedSignal>(() =>
    {
        config.Initialize();
        ValidateCurrentStepOnProgressUpdated();
        ValidateActiveStatusOnProgressUpdated();
    });

    public bool GetFeatureActiveState() => config.IsActive;

    /// <summary>
    /// Progress is one behind the level being played, so an unlock level of 55 opens at a progress
    /// of 54.
    /// </summary>
    public bool GetFeatureUnlockedState() => GetFeatureActiveState() && progress.GetProgress() + 1 >= FeatureUnlockLevel;

    /// <summary>
    /// A saved step of 5 reads as 3 when the ladder has three steps; a locked streak reads as 0.
    /// </summary>
    public int GetCurrentStep() => GetFeatureUnlockedState() ? Math.Clamp(data.CurrentStep, 0, MaxSteps) : 0;

    /// <summary>
    /// On the top step a further win changes nothing: 3 + 1 is clamped back to 3.
    /// </summary>
    public void IncrementStep() => SetStep(GetCurrentStep() + 1);

    public void ResetProgress() => SetStep(0);

    /// <summary>
    /// While the streak is locked the call is ignored, resets included.
    /// </summary>
    public void SetStep(int step)
    {
        if (GetFeatureUnlockedState())
            data.CurrentStep = Math.Clamp(step, 0, MaxSteps);
    }

    public bool HasRewardsToLoose() => GetFeatureUnlockedState() && InitialProgress > 0;

    public bool HasTutorialBeenShown() => data.HasTutorialBeenShown;

    public void SetTutorialShownState(bool isShown) => data.HasTutorialBeenShown = isShown;

    public void ValidateActiveStatusOnProgressUpdated()
    {
        data.FeatureActiveState = GetFeatureActiveState();
        data.IsFeatureUnlocked = GetFeatureUnlockedState();
        // Writes the readable step back, so a locked or switched-off streak loses its saved step
        // here.
        data.CurrentStep = GetCurrentStep();
    }

    public void ValidateCurrentStepOnProgressUpdated()
    {
        // A restored attempt keeps its step; otherwise an earlier attempt at the present level
        // sets it to 0, unless progress is below 1.
        if (!recovery.IsSnapshotLoaded)
            data.CurrentStep = config.CheckLevelWinStreakCurrentStep(data.CurrentStep, progress.GetProgress());
    }

    public IReadOnlyList<LevelWinStreakStep> GetStepRewards() => config.StepsConfig;

    /// <summary>
    /// Steps count from 1 and the list from 0. Step 0 asks for index -1, which gives null and so
    /// false.
    /// </summary>
    public bool TryGetExistentCurrentReward([NotNullWhen(true)] out LevelWinStreakStep? step) =>
        (step = GetStepRewards().ElementAtOrDefault(GetCurrentStep() - 1)) != null;
}

[RootInstaller]
public sealed class LevelWinStreakServiceInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<LevelWinStreakService>().AsInterfacesAndSelf();
        bind.Single<LevelWinStreakParameters>().AsInterfaces();
        bind.Single<LevelWinStreakRewardsService>().AsInterfacesAndSelf();
        bind.Single<LevelWinStreakData>().As<ILevelWinStreakData>();
        bind.Single<LevelWinStreakConfigData>().As<ILevelWinStreakConfigData>();
        bind.Single<LevelWinStreakAnalyticsService>().AsInterfacesAndSelf();
    }
}
