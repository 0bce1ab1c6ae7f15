namespace Oravine.Game.Home.Startup.Loading;

/// <summary>A made-up progress that eases from one random milestone to the next and rests at each. It never goes back.</summary>
public sealed class FakeLoadingCurve
{
    private const float LeastGap = 0.01f;

    private readonly float _totalDuration;
    private readonly List<Milestone> _milestones = [new(0, 0, 0)];
    private float _elapsedTime;
    private float _pauseLeft;
    private int _current;
    private float _progress;

    public FakeLoadingCurve(Random random)
    {
        float Between(float from, float to) => from + (to - from) * random.NextSingle();

        _totalDuration = Between(10, 20);
        for (var left = random.Next(10, 18); left > 0; left--)
            _milestones.Add(new(Between(0.1f, 0.9f), Between(0.1f, 0.95f), Between(0.2f, 1.5f)));
        _milestones.Sort((first, second) => first.Time.CompareTo(second.Time));

        for (var i = 1; i < _milestones.Count; i++)
        {
            var (before, own) = (_milestones[i - 1], _milestones[i]);
            var progress = own.Progress < before.Progress ? MathF.Min(1, before.Progress + Between(0.01f, 0.1f)) : own.Progress;
            _milestones[i] = own with { Time = MathF.Max(own.Time, before.Time + LeastGap), Progress = progress };
        }

        _milestones.Add(new(1, 1, Between(0.1f, 0.3f)));
    }

    public bool IsOver => _pauseLeft <= 0 && _elapsedTime >= _totalDuration;

    public static float EaseInOutCubic(float t) => t < 0.5f ? 4 * t * t * t : 1 - MathF.Pow(2 - 2 * t, 3) / 2;

    /// <summary>The progress, from 0 to 1, after so many more seconds. Rests don't count towards the curve's length.</summary>
    public float Advance(float seconds)
    {
        if (_pauseLeft > 0)
        {
            _pauseLeft -= seconds;
            return _progress;
        }

        _elapsedTime += seconds;
        if (_current == _milestones.Count - 1)
            return _progress;

        var time = MathF.Min(1, _elapsedTime / _totalDuration);
        var (last, next) = (_milestones[_current], _milestones[_current + 1]);
        if (time < next.Time)
            return _progress = MathF.Min(next.Progress, last.Progress + (next.Progress - last.Progress) * EaseInOutCubic((time - last.Time) / (next.Time - last.Time)));

        _current++;
        _pauseLeft = next.Pause;
        return _progress = next.Progress;
    }

    /// <param name="Time">A share of the curve's length.</param>
    /// <param name="Pause">Seconds.</param>
    private readonly record struct Milestone(float Time, float Progress, float Pause);
}
