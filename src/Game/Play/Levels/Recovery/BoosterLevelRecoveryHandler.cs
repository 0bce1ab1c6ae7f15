using Oravine.Game.Base.Common;
using Oravine.Game.Play.Boosters;
using Oravine.Game.Play.Boosters.Buttons;

namespace Oravine.Game.Play.Levels.Recovery;

public sealed record BoosterLevelRecoveryData(Dictionary<BoosterType, bool> BoosterInTimeLimitedState);

/// <summary>A booster's free use of the level stays used.</summary>
public sealed class BoosterLevelRecoveryHandler(Lazy<IBoosterInventoryService> inventory, ILevelRecoveryModeStateProvider recovery)
    : LevelRecoveryHandler<BoosterLevelRecoveryData>("Boosters", recovery)
{
    protected override BoosterLevelRecoveryData Capture() =>
        new(inventory.Value.BoosterHandlersByKind.ToDictionary(booster => booster.Key, booster => booster.Value.CanUseTimed()));

    protected override void Restore(BoosterLevelRecoveryData saved)
    {
        foreach (var (kind, canUse) in saved.BoosterInTimeLimitedState)
            inventory.Value.BoosterHandlersByKind.GetValueOrDefault(kind)?.UpdateTimeLimitedStateImmediate(canUse);
        SignalBus.Get<UpdateBoosterButtonUISignal>().Invoke();
    }
}
