/*
 * Draws a group as one hollowed block whose number shows the health left. Build makes the mesh and
 * the number and listens for hits; if a cell of the group is hidden, it also lays a lid over the
 * whole and listens for reveals. A hit changes the number, a reveal takes the lid off, and the
 * unlock animation takes it off first if it still lies there. A non-null _cover means that the lid
 * has not begun to leave.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Signals;
using Oravine.Game.Puzzle.View.Board;
using Oravine.Game.Puzzle.View.Toys;

namespace Oravine.Game.Puzzle.View.Blockers.OnBoard;

/// <summary>One big block over several cells, with the hits that it still takes.</summary>
public sealed class VedevIvuveMergedPixelView : VedevIvuveAreaBlockerViewBase
{
    // It rises above the blocks around it, and its number lies in a hollow.
    private const float Height = 0.98f;
    private const float Floor = 0.84f;

    private readonly Subscriptions _subscriptions = new();
    private MeshRenderer _block = null!;
    private Material _material = null!;
    private SceneObject _number = null!;
    private SceneObject? _cover;
    private Tween? _shake;

    [Template("Puzzle/MergedPixelBlockerView")]
    public static SceneObject BuildView() => new("Merged block") { new VedevIvuveMergedPixelView() };

    /// <summary>A plain block like those of single cells.</summary>
    public static Mesh Block(int width, int height) =>
        Meshes.RoundedBox(new(width - 0.04f, 0.7f, height - 0.04f), 0.18f, steps: 2, withBottom: false);

    protected override void Build()
    {
        var rim = Math.Min(Area.Width, Area.Height) > 1 ? 0.32f : 0.2f;
        _number = ToyKit.AreaNumber(Area.Width, Area.Height);
        _number.Position = new(0, Floor + 0.3f, -0.08f);
        _material = GroupMaterial;
        _block = new(Hollow(Area.Width, Area.Height, rim), _material);
        Body.Content = [_block, _number];
        ShowHealth(VedevIvuveWorldUtilities.GetGroupHealth(Level.World, GroupId));
        _subscriptions.On(SignalBus.Get<VedevIvuveBulletHitSignal>(), OnBulletHit);
        if (Level.World.GetEntitiesInGroup(GroupId)!.Exists(static cell => cell.HasComponent<HiddenPixelComponent>()))
            Cover();
    }

    protected override void OnCleanup()
    {
        _subscriptions.Clear();
        // Only the reference is dropped here. A Reveal that is still waiting holds the lid in its
        // own local and checks that it exists before going on.
        _cover = null;
    }

    protected override Tween PlayUnlockAnimation()
    {
        var pop = new Sequence();
        if (_cover != null)
        {
            // Reveal runs beside the sequence and is not awaited. The interval of 0.34 s holds the
            // burst back until the lid has gone; without a lid the pop begins at once.
            Reveal().Forget();
            pop.Interval(VedevIvuveHiddenPixelBlockerView.RevealSeconds);
        }

        return pop
            .Callback(() => Grid.Bursts.Pop(Owner.WorldPosition, _material.Color, Grid.CalculatedCellSize * Math.Min(Area.Width, Area.Height)))
            .Append(Body.ScaleTo(1.12f, 0.08f).Ease(Ease.OutQuad))
            .Append(Body.ScaleTo(0, 0.17f).Ease(Ease.InQuad))
            .Of(Body);
    }

    /// <summary>Its ground lies in the shade: a white number could not be read on a white block.</summary>
    private static Mesh Hollow(int width, int height, float rim)
    {
        var dish = Meshes.Dish(new(width - 0.08f, Height, height - 0.08f), 0.24f, 0.08f, rim, Floor, steps: 4);
        var corners = Array.ConvertAll(dish.Vertices, static corner => IsOfGround(corner) ? corner with { Shade = 0.3f } : corner);
        return new("Hollow block", corners, dish.Indices);
    }

    /// <summary>
    /// The flat top of the rim faces straight up too, so the height has to tell them apart: the
    /// limit is (0.84 + 0.98) / 2 = 0.91, with the ground below it and the rim above.
    /// </summary>
    private static bool IsOfGround(MeshVertex corner) => corner.Normal == Vector3.UnitY && corner.Position.Y < (Floor + Height) / 2;

    private void Cover()
    {
        _number.Active = false;
        _cover = Templates.Create("Puzzle/HiddenPixel");
        var lid = _cover.Get<IVedevIvuveCellBlockerView>()!;
        lid.Initialize(Area.Width, Area.Height, Grid.CalculatedCellSize);
        // The block's edge can be seen around the lid.
        _block.Material = lid.HiddenMaterial;
        // Stretches the lid to this taller block and a hundredth beyond it, since faces lying in
        // the same plane would flicker.
        _cover.Scale = new(1.01f, Height / BlockHeight + 0.01f, 1.01f);
        Body.Add(_cover);
        _subscriptions.On(SignalBus.Get<VedevIvuveHiddenPixelRevealedSignal>(), OnHiddenPixelRevealed);
    }

    private void OnHiddenPixelRevealed(int entityId)
    {
        // The signal names a single cell, but one revealed cell uncovers the whole group. An
        // entity that is gone or has no group is ignored.
        if (Level.World.GetEntity(entityId) is { } cell && cell.TryGetComponent<GroupComponent>(out var group) && group.GroupId == GroupId)
            Reveal().Forget();
    }

    private async Task Reveal()
    {
        if (_cover is not { } cover)
            return;
        // Cleared before the wait, so a reveal of another cell or the unlock animation finds no
        // lid and does not play it twice. The block gets its colour back now because it comes into
        // sight as the lid rises.
        _cover = null;
        _block.Material = _material;
        await cover.Get<IVedevIvuveCellBlockerView>()!.PlayDestroyAnimation();
        if (!cover.Exists())
            return;
        cover.Destroy();
        _number.Active = true;
    }

    private void OnBulletHit(VedevIvuveBulletHitPayload hit)
    {
        if (hit.GroupId != GroupId)
            return;
        ShowHealth(hit.RemainingHealth);
        // A bump still running is not started again by quick hits, and the hit that brings the
        // health to zero gives none, as the unlock animation scales the same Body.
        if (hit.RemainingHealth > 0 && _shake is not { IsActive: true })
            _shake = Body.Bump(0.05f);
    }

    private void ShowHealth(int health) => _number.Get<TextRenderer>()!.Text = health.ToString();
}
