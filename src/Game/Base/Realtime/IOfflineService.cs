namespace Oravine.Game.Base.Realtime;

/// <summary>Tells whether the game is being played without the backend.</summary>
public interface IOfflineService
{
    /// <summary>Whether the game may be played offline at all.</summary>
    bool IsEnable { get; }

    bool IsOffline { get; }

    bool IsOnline { get; }
}
