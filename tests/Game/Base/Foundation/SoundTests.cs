/*
 * Plays effects and music through both managers in a scene without a window, and reads back what
 * was started. The class is the sound preference itself, so a test turns everything on or off with
 * _isOn. The managers sit on the stage, where the host's frames move delays and fades along.
 * Played lists the starts in their order, while the audio sources of a manager show what is
 * sounding now.
 */
using System.Buffers.Binary;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation.Sounds;

namespace Oravine.Game.Tests.Base.Foundation;

public sealed class SoundTests : ISoundPreferences, IDisposable
{
    private readonly HeadlessHost _host = new();
    private readonly SoundManager _sounds;
    private readonly MusicManager _music;
    private bool _isOn = true;

    public SoundTests()
    {
        _sounds = new SoundManager(this);
        _music = new MusicManager(this);
        Stage.Add(new SceneObject { _sounds });
        Stage.Add(new SceneObject { _music });
    }

    bool ISoundPreferences.IsSoundOn => _isOn;

    bool ISoundPreferences.IsMusicOn => _isOn;

    private static IEnumerable<string> Played => Audio.Plays.Select(play => play.Clip);

    public void Dispose() => _host.Dispose();

    [Fact]
    public void Effects_come_when_they_are_due_and_only_if_they_are_wanted()
    {
        _host.Run(2);
        _sounds.PlaySoundFx(SoundFxType.Win);
        // Asked for twice in the same frame, the effect is heard once.
        _sounds.PlaySoundFx(SoundFxType.Win);
        // Due after 0.5 seconds: not yet there at the first check, but there after 0.6.
        _sounds.PlaySoundFx(SoundFxType.IceWiggle, delay: 0.5f);
        Assert.Equal(["win"], Played);
        _host.Run(0.6);
        Assert.Equal(["win", "iceBlockerWiggle"], Played);

        _isOn = false;
        _sounds.PlaySoundFx(SoundFxType.ButtonDown);
        _sounds.PlaySoundFx(Clip("free"), 1, false);
        // Neither the named effect nor the free clip has been added.
        Assert.Equal(2, Played.Count());
    }

    [Fact]
    public void The_clip_heard_most_often_gives_way_when_all_sources_are_busy()
    {
        var often = Clip("often");
        // Makes "often" the clip heard most, and stops it each time so that it holds no source.
        for (var i = 0; i < 3; i++)
        {
            _sounds.PlaySoundFx(often, 1, false);
            _sounds.StopSoundFx(often);
        }

        _sounds.PlaySoundFx(often, 1, false);
        // Eleven more clips next to "often" make twelve that sound at once, which leaves no source
        // free.
        for (var i = 0; i < 11; i++)
            _sounds.PlaySoundFx(Clip($"{i}"), 1, false);
        // Is still sounding, so asking again starts nothing and "10" stays the last.
        _sounds.PlaySoundFx(Clip("5"), 1, false);
        Assert.Equal("10", Played.Last());

        // Needs a source that is in use. "often" was started four times and the others once, so it
        // has to go.
        _sounds.PlaySoundFx(Clip("new"), 1, false);
        var sources = _sounds.Owner.GetAll<AudioSource>().Where(source => source.IsPlaying).Select(source => source.Clip!.Name).ToList();
        Assert.Contains("new", sources);
        Assert.DoesNotContain("often", sources);
    }

    [Fact]
    public void Variants_change_and_bring_their_own_settings()
    {
        var set = new RandomSoundSet { Pitch = 1.2f, Clips = [new("a"), new("b", Pitch: 0.8f), new("c")] };
        for (var i = 0; i < 30; i++)
            set.Play();

        var clips = Played.ToList();
        Assert.NotEqual("a", clips[0]);
        Assert.Equal(["a", "b", "c"], clips.Distinct().Order());
        // Pairs each play with the one after it, so no clip may follow itself.
        Assert.All(clips.Zip(clips.Skip(1)), pair => Assert.NotEqual(pair.First, pair.Second));

        // With a single clip there is no chance involved: "d" has no pitch of its own and takes
        // the set's 1.2, while "e" keeps its 0.8.
        new RandomSoundSet { Pitch = 1.2f, Clips = [new("d")] }.Play();
        new RandomSoundSet { Pitch = 1.2f, Clips = [new("e", Pitch: 0.8f)] }.Play();
        Assert.Equal(1.2f, PitchOf("d"));
        Assert.Equal(0.8f, PitchOf("e"));

        float PitchOf(string clip) => _sounds.Owner.GetAll<AudioSource>().Single(source => source.IsPlaying && source.Clip!.Name == clip).Pitch;
    }

    [Fact]
    public void Music_waits_for_the_profile_and_fades()
    {
        _music.PlayLobbyMusic();
        Assert.Empty(Played);
        SignalBus.Get<OnProfileFetchedSignal>().Invoke();
        // Asked for again, since the request before the signal started nothing.
        _music.PlayLobbyMusic();
        var lobby = _music.Owner.GetAll<AudioSource>().First();
        // The source starts silent and must reach its full 0.4 within 1.1 seconds.
        Assert.Equal(0, lobby.Volume);
        _host.Run(1.1);
        Assert.Equal(0.4f, lobby.Volume, 2);

        _isOn = false;
        _music.MusicSwitchButtonDown(isInGame: false);
        _host.Run(1.1);
        // Turning music off fades it as well, and the source must then stop instead of running on
        // unheard.
        Assert.Equal(0, lobby.Volume);
        Assert.False(lobby.IsPlaying);
    }

    /// <summary>Neither a play-on nor the switch begins anything there.</summary>
    [Fact]
    public void A_level_without_music_stays_silent_after_a_daily_puzzle()
    {
        _music.StartGameMusic(isDaily: true);
        _host.Run(1.1);
        // Makes sure that music was on, or the silence at the end would prove nothing.
        Assert.Contains(_music.Owner.GetAll<AudioSource>(), source => source.IsPlaying);

        _music.DropGameMusic();
        // Music is still wanted by the preference here, so only the drop can keep these two calls
        // silent.
        _music.ContinueGameMusic();
        _music.MusicSwitchButtonDown(isInGame: true);
        _host.Run(1.1);
        Assert.DoesNotContain(_music.Owner.GetAll<AudioSource>(), source => source.IsPlaying);
    }

    /// <summary>Ten silent seconds.</summary>
    private static AudioClip Clip(string name)
    {
        var wave = new byte[44 + 10_000];
        "RIFF"u8.CopyTo(wave);
        "WAVEfmt "u8.CopyTo(wave.AsSpan(8));
        BinaryPrimitives.WriteInt32LittleEndian(wave.AsSpan(16), 16);
        // The bytes per second: 10,000 bytes at 1000 a second last ten seconds, so no clip runs
        // out while a test looks at busy sources.
        BinaryPrimitives.WriteInt32LittleEndian(wave.AsSpan(28), 1000);
        "data"u8.CopyTo(wave.AsSpan(36));
        BinaryPrimitives.WriteInt32LittleEndian(wave.AsSpan(40), 10_000);
        return new AudioClip(name, wave);
    }
}
