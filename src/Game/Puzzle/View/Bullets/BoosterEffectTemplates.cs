using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Puzzle.View.Toys;

namespace Oravine.Game.Puzzle.View.Bullets;

/// <summary>The claw that lifts a shooter out of its row, and the propeller that carries one over the board.</summary>
public static class BoosterEffectTemplates
{
    private static readonly Vector3 AboveShooter = new(0, 1.3f, 0.12f);
    private static readonly Vector3 OutOfSight = new(0, 9, 3);
    private static readonly Vector3 OnShooter = new(0, 1.05f, 0.62f);

    [Template("Puzzle/ClawEffectView")]
    public static SceneObject Claw()
    {
        var claw = new SceneObject("Claw") { Position = OutOfSight, Content = [BoosterToys.Claw.Show()] };
        return Build(claw,
            new Scenario
            {
                _ => (claw.Position, claw.Scale) = (OutOfSight, new Vector3(1.1f)),
                _ => claw.MoveTo(AboveShooter, 0.3f).Ease(Ease.OutCubic),
                _ => claw.ScaleTo(new Vector3(0.74f, 0.95f, 0.74f), 0.12f).Ease(Ease.OutBack),
            },
            new Scenario
            {
                _ => claw.ScaleTo(1.1f, 0.1f),
                _ => claw.MoveTo(OutOfSight, 0.25f).Ease(Ease.InCubic),
            });
    }

    [Template("Puzzle/PropellerEffectView")]
    public static SceneObject Propeller()
    {
        var propeller = new SceneObject("Propeller") { Position = OnShooter, Content = [BoosterToys.Propeller.Show()] };
        return Build(propeller,
            new Scenario
            {
                _ =>
                {
                    Tweens.Kill(propeller);
                    propeller.Scale = Vector3.Zero;
                    propeller.TurnBy(new(0, 360, 0), 0.35f).Ease(Ease.Linear).Loops(-1);
                },
                _ => propeller.ScaleTo(0.8f, 0.3f).Ease(Ease.OutBack),
            },
            new Scenario { _ => propeller.ScaleTo(0, 0.2f).Ease(Ease.InBack), _ => Tweens.Kill(propeller) });
    }

    private static SceneObject Build(SceneObject toy, Scenario arrival, Scenario departure) => new("Booster effect")
    {
        toy, arrival, departure, new VedevIvuveBoosterEffectView { InScenario = arrival, OutScenario = departure },
    };
}
