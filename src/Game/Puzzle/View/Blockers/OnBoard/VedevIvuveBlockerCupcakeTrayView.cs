using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Signals;
using Oravine.Game.Puzzle.View.Board;
using Oravine.Game.Puzzle.View.Toys;

namespace Oravine.Game.Puzzle.View.Blockers.OnBoard;

/// <summary>A tray of cupcakes. Each shooter that is done takes one of its colour; the empty tray goes.</summary>
public sealed class VedevIvuveBlockerCupcakeTrayView : VedevIvuveAreaBlockerViewBase, IBoardActivationHandler
{
    private const float Rim = 0.22f;
    private const float CupcakeLeavesSeconds = 0.36f;

    private readonly Subscriptions _subscriptions = new();
    private readonly List<SceneObject> _cupcakes = [];
    private List<CupcakeUnit> _units = [];

    [Template("Puzzle/CupcakeTrayBlockerView")]
    public static SceneObject BuildView() => new("Cupcake tray") { new VedevIvuveBlockerCupcakeTrayView() };

    /// <summary>The cupcakes come onto their tray one after the other.</summary>
    public void OnBoardActivated()
    {
        var delay = Level.Configuration.CupcakeTrayBlockerConfiguration.CupcakeAppearDelay;
        for (var i = 0; i < _cupcakes.Count; i++)
        {
            if (!_cupcakes[i].Active && !_units[i].IsRemoved)
                Appear(_cupcakes[i], i * delay);
        }
    }

    protected override void Build()
    {
        Body.Add(new SceneObject("Tray")
        {
            Position = new(0, BlockHeight - 0.1f, 0),
            Content =
            [
                new MeshRenderer(Meshes.Dish(new(Area.Width - 0.04f, 0.5f, Area.Height - 0.04f), 0.4f, 0.09f, Rim, 0.2f), ToyMaterials.Of(Palette.Cream)),
            ],
        });
        AddCupcakes(_units = UnitsOnTray());
        _subscriptions
            .On(SignalBus.Get<VedevIvuveCupcakeUnitRemovedSignal>(), GroupId, OnCupcakeRemoved)
            .On(SignalBus.Get<VedevIvuveCupcakeTrayDestroyedSignal>(), GroupId, OnTrayDestroyed);
        // Lessons come before the board is activated, and one of them is about the cupcakes.
        _subscriptions.On(SignalBus.Get<VedevIvuveLevelTutorialStartedSignal>(), OnBoardActivated);
    }

    protected override Tween PlayUnlockAnimation() => BreakInto(ToyMaterials.Of(Palette.Cream));

    protected override void OnCleanup()
    {
        _subscriptions.Clear();
        _cupcakes.Clear();
        _units = [];
    }

    private List<CupcakeUnit> UnitsOnTray()
    {
        foreach (var cell in Level.World.GetEntitiesInGroup(GroupId)!)
        {
            if (cell.TryGetComponent<CupcakeTrayComponent>(out var tray))
                return tray.Units;
        }

        return [];
    }

    private void AddCupcakes(List<CupcakeUnit> units)
    {
        if (units.Count == 0)
        {
            Level.Container.Resolve<ILogger>().Error("CupcakeTrayBlocker: CupcakeTray data is null or empty", "VedevIvuve");
            return;
        }

        // The cupcakes may hang over half of the rim.
        var (width, height) = (Area.Width - Rim, Area.Height - Rim);
        var columns = Enumerable.Range(1, units.Count).MaxBy(columns => SizeIn(columns));
        var rows = RowsOf(columns);
        var size = SizeIn(columns);
        for (var i = 0; i < units.Count; i++)
        {
            var row = i / columns;
            // The last row may be shorter; it stands in the middle.
            var inRow = Math.Min(columns, units.Count - row * columns);
            var cupcake = new SceneObject("Cupcake")
            {
                Active = Level.IsInPlay && !units[i].IsRemoved,
                Position = new((i % columns - (inRow - 1) / 2f) * width / columns, BlockHeight + 0.1f, ((rows - 1) / 2f - row) * height / rows),
                Scale = new(size * CupcakeScale()),
                Content = [Paint(units[i].ColorIndex)],
            };
            _cupcakes.Add(cupcake);
            Body.Add(cupcake);
        }

        int RowsOf(int columns) => (units.Count + columns - 1) / columns;

        float SizeIn(int columns) => MathF.Min(width / columns, height / RowsOf(columns));
    }

    /// <summary>Cupcakes fill a large tray better than a small one.</summary>
    private float CupcakeScale()
    {
        var settings = Level.Configuration.CupcakeTrayBlockerConfiguration;
        var range = settings.MaxReferenceCupcakeSize - settings.MinReferenceCupcakeSize;
        var part = range == 0 ? 0 : Math.Clamp((MathF.Max(Area.Width, Area.Height) - settings.MinReferenceCupcakeSize) / range, 0, 1);
        return settings.CupcakesScale * (settings.MinScaleValue + part * (settings.MaxScaleValue - settings.MinScaleValue));
    }

    private MeshRenderer Paint(int colorIndex)
    {
        var tones = Level.Configuration.GetToneMapColors(Level.ColorIdOf(colorIndex));
        var cupcake = BoardToys.Cupcake.Show();
        cupcake.SetMaterial(0, ToyMaterials.Of(tones.ParticlesColor));
        cupcake.SetMaterial(1, ToyMaterials.Of(tones.Color1));
        return cupcake;
    }

    private static void Appear(SceneObject cupcake, float delay)
    {
        var size = cupcake.Scale;
        cupcake.Scale = default;
        cupcake.Active = true;
        cupcake.ScaleTo(size, 0.35f).Delay(delay).Ease(Ease.OutBack);
    }

    private void OnCupcakeRemoved(VedevIvuveCupcakeRemovedPayload removed)
    {
        var cupcake = _cupcakes[removed.UnitIndex];
        Tweens.Kill(cupcake, complete: true);
        cupcake.Active = true;
        Breaking.Sound("boxDamageCrate", 0.8f);
        new Sequence()
            .Append(cupcake.MoveTo(cupcake.Position + new Vector3(0, 2.5f, 0), 0.3f).Ease(Ease.OutQuad))
            .Join(cupcake.ScaleTo(cupcake.Scale * 1.25f, 0.18f).Ease(Ease.OutQuad))
            .Insert(0.16f, cupcake.ScaleTo(0, 0.2f).Ease(Ease.InBack))
            .Of(cupcake);
    }

    private void OnTrayDestroyed() => BreakWhenEmpty().Forget();

    // The last cupcake leaves like all others.
    private async Task BreakWhenEmpty()
    {
        await Level.Animations.Delay(CupcakeLeavesSeconds, CleanupToken);
        await PlayDestroyAnimation();
    }
}
