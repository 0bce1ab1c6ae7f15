using Oravine.Game.Base.Common;

namespace Oravine.Game.Base.Foundation.Sounds;

/// <summary>Plays the effects: those that have a name, and any other clip.</summary>
public sealed class SoundManager(ISoundPreferences preferences) : Component, ISoundManager
{
    private const int SourcesPerEffect = 3;
    private const int SharedSources = 12;

    private readonly Dictionary<SoundFxType, SoundFxUnit> _effects = [];
    private DynamicSoundFxUnit _anyClip = null!;

    /// <summary>None when there is nothing that could play.</summary>
    public static SoundManager? Instance { get; private set; }

    private bool IsSoundOn => preferences.IsSoundOn;

    public void PlaySoundFx(SoundFxType soundFxType, float delay = 0)
    {
        if (!IsSoundOn)
            return;
        if (delay > 0)
            PlayLater(soundFxType, delay).Forget();
        else
            Effect(soundFxType).Play();
    }

    public void PlaySoundFxWithPitch(SoundFxType soundFxType, float pitchValue)
    {
        if (IsSoundOn)
            Effect(soundFxType).Play(pitchValue);
    }

    public void StopSoundFx(SoundFxType soundFxType)
    {
        if (IsSoundOn)
            Effect(soundFxType).Stop();
    }

    public void PlaySoundFx(AudioClip? clip, float volume, bool isLooping)
    {
        if (IsSoundOn && clip is not null)
            _anyClip.Play(clip, volume, isLooping);
    }

    internal void SetPitch(AudioClip clip, float pitch) => _anyClip.SetPitch(clip, pitch);

    public void StopSoundFx(AudioClip? clip)
    {
        if (clip is not null)
            _anyClip.Stop(clip);
    }

    protected override void OnCreate()
    {
        Instance = this;
        _anyClip = new DynamicSoundFxUnit(AddSources(SharedSources));
    }

    protected override void OnDestroy()
    {
        if (Instance == this)
            Instance = null;
    }

    private async Task PlayLater(SoundFxType soundFxType, float delay)
    {
        await Wait.UnscaledSeconds(delay, DestroyToken);
        Effect(soundFxType).Play();
    }

    private SoundFxUnit Effect(SoundFxType type)
    {
        if (_effects.TryGetValue(type, out var effect))
            return effect;

        var sources = AddSources(SourcesPerEffect);
        foreach (var source in sources)
            source.Clip = AudioClip.Get(ClipName(type));
        return _effects[type] = new SoundFxUnit(sources, MinInterval(type));
    }

    private AudioSource[] AddSources(int count) => Enumerable.Range(0, count).Select(_ => Owner.Add<AudioSource>()).ToArray();

    /// <summary>Seconds during which the big moments of a level are not told twice.</summary>
    private static int MinInterval(SoundFxType type) => type is SoundFxType.Win or SoundFxType.Fail ? 1 : 0;

    private static string ClipName(SoundFxType type) => type switch
    {
        SoundFxType.IceWiggle => "iceBlockerWiggle",
        SoundFxType.IceDamage => "iceBlockerDamaged",
        SoundFxType.IceRemoval => "iceBlockerRemoval",
        SoundFxType.TutorialSlideAppear => "blockerTutorialSlideAppear",
        SoundFxType.BoxWiggleCreate => "boxWiggleCrate",
        _ => char.ToLowerInvariant($"{type}"[0]) + $"{type}"[1..],
    };
}
