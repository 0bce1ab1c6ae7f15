namespace Oravine.Game.Base.Foundation.Sounds;

/// <summary>One variant of a sound. What it doesn't say, its set says.</summary>
public sealed record SoundClipSettings(string Clip, float? Volume = null, float? Pitch = null, float? Delay = null);

/// <summary>Variants of one sound, never the same twice in a row.</summary>
public sealed class RandomSoundSet
{
    private int _lastPlayedIndex = -1;

    /// <summary>When false, the first variant is always played.</summary>
    public bool Randomize { get; init; } = true;

    public IReadOnlyList<SoundClipSettings> Clips { get; init; } = [];

    public float Volume { get; init; } = 1;

    public float Pitch { get; init; } = 1;

    /// <summary>Seconds of game time.</summary>
    public float Delay { get; init; }

    public void Play()
    {
        if (Clips.Count > 0)
            Play(Clips[Randomize ? NextIndex() : 0]).Forget();
    }

    private async Task Play(SoundClipSettings variant)
    {
        if ((variant.Delay ?? Delay) is > 0 and var delay)
            await Wait.Seconds(delay);
        if (SoundManager.Instance is not { } sounds || AudioClip.Get(variant.Clip) is not { } clip)
            return;
        sounds.PlaySoundFx(clip, variant.Volume ?? Volume, isLooping: false);
        if ((variant.Pitch ?? Pitch) is var pitch && MathF.Abs(pitch - 1) > 0.001f)
            sounds.SetPitch(clip, pitch);
    }

    private int NextIndex()
    {
        if (Clips.Count == 1)
            return 0;

        // One of the others: those from the last one on move up by one.
        var index = Dice.Int(0, Clips.Count - 1);
        return _lastPlayedIndex = index >= _lastPlayedIndex ? index + 1 : index;
    }
}
