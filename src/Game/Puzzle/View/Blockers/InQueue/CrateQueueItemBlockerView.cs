/*
 * Covers a shooter with a crate, paints the plate in the colour of the unlock condition whose Id
 * equals the entity's GroupId, and hides the shooter's own mesh while the crate is shut.
 */
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.View.Toys;

namespace Oravine.Game.Puzzle.View.Blockers.InQueue;

/// <summary>A crate over a shooter. Its plate has the colour of the shooters that open it.</summary>
public sealed class CrateQueueItemBlockerView()
    : ShellQueueItemBlockerView(ViewTypeIds.Crate, QueueToys.Crate.Show(), "boxDamageCrate", "boxWiggleCrate", "boxRemoval")
{
    protected override Material Pieces => QueueToys.Crate.Materials[1];

    public override void Init(Entity entity, LevelContext level)
    {
        base.Init(entity, level);
        var condition = entity.TryGetComponent<GroupComponent>(out var group)
            ? level.Layout.UnlockConditions.Find(condition => condition.Id == group.GroupId)
            : null;
        // No group, no matching condition or a negative colour index gives plain paper; index 0 is
        // a real colour.
        Shell.SetMaterial(0, condition is { ColorIndex: >= 0 }
            ? level.Configuration.ColorConfiguration.GetMachineColorDefinition(level.ColorIdOf(condition.ColorIndex)).Material
            : ToyMaterials.Paper);
    }

    protected override void ShowShooter(bool isShown)
    {
        // The base switches the sibling parts; the shooter's mesh sits on the parent itself, so
        // its renderer is switched here.
        base.ShowShooter(isShown);
        if (Owner.Parent?.Get<MeshRenderer>() is { } shooter)
            shooter.Enabled = isShown;
    }
}
