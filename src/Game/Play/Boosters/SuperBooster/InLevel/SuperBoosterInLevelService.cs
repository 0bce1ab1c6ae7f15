using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Common;
using Oravine.Game.Play.Boosters.Buttons;
using Oravine.Game.Play.Boosters.InLevel;
using Oravine.Game.Play.Levels;
using Oravine.Game.Play.Levels.Recovery;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Layout;
using Oravine.Game.Puzzle.Model.Signals;
using Oravine.Game.Puzzle.Rules;
using Oravine.Game.Puzzle.Rules.Replays;
using Oravine.Game.Puzzle.View.Holder;

namespace Oravine.Game.Play.Boosters.SuperBooster.InLevel;

/// <summary>Gives a normal level one more holder slot while the booster is charged.</summary>
public sealed class SuperBoosterInLevelService(SuperboosterService superBoosterService, ILevelRecoveryModeStateProvider recovery, BoardDoor door)
    : ISuperBoosterInLevelService, IVedevIvuveService
{
    private readonly Subscriptions _subscriptions = new();
    private VedevIvuveLevelState? _levelState;

    public bool IsReadyToUse => superBoosterService.IsReadyToUse;

    public bool IsFeatureActiveAndUnlocked => superBoosterService.IsFeatureActiveAndUnlocked();

    public bool WasAppliedThisLevel { get; set; }

    public void StartLevel(IVedevIvuveController controller, VedevIvuveLevelLayout layout, VedevIvuveLevelState state)
    {
        (_levelState, WasAppliedThisLevel) = (state, false);
        _subscriptions.Clear();
        _subscriptions.On<VedevIvuveLevelInitializedSignal>(OnLevelInitialized);
    }

    public void DeinitializeLevel()
    {
        (_levelState, WasAppliedThisLevel) = (null, false);
        _subscriptions.Clear();
    }

    /// <summary>Comes after the boosters have set the holder up.</summary>
    public void OnLevelInitialized()
    {
        _subscriptions.Clear();
        if (door.Ask("super_booster", () => IsReadyToUse && !WasWithout()))
            Apply();
    }

    /// <summary>Gives the slot at once, if the booster is charged.</summary>
    public void TryActivateImmediately()
    {
        if (IsReadyToUse)
            Apply();
    }

    private bool WasWithout() => recovery.IsSnapshotLoaded
        && recovery.TryLoadGameStateData<SuperBoosterLevelRecoveryData>(SuperBoosterConsts.InLevelRecoveryDomain, out var saved) && !saved.ActivationValue;

    private void Apply()
    {
        if (_levelState is not { } level)
            return;
        WasAppliedThisLevel = true;
        level.CurrentHolderCapacity.Value++;
        level.BoosterStates[VedevIvuveBoosterController.BoosterIncreaseHolder] = true;
        var isFirst = superBoosterService.ShouldShowEntryAnimation();
        if (isFirst)
            superBoosterService.MarkEntryAnimationAsPlayed();
        var activated = SignalBus.Get<SuperChameleonActivatedSignal>();
        activated.IsActivationLevel = isFirst;
        activated.Invoke();
        SignalBus.Get<UpdateBoosterButtonUISignal>().Invoke();
    }
}

public sealed record SuperBoosterLevelRecoveryData(bool ActivationValue);

/// <summary>A restored level keeps its slot.</summary>
public sealed class SuperBoosterInLevelRecoverySerializer(SuperBoosterInLevelService inLevel) : ILevelRecoveryStateCustomData
{
    public string LevelRecoveryDomain => SuperBoosterConsts.InLevelRecoveryDomain;

    public JToken? Serialize() => inLevel.IsReadyToUse ? JToken.FromObject(new SuperBoosterLevelRecoveryData(inLevel.IsReadyToUse)) : null;
}
