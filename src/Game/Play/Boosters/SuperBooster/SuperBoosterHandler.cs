using Oravine.Game.Base.Kits.StateMachines;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Play.Levels;

namespace Oravine.Game.Play.Boosters.SuperBooster;

/// <param name="UnlockLevel">The first level that the player plays with the booster open.</param>
/// <param name="LevelToShowLockedState">The progress from which it is announced.</param>
/// <param name="PointsToActivate">The steps of a charger in the level.</param>
public sealed record SuperBoosterHandlerParams(
    Func<SuperBooster> SuperBoosterGetter, ISaveLoadData<SuperBoosterModel> SuperBoosterSaveLoadData, int LevelsToActivate, int UnlockLevel,
    int LevelToShowLockedState, int PointsToActivate, SuperBoosterThemeData? SuperBoosterThemeData, IWinTrackStrategy WinTrackStrategy, bool IsFeatureActive);

/// <summary>The rules of one super booster: closed, collecting wins, or charged.</summary>
public sealed class SuperBoosterHandler(
    SuperBoosterHandlerParams parameters, StateMachine<SuperBoosterState> machine, IPlayerProgress progress, ILevelRecoveryModeStateProvider recovery)
    : ISuperBoosterHandler
{
    private SuperBooster Booster => parameters.SuperBoosterGetter();

    public void Initialize(bool isServiceInitializedProperly)
    {
        var getter = parameters.SuperBoosterGetter;
        var start = new InitializationState(getter, parameters.IsFeatureActive, isServiceInitializedProperly);
        machine.AddState(start);
        machine.AddState(new FeatureNotActiveState(getter));
        machine.AddState(new LockedState(getter, parameters.UnlockLevel, parameters.LevelsToActivate, parameters.LevelToShowLockedState));
        machine.AddState(new AccumulatingState(getter, parameters.WinTrackStrategy));
        machine.AddState(new ActiveState(getter, parameters.LevelsToActivate, parameters.WinTrackStrategy, recovery));
        machine.Initialize(start);
    }

    public string GetSuperBoosterCurrentStateName() => machine.CurrentState?.GetType().Name ?? "";

    public SuperBoosterAccumulationData GetAccumulationData() =>
        new(Math.Min(Booster.LevelWinStreak, Booster.LevelsToActivate), Booster.LevelWinStreak, Booster.LevelsToActivate);

    public void OnLevelResult(LevelResultKind levelResultKind) => machine.CurrentState?.OnLevelResult(levelResultKind);

    public void Reinitialize() => machine.CurrentState?.Reinitialize();

    public bool IsActiveState() => machine.CurrentState is ActiveState;

    public bool CanActivateSuperBooster() => Booster.LevelWinStreak == Booster.LevelsToActivate;

    public bool GetTutorialState(string tutorialId) => Booster.TutorialStates?.GetValueOrDefault(tutorialId) == true;

    public void SetTutorialState(string tutorialId, bool state)
    {
        (Booster.TutorialStates ??= [])[tutorialId] = state;
        parameters.SuperBoosterSaveLoadData.Save(parameters.SuperBoosterSaveLoadData.Load());
    }

    public bool IsSuperBoosterUnlockedLevelReached() => progress.GetProgress() + 1 == parameters.UnlockLevel;

    public bool ShouldShowLockedState() => progress.GetProgress() >= parameters.LevelToShowLockedState;

    public int GetUnlockLevel() => parameters.UnlockLevel;

    public int GetLevelToActivate() => parameters.LevelsToActivate;

    public int GetPointsToActivate() => parameters.PointsToActivate;

    public SuperBoosterThemeData? GetSuperBoosterThemeData() => parameters.SuperBoosterThemeData;
}
