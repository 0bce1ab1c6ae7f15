namespace Oravine.Game.Base.Foundation.Sounds;

/// <summary>What the player wants to hear; asked at every sound.</summary>
public interface ISoundPreferences
{
    bool IsSoundOn { get; }

    bool IsMusicOn { get; }
}
