/*
 * Covers a rectangle of cells with a glass plate in a frame of four bars, and a number for the
 * progress still missing. Build finds the unlock condition whose id is the group's and listens to
 * its progress; each change rewrites the number and bumps the body. OnCleanup ends the listening
 * before the base class destroys the body that the handler works on.
 */
using Oravine.Game.Puzzle.Model.Layout;
using Oravine.Game.Puzzle.View.Toys;

namespace Oravine.Game.Puzzle.View.Blockers.OnBoard;

/// <summary>A glass lid over some cells that says how much is missing until it opens.</summary>
public sealed class VedevIvuveBlockedAreaView : VedevIvuveAreaBlockerViewBase
{
    private static readonly Material Glass = new("Glass", Palette.Lilac.WithAlpha(0.72f)) { IsTransparent = true };

    private UnlockConditionData? _unlockCondition;
    private SceneObject _number = null!;

    [Template("Puzzle/BlockedAreaBlockerView")]
    public static SceneObject BuildView() => new("Blocked area") { new VedevIvuveBlockedAreaView() };

    protected override void Build()
    {
        var (width, height) = (Area.Width, Area.Height);
        // A lid one cell wide gets a thinner frame, so that some glass stays visible between the
        // bars.
        var rim = Math.Min(width, height) > 1 ? 0.34f : 0.2f;
        Body.Add(new SceneObject("Glass")
        {
            Position = new(0, BlockHeight - 0.05f, 0),
            Content = [new MeshRenderer(Meshes.Plate(new(width - 0.1f, 0.3f, height - 0.1f), 0.25f, 0.1f), Glass)],
        });
        // Each bar is moved in by half its rim, so the frame ends flush with the area: at height 3
        // and rim 0.34 the middle lies at 1.33 and the outer edge at 1.33 + 0.17 = 1.5.
        AddBar(width, rim, 0, (height - rim) / 2);
        AddBar(width, rim, 0, (rim - height) / 2);
        AddBar(rim, height, (width - rim) / 2, 0);
        AddBar(rim, height, (rim - width) / 2, 0);

        _number = ToyKit.AreaNumber(width, height, rim);
        _number.Position = new(0, BlockHeight + 0.45f, -0.08f);
        Body.Add(_number);
        _unlockCondition = Level.Layout.UnlockConditions.Find(condition => condition.Id == GroupId);
        if (_unlockCondition != null)
            _unlockCondition.Progress.OnValueChanged += OnUnlockProgress;
        ShowMissing();
    }

    /// <summary>
    /// The plate and the bars are as long as the area, so small pieces in their two materials fly
    /// instead.
    /// </summary>
    protected override Tween PlayUnlockAnimation() => BreakInto(Glass, ToyMaterials.Of(Palette.Violet));

    protected override void OnCleanup()
    {
        // The condition belongs to the level's layout, not to this view, and would go on calling
        // it if the handler stayed.
        if (_unlockCondition != null)
            _unlockCondition.Progress.OnValueChanged -= OnUnlockProgress;
        _unlockCondition = null;
    }

    private void AddBar(float width, float height, float x, float z) => Body.Add(new SceneObject("Bar")
    {
        Position = new(x, BlockHeight - 0.1f, z),
        Content = [new MeshRenderer(Meshes.RoundedBox(new(width, 0.5f, height), 0.17f, withBottom: false), ToyMaterials.Of(Palette.Violet))],
    });

    private void OnUnlockProgress(int progress)
    {
        ShowMissing();
        Breaking.Sound("boxDamageChains");
        Body.Bump(0.06f);
    }

    private void ShowMissing()
    {
        // Without a condition nothing counts as missing, and the number is hidden, as it is once
        // the goal is reached.
        var missing = _unlockCondition is { } condition ? condition.Goal - condition.Progress.Value : 0;
        _number.Active = missing > 0;
        _number.Get<TextRenderer>()!.Text = missing.ToString();
    }
}
