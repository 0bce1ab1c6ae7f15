namespace Oravine.Engine.Audio;

/// <summary>What makes sounds heard. The game never asks it anything: positions and ends follow the clock.</summary>
public interface IAudioDevice
{
    /// <summary>Loudness of everything, from 0 to 1.</summary>
    float Volume { set; }

    /// <summary>Makes a clip ready to be heard; none when the device can't play it.</summary>
    IVoice? Open(AudioClip clip, bool loops);

    /// <summary>Called each frame.</summary>
    void Update();
}

/// <summary>One clip that can be heard once at a time.</summary>
public interface IVoice : IDisposable
{
    float Volume { set; }

    float Pitch { set; }

    /// <summary>Starts at the beginning, or at the moment at which it was paused.</summary>
    void Start(float seconds);

    void Pause();
}
