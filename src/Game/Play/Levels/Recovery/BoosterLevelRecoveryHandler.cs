using Oravine.Game.Base.Common;
using Oravine.Game.Play.Boosters;
using Oravine.Game.Play.Boosters.Buttons;
using Oravine.Game.Puzzle.Rules;

namespace Oravine.Game.Play.Levels.Recovery;

public sealed record BoosterLevelRecoveryData(Dictionary<BoosterType, bool> BoosterInTimeLimitedState);

/// <summary>A booster's free use of the level stays used, unless the board on which it was used is gone.</summary>
public sealed class BoosterLevelRecoveryHandler(Lazy<IBoosterInventoryService> inventory, IVedevIvuveController puzzle, ILevelRecoveryModeStateProvider recovery)
    : LevelRecoveryHandler<BoosterLevelRecoveryData>("Boosters", recovery)
{
    protected override BoosterLevelRecoveryData Capture() =>
        new(inventory.Value.BoosterHandlersByKind.ToDictionary(booster => booster.Key, booster => booster.Value.CanUseTimed()));

    protected override void Restore(BoosterLevelRecoveryData saved)
    {
        if (!puzzle.IsContinued)
            return;
        foreach (var (kind, canUse) in saved.BoosterInTimeLimitedState)
            inventory.Value.BoosterHandlersByKind.GetValueOrDefault(kind)?.UpdateTimeLimitedStateImmediate(canUse);
        SignalBus.Get<UpdateBoosterButtonUISignal>().Invoke();
    }
}
