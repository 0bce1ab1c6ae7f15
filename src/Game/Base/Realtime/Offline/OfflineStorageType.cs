namespace Oravine.Game.Base.Realtime;

/// <summary>What is kept for play without the backend. The names are those of the files.</summary>
public enum OfflineStorageType
{
    AllEvents = 0,
    Profanity = 1,
    SKU = 2,
    ClientConfig = 3,
    AdminConfig = 4,
    ProfileConfig = 5,
    LoginResponse = 6,
    Leaderboard = 7,
    IAPProducts = 8,
    LevelStateData = 9,
    ReplicatedStateData = 10,
    ErrorLogs = 11,
    GenericRewardsConfig = 12,
    AdditionalGameConfig = 13,
    AnalyticsEvents = 14,
    AnalyticsMetadata = 15,
    StickyConfig = 16,
    DownloadedLevelIds = 17,
}
