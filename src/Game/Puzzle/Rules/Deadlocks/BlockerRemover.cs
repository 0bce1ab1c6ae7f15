using Oravine.Game.Base.Common;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Creation;
using Oravine.Game.Puzzle.Model.Layout;
using Oravine.Game.Puzzle.Model.Signals;
using Oravine.Game.Puzzle.Rules.Blockers;
using Oravine.Game.Puzzle.Rules.Queue;

namespace Oravine.Game.Puzzle.Rules.Deadlocks;

/// <summary>Takes one blocker away, each kind in its own way.</summary>
public sealed class BlockerRemover(
    VedevIvuveUnlockController unlockController,
    VedevIvuveToggledLockedController toggledLockedController,
    VedevIvuveBlockerCupcakeTrayController cupcakeTrays,
    VedevIvuveConnectedShootersController connectedShooters,
    IEntityCreatorRegistry creators,
    IMachineDestroyer machineDestroyer)
{
    public static bool CanRemove(DeadlockType type) => type != DeadlockType.Unknown;

    public void Remove(VedevIvuveLevelState state, DeadlockType type, int entityId)
    {
        if (state.World.GetEntity(entityId) is not { } blocker)
            return;

        switch (type)
        {
            case DeadlockType.LockedJellyBlocker:
                foreach (var id in connectedShooters.GetConnectedMachines(entityId))
                    if (state.World.Has<LockedComponent>(id))
                        toggledLockedController.ForceUnlock(id);
                break;
            case DeadlockType.NestedJellyBlocker:
                SplitNestedJelly(state, blocker);
                break;
            case DeadlockType.CupcakeBlocker when blocker.TryGetComponent<GroupComponent>(out var group):
                cupcakeTrays.AutoRemoveCupcakeTray(group.GroupId);
                break;
            case DeadlockType.CrateBlocker when blocker.TryGetComponent<GroupComponent>(out var group):
                VedevIvuveBlockerCrateController.OpenCrate(state.World, group.GroupId);
                break;
            case DeadlockType.IceBlocker or DeadlockType.WeightBlocker or DeadlockType.ConeBlocker
                when blocker.TryGetComponent<GroupComponent>(out var group):
                unlockController.ForceUnlockCondition(group.GroupId);
                break;
        }
    }

    // One plain shooter for each colour left, all in the extra holder.
    private void SplitNestedJelly(VedevIvuveLevelState state, Entity jelly)
    {
        if (!jelly.TryGetComponent<ColorPhasesComponent>(out var phases)
            || !jelly.TryGetComponent<ShooterComponent>(out var shooter)
            || !jelly.TryGetComponent<ColorComponent>(out var color))
            return;

        try
        {
            var parts = phases.Phases.Skip(phases.CurrentPhaseIndex + 1).Select(phase => (phase.ColorIndex, Bullets: phase.HitsCount))
                .Prepend((color.ColorIndex, Bullets: shooter.Amount.Value));
            var newIds = new List<int>();
            foreach (var (colorIndex, bullets) in parts)
                if (bullets > 0 && creators.CreateEntity(NewShooter(jelly, colorIndex, bullets), state.World, state) is { } part)
                    newIds.Add(part.Id);
            state.ExtraHolder.AddRange(newIds);
            shooter.Amount.Value = 0;
            SignalBus.Get<VedevIvuveNestingJellySplitSignal>().Invoke(new VedevIvuveNestingJellySplitSignalPayload(jelly.Id, newIds));
        }
        finally
        {
            // Glued to others it would stay, and be split again and again.
            machineDestroyer.DestroyMachineAndDisconnectFromGroup(jelly.Id, VedevIvuveMachineDestroyAnimationType.Normal);
            state.UpdateTotalMachineCount();
        }
    }

    private static EntityLayoutData NewShooter(Entity jelly, int colorIndex, int bullets)
    {
        var position = jelly.GetComponent<PositionComponent>();
        return new EntityLayoutData
        {
            ElementType = ElementTypes.Shooter,
            Position = new EntityPosition { X = position.X, Y = position.Y },
            Components =
            [
                new ComponentData { Name = ConfigurationNames.Shoot, Properties = { ["amount"] = bullets } },
                new ComponentData { Name = ConfigurationNames.Color, Properties = { ["color_index"] = colorIndex } },
            ],
        };
    }
}
