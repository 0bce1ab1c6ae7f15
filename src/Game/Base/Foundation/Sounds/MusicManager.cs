using Oravine.Game.Base.Common;

namespace Oravine.Game.Base.Foundation.Sounds;

/// <summary>Plays the music of lobby and level, each faded in and out. The atmosphere around them has no recording yet.</summary>
public sealed class MusicManager(ISoundPreferences preferences) : Component
{
    private MusicPlayerUnit _lobby = null!;
    private MusicPlayerUnit _game = null!;
    private MusicPlayerUnit _atmosphere = null!;

    public static MusicManager? Instance { get; private set; }

    private bool IsMusicOn => preferences.IsMusicOn;

    public void PlayLobbyMusic() => FadeIn(_lobby);

    public void PauseLobbyMusic() => _lobby.FadeOut();

    public void StartGameMusic(bool isDaily)
    {
        _game.SetMusic(isDaily ? MusicDataContainer.DailyPuzzle : MusicDataContainer.Level);
        ContinueGameMusic();
    }

    public void ContinueGameMusic() => FadeIn(_game);

    public void PauseGameMusic() => _game.FadeOut();

    public void StopGameMusic() => _game.Stop();

    /// <summary>A level without music of its own begins. It must not go on with that of the last one.</summary>
    public void DropGameMusic() => _game.SetMusic(MusicDataContainer.None);

    public void PauseAtmosphereMusic() => _atmosphere.FadeOut();

    /// <summary>The player has switched the music on or off.</summary>
    public void MusicSwitchButtonDown(bool isInGame)
    {
        if (!IsMusicOn)
        {
            _atmosphere.FadeOut();
            _game.FadeOut();
            _lobby.FadeOut();
        }
        else if (isInGame)
        {
            _atmosphere.FadeIn();
            _game.FadeIn();
        }
        else
        {
            _lobby.FadeIn();
        }
    }

    /// <summary>Everything is silent while an advert fills the screen.</summary>
    public void OnAdStarted() => Audio.Volume = 0;

    public void OnAdFinished() => Audio.Volume = 1;

    protected override void OnCreate()
    {
        Instance = this;
        _lobby = new MusicPlayerUnit(Owner.Add<AudioSource>());
        _game = new MusicPlayerUnit(Owner.Add<AudioSource>());
        _atmosphere = new MusicPlayerUnit(Owner.Add<AudioSource>());
        SignalBus.Get<OnProfileFetchedSignal>().Subscribe(InitializeLobbyMusic);
    }

    protected override void OnDestroy()
    {
        SignalBus.Get<OnProfileFetchedSignal>().Unsubscribe(InitializeLobbyMusic);
        if (Instance == this)
            Instance = null;
    }

    private void InitializeLobbyMusic() => _lobby.SetMusic(MusicDataContainer.Lobby);

    private void FadeIn(MusicPlayerUnit player)
    {
        if (IsMusicOn)
            player.FadeIn();
    }
}
