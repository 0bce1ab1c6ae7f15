/*
 * Puts a lid over hidden cells: a lilac block, or a merged block mesh when it spans several cells,
 * with a question mark lying on top. Initialize fills the object it stands on, and
 * PlayDestroyAnimation throws that object up while it turns and shrinks to nothing, but leaves
 * destroying it to the caller.
 */
using Oravine.Game.Puzzle.View.Board;
using Oravine.Game.Puzzle.View.Toys;

namespace Oravine.Game.Puzzle.View.Blockers.OnBoard;

/// <summary>The lid with a question mark over a block whose colour is still hidden. It stands on the block's own object.</summary>
public sealed class VedevIvuveHiddenPixelBlockerView : Component, IVedevIvuveCellBlockerView
{
    public const float RevealSeconds = 0.34f;

    private static readonly Material Mark = ToyMaterials.Sign("toys/question");

    public Material HiddenMaterial => ToyMaterials.Of(Palette.Lilac);

    [Template("Puzzle/HiddenPixel")]
    public static SceneObject BuildView() => new("Hidden") { new VedevIvuveHiddenPixelBlockerView() };

    public void Initialize(int widthInCells, int heightInCells, float cellSize) => Owner.Content =
    [
        new MeshRenderer(widthInCells * heightInCells == 1 ? ToyMeshes.Block : VedevIvuveMergedPixelView.Block(widthInCells, heightInCells), HiddenMaterial),
        new SceneObject("Mark")
        {
            Position = new(0, 0.72f, 0),
            Scale = new(0.8f * Math.Min(widthInCells, heightInCells)),
            Content = [new MeshRenderer(ToyMeshes.Ground, Mark)],
        },
    ];

    /// <summary>The lid jumps off.</summary>
    public Task PlayDestroyAnimation()
    {
        Breaking.Sound("hiddenRotate", 0.5f);
        // Insert counts from the start of the sequence, so the shrinking ends at 0.12 + 0.22 =
        // 0.34 s, together with the turn. VedevIvuveMergedPixelView waits RevealSeconds before its
        // pop, so keep these times in step.
        return new Sequence()
            .Append(Owner.MoveTo(new(0, 2.2f, 0), 0.3f).Ease(Ease.OutQuad))
            .Join(Owner.TurnBy(new(200, 0, 60), RevealSeconds).Ease(Ease.Linear))
            .Insert(0.12f, Owner.ScaleTo(0, 0.22f).Ease(Ease.InQuad))
            .Of(Owner).Finished();
    }
}
