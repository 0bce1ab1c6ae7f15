using Oravine.Game.Base.Common;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Signals;
using Oravine.Game.Puzzle.View.Toys;

namespace Oravine.Game.Puzzle.View.Blockers.OnBoard;

/// <summary>A pencil across some cells. Every hit pushes it further into its sharpener, so its length is the health left.</summary>
public sealed class VedevIvuveBlockerGateView : VedevIvuveAreaBlockerViewBase, IUpdate
{
    private const float MoveSeconds = 0.25f;
    private const float FullTurn = 360;

    // Of a pencil two cells thick: where its shaft begins before the sharpener, and what is left of it at the end.
    private const float ShaftStart = 1.05f;
    private const float ShortestShaft = 0.1f;

    private readonly Subscriptions _subscriptions = new();
    private SceneObject _pencil = null!;
    private SceneObject _shaft = null!;
    private SceneObject _rubber = null!;
    private ParticleSystem _shavings = null!;
    private float _longestShaft;
    private SceneObject _healthText = null!;
    private int _initialHealth;
    private int _currentHealth;
    private float _part;

    /// <summary>For those who build levels: lets every gate say how many hits it still takes.</summary>
    public static bool ShowHealthText { get; set; }

    [Template("Puzzle/GateBlockerView")]
    public static SceneObject BuildView() => new("Gate") { new VedevIvuveBlockerGateView() };

    public void Update()
    {
        if (IsReturnedToPool)
            return;
        _healthText.Active = ShowHealthText;
        if (ShowHealthText)
            _healthText.Get<TextRenderer>()!.Text = _currentHealth.ToString();
    }

    protected override void Build()
    {
        var line = GroupLine.Of(AtStart.Cells, Area);
        var scale = line.Width / 2f;
        var color = GroupMaterial;
        _longestShaft = MathF.Max(line.Length / scale - 1 - ShaftStart - 0.8f, ShortestShaft);
        _currentHealth = VedevIvuveWorldUtilities.GetGroupHealth(Level.World, GroupId);
        _initialHealth = Math.Max(1, AtStart.Health);

        Body.Add(new SceneObject("Groove") { new MeshRenderer(Meshes.Plate(new(Area.Width, 0.05f, Area.Height), 0.1f, 0), ToyMaterials.Dark) });
        var sharpener = BoardToys.Sharpener.Show();
        sharpener.SetMaterial(1, color);
        _shaft = new("Shaft") { Painted(BoardToys.PencilShaft, color) };
        _rubber = new("Rubber") { BoardToys.PencilRubber.Show() };
        // It turns around its own middle.
        _pencil = new("Pencil")
        {
            Position = new(0, 0.7f, ShaftStart),
            Content = [new SceneObject("Axis") { Position = new(0, -0.7f, 0), Content = [new SceneObject("Tip") { BoardToys.PencilTip.Show() }, _shaft, _rubber] }],
        };
        _shavings = new()
        {
            Shape = new ConeShape(50), Life = (0.35f, 0.6f), StartSpeed = (3f, 6f), StartSize = (0.25f, 0.45f), Gravity = new(0, -14, 0),
            StartColor = new Gradient((0, color.Color), (1, Palette.Cream)),
        };
        var crumbs = Breaking.Crumbs(_shavings);
        crumbs.Position = new(0, 1.4f, 0.6f);
        Body.Add(new SceneObject("Line")
        {
            Rotation = Rotations.FromEuler(0, line.Turn, 0),
            Scale = new(scale, 1, scale),
            Content =
            [
                new SceneObject("Base") { Position = new(0, 0, 1 - line.Length / 2f / scale), Content = [new SceneObject("Sharpener") { sharpener }, _pencil, crumbs] },
            ],
        });
        _healthText = ToyKit.AreaNumber(Area.Width, Area.Height);
        (_healthText.Position, _healthText.Active) = (new(0, 1.9f, 0), false);
        Body.Add(_healthText);
        Show(HealthPart);
        _subscriptions.On(SignalBus.Get<VedevIvuveBulletHitSignal>(), OnBulletHit);
    }

    protected override void OnCleanup() => _subscriptions.Clear();

    protected override Tween PlayUnlockAnimation()
    {
        Breaking.Sound("boxRemoval");
        MoveTo(0);
        return Body.ScaleTo(0, 0.3f).Delay(MoveSeconds).Ease(Ease.InBack);
    }

    private static MeshRenderer Painted(Toy toy, Material color)
    {
        var body = toy.Show();
        body.SetMaterial(0, color);
        return body;
    }

    private void OnBulletHit(VedevIvuveBulletHitPayload hit)
    {
        if (IsReturnedToPool || !AtStart.Cells.Contains(new(hit.Target.X, hit.Target.Y)))
            return;
        _currentHealth = hit.RemainingHealth == 0 ? 0 : VedevIvuveWorldUtilities.GetGroupHealth(Level.World, GroupId);
        _shavings.Emit(5);
        MoveTo(_currentHealth / (float)_initialHealth);
    }

    private void MoveTo(float part)
    {
        Tweens.Kill(_pencil);
        Tween.To(_part, part, MoveSeconds, Show).Ease(Ease.OutQuad).Of(_pencil);
    }

    /// <summary>Shows so much of the pencil, from 0 to 1. It turns as it goes in.</summary>
    private void Show(float part)
    {
        _part = part;
        var length = ShortestShaft + (_longestShaft - ShortestShaft) * part;
        _shaft.Scale = new(1, 1, length);
        _rubber.Position = new(0, 0, length);
        _pencil.Rotation = Rotations.FromEuler(0, 0, FullTurn * (1 - part));
    }
}
