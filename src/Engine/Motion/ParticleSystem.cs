using Oravine.Engine.Input;
using Oravine.Engine.Graphics;

namespace Oravine.Engine.Motion;

/// <summary>One live particle, as it is to be drawn.</summary>
public struct Particle
{
    /// <summary>Relative to the system's object, or in the world: see <see cref="ParticleSystem.IsLocal"/>.</summary>
    public Vector3 Position;

    public Vector3 Velocity;

    /// <summary>Degrees in the plane of the screen.</summary>
    public float Turn;

    public float TurnSpeed;
    public float Age;
    public float Life;
    public float Size;
    public Color Color;

    /// <summary>Where it was sent from, counted as its position is.</summary>
    public Vector3 Origin;

    internal float StartSize;
    internal Color StartColor;
}

/// <summary>The least and the most of a value that is drawn by lot for each particle.</summary>
public readonly record struct Spread(float Least, float Most)
{
    public static implicit operator Spread(float value) => new(value, value);

    public static implicit operator Spread((float Least, float Most) values) => new(values.Least, values.Most);

    internal float Pick(Random random) => Least + (Most - Least) * random.NextSingle();
}

/// <summary>So many particles at one moment of the cycle.</summary>
public readonly record struct Burst(float Time, int Count);

/// <summary>
/// Sends out small things that live for a while. It needs nothing but the clock; whoever draws reads
/// <see cref="Particles"/>.
/// </summary>
public sealed class ParticleSystem : MovingComponent
{
    // A source of its own: what is only seen must not change what the rules draw by lot.
    private static readonly Random Chance = new(1);

    private Particle[] _particles = [];
    private int _count;
    private float _time;
    private float _due;

    /// <summary>Seconds of one cycle of sending.</summary>
    public float Duration { get; set; } = 1f;

    public bool Loops { get; set; }

    public bool PlaysOnEnable { get; set; } = true;

    /// <summary>How fast its time runs.</summary>
    public float Speed { get; set; } = 1f;

    public int Maximum { get; set; } = 200;

    /// <summary>Particles move along with the object; else they stay in the world once sent.</summary>
    public bool IsLocal { get; set; } = true;

    /// <summary>Particles per second.</summary>
    public float Rate { get; set; }

    public IReadOnlyList<Burst> Bursts { get; set; } = [];

    public EmitterShape Shape { get; set; } = EmitterShape.Point;

    public Spread Life { get; set; } = 1f;

    public Spread StartSpeed { get; set; } = 1f;

    public Spread StartSize { get; set; } = 1f;

    public Spread StartTurn { get; set; } = 0f;

    /// <summary>Degrees per second.</summary>
    public Spread TurnSpeed { get; set; } = 0f;

    /// <summary>Each particle takes one colour of this range.</summary>
    public Gradient StartColor { get; set; } = Color.White;

    /// <summary>Multiplied with the start colour through a particle's life.</summary>
    public Gradient? ColorOverLife { get; set; }

    /// <summary>Multiplied with the start size through a particle's life.</summary>
    public Curve? SizeOverLife { get; set; }

    /// <summary>Units per second squared.</summary>
    public Vector3 Gravity { get; set; }

    /// <summary>How much of its speed the air takes from a particle, per second.</summary>
    public float Drag { get; set; }

    /// <summary>Particles end where they come into <see cref="Trigger"/>.</summary>
    public bool HasTrigger { get; set; }

    public HitShape? Trigger { get; set; }

    public bool IsPlaying { get; private set; }

    public bool IsPaused { get; private set; }

    public ReadOnlySpan<Particle> Particles => Living;

    /// <summary>The same, for those who lead particles a way of their own.</summary>
    public Span<Particle> Living => _particles.AsSpan(0, _count);

    /// <summary>Still sends or has particles left, here or below.</summary>
    public bool IsAlive(bool withChildren = true) =>
        IsPlaying || IsPaused || _count > 0 || (withChildren && Below().Any(child => child.IsAlive(withChildren: false)));

    /// <summary>Begins, or goes on after a pause.</summary>
    public void Play(bool withChildren = true)
    {
        if (!IsPaused && !IsPlaying)
            (_time, _due) = (0f, 0f);
        (IsPlaying, IsPaused) = (true, false);
        if (withChildren)
            Below().ForEach(static child => child.Play(withChildren: false));
    }

