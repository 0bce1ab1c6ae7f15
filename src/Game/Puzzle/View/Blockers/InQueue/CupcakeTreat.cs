using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.View.Queue;
using Oravine.Game.Puzzle.View.Toys;

namespace Oravine.Game.Puzzle.View.Blockers.InQueue;

/// <summary>The cupcake that a shooter takes from a tray when it has done its work.</summary>
internal static class CupcakeTreat
{
    private const float Size = 1.1f;

    /// <summary>What a shooter's view plays for it.</summary>
    public static BlockerViewScenarios For(VedevIvuveMachineView shooter) => new()
    {
        ViewType = ViewTypeIds.CupcakeTrayBlocker,
        UnlockScenario = new Scenario { _ => Show(shooter) },
    };

    // It stays while its shooter vanishes.
    private static void Show(VedevIvuveMachineView shooter)
    {
        var toy = BoardToys.Cupcake.Show();
        toy.SetMaterial(0, ToyMaterials.Of(shooter.GetColor()));
        var cupcake = new SceneObject("Cupcake") { Position = shooter.Owner.Position + new Vector3(0, 1, 0), Scale = Vector3.Zero, Content = [toy] };
        shooter.Owner.Parent!.Add(cupcake);
        new Sequence()
            .Append(cupcake.ScaleTo(Size, 0.25f).Ease(Ease.OutBack))
            .Join(cupcake.MoveTo(cupcake.Position + new Vector3(0, 1.6f, 0.3f), 0.5f).Ease(Ease.OutQuad))
            .Append(cupcake.ScaleTo(0, 0.2f).Ease(Ease.InBack))
            .OnKill(cupcake.Destroy).Of(cupcake);
    }
}
