using System.Runtime.InteropServices;
using Oravine.Engine.Audio;
using Raylib_cs;

namespace Oravine.Engine.Native;

/// <summary>The loudspeaker of the machine.</summary>
public sealed partial class RaylibAudio : IAudioDevice
{
    private const int BufferedSamples = 8192;
    private const int MusicInterval = 40;

    private readonly Dictionary<AudioClip, Task<Sound>> _sounds = [];
    private readonly List<SoundVoice> _late = [];
    private readonly List<MusicVoice> _music = [];
    private float _heardVolume = 1f;

    // Music is decoded beside the game: it costs no frame, and a slow frame does not tear it.
    private RaylibAudio() => new Thread(PlayMusic) { Name = "Music", IsBackground = true }.Start();

    public float Volume { private get; set; } = 1f;

    /// <summary>Opens the loudspeaker; without one the game stays silent.</summary>
    public static RaylibAudio? Open()
    {
        SilenceSoundSystem();
        Raylib.SetTraceLogLevel(TraceLogLevel.Error);
        Raylib.InitAudioDevice();
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        if (!Raylib.IsAudioDeviceReady())
        {
            Log.Info("No loudspeaker: the game is silent", "Sounds");
            return null;
        }

        Raylib.SetAudioStreamBufferSizeDefault(BufferedSamples);
        return new();
    }

    public IVoice? Open(AudioClip clip, bool loops)
    {
        if (clip.Length <= 0f)
            return null;
        if (loops)
            return MusicVoice.Open(clip, _music);

        if (!_sounds.TryGetValue(clip, out var sound))
            _sounds[clip] = sound = Task.Run(() => Decode(clip));
        return new SoundVoice(sound, _late);
    }

    public void Update()
    {
        _late.RemoveAll(static voice => voice.StartLate());
        // A minimised game stands still, and is silent.
        var volume = Platform.IsPaused ? 0f : Volume;
        if (volume != _heardVolume)
            Raylib.SetMasterVolume(_heardVolume = volume);
    }

    private void PlayMusic()
    {
        while (true)
        {
            lock (_music)
                _music.ForEach(static voice => voice.Update());
            Thread.Sleep(MusicInterval);
        }
    }

    private static Sound Decode(AudioClip clip)
    {
        var wave = Raylib.LoadWaveFromMemory(clip.IsOgg ? ".ogg" : ".wav", clip.Data);
        var sound = Raylib.LoadSoundFromWave(wave);
        Raylib.UnloadWave(wave);
        return sound;
    }

    // The sound system of Linux fills the console when there is no sound card; one line of our own says it all.
    private static unsafe void SilenceSoundSystem()
    {
        if (OperatingSystem.IsLinux() && NativeLibrary.TryLoad("libasound.so.2", out _))
            SetErrorHandler(&Ignore);
    }

    [UnmanagedCallersOnly]
    private static unsafe void Ignore(byte* file, int line, byte* function, int error, byte* format) { }

    [LibraryImport("libasound.so.2", EntryPoint = "snd_lib_error_set_handler")]
    private static unsafe partial int SetErrorHandler(delegate* unmanaged<byte*, int, byte*, int, byte*, void> handler);

    /// <summary>
    /// A short sound; all its voices share the samples. They are decoded beside the game when the sound is first wanted,
    /// so the very first time it may be heard a frame late.
    /// </summary>
    private sealed class SoundVoice(Task<Sound> samples, List<SoundVoice> late) : IVoice
    {
        private Sound? _sound;
        private float _volume = 1f;
        private float _pitch = 1f;

        public float Volume
        {
            set
            {
                _volume = value;
                if (_sound is { } sound)
                    Raylib.SetSoundVolume(sound, value);
            }
        }

        public float Pitch
        {
            set
            {
                _pitch = value;
                if (_sound is { } sound)
                    Raylib.SetSoundPitch(sound, value);
            }
        }

        public void Start(float seconds)
        {
            if (!samples.IsCompleted)
                late.Add(this);
            else if (seconds > 0f && _sound is { } paused)
                Raylib.ResumeSound(paused);
            else if (Find() is { } sound)
                Raylib.PlaySound(sound);
        }

        public bool StartLate()
        {
            if (!samples.IsCompleted)
                return false;
            Start(0f);
            return true;
        }

        public void Pause()
        {
            late.Remove(this);
            if (_sound is { } sound)
                Raylib.PauseSound(sound);
        }

        public void Dispose()
        {
            Pause();
            if (_sound is { } sound)
                Raylib.UnloadSoundAlias(sound);
        }

        private Sound? Find()
        {
            if (_sound != null || !samples.IsCompletedSuccessfully || !Raylib.IsSoundValid(samples.Result))
                return _sound;
            _sound = Raylib.LoadSoundAlias(samples.Result);
            (Volume, Pitch) = (_volume, _pitch);
            return _sound;
        }
    }

    /// <summary>A looping sound, decoded while it plays.</summary>
    private sealed class MusicVoice : IVoice
    {
        private readonly List<MusicVoice> _all;
        private readonly Music _stream;
        private readonly GCHandle _data;

        private MusicVoice(Music stream, GCHandle data, List<MusicVoice> all)
        {
            (_stream, _data, _all) = (stream, data, all);
            lock (all)
                all.Add(this);
        }

        public float Volume { set => Raylib.SetMusicVolume(_stream, value); }

        public float Pitch { set => Raylib.SetMusicPitch(_stream, value); }

        public static unsafe MusicVoice? Open(AudioClip clip, List<MusicVoice> all)
        {
            var data = GCHandle.Alloc(clip.Data, GCHandleType.Pinned);
            Music stream;
            fixed (byte* kind = clip.IsOgg ? ".ogg\0"u8 : ".wav\0"u8)
                stream = Raylib.LoadMusicStreamFromMemory((sbyte*)kind, (byte*)data.AddrOfPinnedObject(), clip.Data.Length);
            if (Raylib.IsMusicValid(stream))
                return new(stream, data, all);
            data.Free();
            return null;
        }

        public void Start(float seconds)
        {
            lock (_all)
            {
                Raylib.PlayMusicStream(_stream);
                Raylib.SeekMusicStream(_stream, seconds);
            }
        }

        public void Pause()
        {
            lock (_all)
                Raylib.StopMusicStream(_stream);
        }

        public void Update() => Raylib.UpdateMusicStream(_stream);

        public void Dispose()
        {
            lock (_all)
            {
                _all.Remove(this);
                Raylib.UnloadMusicStream(_stream);
            }

            _data.Free();
        }
    }
}
