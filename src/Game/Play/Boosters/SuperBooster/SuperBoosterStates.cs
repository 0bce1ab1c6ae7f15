using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.StateMachines;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Levels;

namespace Oravine.Game.Play.Boosters.SuperBooster;

/// <summary>A state of the super booster. The getter gives the live record, which a save stores.</summary>
public abstract class SuperBoosterState(Func<SuperBooster> getter) : State
{
    private ISaveLoadData<SuperBoosterModel> _saveLoadData = null!;

    protected SuperBooster Booster => getter();

    [Inject]
    public void Construct(ISaveLoadData<SuperBoosterModel> saveLoadData) => _saveLoadData = saveLoadData;

    public virtual void OnLevelResult(LevelResultKind levelResultKind) { }

    public void Reinitialize()
    {
        Booster.Unlocked = false;
        StateMachine.ChangeStateTo<InitializationState>();
    }

    protected void Save() => _saveLoadData.Save(_saveLoadData.Load());
}

public sealed class InitializationState(Func<SuperBooster> getter, bool isFeatureActive, bool isServiceInitializedProperly) : SuperBoosterState(getter)
{
    public override void OnEnter(State? previousState)
    {
        if (!isServiceInitializedProperly || !isFeatureActive)
            StateMachine.ChangeStateTo<FeatureNotActiveState>();
        else if (!Booster.Unlocked)
            StateMachine.ChangeStateTo<LockedState>();
        else if (Booster.LevelWinStreak >= Booster.LevelsToActivate)
            StateMachine.ChangeStateTo<ActiveState>();
        else
            StateMachine.ChangeStateTo<AccumulatingState>();
    }
}

public sealed class FeatureNotActiveState(Func<SuperBooster> getter) : SuperBoosterState(getter);

/// <summary>Announces the booster once, and opens it when the player has come far enough.</summary>
public sealed class LockedState(Func<SuperBooster> getter, int unlockLevel, int levelsToActivate, int levelToShowLockedState) : SuperBoosterState(getter)
{
    private IPlayerProgress _playerProgress = null!;

    /// <summary>The number of the level that is played next.</summary>
    private int ConvertedProgress => _playerProgress.GetProgress() + 1;

    [Inject]
    public void Construct(IPlayerProgress playerProgress) => _playerProgress = playerProgress;

    public override void OnEnter(State? previousState) => TryUnlock();

    public override void OnLevelResult(LevelResultKind levelResultKind) => TryUnlock();

    private void TryUnlock()
    {
        if (_playerProgress.GetProgress() >= levelToShowLockedState && !Booster.IsLockedStateShown)
        {
            SignalBus.Get<SuperBoosterShowLockedStateSignal>().Invoke(unlockLevel);
            Booster.IsLockedStateShown = true;
            Save();
        }

        if (ConvertedProgress < unlockLevel)
            return;
        (Booster.Unlocked, Booster.LevelsToActivate) = (true, levelsToActivate);
        Save();
        StateMachine.ChangeStateTo<AccumulatingState>();
        SignalBus.Get<SuperBoosterUnlockedSignal>().Invoke(new(unlockLevel, SuperBoosterConsts.SuperChameleon));
    }
}

/// <summary>Collects wins.</summary>
public sealed class AccumulatingState(Func<SuperBooster> getter, IWinTrackStrategy winTrackStrategy) : SuperBoosterState(getter)
{
    public override void OnEnter(State? previousState) => ActivateIfFull();

    public override void OnLevelResult(LevelResultKind levelResultKind)
    {
        Booster.LevelWinStreak = winTrackStrategy.GetAccumulationValue(levelResultKind);
        Save();
        ActivateIfFull();
    }

    private void ActivateIfFull()
    {
        if (Booster.LevelWinStreak < Booster.LevelsToActivate)
            return;
        StateMachine.ChangeStateTo<ActiveState>();
        SignalBus.Get<SuperBoosterEnabledSignal>().Invoke(new(true, SuperBoosterConsts.SuperChameleon));
    }
}

/// <summary>Charged, until a level is lost.</summary>
public sealed class ActiveState(Func<SuperBooster> getter, int levelsToActivate, IWinTrackStrategy winTrackStrategy, ILevelRecoveryModeStateProvider recovery)
    : SuperBoosterState(getter)
{
    private IReadOnlyLevelAttemptNumber _levelAttemptNumberService = null!;

    [Inject]
    public void Construct(IReadOnlyLevelAttemptNumber levelAttemptNumberService) => _levelAttemptNumberService = levelAttemptNumberService;

    public override void OnEnter(State? previousState)
    {
        Booster.IsActivated = true;
        if (previousState is AccumulatingState)
        {
            Preferences.Current.Set(SuperBoosterConsts.CanFeatureActivePopupShowKey, 1);
            Booster.EntryAnimationPlayed = false;
        }

        Save();
        if (previousState is InitializationState)
            HandleLastGame();
    }

    public override void OnLevelResult(LevelResultKind levelResultKind)
    {
        Booster.LevelWinStreak = winTrackStrategy.GetAccumulationValue(levelResultKind);
        if (Booster.LevelWinStreak == 0)
        {
            (Booster.IsActivated, Booster.LevelsToActivate) = (false, levelsToActivate);
            StateMachine.ChangeStateTo<AccumulatingState>();
            SignalBus.Get<SuperBoosterEnabledSignal>().Invoke(new(false, SuperBoosterConsts.SuperChameleon));
        }

        Save();
    }

    /// <summary>A level that the end of the game cut off is lost, unless it is restored.</summary>
    private void HandleLastGame()
    {
        if (Booster.WasToggledOff)
        {
            Booster.WasToggledOff = false;
            Save();
        }
        else if (_levelAttemptNumberService.GetLevelAttemptNumber() != 0 && !recovery.IsSnapshotLoaded)
        {
            OnLevelResult(LevelResultKind.Lose);
        }
    }
}
