namespace Oravine.Game.Base.Foundation.Sounds;

/// <summary>Plays any clip on shared sources. When all are busy, the clip that is heard most often gives way.</summary>
internal sealed class DynamicSoundFxUnit(AudioSource[] sources)
{
    private const int RememberedClips = 10;

    private readonly Dictionary<string, int> _plays = [];
    private int _count;

    public void Play(AudioClip clip, float volume, bool isLooping)
    {
        if (ChooseSource(clip) is not { } source)
            return;

        if (_plays.Count > RememberedClips)
            _plays.Remove(_plays.Aggregate((rarest, next) => next.Value <= rarest.Value ? next : rarest).Key);
        _plays[clip.Name] = Plays(clip) + 1;

        source.Clip = clip;
        source.Volume = volume;
        source.Loops = isLooping;
        source.Play();
    }

    /// <summary>Tunes the source that plays the clip now. The next clip on it keeps the pitch.</summary>
    public void SetPitch(AudioClip clip, float pitch) => Array.Find(sources, source => source.IsPlaying && source.Clip == clip)?.Pitch = pitch;

    public void Stop(AudioClip clip)
    {
        foreach (var source in sources)
        {
            if (source.Clip == clip)
                source.Stop();
        }
    }

    /// <summary>None when the clip is being heard already while sources are short.</summary>
    private AudioSource? ChooseSource(AudioClip clip)
    {
        var next = sources[_count++ % sources.Length];
        if (!next.IsPlaying)
            return next;

        var chosen = next;
        foreach (var source in sources)
        {
            if (source == next)
                continue;
            if (!source.IsPlaying)
                return source;
            if (source.Clip!.Name == clip.Name)
                return null;
            if (Plays(source.Clip) >= Plays(chosen.Clip!))
                chosen = source;
        }

        return chosen;
    }

    private int Plays(AudioClip clip) => _plays.GetValueOrDefault(clip.Name);
}
