using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Play.Levels;

namespace Oravine.Game.Play.LevelEnd;

/// <summary>
/// Gives players who win one level after the other more and more help for the next. A level that was not won at the first
/// try ends the streak.
/// </summary>
public sealed class LevelWinStreakService(
    IConfigDefaultsService toggles, IPlayerProgress progress, IGameStateManager gameState, IReadOnlyConfigurationResolver configuration,
    ILevelRecoveryModeStateProvider recovery)
    : ILevelWinStreakService, IService
{
    private const int FallbackUnlockLevel = 55;

    private readonly Subscriptions _subscriptions = new();

    private static readonly PreBoosterKind[] ThreeSteps = [PreBoosterKind.Bomb, PreBoosterKind.Joker, PreBoosterKind.ExtraSkateboard];
    private static readonly PreBoosterKind[] FiveSteps =
        [PreBoosterKind.Joker, PreBoosterKind.Bomb, PreBoosterKind.Joker, PreBoosterKind.Bomb, PreBoosterKind.ExtraSkateboard];

    /// <summary>What each further win adds.</summary>
    public IReadOnlyList<PreBoosterKind> Steps => toggles.GetToggle("vi_streak_five", false) ? FiveSteps : ThreeSteps;

    public bool IsActive => toggles.GetToggle("level_streak_280", false);

    public int FeatureUnlockLevel => configuration.AdminConfiguration?.GumbrookGameSettings?.BubbleStreak?
        .FirstOrDefault(helper => helper.Key != PreBoosterKind.None).Value?.UnlockLevel ?? FallbackUnlockLevel;

    public bool GetFeatureUnlockedState() => IsActive && progress.GetProgress() + 1 >= FeatureUnlockLevel;

    public int GetCurrentStep() => GetFeatureUnlockedState() ? Math.Min(LevelWinStreakData.CurrentStep, Steps.Count) : 0;

    /// <summary>What comes along into the next level.</summary>
    public IEnumerable<PreBoosterKind> GetStepRewards() => Steps.Take(GetCurrentStep());

    public Task InitializeAsync()
    {
        _subscriptions.On(SignalBus.Get<GameDataLoadedSignal>(), EndUnlessRestored);
        _subscriptions.On(SignalBus.Get<LevelAttemptOverSignal>(), EndAfterLoss);
        _subscriptions.On(SignalBus.Get<LevelWonSignal>(), OnLevelWon);
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        _subscriptions.Clear();
        return Task.CompletedTask;
    }

    // The tries are counted until the level is won, also when the end of the program cut one off.
    private static void EndAfterLoss()
    {
        if (LevelOptionsData.AttemptNumber > 0)
            LevelWinStreakData.CurrentStep = 0;
    }

    private void EndUnlessRestored()
    {
        if (!recovery.IsSnapshotLoaded)
            EndAfterLoss();
    }

    private void OnLevelWon()
    {
        if (gameState.GameState == GameState.NORMALSEQUENCE && GetFeatureUnlockedState())
            LevelWinStreakData.CurrentStep = GetCurrentStep() + 1;
    }
}

[RootInstaller]
public sealed class LevelWinStreakServiceInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<LevelWinStreakService>().AsInterfacesAndSelf();
        bind.Single<LevelWinStreakParameters>().AsInterfaces();
    }
}
