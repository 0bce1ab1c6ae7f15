using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Foundation.Sounds;

namespace Oravine.Game.Events.MiniGames.Scripted.Views;

/// <summary>What scripts let sound, as far as the player wants to hear any.</summary>
internal static class ScriptSounds
{
    private static bool IsOn => QiroApplication.RootContainer.TryResolve<ISoundPreferences>()?.IsSoundOn ?? true;

    public static void Play(AudioSource source)
    {
        if (IsOn)
            source.Play();
    }

    public static void PlayOnce(AudioSource source, AudioClip clip, float volume)
    {
        if (IsOn)
            source.PlayOnce(clip, volume);
    }
}
