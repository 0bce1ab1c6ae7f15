using System.Globalization;
using Oravine.Game.Puzzle.View.Toys;

namespace Oravine.Game.Puzzle.View.Queue;

/// <summary>The body of a shooter: its colours, its number, and the small movements that it makes in place.</summary>
public sealed class ShooterToy : Component, IUpdate
{
    private const int FaceSlot = 0;
    private const int ColorSlot = 1;
    private const int OutlineSlot = 2;
    private const float RecoilWay = 0.16f;
    private const float RecoilSeconds = 0.09f;
    private const float BlinkSeconds = 0.13f;

    private static int _made;

    private readonly MeshRenderer _mesh = new(ToyMeshes.Shooter, ToyMaterials.FaceAsleep, ToyMaterials.Paper, null!);
    private readonly SceneObject _number = ToyKit.Number("");
    private readonly TextRenderer _text;
    private readonly SceneObject _body;
    // Toys that blink together would look like machines.
    private readonly float _blinksEvery = 2.7f + 0.43f * (_made++ % 9);
    private float _recoil;
    private bool _isAwake;
    private bool _isBlinking;

    public ShooterToy()
    {
        _text = _number.Get<TextRenderer>()!;
        _body = new("Body") { _mesh, _number };
    }

    /// <summary>The part that moves; it stands on the ground of this component's object.</summary>
    public SceneObject Body => _body;

    /// <summary>Awake ones look where they will go; the others wait with closed eyes.</summary>
    public bool IsAwake
    {
        get => _isAwake;
        set
        {
            (_isAwake, _isBlinking) = (value, false);
            ShowEyes();
        }
    }

    /// <summary>Whether its barrel is flipped in: one that waits and doesn't shoot needs none.</summary>
    public bool IsFlipped { set => _mesh.Mesh = value ? ToyMeshes.FlippedShooter : ToyMeshes.Shooter; }

    public string Text { get => _text.Text.ToString(); set => _text.Text = value; }

    public Material? Outline { get => _mesh.Materials[OutlineSlot]; set => _mesh.SetMaterial(OutlineSlot, value); }

    public void Show(int bullets) => Text = bullets.ToString(CultureInfo.InvariantCulture);

    public void Paint(Material color) => _mesh.SetMaterial(ColorSlot, color);

    /// <summary>Keeps the number readable while the toy looks elsewhere.</summary>
    public void KeepNumberUpright(float turn) => ToyKit.KeepNumberUpright(_body, turn);

    /// <summary>The kick of a shot.</summary>
    public void Recoil() => _recoil = 1;

    /// <summary>A squeeze and back, as of something that lands.</summary>
    public void Squash(float much = 0.22f) => _body.PunchScale(new(much, -much, much), 0.35f, swings: 4);

    /// <summary>Says no.</summary>
    public Tween Shake() => Tween.To(0f, 1f, 0.38f, t =>
    {
        var swing = MathF.Sin(t * MathF.PI * 6) * (1 - t);
        _body.Position = new(0.13f * swing, 0, 0);
        _body.Rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, 0.28f * swing);
    }).Ease(Ease.Linear).Of(_body);

    /// <summary>Jumps up with a turn and shrinks to nothing.</summary>
    public Tween Vanish() => new Sequence()
        .Append(_body.MoveTo(new(0, 1.1f, 0), 0.34f).Ease(Ease.OutQuad))
        .Join(_body.TurnBy(new(0, 360, 0), 0.34f).Ease(Ease.InOutSine))
        .Insert(0.12f, _body.ScaleTo(0, 0.22f).Ease(Ease.InBack))
        .Of(_body);

    /// <summary>Turns about to show what it hid.</summary>
    public void Flip(Action change) => new Sequence()
        .Append(_body.TurnBy(new(0, 180, 0), 0.14f).Ease(Ease.InQuad))
        .Callback(change)
        .Append(_body.TurnBy(new(0, 180, 0), 0.2f).Ease(Ease.OutBack))
        .OnKill(Settle).Of(_body);

    /// <summary>Back to how it stands by itself.</summary>
    public void Settle()
    {
        Tweens.Kill(_body);
        _recoil = 0;
        (_body.Position, _body.Rotation, _body.Scale) = (Vector3.Zero, Quaternion.Identity, Vector3.One);
    }

    public void Update()
    {
        Blink();
        if (_recoil <= 0)
            return;
        _recoil = MathF.Max(0, _recoil - Stage.Clock.Delta / RecoilSeconds);
        _body.Position = new(0, 0, -RecoilWay * _recoil);
    }

    private void Blink()
    {
        var isBlinking = _isAwake && Stage.Clock.Time % _blinksEvery < BlinkSeconds;
        if (isBlinking == _isBlinking)
            return;
        _isBlinking = isBlinking;
        ShowEyes();
    }

    private void ShowEyes() => _mesh.SetMaterial(FaceSlot, _isAwake && !_isBlinking ? ToyMaterials.Face : ToyMaterials.FaceAsleep);
}
