/*
 * Tests how audio sources keep time when no sound device is there: playing, pausing, restarting,
 * looping, and a clip that can't be found. Beep makes a silent WAV file in memory, so that lengths
 * are known exactly, and the host's Run moves the time on.
 */
using System.Buffers.Binary;

namespace Oravine.Engine.Tests.Sounds;

public class AudioTests
{
    /// <summary>
    /// One byte stands for one sample, so 2 seconds make 16,000 bytes after the header of 44. Only
    /// the byte rate at 28 and the data size at 40 are needed for the length: 16,000 / 8000 = 2.
    /// </summary>
    private static AudioClip Beep(float seconds)
    {
        const int rate = 8000;
        var samples = (int)(seconds * rate);
        var data = new byte[44 + samples];
        "RIFF"u8.CopyTo(data);
        "WAVEfmt "u8.CopyTo(data.AsSpan(8));
        BinaryPrimitives.WriteInt32LittleEndian(data.AsSpan(16), 16);
        BinaryPrimitives.WriteInt32LittleEndian(data.AsSpan(28), rate);
        "data"u8.CopyTo(data.AsSpan(36));
        BinaryPrimitives.WriteInt32LittleEndian(data.AsSpan(40), samples);
        return new("beep", data);
    }

    [Fact]
    public void Without_a_device_a_source_follows_the_clock()
    {
        using var host = new HeadlessHost();
        var source = new AudioSource { Clip = Beep(2), Volume = 0.5f };
        Stage.Add(new SceneObject { source });
        Assert.Equal(2f, source.Clip.Length);
        source.Play();
        // Game time stands still from here on, yet the source has to go on playing.
        host.Clock.Scale = 0;
        host.Run(0.5);
        source.Pause();
        host.Run(1);
        Assert.Equal(0.5f, source.Time, 2);
        // After a pause Play goes on from 0.5, so one more second gives 1.5.
        source.Play();
        host.Run(1);
        Assert.Equal(1.5f, source.Time, 2);
        // Play on a source that is already playing starts it over.
        source.Play();
        Assert.Equal(0f, source.Time);
        host.Run(2.1);
        Assert.False(source.IsPlaying);
        // All three calls of Play are counted, including the one after the pause.
        Assert.Equal(3, Engine.Audio.Audio.Plays.Count(play => play is { Clip: "beep", Volume: 0.5f }));
    }

    [Fact]
    public void Loops_go_on_and_a_missing_sound_is_named_in_the_log()
    {
        using var host = new HeadlessHost();
        var source = new AudioSource { Clip = Beep(1), Loops = true, PlaysOnEnable = true };
        var speaker = Stage.Add(new SceneObject { source });
        host.Run(2.5);
        // After 2.5 seconds a clip of one second is in the middle of its third round.
        Assert.Equal(0.5f, source.Time, 2);
        speaker.Active = false;
        Assert.False(source.IsPlaying);

        // Changed while the object is inactive, so that PlaysOnEnable tries the missing clip on
        // activation.
        source.Clip = AudioClip.Get("no/such/sound");
        speaker.Active = true;
        host.Run(0.1);
        Assert.False(source.IsPlaying);
        Assert.Contains(host.Logged, line => line.Text.Contains("no/such/sound"));
    }
}
