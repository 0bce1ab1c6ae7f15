/*
 * Changes the queue of a running level directly and then brings the views into line. Add inserts
 * an entity at the head of a column, OnStart refreshes the columns and plays the effects, and
 * Launch sends the firework off a second later. It needs a running board whose first two columns
 * already hold an item each.
 */
using System.Numerics;
using Oravine.Engine.Scenes;
using Oravine.Engine.Time;
using Oravine.Game.Base.Common;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.View;
using Oravine.Game.Puzzle.View.Blockers.InQueue;

namespace Oravine.Tools.Gallery;

/// <summary>
/// Puts what only boosters bring at the heads of the first two columns of the running board, claw and propeller to the
/// shooters behind, and launches the firework.
/// </summary>
internal sealed class BoosterItems : Component
{
    protected override void OnStart()
    {
        var level = Stage.Find<VedevIvuveLevelView>()!;
        var state = PlayedBoard.Running!.CurrentLevelState!;
        var firework = Add(state, 0, new ViewComponent { ViewTypeId = ViewTypeIds.Firework }, new FireworkComponent());
        var shooter = new ShooterComponent();
        shooter.Amount.Value = 20;
        Add(state, 1, new ViewComponent { ViewTypeId = ViewTypeIds.Joker }, new JokerComponent(), new ColorComponent(), shooter);
        // The state was changed behind the back of the views, so they must be rebuilt before a
        // view for the new items can be asked for.
        level.MachineQueueView.RefreshAllColumns();
        // Index 1 is the former head, pushed back by the insertion at 0.
        level.MachinesView.GetMachine(state.MachineQueue[0][1])!.PlayBoosterEffect("ClawEffectView").Forget();
        level.MachinesView.GetMachine(state.MachineQueue[1][1])!.PlayBoosterEffect("PropellerEffectView").Forget();
        Launch(level, (VedevIvuveFireworkMachineView)level.MachinesView.GetView(firework)!).Forget();
    }

    private async Task Launch(VedevIvuveLevelView level, VedevIvuveFireworkMachineView firework)
    {
        // The token ends the wait if the component is destroyed in the meantime.
        await Wait.Seconds(1, DestroyToken);
        await firework.PlayLaunchAnimationAsync(level.GridView.GetCellWorldPosition(5, 5) + new Vector3(0, 3, 0), null, DestroyToken);
    }

    private static int Add(VedevIvuveLevelState state, int column, params IComponent[] components)
    {
        var entity = state.World.CreateEntity();
        state.World.AddComponentToEntity(entity.Id, new QueueItemComponent());
        foreach (var component in components)
            state.World.AddComponentToEntity(entity.Id, component);
        state.MachineQueue[column].Insert(0, entity.Id);
        return entity.Id;
    }
}
