using Oravine.Engine.Motion;
using Oravine.Engine.Scenes;

namespace Oravine.Engine.Audio;

/// <summary>Plays one clip at a time.</summary>
public sealed class AudioSource : MovingComponent
{
    private IVoice? _voice;
    private double _heardAt;

    public AudioClip? Clip
    {
        get;
        set
        {
            if (field == value)
                return;
            Stop();
            field = value;
            RenewVoice();
        }
    }

    public bool Loops
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            RenewVoice();
        }
    }

    public float Volume
    {
        get;
        set
        {
            field = Math.Clamp(value, 0f, 1f);
            if (_voice != null)
                _voice.Volume = Loudness;
        }
    } = 1f;

    /// <summary>Whether the clip runs unheard.</summary>
    public bool IsMuted
    {
        get;
        set
        {
            field = value;
            if (_voice != null)
                _voice.Volume = Loudness;
        }
    }

    /// <summary>How fast the clip runs, and with that how high it sounds.</summary>
    public float Pitch
    {
        get;
        set
        {
            field = value;
            if (_voice != null)
                _voice.Pitch = value;
        }
    } = 1f;

    public bool PlaysOnEnable { get; set; }

    public bool IsPlaying { get; private set; }

    private float Loudness => IsMuted ? 0f : Volume;

    // Made for one sound, after which it goes.
    private bool IsPassing { get; init; }

    /// <summary>Seconds into the clip.</summary>
    public float Time { get; private set; }

    /// <summary>Starts the clip: where it was paused, else from its beginning.</summary>
    public void Play()
    {
        if (Clip == null || !IsLive)
            return;
        if (IsPlaying)
            Time = 0f;
        IsPlaying = true;
        _heardAt = Stage.Clock.RealTime;
        Audio.Remember(new(Clip.Name, Loudness, Pitch, Loops, _heardAt));

        _voice ??= Audio.Device?.Open(Clip, Loops);
        if (_voice == null)
            return;
        (_voice.Volume, _voice.Pitch) = (Loudness, Pitch);
        _voice.Start(Time);
    }

    /// <summary>Plays a clip over whatever else is heard from here.</summary>
    public void PlayOnce(AudioClip clip, float volume = 1f)
    {
        if (!IsLive)
            return;
        var voice = new AudioSource { Clip = clip, Volume = Loudness * volume, Pitch = Pitch, IsPassing = true };
        Owner.Add(voice);
        voice.Play();
    }

    /// <summary>Falls silent and keeps the position.</summary>
    public void Pause()
    {
        if (!IsPlaying)
            return;
        IsPlaying = false;
        _voice?.Pause();
    }

    /// <summary>Falls silent and goes back to the beginning.</summary>
    public void Stop()
    {
        Pause();
        Time = 0f;
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        if (PlaysOnEnable)
            Play();
    }

    protected override void OnDisable() => Stop();

    protected override void OnDestroy() => RenewVoice();

    // Sound does not slow down with the game, and runs on while the window is minimised.
    protected override void Advance(float seconds)
    {
        if (!IsPlaying)
        {
            if (IsPassing)
                Destroy();
            return;
        }

        var now = Stage.Clock.RealTime;
        Time += (float)(now - _heardAt) * Pitch;
        _heardAt = now;
        if (Time < Clip!.Length)
            return;
        if (Loops && Clip.Length > 0f)
            Time %= Clip.Length;
        else
            Stop();
    }

    // The device's voice fits one clip and one way of playing it; what is being heard goes on with a new one.
    internal void RenewVoice()
    {
        _voice?.Dispose();
        _voice = null;
        if (!IsPlaying)
            return;
        IsPlaying = false;
        Play();
    }
}
