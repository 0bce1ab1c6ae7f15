/*
 * Builds a wall of staggered bricks on a slab of mortar, in two darkened tones of the group's
 * colour. Build places the bricks row by row from two shared meshes, and the unlock animation
 * removes the slab before Break takes the wall apart.
 */
using Oravine.Game.Puzzle.View.Toys;

namespace Oravine.Game.Puzzle.View.Blockers.OnBoard;

/// <summary>A wall in the place of cells; a key of its colour breaks through it from the player's side.</summary>
public sealed class VedevIvuveRemovableWallView : VedevIvuveBlockerChainView
{
    private const int BrickLength = 2;
    private const float Joint = 0.14f;
    private const float Depth = 0.4f;

    private static readonly Mesh WholeBrick = MakeBrick(BrickLength);
    private static readonly Mesh HalfBrick = MakeBrick(1);

    /// <summary>
    /// The middle of the wall's near edge: with a height of 4 cells it lies at z = -2 from the
    /// centre.
    /// </summary>
    public override Vector3 KeyTarget => Owner.ToWorld(new(0, 0.6f, -Area.Height / 2f));

    [Template("Puzzle/RemovableWallBlockerView")]
    public static new SceneObject BuildView() => new("Wall") { new VedevIvuveRemovableWallView() };

    protected override void Build()
    {
        var mortar = Meshes.RoundedBox(new(Area.Width - 0.02f, 0.85f, Area.Height - 0.02f), 0.08f, steps: 1, withBottom: false);
        Body.Add(new SceneObject("Mortar") { new MeshRenderer(mortar, ToyMaterials.Of(Palette.Cream)) });
        var tones = Level.Configuration.GetToneMapColors(GroupColorId);
        var (light, dark) = (Brick(tones.ParticlesColor), Brick(tones.Color1));
        for (var row = 0; row < Area.Height; row++)
        {
            // Each row begins half a brick further on.
            for (var start = -(row % BrickLength); start < Area.Width; start += BrickLength)
            {
                // Cuts the bricks off at the wall's ends. With a width of 5, row 0 gives 0–2, 2–4
                // and 4–5, and row 1 starts at -1 and gives 0–1, 1–3 and 3–5. A piece is thus one
                // or two cells long, which the two meshes cover; 0–1 is centred at (0 + 1 - 5) / 2
                // = -2.
                var (left, right) = (Math.Max(start, 0), Math.Min(start + BrickLength, Area.Width));
                Body.Add(new SceneObject("Brick")
                {
                    Position = new((left + right - Area.Width) / 2f, 0, row - (Area.Height - 1) / 2f),
                    Content = [new MeshRenderer(right - left == BrickLength ? WholeBrick : HalfBrick, (start / BrickLength + row) % 3 == 0 ? dark : light)],
                });
            }
        }
    }

    protected override Tween PlayUnlockAnimation()
    {
        Body.Find("Mortar")!.Destroy();
        return Break(0.6f, width: 2.4f);
    }

    // Walls mostly stand among blocks of their own colour.
    private static Material Brick(Color color) => ToyMaterials.Of(Color.Lerp(color, Palette.Deep, Depth));

    private static Mesh MakeBrick(int length) => Meshes.RoundedBox(new(length - Joint, 1.08f, 1 - Joint), 0.14f, steps: 2);
}
