using System.Runtime.InteropServices;
using Oravine.Engine.Audio;
using Raylib_cs;

namespace Oravine.Engine.Native;

/// <summary>The loudspeaker of the machine.</summary>
public sealed class RaylibAudio : IAudioDevice
{
    // A third of a second: short hitches of the frame must not tear the music.
    private const int BufferedSamples = 16384;

    private readonly Dictionary<AudioClip, Sound> _sounds = [];
    private readonly List<MusicVoice> _music = [];

    private RaylibAudio() { }

    public float Volume { set => Raylib.SetMasterVolume(value); }

    /// <summary>Opens the loudspeaker; without one the game stays silent.</summary>
    public static RaylibAudio? Open()
    {
        Raylib.InitAudioDevice();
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
        {
            var wave = Raylib.LoadWaveFromMemory(Kind(clip), clip.Data);
            _sounds[clip] = sound = Raylib.LoadSoundFromWave(wave);
            Raylib.UnloadWave(wave);
        }

        return Raylib.IsSoundValid(sound) ? new SoundVoice(Raylib.LoadSoundAlias(sound)) : null;
    }

    public void Update() => _music.ForEach(static voice => voice.Update());

    private static string Kind(AudioClip clip) => clip.IsOgg ? ".ogg" : ".wav";

    /// <summary>A short sound, decoded as a whole; all its voices share the samples.</summary>
    private sealed class SoundVoice(Sound sound) : IVoice
    {
        public float Volume { set => Raylib.SetSoundVolume(sound, value); }

        public float Pitch { set => Raylib.SetSoundPitch(sound, value); }

        public void Start(float seconds)
        {
            if (seconds > 0f)
                Raylib.ResumeSound(sound);
            else
                Raylib.PlaySound(sound);
        }

        public void Pause() => Raylib.PauseSound(sound);

        public void Dispose()
        {
            Raylib.StopSound(sound);
            Raylib.UnloadSoundAlias(sound);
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
            Raylib.PlayMusicStream(_stream);
            Raylib.SeekMusicStream(_stream, seconds);
        }

        public void Pause() => Raylib.StopMusicStream(_stream);

        public void Update() => Raylib.UpdateMusicStream(_stream);

        public void Dispose()
        {
            _all.Remove(this);
            Raylib.UnloadMusicStream(_stream);
            _data.Free();
        }
    }
}
