namespace Oravine.Game.Base.Foundation.Sounds;

/// <summary>A piece of music that goes round and round. Without a piece it does nothing.</summary>
internal sealed class MusicPlayerUnit(AudioSource player)
{
    private const float MusicVolume = 0.4f;
    private const float FadeSeconds = 1;

    private Tween? _fade;

    /// <param name="id">One of <see cref="MusicDataContainer"/>.</param>
    public void SetMusic(int id)
    {
        player.Clip = MusicDataContainer.GetMusicDataContainer(id) is { } music ? AudioClip.Get(music.AudioClip) : null;
        player.Loops = true;
        player.Stop();
    }

    public void FadeIn()
    {
        if (player.Clip is null)
            return;
        player.Volume = 0;
        player.Play();
        Fade(0, MusicVolume);
    }

    /// <summary>Keeps the place in the music.</summary>
    public void FadeOut() => Fade(player.Volume, 0).OnComplete(player.Pause);

    public void Stop() => Fade(MusicVolume, 0).OnComplete(player.Stop);

    private Tween Fade(float from, float to)
    {
        _fade?.Kill();
        return _fade = Tween.To(from, to, FadeSeconds, volume => player.Volume = volume).Unscaled().LinkTo(player);
    }
}
