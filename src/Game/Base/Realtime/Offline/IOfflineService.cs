namespace Oravine.Game.Base.Realtime;

public enum GameplayMode
{
    Online = 0,
    Offline = 1,
}

/// <summary>Tells whether the game is being played without the backend.</summary>
public interface IOfflineService
{
    /// <summary>Whether the game may be played offline at all.</summary>
    bool IsEnable { get; }

    GameplayMode CurrentMode { get; }

    bool IsOffline { get; }

    /// <summary>Not the opposite of being offline: while offline play is not allowed, neither may hold.</summary>
    bool IsOnline { get; }

    /// <summary>The game could go offline now: it may, and has all that it needs for it.</summary>
    bool OfflineModeIsReadyToUse { get; }

    /// <summary>The start has given up logging in.</summary>
    void OnLoginFailure();
}
