/*
 * Builds the cow for a place of the holder, a scaled toy with shadow and hit box, and hands the
 * base view the scenarios for idling, wiggling, vanishing and resetting.
 */
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Puzzle.View.Holder;
using Oravine.Game.Puzzle.View.Toys;

namespace Oravine.Game.Puzzle.View.Blockers.InQueue;

/// <summary>A cow on a place of the holder, until a flying saucer fetches it.</summary>
public sealed class VedevIvuveHolderCowView : VedevIvuveHolderElementView
{
    private const float Size = 1.45f;

    [Template("Puzzle/HolderCowView")]
    public static SceneObject BuildView()
    {
        var body = new SceneObject("Body") { Scale = new(Size), Content = [BoardToys.Cow.Show()] };
        // Turns 8 degrees and back without end, until the tweens of body are killed, as the
        // defaults scenario does.
        var idle = new Scenario { _ => body.TurnBy(new(0, 8, 0), 0.9f).Ease(Ease.InOutSine).Loops(-1, LoopKind.Yoyo) };
        var wiggle = new Scenario { _ => Breaking.Sound("tileClick", 0.7f), _ => body.PunchScale(new(0.2f, -0.25f, 0.2f), 0.35f, swings: 4) };
        var destroy = new Scenario { view => view.ScaleTo(0, 0.25f).Ease(Ease.InBack) };
        // The kill comes before the reset, or the endless idle turn would go on and overwrite the
        // upright pose.
        var defaults = new Scenario
        {
            _ => Tweens.Kill(body),
            _ => (body.Rotation, body.Scale) = (Quaternion.Identity, new Vector3(Size)),
        };
        return new("Cow")
        {
            ToyKit.Shadow(1.3f), body, new HitBox(new(1.3f, 1.2f, 1.5f), new Vector3(0, 0.6f, 0)), idle, wiggle, destroy, defaults,
            new VedevIvuveHolderCowView
            {
                HolderYPosition = 0.1f, IdleScenario = idle, WiggleScenario = wiggle, DestroyScenario = destroy, DefaultValuesScenario = defaults,
            },
        };
    }
}
