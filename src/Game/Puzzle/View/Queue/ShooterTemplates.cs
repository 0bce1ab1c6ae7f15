using Oravine.Game.Puzzle.View.Blockers.InQueue;
using Oravine.Game.Puzzle.View.Toys;

namespace Oravine.Game.Puzzle.View.Queue;

/// <summary>The ordinary shooter, and its looks on hard levels.</summary>
public static class ShooterTemplates
{
    [Template("Puzzle/Machine")]
    public static SceneObject Machine() => Machine([]);

    // A document may name what a shooter wears as its own kind.
    [Template("Puzzle/Ice")]
    public static SceneObject Ice() => Machine();

    [Template("Puzzle/Crate")]
    public static SceneObject Crate() => Machine();

    [Template("Puzzle/MachineHard")]
    public static SceneObject MachineHard() => Machine(QueueToys.IronBelt.Show());

    [Template("Puzzle/MachineSuperHard")]
    public static SceneObject MachineSuperHard() => Machine(QueueToys.StuddedBelt.Show());

    /// <summary>Hits every colour, and shows all of them.</summary>
    [Template("Puzzle/Joker")]
    public static SceneObject Joker() => Build(static (toy, tray, pivot) =>
    {
        toy.Paint(ToyMaterials.Rainbow);
        return new VedevIvuveMachineView(toy, tray) { RotationPivot = pivot };
    });

    /// <summary>A plain shooter with more on its body.</summary>
    public static SceneObject Machine(params ReadOnlySpan<SceneItem> more) =>
        Build(static (toy, tray, pivot) => new VedevIvuveMachineView(toy, tray) { RotationPivot = pivot }, more);

    /// <summary>A shooter's body around a view of the caller's choice. It can wear ice and a crate.</summary>
    public static SceneObject Build(Func<ShooterToy, SceneObject, SceneObject, VedevIvuveMachineView> makeView, params ReadOnlySpan<SceneItem> more)
    {
        var toy = new ShooterToy();
        var tray = new SceneObject("Tray") { Position = new(0, -TrayHeight, 0) };
        var pivot = new SceneObject("Pivot") { toy.Body, toy };
        var (ice, crate) = (new IceQueueItemBlockerView(), new CrateQueueItemBlockerView());
        toy.Body.Content = [ice.BuildOn(new(0, 1.22f, 0.06f)), crate.BuildOn(new(0, 1.02f, -0.02f)), .. more];

        var view = makeView(toy, tray, pivot);
        var treat = CupcakeTreat.For(view);
        pivot.Add(treat.UnlockScenario!);
        view.BlockersViewScenarios = [ice.Scenarios, crate.Scenarios, treat];
        view.UnlockProgressTexts = [ice.Number, crate.Number];
        return new SceneObject("Machine")
        {
            GroundShadow.Build(1.6f),
            tray,
            new SceneObject("Lift") { pivot, new HoverLift() },
            new HitBox(new(1.6f, 1f, 1.7f), new Vector3(0, 0.4f, 0.1f)),
            view,
        };
    }

    /// <summary>How high a shooter stands on its board.</summary>
    public const float TrayHeight = 0.14f;

    [Template("Puzzle/Skateboard")]
    public static SceneObject Skateboard() => new("Skateboard") { ToyKit.Shadow(1.9f), QueueToys.Skateboard.Show() };
}
