using System.Diagnostics.CodeAnalysis;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Play.Levels;

namespace Oravine.Game.Play.LevelEnd;

/// <summary>The streak of three or five steps, each of which adds one helper to those before it.</summary>
public sealed class LevelWinStreakService(
    IConfigDefaultsService toggles, IPlayerProgress progress, IReadOnlyConfigurationResolver configuration, ILevelRecoveryModeStateProvider recovery)
    : ILevelWinStreakService, IService
{
    private const int FallbackUnlockLevel = 55;

    private static readonly LevelWinStreakStep[] ThreeSteps = Ladder(PreBoosterKind.Bomb, PreBoosterKind.Joker, PreBoosterKind.ExtraSkateboard);

    private static readonly LevelWinStreakStep[] FiveSteps =
        Ladder(PreBoosterKind.Joker, PreBoosterKind.Bomb, PreBoosterKind.Joker, PreBoosterKind.Bomb, PreBoosterKind.ExtraSkateboard);

    private readonly Subscriptions _subscriptions = new();

    public int InitialProgress { get; set; }

    public int FeatureUnlockLevel => configuration.AdminConfiguration?.GumbrookGameSettings?.BubbleStreak?
        .FirstOrDefault(helper => helper.Key != PreBoosterKind.None).Value?.UnlockLevel ?? FallbackUnlockLevel;

    public int MaxSteps => GetStepRewards().Count;

    /// <summary>The tries are counted until the level is won, so at the start of the game any try is one that was not won.</summary>
    internal static bool WasAttemptCutOff(ILevelRecoveryModeStateProvider recovery) =>
        !recovery.IsSnapshotLoaded && LevelOptionsData.AttemptNumber > 0 && PlayerData.Progress > 0;

    public Task InitializeAsync()
    {
        _subscriptions.On<GameDataLoadedSignal>(() =>
        {
            ValidateCurrentStepOnProgressUpdated();
            ValidateActiveStatusOnProgressUpdated();
        });
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        _subscriptions.Clear();
        return Task.CompletedTask;
    }

    public bool GetFeatureActiveState() => toggles.GetToggle("level_streak_280", false);

    public bool GetFeatureUnlockedState() => GetFeatureActiveState() && progress.GetProgress() + 1 >= FeatureUnlockLevel;

    public int GetCurrentStep() => GetFeatureUnlockedState() ? Math.Clamp(LevelWinStreakData.CurrentStep, 0, MaxSteps) : 0;

    public void IncrementStep() => SetStep(GetCurrentStep() + 1);

    public void ResetProgress() => SetStep(0);

    public void SetStep(int step)
    {
        if (GetFeatureUnlockedState())
            LevelWinStreakData.CurrentStep = Math.Clamp(step, 0, MaxSteps);
    }

    public bool HasRewardsToLoose() => GetFeatureUnlockedState() && InitialProgress > 0;

    public bool HasTutorialBeenShown() => LevelWinStreakData.HasTutorialBeenShown;

    public void SetTutorialShownState(bool isShown) => LevelWinStreakData.HasTutorialBeenShown = isShown;

    public void ValidateActiveStatusOnProgressUpdated()
    {
        LevelWinStreakData.FeatureActiveState = GetFeatureActiveState();
        LevelWinStreakData.IsFeatureUnlocked = GetFeatureUnlockedState();
        LevelWinStreakData.CurrentStep = GetCurrentStep();
    }

    public void ValidateCurrentStepOnProgressUpdated()
    {
        if (WasAttemptCutOff(recovery))
            LevelWinStreakData.CurrentStep = 0;
    }

    public IReadOnlyList<LevelWinStreakStep> GetStepRewards() => toggles.GetToggle("vi_streak_five", false) ? FiveSteps : ThreeSteps;

    public bool TryGetExistentCurrentReward([NotNullWhen(true)] out LevelWinStreakStep? step) =>
        (step = GetStepRewards().ElementAtOrDefault(GetCurrentStep() - 1)) != null;

    private static LevelWinStreakStep[] Ladder(params PreBoosterKind[] added) => [.. added.Select((_, index) => new LevelWinStreakStep(added[..(index + 1)]))];
}

[RootInstaller]
public sealed class LevelWinStreakServiceInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<LevelWinStreakService>().AsInterfacesAndSelf();
        bind.Single<GeneralLevelWinStreakService>().AsInterfaces();
        bind.Single<LevelWinStreakParameters>().AsInterfaces();
    }
}
