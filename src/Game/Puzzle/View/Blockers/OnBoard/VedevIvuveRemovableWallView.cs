using System.Numerics;
using Oravine.Engine.Motion;
using Oravine.Engine.Scenes;
using Oravine.Game.Puzzle.View.Toys;

namespace Oravine.Game.Puzzle.View.Blockers.OnBoard;

/// <summary>Bricks in the place of cells; a key of their colour breaks through them from the player's side.</summary>
public sealed class VedevIvuveRemovableWallView : VedevIvuveBlockerChainView
{
    public override Vector3 KeyTarget => Owner.ToWorld(new(0, 0.6f, -Area.Height / 2f));

    [Template("Puzzle/RemovableWallBlockerView")]
    public static new SceneObject BuildView() => new("Wall") { new VedevIvuveRemovableWallView() };

    protected override void Build()
    {
        var color = GroupMaterial;
        foreach (var cell in Area.Cells())
        {
            var bricks = BoardToys.Bricks.Show();
            bricks.SetMaterial(0, color);
            Body.Add(new SceneObject("Bricks") { Position = cell, Content = [bricks] });
        }
    }

    protected override Tween PlayUnlockAnimation()
    {
        Breaking.Sound("boxRemoval");
        return Body.BreakApart(0.6f, width: 2.4f);
    }
}
