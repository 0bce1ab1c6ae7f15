using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Signals;

namespace Oravine.Game.Puzzle.Rules.Shooting;

/// <summary>Fires one bullet: the bullet is spent, the hit settled and the shot announced before it is seen to fly.</summary>
public sealed class ShooterFiringSystem(
    DamageSystem damageSystem,
    IMachineDestroyer machineDestroyer,
    ILogger logger,
    IActivePropellerProvider propeller)
{
    /// <summary>False when the cell could not be hit; the shooter keeps its bullet then.</summary>
    public bool TryFireBullet(
        VedevIvuveLevelState state,
        int shooterEntityId,
        VedevIvuveCellData targetCell,
        float pathProgress,
        VedevIvuveMachineDestroyAnimationType animationType)
    {
        var entity = state.World.GetEntity(shooterEntityId)!;
        var shooter = entity.GetComponent<ShooterComponent>();
        var color = entity.GetComponent<ColorComponent>();
        var oldColor = color.ColorIndex;
        var isJoker = entity.HasComponent<JokerComponent>();

        // Spent before the damage, which listeners take as the bullet's end.
        shooter.Amount.Value--;
        if (damageSystem.DamageCell(targetCell.X, targetCell.Y, shooterEntityId, oldColor) is not { } damage)
        {
            shooter.Amount.Value++;
            return false;
        }

        var newColor = oldColor;
        var hasNewColor = shooter.Amount.Value < 1
            && ShootersDeductBalancingUtility.TryAdvanceToNextPhase(entity, shooter, color, out newColor);
        var isEmpty = shooter.Amount.Value < 1;

        if (isJoker)
            TakeBulletForJoker(state, shooterEntityId, targetCell.ColorIndex);

        SignalBus.Get<VedevIvuveBulletFiredSignal>().Invoke(new VedevIvuveBulletFiredSignalPayload(
            shooterEntityId,
            pathProgress,
            isJoker ? ShootersDeductBalancingUtility.GetMachineColorForPixelColor(state, targetCell.ColorIndex) : oldColor,
            targetCell,
            damage.RemainingHealth,
            damage.Destroyed,
            damage.GroupId,
            damage.GroupDestroyed,
            damage.GroupCellsDestroyed));

        if (hasNewColor)
            SignalBus.Get<VedevIvuveShooterColorLayerChangedSignal>()
                .Invoke(shooterEntityId, new VedevIvuveShooterColorLayerChangedPayload(oldColor, newColor));
        if (isEmpty)
            machineDestroyer.DestroyMachine(shooterEntityId, animationType);
        return true;
    }

    // The cell has now no need of the bullet that was meant for it.
    private void TakeBulletForJoker(VedevIvuveLevelState state, int jokerId, int pixelColor)
    {
        if (!ShootersDeductBalancingUtility.TryDeductSingleBullet(state, pixelColor, machineDestroyer, skipJokers: true, propeller))
            logger.Error(
                $"Joker shooter {jokerId} hit cell with pixel color {pixelColor}, but no matching machine found in queue/holder",
                "ShooterFiringSystem");
    }
}
