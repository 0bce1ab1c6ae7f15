namespace Oravine.Game.Interface.Widgets;

/// <summary>Lets its object wander about the place where it stood, on a path that comes back to its start.</summary>
public sealed class NoiseTransform : Component, IUpdate
{
    private Vector2[] _randomPositions = [];
    private Vector3 _startPosition;
    private float _timer;

    /// <summary>Points of the path in a second.</summary>
    public float Frequency { get; init; } = 1;

    /// <summary>How far it goes at most.</summary>
    public float Amplitude { get; init; } = 10;

    public int Seed { get; init; }

    /// <summary>Whether each object takes a path of its own.</summary>
    public bool AutoRandomSeed { get; init; }

    /// <summary>How many points the path has.</summary>
    public int NoiseResolution { get; init; } = 1024;

    public void Update()
    {
        _timer = (_timer + Stage.Clock.Delta * Frequency) % NoiseResolution;
        Owner.Position = _startPosition + new Vector3(_randomPositions[(int)_timer] * Amplitude, 0);
    }

    protected override void OnStart()
    {
        _startPosition = Owner.Position;
        var seed = AutoRandomSeed ? Dice.Int(0, 10_000) : Seed;
        _randomPositions = new Vector2[NoiseResolution];
        for (var i = 0; i < NoiseResolution; i++)
        {
            // Round a circle of the noise, so that the end meets the beginning.
            var (sin, cos) = MathF.SinCos((float)i / NoiseResolution * MathF.Tau);
            _randomPositions[i] = new Vector2(
                PerlinNoise.At(cos + 0.25f + seed, sin + 0.5f), PerlinNoise.At(cos + 0.75f, sin + 1 + seed)) * 2 - Vector2.One;
        }
    }
}
