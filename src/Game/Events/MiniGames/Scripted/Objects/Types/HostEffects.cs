/*
 * Gives scripts an animator, a sound source and a particle system, each a thin wrapper that keeps
 * no state of its own and passes calls on to the engine's component. Find wraps what the object
 * already has or gives null, and Add makes the component first. Sounds are started through
 * ScriptSounds but stopped directly.
 */
using Oravine.Game.Events.MiniGames.Scripted.Views;

namespace Oravine.Game.Events.MiniGames.Scripted.Objects.Types;

/// <summary>Shows an object in one of several states.</summary>
public sealed class HostAnimator(Animator target) : HostComponent(target.Owner, target), IHostComponent<HostAnimator>
{
    static HostAnimator? IHostComponent<HostAnimator>.Find(SceneObject owner) => owner.Get<Animator>() is { } animator ? new(animator) : null;

    static HostAnimator IHostComponent<HostAnimator>.Add(SceneObject owner) => new(owner.Add<Animator>());

    public bool enabled { get => target.Enabled; set => target.Enabled = value; }

    public float speed { get => target.Speed; set => target.Speed = value; }

    public void SetTrigger(string name) => target.SetTrigger(name);

    /// <summary>
    /// Kept as an integer, 1 or 0, so it shares its names with SetInteger.
    /// </summary>
    public void SetBool(string name, bool value) => target.SetInt(name, value ? 1 : 0);

    public void SetFloat(string name, float value) => target.SetFloat(name, value);

    public void SetInteger(string name, int value) => target.SetInt(name, value);

    public void Play(string state) => target.Play(state);
}

public sealed class HostAudioSource(AudioSource target) : HostComponent(target.Owner, target), IHostComponent<HostAudioSource>
{
    static HostAudioSource? IHostComponent<HostAudioSource>.Find(SceneObject owner) => owner.Get<AudioSource>() is { } source ? new(source) : null;

    static HostAudioSource IHostComponent<HostAudioSource>.Add(SceneObject owner) => new(owner.Add<AudioSource>());

    /// <summary>
    /// Each read makes a new wrapper around the current clip; setting null takes the clip away.
    /// </summary>
    public HostAudioClip? clip { get => target.Clip is { } heard ? new(heard) : null; set => target.Clip = value?.Clip; }

    public bool enabled { get => target.Enabled; set => target.Enabled = value; }

    public bool mute { get => target.IsMuted; set => target.IsMuted = value; }

    public bool loop { get => target.Loops; set => target.Loops = value; }

    public float volume { get => target.Volume; set => target.Volume = value; }

    public float pitch { get => target.Pitch; set => target.Pitch = value; }

    public void Play() => ScriptSounds.Play(target);

    public void Stop() => target.Stop();

    public void PlayOneShot(HostAudioClip sound, float volumeScale) => ScriptSounds.PlayOnce(target, sound.Clip, volumeScale);
}

public sealed class HostParticleSystem(SceneObject owner, ParticleSystem target) : HostComponent(owner, target), IHostComponent<HostParticleSystem>
{
    /// <summary>
    /// Looks in both places where Add can put a system: on the object itself, or inside a
    /// ParticleElement. The owner is passed on separately, as in the second case the system was not
    /// added to it.
    /// </summary>
    static HostParticleSystem? IHostComponent<HostParticleSystem>.Find(SceneObject owner) =>
        (owner.Get<ParticleSystem>() ?? HostParts.Find<ParticleElement>(owner)?.Source) is { } system ? new(owner, system) : null;

    // What it sends flies a little way in all directions.
    static HostParticleSystem IHostComponent<HostParticleSystem>.Add(SceneObject owner)
    {
        // Elements need sizes and speeds far larger than scene objects do, 14 to 30 against 0.1 to
        // 0.25, and a ParticleElement to show them instead of a renderer.
        var isFlat = owner is Element;
        var system = new ParticleSystem
        {
            PlaysOnEnable = false, Rate = 20, Life = (0.4f, 0.8f), StartSpeed = isFlat ? (120, 320) : (1, 3), StartSize = isFlat ? (14, 30) : (0.1f, 0.25f),
            Shape = new CircleShape(isFlat ? 10 : 0.1f),
        };
        if (isFlat)
        {
            HostParts.Add(owner, new ParticleElement(system));
        }
        else
        {
            owner.Add(system);
            HostParts.AddRenderer(owner, new ParticleRenderer());
        }

        return new(owner, system);
    }

    public void Play() => target.Play();

    public void Stop() => target.Stop();

    public void Clear()
    {
        // Read before Stop, which ends playing. Afterwards Play must come before Pause, so that a
        // system that was both playing and paused ends up paused again, only without its
        // particles.
        var (isPlaying, isPaused) = (target.IsPlaying, target.IsPaused);
        target.Stop(clear: true);
        if (isPlaying)
            target.Play();
        if (isPaused)
            target.Pause();
    }

    public void Emit(int count) => target.Emit(count);
}
