/*
 * Shows a lock on a queue column: a toy with a number on it, and the scenarios for damage, click
 * and unlock. The static Build puts the object together for this view and for the weight, which
 * differ in toy, scale, number place and the view that makeView creates. All movement goes to the
 * inner body, which OnInitialize puts back to rest before the view serves again.
 */
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.View.Queue;
using Oravine.Game.Puzzle.View.Toys;

namespace Oravine.Game.Puzzle.View.Blockers.InQueue;

/// <summary>Holds a queue column shut until its condition is met, and says how much is missing.</summary>
public class VedevIvuveQueueLockView(SceneObject body, MeshRenderer toy) : VedevIvuveQueueItemView
{
    [Template("Puzzle/Lock")]
    public static SceneObject BuildView()
    {
        var toy = QueueToys.Padlock.Show();
        // The number takes the keyhole's place.
        toy.SetMaterial(2, null);
        return Build(ViewTypeIds.Lock, toy, scale: 1.5f, new(0, 0.47f, -0.14f), static (body, toy) => new VedevIvuveQueueLockView(body, toy));
    }

    protected static SceneObject Build(
        string viewTypeId, MeshRenderer toy, float scale, Vector3 numberPlace, Func<SceneObject, MeshRenderer, VedevIvuveQueueLockView> makeView)
    {
        var number = ToyKit.Number("");
        number.Position = numberPlace;
        var text = number.Get<TextRenderer>()!;
        (text.Size, text.Style) = (new(66, 70), text.Style with { AutoSize = true });
        // The tweens change only this body, while its parent "Size" holds the fixed scale. So the
        // body can shrink to 0 and return to 1 without losing the toy's size.
        var body = new SceneObject("Body") { toy, number };
        var scenarios = new BlockerViewScenarios
        {
            ViewType = viewTypeId,
            DamageScenario = new Scenario { _ => Breaking.Sound("boxDamageChains"), _ => body.Bump() },
            ClickScenario = new Scenario { _ => Breaking.Sound("boxWiggleChains"), _ => body.Rattle(10) },
            UnlockScenario = new Scenario { _ => Breaking.Sound("boxRemoval"), _ => body.MoveTo(new(0, 0.9f, 0), 0.25f).Ease(Ease.OutBack) },
        };
        var view = makeView(body, toy);
        view.BlockersViewScenarios = [scenarios];
        view.UnlockProgressTexts = [text];
        return new(viewTypeId)
        {
            GroundShadow.Build(1.5f),
            new SceneObject("Size")
            {
                Scale = new(scale), Content = [body, scenarios.DamageScenario, scenarios.ClickScenario, scenarios.UnlockScenario],
            },
            new HitBox(new(1.5f, 0.8f, 1.6f), new Vector3(0, 0.4f, 0)),
            view,
        };
    }

    public override async Task PlayDestroyAnimation()
    {
        // Slot 0 is the one that ApplyColorMaterial fills, so the burst has the lock's present
        // colour.
        Owner.Burst(toy.Materials[0]!, new(0, 0.9f, 0), 0.26f);
        await body.ScaleTo(0, 0.15f).Ease(Ease.InQuad).Finished(CleanupToken);
    }

    /// <summary>
    /// An entity with a ColorComponent takes the level's machine colour; any other takes OwnColor,
    /// which the weight overrides. Entity must be set by then.
    /// </summary>
    protected override void ApplyColorMaterial() => toy.SetMaterial(0, Entity!.HasComponent<ColorComponent>()
        ? Level.Configuration.ColorConfiguration.GetMachineColorDefinition(Level.ColorIdOf(ColorIndex)).Material
        : ToyMaterials.Of(OwnColor));

    /// <summary>The colour of one that has none in the level.</summary>
    protected virtual Color OwnColor => Palette.Yellow;

    protected override void OnInitialize()
    {
        // Unlocking leaves the body 0.9 up and destruction leaves it at scale 0, hence the reset.
        // Running tweens are killed first, or they would go on to overwrite it.
        Tweens.Kill(body);
        (body.Position, body.Rotation, body.Scale) = (Vector3.Zero, Quaternion.Identity, Vector3.One);
    }

    protected override void OnCleanup() => Tweens.Kill(body);
}
