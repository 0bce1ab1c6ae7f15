using Oravine.Game.Puzzle.View.Toys;

namespace Oravine.Game.Puzzle.View.Blockers.OnBoard;

/// <summary>Chains across some cells, held by a lock in the colour of the key that opens it.</summary>
public class VedevIvuveBlockerChainView : VedevIvuveAreaBlockerViewBase
{
    private const float LinkDistance = 0.86f;

    private static readonly Material Shade = new("Chained", Palette.Deep.WithAlpha(0.4f), Shading.Flat) { IsTransparent = true };

    /// <summary>Where a key goes, in the world.</summary>
    public virtual Vector3 KeyTarget => Owner.ToWorld(new(0, 1.4f, 0));

    [Template("Puzzle/ChainBlockerView")]
    public static SceneObject BuildView() => new("Chain") { new VedevIvuveBlockerChainView() };

    protected override void Build()
    {
        var narrow = Math.Min(Area.Width, Area.Height);
        var link = Math.Clamp(narrow * 0.26f, 0.55f, 1.1f);
        var corner = new Vector3(Area.Width / 2f - link * 0.6f, 0, Area.Height / 2f - link * 0.6f);
        Body.Add(new SceneObject("Shade")
        {
            Position = new(0, BlockHeight, 0),
            Content = [new MeshRenderer(Meshes.Plate(new(Area.Width - 0.04f, 0.06f, Area.Height - 0.04f), 0.16f, 0.04f), Shade)],
        });
        if (narrow == 1)
        {
            // There is no room for a cross.
            corner = Area.Width > Area.Height ? corner with { Z = 0 } : corner with { X = 0 };
            AddChain(-corner, corner, link * 1.3f);
        }
        else
        {
            AddChain(-corner, corner, link);
            AddChain(corner with { X = -corner.X }, corner with { Z = -corner.Z }, link);
        }

        var padlock = new SceneObject("Lock")
        {
            Position = new(0, BlockHeight + 0.2f * link, 0), Rotation = Rotations.FromEuler(0, -4, 0), Scale = new(Math.Clamp(narrow * 0.62f, 1, 2.4f)),
            Content = [Lock()],
        };
        Body.Add(padlock);
        padlock.TurnBy(new(0, 8, 0), 1.4f).Ease(Ease.InOutSine).Loops(-1, LoopKind.Yoyo);
    }

    protected override Tween PlayUnlockAnimation()
    {
        Body.Find("Shade")?.Destroy();
        if (Body.Find("Lock") is { } padlock)
            Tweens.Kill(padlock);
        return base.PlayUnlockAnimation();
    }

    private MeshRenderer Lock()
    {
        var padlock = QueueToys.Padlock.ShowOutlined();
        padlock.SetMaterial(0, GroupMaterial);
        return padlock;
    }

    private void AddChain(Vector3 from, Vector3 to, float size)
    {
        var way = to - from;
        var links = Math.Max(1, (int)MathF.Round(way.Length() / (LinkDistance * size)));
        var turn = MathF.Atan2(-way.Z, way.X) * 180 / MathF.PI;
        for (var i = 0; i <= links; i++)
        {
            Body.Add(new SceneObject("Link")
            {
                Position = Vector3.Lerp(from, to, i / (float)links) + new Vector3(0, BlockHeight, 0),
                Rotation = Rotations.FromEuler(0, turn, 0) * Rotations.FromEuler(i % 2 * 55, 0, 0),
                Scale = new(size),
                Content = [BoardToys.Link.ShowOutlined()],
            });
        }
    }
}
