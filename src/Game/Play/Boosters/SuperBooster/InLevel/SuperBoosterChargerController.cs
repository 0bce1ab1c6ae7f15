using Oravine.Game.Base.Foundation.Sounds;

namespace Oravine.Game.Play.Boosters.SuperBooster.InLevel;

/// <summary>How the charger moves: its fill from 0 to 1, angles in degrees, times in seconds.</summary>
public sealed record SuperBoosterChargerAnimationSo
{
    public static readonly SuperBoosterChargerAnimationSo Shipped = new();

    public float ChargerMinFillAmount { get; init; }

    public float ChargerMaxFillAmount { get; init; } = 1;

    public float FireParticleMinRotation { get; init; }

    public float FireParticleMaxRotation { get; init; } = -360;

    public float StartAlpha { get; init; } = 0.9f;

    public float EndAlpha { get; init; }

    public float FadeDuration { get; init; } = 0.5f;

    public float FillDuration { get; init; } = 0.35f;

    public float MinPitchValueForChargerIncreaseSound { get; init; } = 1;

    public float MaxPitchValueForChargerIncreaseSound { get; init; } = 1.6f;

    public Ease ChargerEase { get; init; } = Ease.Linear;

    /// <summary>How far the spark stands from its usual place, by its angle.</summary>
    public Curve FireParticleXOffset { get; init; } = Curve.Linear(-360, 0, 0, 0);

    public Curve AlphaCurveForGlow { get; init; } = Curve.Linear();
}

/// <summary>A ring that fills in steps around the booster, with a spark at its end. Without any steps it stays hidden.</summary>
public sealed class SuperBoosterChargerController : Element
{
    private const float Radius = 66;
    private const float FullTurn = 360;

    private readonly SuperBoosterChargerAnimationSo _settings = SuperBoosterChargerAnimationSo.Shipped;
    private readonly Picture _charger = new("super-booster/charger", "Charge")
    {
        Inset = default, Mode = PictureMode.Filled, FillMethod = FillMethod.Radial360, FillOrigin = 2,
    };

    private readonly Slot _fireParticleParent = new("Spark turn");
    private readonly Slot _fireParticleChild = new("Spark place");
    private readonly Picture _glowObject = new("icons/sparkle", "Charge glow") { Size = new(70), Alpha = 0 };
    private float _chargerCurrentFillAmount;
    private float _fireObjectCurrentRotation;
    private float _currentPitchValueForChargerIncreaseSound = 1;
    private int _pointsToActivate;

    public SuperBoosterChargerController() : base("Charger")
    {
        (Size, Active) = (new(2 * Radius + 22), false);
        _fireParticleChild.Add(new Picture("icons/fireball", "Spark") { Size = new(40), Offset = new(0, Radius) });
        _fireParticleParent.Content = [_fireParticleChild, _glowObject];
        Content = [_charger, _fireParticleParent];
    }

    private float NextFill => _chargerCurrentFillAmount + (_settings.ChargerMaxFillAmount - _settings.ChargerMinFillAmount) / _pointsToActivate;

    public void Initialize(int pointsToActivate)
    {
        _pointsToActivate = pointsToActivate;
        Active = pointsToActivate > 0;
        Reset();
    }

    public float CalculateTargetRotation(float start, float min, float max) => start + (max - min) / _pointsToActivate;

    /// <summary>One step more, as a tween for the view's scenarios.</summary>
    public Tween IncreaseCharger()
    {
        var step = new Sequence().Of(this);
        if (_pointsToActivate <= 0)
            return step;
        var (fill, turn) = Next();
        (_glowObject.Alpha, _glowObject.Offset) = (_settings.StartAlpha, new(0, Radius));
        return step
            .Insert(0, _charger.FillTo(fill, _settings.FillDuration).Ease(_settings.ChargerEase))
            .Insert(0, _fireParticleChild.SlideTo(new(_settings.FireParticleXOffset.Evaluate(turn), 0), _settings.FillDuration).Ease(Ease.Linear))
            .Insert(0, _fireParticleParent.TurnBy(new(0, 0, turn - _fireObjectCurrentRotation), _settings.FillDuration).Ease(_settings.ChargerEase))
            .Insert(0, _glowObject.FadeTo(_settings.EndAlpha, _settings.FadeDuration).Ease(_settings.AlphaCurveForGlow))
            .Callback(() => Show(fill, turn));
    }

    public Task IncreaseChargerAsync() => IncreaseCharger().Finished();

    public Task IncreaseChargerInstantAsync()
    {
        if (_pointsToActivate > 0)
        {
            var (fill, turn) = Next();
            Show(fill, turn);
        }

        return Task.CompletedTask;
    }

    public void Reset()
    {
        Show(_settings.ChargerMinFillAmount, _settings.FireParticleMinRotation);
        _fireParticleChild.Offset = default;
        _currentPitchValueForChargerIncreaseSound = 1;
    }

    /// <summary>Each step sounds a little higher.</summary>
    public void PlayChargerIncreasedSound()
    {
        if (_pointsToActivate <= 0)
            return;
        _currentPitchValueForChargerIncreaseSound +=
            (_settings.MaxPitchValueForChargerIncreaseSound - _settings.MinPitchValueForChargerIncreaseSound) / _pointsToActivate;
        SoundManager.Instance?.PlaySoundFxWithPitch(SoundFxType.SuperBoosterChargerIncrease, _currentPitchValueForChargerIncreaseSound);
    }

    private (float Fill, float Turn) Next() =>
        (NextFill, CalculateTargetRotation(_fireObjectCurrentRotation, _settings.FireParticleMinRotation, _settings.FireParticleMaxRotation));

    private void Show(float fill, float turn)
    {
        (_chargerCurrentFillAmount, _charger.FillAmount) = (fill, fill);
        (_fireObjectCurrentRotation, _fireParticleParent.EulerAngles) = (turn, new(0, 0, turn % FullTurn));
        _fireParticleChild.Offset = new(_settings.FireParticleXOffset.Evaluate(turn), 0);
    }
}
