namespace Oravine.Game.Base.Realtime;

/// <summary>What the parts of the offline mode share.</summary>
public static class OfflineModeConsts
{
    public const string LogTag = "offline-mode";
    public const string OfflineStorageSaveIntervalKey = "offline_storage_save_interval_seconds";
    public const int OfflineStorageSaveIntervalDefault = 5;

    /// <summary>The only sources whose promotions are still shown while the game is offline.</summary>
    public static readonly IReadOnlyList<string> ValidOfflineModePromotionsSource =
    [
        "TimeFreezeButton", "CompassButton", "SizeIncreaseButton", "MagnetButton", "XpExtraButton", "HourglassButton", "LightningButton",
        "MergerButton", "ClawButton", "PropellerButton", "AddSlotButton", "BombButton", "JokerButton", "ExtraSkateboardButton",
    ];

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