    public void Pause(bool withChildren = true)
    {
        if (IsPlaying || _count > 0)
            (IsPlaying, IsPaused) = (false, true);
        if (withChildren)
            Below().ForEach(static child => child.Pause(withChildren: false));
    }

    /// <summary>Sends no more; what lives lives on, unless it is to be cleared.</summary>
    public void Stop(bool withChildren = true, bool clear = false)
    {
        (IsPlaying, IsPaused) = (false, false);
        if (clear)
            _count = 0;
        if (withChildren)
            Below().ForEach(child => child.Stop(withChildren: false, clear));
    }

    /// <summary>Sends so many at once.</summary>
    public void Emit(int count)
    {
        for (; count > 0 && _count < Maximum; count--)
            Send();
    }

    /// <summary>Sends one from a place of its own, given in the world.</summary>
    public void Emit(Vector3 position)
    {
        if (_count == Maximum)
            return;
        Send();
        ref var particle = ref _particles[_count - 1];
        particle.Position = particle.Origin = IsLocal ? Owner.ToLocal(position) : position;
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        if (PlaysOnEnable && !IsPaused)
            Play(withChildren: false);
    }

    protected override void OnDisable()
    {
        _count = 0;
        IsPlaying = false;
    }

    protected override void Advance(float seconds)
    {
        if (IsPaused || (!IsPlaying && _count == 0))
            return;

        seconds *= Speed;
        Move(seconds);
        if (IsPlaying)
            SendDue(seconds);
    }

    // Closes the gaps of the dead as it goes, and keeps the order: later particles are drawn over earlier ones.
    private void Move(float seconds)
    {
        var slowed = MathF.Exp(-Drag * seconds);
        var alive = 0;
        for (var i = 0; i < _count; i++)
        {
            ref var particle = ref _particles[i];
            particle.Age += seconds;
            if (particle.Age >= particle.Life)
                continue;

            particle.Velocity = particle.Velocity * slowed + Gravity * seconds;
            particle.Position += particle.Velocity * seconds;
            particle.Turn += particle.TurnSpeed * seconds;
            if (HasTrigger && Trigger is { IsLive: true } && Trigger.Contains(IsLocal ? Owner.ToWorld(particle.Position) : particle.Position))
                continue;
            Dress(ref particle);
            _particles[alive++] = particle;
        }

        _count = alive;
    }

    private void SendDue(float seconds)
    {
        var from = _time;
        _time += seconds;
        var isOver = _time >= Duration;
        SendBursts(from, isOver ? float.PositiveInfinity : _time);
        _due += Rate * seconds;
        Emit((int)_due);
        _due -= (int)_due;
        if (!isOver)
            return;
        IsPlaying = Loops;
        _time = Loops && Duration > 0f ? _time % Duration : 0f;
        // The frame reaches into the next cycle, which may begin with a burst.
        SendBursts(0f, _time);
    }

    private void SendBursts(float from, float to)
    {
        for (var i = 0; i < Bursts.Count; i++)
        {
            if (Bursts[i].Time >= from && Bursts[i].Time < to)
                Emit(Bursts[i].Count);
        }
    }

    private void Send()
    {
        if (_count == _particles.Length)
            Array.Resize(ref _particles, Math.Min(Maximum, Math.Max(16, _count * 2)));

        var (position, direction) = Shape.Pick(Chance);
        if (!IsLocal)
        {
            position = Owner.ToWorld(position);
            direction = Vector3.Transform(direction, Owner.WorldRotation);
        }

        ref var particle = ref _particles[_count++];
        particle = new()
        {
            Position = position,
            Origin = position,
            Velocity = direction * StartSpeed.Pick(Chance),
            Life = Life.Pick(Chance),
            Turn = StartTurn.Pick(Chance),
            TurnSpeed = TurnSpeed.Pick(Chance),
            StartSize = StartSize.Pick(Chance),
            StartColor = StartColor.At(Chance.NextSingle()),
        };
        Dress(ref particle);
    }

    private void Dress(ref Particle particle)
    {
        var part = particle.Life > 0f ? particle.Age / particle.Life : 1f;
        particle.Size = particle.StartSize * (SizeOverLife?.Evaluate(part) ?? 1f);
        particle.Color = particle.StartColor * (ColorOverLife?.At(part) ?? Color.White);
    }

    private List<ParticleSystem> Below() =>
        [.. Owner.GetAllBelow<ParticleSystem>(inactive: true).Where(system => system != this)];
}
