namespace Oravine.Game.Base.Foundation.Sounds;

/// <summary>One effect with several sources in turn, so that it can overlap itself.</summary>
/// <param name="minInterval">Seconds of game time in which a burst becomes one play.</param>
internal sealed class SoundFxUnit(AudioSource[] sources, int minInterval)
{
    private int _count = 1;
    private double _lastPlayTime;

    /// <param name="pitch">Stays with the source.</param>
    public void Play(float? pitch = null)
    {
        var now = Stage.Clock.Time;
        if (now < _lastPlayTime + minInterval)
            return;

        var source = sources[_count++ % sources.Length];
        source.Pitch = pitch ?? source.Pitch;
        source.Play();
        _lastPlayTime = now;
    }

    public void Stop()
    {
        foreach (var source in sources)
            source.Stop();
    }
}
