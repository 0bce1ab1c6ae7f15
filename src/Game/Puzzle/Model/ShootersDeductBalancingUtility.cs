using Oravine.Game.Base.Common;
using Oravine.Game.Play.Boosters;
using Oravine.Game.Puzzle.Model.Signals;

namespace Oravine.Game.Puzzle.Model;

/// <summary>
/// Keeps bullets and cells in balance: when a cell goes without a bullet of the colour that it needs,
/// a shooter of that colour gives one up.
/// </summary>
public static class ShootersDeductBalancingUtility
{
    /// <summary>Takes one bullet for a cell of this colour; false when no shooter can give one.</summary>
    public static bool TryDeductSingleBullet(
        VedevIvuveLevelState state,
        int pixelColorId,
        IMachineDestroyer destroyer,
        bool skipJokers,
        IActivePropellerProvider? propeller = null)
    {
        var color = GetMachineColorForPixelColor(state, pixelColorId);

        // A shooter on the treadmill that runs empty this way finishes its lap first.
        return TryDeduct(state, state.ExtraHolder, color, destroyer, skipJokers)
            || TryDeduct(state, state.MachineHolder, color, destroyer, skipJokers)
            || TryDeductFromQueue(state, color, destroyer, skipJokers)
            || TryDeduct(state, state.TreadmillMachines, color, null, skipJokers)
            || propeller is { ActivePropellerEntityId: > 0 and var id } && TryDeduct(state, id, color, destroyer, skipJokers);
    }

    /// <summary>Moves a shooter of several colours on to its next phase with hits left.</summary>
    public static bool TryAdvanceToNextPhase(Entity entity, ShooterComponent shooter, ColorComponent color, out int newColorIndex)
    {
        newColorIndex = color.ColorIndex;
        if (!entity.TryGetComponent<ColorPhasesComponent>(out var phases))
            return false;

        for (var next = phases.CurrentPhaseIndex + 1; next < phases.Phases.Count; next++)
        {
            if (phases.Phases[next].HitsCount <= 0)
                continue;
            phases.CurrentPhaseIndex = next;
            shooter.Amount.Value = phases.Phases[next].HitsCount;
            newColorIndex = color.ColorIndex = phases.Phases[next].ColorIndex;
            return true;
        }
        return false;
    }

    /// <summary>The shooter colour that clears a cell colour; a colour without one stands for itself.</summary>
    public static int GetMachineColorForPixelColor(VedevIvuveLevelState state, int pixelColorId)
        => state.PixelToMachineColorMap is { } map && map.TryGetValue(pixelColorId, out var color) ? color : pixelColorId;

    // The heads of all columns first, then the row behind them, and so on.
    private static bool TryDeductFromQueue(VedevIvuveLevelState state, int color, IMachineDestroyer destroyer, bool skipJokers)
    {
        var depth = 0;
        foreach (var column in state.MachineQueue)
            depth = Math.Max(depth, column.Count);

        for (var row = 0; row < depth; row++)
            foreach (var column in state.MachineQueue)
                if (row < column.Count && TryDeduct(state, column[row], color, destroyer, skipJokers))
                    return true;
        return false;
    }

    private static bool TryDeduct(VedevIvuveLevelState state, List<int> machineIds, int color, IMachineDestroyer? destroyer, bool skipJokers)
    {
        foreach (var id in machineIds)
            if (TryDeduct(state, id, color, destroyer, skipJokers))
                return true;
        return false;
    }

    private static bool TryDeduct(VedevIvuveLevelState state, int machineId, int colorIndex, IMachineDestroyer? destroyer, bool skipJokers)
    {
        if (state.World.GetEntity(machineId) is not { } entity
            || !entity.TryGetComponent<ShooterComponent>(out var shooter)
            || !entity.TryGetComponent<ColorComponent>(out var color)
            || skipJokers && entity.HasComponent<JokerComponent>())
            return false;

        if (color.ColorIndex != colorIndex || shooter.Amount.Value <= 0)
            return TryDeductFromLaterPhase(entity, colorIndex);

        shooter.Amount.Value--;
        if (shooter.Amount.Value > 0)
            return true;

        if (TryAdvanceToNextPhase(entity, shooter, color, out var newColor))
            SignalBus.Get<VedevIvuveShooterColorLayerChangedSignal>()
                .Invoke(machineId, new VedevIvuveShooterColorLayerChangedPayload(colorIndex, newColor));
        else
            destroyer?.DestroyMachine(machineId, VedevIvuveMachineDestroyAnimationType.Normal);
        return true;
    }

    private static bool TryDeductFromLaterPhase(Entity entity, int colorIndex)
    {
        if (!entity.TryGetComponent<ColorPhasesComponent>(out var phases))
            return false;
        for (var i = phases.CurrentPhaseIndex + 1; i < phases.Phases.Count; i++)
            if (phases.Phases[i] is { HitsCount: > 0 } phase && phase.ColorIndex == colorIndex)
            {
                phase.HitsCount--;
                return true;
            }
        return false;
    }
}
