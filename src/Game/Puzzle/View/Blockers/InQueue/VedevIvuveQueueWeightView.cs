using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.View.Toys;

namespace Oravine.Game.Puzzle.View.Blockers.InQueue;

/// <summary>A weight that lies on a queue column until its condition is met.</summary>
public sealed class VedevIvuveQueueWeightView(SceneObject body, MeshRenderer toy) : VedevIvuveQueueLockView(body, toy), IParticleColorProvider
{
    protected override Color OwnColor => Palette.Plum;

    [Template("Puzzle/Weight")]
    public static new SceneObject BuildView() => Build(ViewTypeIds.Weight, QueueToys.Weight.Show(), scale: 1.25f, new(0, 0.66f, -0.1f),
        static (body, toy) => new VedevIvuveQueueWeightView(body, toy));

    /// <summary>The colour of the particles that its effects send out.</summary>
    public Color GetColor() => Level.Configuration.GetToneMapColors(Level.ColorIdOf(ColorIndex)).ParticlesColor;
}
