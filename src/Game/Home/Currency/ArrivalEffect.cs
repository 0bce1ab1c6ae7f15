/*
 * Plays the sound, bounce and sparks when something reaches a pill. The constructor hangs a
 * particle system on the pill's icon, and Play sets it off. For swarms, sparks and vibration are
 * held to a minimum gap, while sound and bounce come with every call.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Foundation.Sounds;

namespace Oravine.Game.Home.Currency;

/// <summary>Greets what flies into a pill: the pill bounces, and its icon sends out sparks.</summary>
internal sealed class ArrivalEffect
{
    private const float Larger = 1.1f;
    private const float GrowSeconds = 0.07f;
    private const float ShrinkSeconds = 0.08f;
    private const int Sparks = 10;

    private readonly Pill _pill;
    private readonly bool _comesInSwarms;
    private readonly ParticleSystem _sparks;
    private Sequence? _bounce;
    /// <summary>
    /// The lowest value makes the gap before the first arrival huge, so that one always sparks.
    /// </summary>
    private double _lastSparks = double.MinValue;

    /// <param name="comesInSwarms">However many arrive, sparks come only so often.</param>
    public ArrivalEffect(Pill pill, Color color, bool comesInSwarms = false)
    {
        (_pill, _comesInSwarms) = (pill, comesInSwarms);
        _sparks = new()
        {
            PlaysOnEnable = false, Duration = 0.9f, Bursts = [new(0, Sparks)], Shape = new CircleShape(40, 30), Life = (0.35f, 0.6f),
            StartSpeed = (160, 320), Drag = 3, StartSize = (16, 30), StartColor = color, SizeOverLife = Curve.Linear(0, 1, 1, 0),
        };
        pill.Icon.Add(new ParticleElement(_sparks, "Sparks"));
    }

    /// <summary>Each arrival is heard and bounces.</summary>
    public void Play()
    {
        SoundManager.Instance?.PlaySoundFx(SoundFxType.CoinArrived);
        // Brings a bounce that is still running to its end, so the new one starts from normal size
        // and quick arrivals do not add up.
        _bounce?.Complete();
        _bounce = new Sequence().Append(_pill.ScaleTo(Larger, GrowSeconds)).Append(_pill.ScaleTo(1, ShrinkSeconds));

        var now = Stage.Clock.Time;
        // The gap is 0.9 / 3 = 0.3 seconds. Arrivals at 0, 0.1, 0.25 and 0.35 seconds spark at 0
        // and 0.35; those between return here and leave _lastSparks as it was.
        if (_comesInSwarms && now - _lastSparks <= _sparks.Duration / 3)
            return;
        _lastSparks = now;
        _sparks.Stop();
        _sparks.Play();
        ServiceLocator.Get<IVibrationManager>()?.VibrateLight();
    }
}
