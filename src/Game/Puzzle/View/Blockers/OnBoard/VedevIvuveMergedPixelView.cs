using Oravine.Game.Base.Common;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Signals;
using Oravine.Game.Puzzle.View.Board;
using Oravine.Game.Puzzle.View.Toys;

namespace Oravine.Game.Puzzle.View.Blockers.OnBoard;

/// <summary>One big block over several cells, with the hits that it still takes.</summary>
public sealed class VedevIvuveMergedPixelView : VedevIvuveAreaBlockerViewBase
{
    private readonly Subscriptions _subscriptions = new();
    private SceneObject _number = null!;
    private SceneObject? _cover;
    private Tween? _shake;

    [Template("Puzzle/MergedPixelBlockerView")]
    public static SceneObject BuildView() => new("Merged block") { new VedevIvuveMergedPixelView() };

    /// <summary>A block like those of single cells.</summary>
    public static Mesh Block(int width, int height) =>
        Meshes.RoundedBox(new(width - 0.04f, 0.7f, height - 0.04f), 0.18f, steps: 2, withBottom: false);

    protected override void Build()
    {
        _number = ToyKit.AreaNumber(Area.Width, Area.Height);
        _number.Position = new(0, BlockHeight + 0.35f, -0.1f);
        Body.Content = [new MeshRenderer(Block(Area.Width, Area.Height), GroupMaterial), _number];
        ShowHealth(VedevIvuveWorldUtilities.GetGroupHealth(Level.World, GroupId));
        _subscriptions.On(SignalBus.Get<VedevIvuveBulletHitSignal>(), OnBulletHit);
        if (Level.World.GetEntitiesInGroup(GroupId)!.Exists(static cell => cell.HasComponent<HiddenPixelComponent>()))
            Cover();
    }

    protected override void OnCleanup()
    {
        _subscriptions.Clear();
        _cover = null;
    }

    protected override Tween PlayUnlockAnimation()
    {
        var pop = new Sequence();
        if (_cover != null)
        {
            Reveal().Forget();
            pop.Interval(VedevIvuveHiddenPixelBlockerView.RevealSeconds);
        }

        return pop
            .Callback(() => Grid.Bursts.Pop(Owner.WorldPosition, GroupColor, Grid.CalculatedCellSize * Math.Min(Area.Width, Area.Height)))
            .Append(Body.ScaleTo(1.12f, 0.08f).Ease(Ease.OutQuad))
            .Append(Body.ScaleTo(0, 0.17f).Ease(Ease.InQuad))
            .Of(Body);
    }

    private Color GroupColor => Body.Get<MeshRenderer>()!.Material!.Color;

    private void Cover()
    {
        _number.Active = false;
        _cover = Templates.Create("Puzzle/HiddenPixel");
        _cover.Get<IVedevIvuveCellBlockerView>()!.Initialize(Area.Width, Area.Height, Grid.CalculatedCellSize);
        _cover.Scale = new(1.01f);
        Body.Add(_cover);
        _subscriptions.On(SignalBus.Get<VedevIvuveHiddenPixelRevealedSignal>(), OnHiddenPixelRevealed);
    }

    private void OnHiddenPixelRevealed(int entityId)
    {
        if (Level.World.GetEntity(entityId) is { } cell && cell.TryGetComponent<GroupComponent>(out var group) && group.GroupId == GroupId)
            Reveal().Forget();
    }

    private async Task Reveal()
    {
        if (_cover is not { } cover)
            return;
        _cover = null;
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
        if (hit.RemainingHealth > 0 && _shake is not { IsActive: true })
            _shake = Body.Bump(0.05f);
    }

    private void ShowHealth(int health) => _number.Get<TextRenderer>()!.Text = health.ToString();
}
