/*
 * Shows one block of the board and, while its colour is hidden, the lid over it. A view is reused
 * through a pool: Initialize fills ViewData and covers a hidden cell, and Cleanup empties it
 * again. The lid leaves on the reveal signal for this entity or at the start of the destroy
 * animation. That animation does not return the view to the pool; its caller does.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Signals;
using Oravine.Game.Puzzle.View.Toys;

namespace Oravine.Game.Puzzle.View.Board;

/// <summary>What one cell shows.</summary>
public readonly record struct VedevIvuveCellViewData(Entity Entity, VedevIvuveCellData CellData, Material Material, float Size);

/// <summary>What lies over a hidden cell until its colour is revealed.</summary>
public interface IVedevIvuveCellBlockerView
{
    /// <summary>The block's own look under the cover.</summary>
    Material HiddenMaterial { get; }

    void Initialize(int widthInCells, int heightInCells, float cellSize);

    Task PlayDestroyAnimation();
}

/// <summary>One block of the picture.</summary>
public class VedevIvuveCellView(MeshRenderer renderer) : Component, ICleanable
{
    private const float SwellSeconds = 0.06f;
    private const float ShrinkSeconds = 0.13f;
    private const float Flash = 0.28f;

    // On a board of few cells, cubes would hide each other.
    private const float MaxHeight = 0.7f;

    private SceneObject? _cover;
    private Subscriptions? _untilRevealed;

    /// <summary>How high the blocks of a board stand.</summary>
    public static float HeightOf(float cellSize) => ToyMeshes.BlockHeight * MathF.Min(cellSize, MaxHeight);

    /// <summary>
    /// True from the start, so a view that was built but not yet initialized counts as lying in the
    /// pool.
    /// </summary>
    public bool IsReturnedToPool { get; private set; } = true;

    /// <summary>
    /// Null before the first Initialize and after Cleanup; Color is then white and IsHidden false.
    /// </summary>
    public VedevIvuveCellViewData? ViewData { get; private set; }

    public Color Color => ViewData?.Material.Color ?? Color.White;

    public bool IsHidden => ViewData?.Entity.HasComponent<HiddenPixelComponent>() == true;

    protected MeshRenderer Renderer => renderer;

    /// <summary>What turns a toy of one unit into one of the board's cells.</summary>
    public static Vector3 ScaleOf(float cellSize) => new(cellSize, MathF.Min(cellSize, MaxHeight), cellSize);

    [Template("Puzzle/CellView")]
    public static SceneObject Build()
    {
        var renderer = new MeshRenderer(ToyMeshes.Block, ToyMaterials.Paper);
        return new SceneObject("Cell") { renderer, new VedevIvuveCellView(renderer) };
    }

    public virtual void Initialize(VedevIvuveCellViewData viewData)
    {
        ViewData = viewData;
        IsReturnedToPool = false;
        renderer.Material = viewData.Material;
        renderer.Properties.Set("_CellPos", new Vector4(viewData.CellData.X, viewData.CellData.Y, 0, 0));
        Owner.Scale = ScaleOf(viewData.Size);
        if (IsHidden)
            Cover(viewData);
    }

    /// <summary>Lights up and swells a little, then is gone.</summary>
    public virtual async Task PlayDestroyAnimation()
    {
        await RevealHiddenPixel();
        // Cleanup may have run while the lid was leaving. A view that lies in the pool must not be
        // animated or recoloured.
        if (IsReturnedToPool)
            return;
        var (size, ground) = (Owner.Scale, Owner.Position);
        renderer.Material = ToyMaterials.Of(Color.Lerp(Color, Color.White, Flash));
        await new Sequence()
            .Append(Owner.ScaleTo(size * 1.22f, SwellSeconds).Ease(Ease.OutQuad))
            .Join(Owner.MoveTo(ground + new Vector3(0, size.X * 0.5f, 0), SwellSeconds).Ease(Ease.OutQuad))
            .Append(Owner.ScaleTo(0, ShrinkSeconds).Ease(Ease.InQuad))
            .Of(Owner).Finished();
    }

    public async Task RevealHiddenPixel()
    {
        if (_cover?.Get<IVedevIvuveCellBlockerView>() is not { } cover || ViewData is not { } data)
            return;
        // The true colour is set before the lid moves, since the block comes into sight while the
        // lid flies off. Without a lid the method ends at once, so the destroy animation can call
        // it for any cell.
        renderer.Material = data.Material;
        await cover.PlayDestroyAnimation();
        Uncover();
    }

    public virtual void Cleanup()
    {
        // Raised first, so a destroy animation that wakes up while the view is pooled stops. The
        // tweens are killed because they would go on scaling the object in its next use.
        IsReturnedToPool = true;
        Uncover();
        Tweens.Kill(Owner);
        ViewData = null;
    }

    protected override void OnDestroy() => Uncover();

    private void Cover(VedevIvuveCellViewData data)
    {
        // Listens only while the lid is on; Uncover ends this. If the template carries no lid
        // component, the block keeps its own material.
        _untilRevealed = new Subscriptions().On(SignalBus.Get<VedevIvuveHiddenPixelRevealedSignal>(), OnHiddenPixelRevealed);
        _cover = Templates.Create("Puzzle/HiddenPixel");
        Owner.Add(_cover);
        if (_cover.Get<IVedevIvuveCellBlockerView>() is not { } cover)
            return;
        renderer.Material = cover.HiddenMaterial;
        cover.Initialize(1, 1, data.Size);
    }

    private void Uncover()
    {
        // Reached from a finished reveal, from Cleanup and from OnDestroy. Both fields are null
        // afterwards, so a repeated call does nothing.
        _untilRevealed?.Dispose();
        _cover?.Destroy();
        (_untilRevealed, _cover) = (null, null);
    }

    private void OnHiddenPixelRevealed(int entityId)
    {
        // The signal reaches all covered cells, and just the one with this id answers. With
        // ViewData null the comparison is false.
        if (entityId == ViewData?.Entity.Id)
            RevealHiddenPixel().Forget();
    }
}
