namespace Oravine.Game.Base.Realtime;

/// <summary>What the parts of the offline mode share.</summary>
public static class OfflineModeConsts
{
    public const string LogTag = "offline-mode";

    /// <summary>Without these the game cannot start offline.</summary>
    public static readonly IReadOnlyList<OfflineStorageType> RequiredData =
    [
        OfflineStorageType.AdminConfig,
        OfflineStorageType.ClientConfig,
        OfflineStorageType.ProfileConfig,
        OfflineStorageType.LoginResponse,
        OfflineStorageType.LevelStateData,
    ];
}
