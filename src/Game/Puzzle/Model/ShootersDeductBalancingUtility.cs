using System.Diagnostics.CodeAnalysis;
using Oravine.Game.Base.Common;
using Oravine.Game.Puzzle.Model.Signals;
using Oravine.Game.Puzzle.Rules.Shooting;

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
            || TryDeduct(state, QueueByRows(state), color, destroyer, skipJokers)
            || TryDeduct(state, state.TreadmillMachines, color, null, skipJokers)
            || propeller is { ActivePropellerEntityId: > 0 and var id } && TryDeduct(state, id, color, destroyer, skipJokers);
    }

    /// <summary>
    /// Takes up to this many bullets of a shooter colour from the extra places, and tells how many. As with the other
    /// places, shooters that run empty stay where they are, and no later phase is touched.
    /// </summary>
    public static int DeductFromExtraHolder(VedevIvuveLevelState state, int colorId, int bulletsNeeded, bool skipJokers)
        => Deduct(state, state.ExtraHolder, colorId, bulletsNeeded, skipJokers);

    public static int DeductFromHolder(VedevIvuveLevelState state, int colorId, int bulletsNeeded, bool skipJokers)
        => Deduct(state, state.MachineHolder, colorId, bulletsNeeded, skipJokers);

    public static int DeductFromTreadmill(VedevIvuveLevelState state, int colorId, int bulletsNeeded, bool skipJokers)
        => Deduct(state, state.TreadmillMachines, colorId, bulletsNeeded, skipJokers);

    public static int DeductFromQueue(VedevIvuveLevelState state, int colorId, int bulletsNeeded, bool skipJokers)
        => Deduct(state, QueueByRows(state), colorId, bulletsNeeded, skipJokers);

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
    private static IEnumerable<int> QueueByRows(VedevIvuveLevelState state)
    {
        var depth = 0;
        foreach (var column in state.MachineQueue)
            depth = Math.Max(depth, column.Count);

        for (var row = 0; row < depth; row++)
            foreach (var column in state.MachineQueue)
                if (row < column.Count)
                    yield return column[row];
    }

    private static int Deduct(VedevIvuveLevelState state, IEnumerable<int> machineIds, int colorIndex, int bulletsNeeded, bool skipJokers)
    {
        var taken = 0;
        foreach (var id in machineIds)
        {
            if (taken >= bulletsNeeded)
                break;
            if (!TryGetShooter(state, id, skipJokers, out _, out var shooter, out var color)
                || color.ColorIndex != colorIndex || shooter.Amount.Value <= 0)
                continue;
            var given = Math.Min(bulletsNeeded - taken, shooter.Amount.Value);
            shooter.Amount.Value -= given;
            taken += given;
        }
        return taken;
    }

    private static bool TryDeduct(VedevIvuveLevelState state, IEnumerable<int> machineIds, int color, IMachineDestroyer? destroyer, bool skipJokers)
    {
        foreach (var id in machineIds)
            if (TryDeduct(state, id, color, destroyer, skipJokers))
                return true;
        return false;
    }

    private static bool TryDeduct(VedevIvuveLevelState state, int machineId, int colorIndex, IMachineDestroyer? destroyer, bool skipJokers)
    {
        if (!TryGetShooter(state, machineId, skipJokers, out var entity, out var shooter, out var color))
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

    private static bool TryGetShooter(
        VedevIvuveLevelState state,
        int machineId,
        bool skipJokers,
        [NotNullWhen(true)] out Entity? entity,
        [NotNullWhen(true)] out ShooterComponent? shooter,
        [NotNullWhen(true)] out ColorComponent? color)
    {
        (shooter, color) = (null, null);
        entity = state.World.GetEntity(machineId);
        return entity != null
            && entity.TryGetComponent(out shooter)
            && entity.TryGetComponent(out color)
            && !(skipJokers && entity.HasComponent<JokerComponent>());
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
