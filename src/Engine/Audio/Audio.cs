using Oravine.Engine.Scenes;

namespace Oravine.Engine.Audio;

/// <summary>A play that was begun: what, how loud and when.</summary>
public readonly record struct PlayedSound(string Clip, float Volume, float Pitch, bool Loops, double Time);

/// <summary>The ear of the game. Without a device all is silent and goes on as if it were heard.</summary>
public static class Audio
{
    private const int Remembered = 100;

    private static readonly List<PlayedSound> Recent = [];

    static Audio()
    {
        Phases.Motion.Add(static () => Device?.Update(), order: 20);
        Stage.Closed += static () =>
        {
            Recent.Clear();
            Volume = 1f;
        };
    }

    /// <summary>A device that comes late finds the music running, which is heard from then on.</summary>
    public static IAudioDevice? Device
    {
        get;
        set
        {
            field = value;
            foreach (var source in Stage.FindAll<AudioSource>().Where(static source => source.Loops))
                source.RenewVoice();
        }
    }

    /// <summary>Loudness of everything, from 0 to 1.</summary>
    public static float Volume
    {
        get;
        set
        {
            field = Math.Clamp(value, 0f, 1f);
            if (Device != null)
                Device.Volume = field;
        }
    } = 1f;

    /// <summary>The last hundred plays, oldest first.</summary>
    public static IReadOnlyList<PlayedSound> Plays => Recent;

    internal static void Remember(PlayedSound play)
    {
        if (Recent.Count == Remembered)
            Recent.RemoveAt(0);
        Recent.Add(play);
    }
}
