namespace Oravine.Game.Base.PlayerData;

/// <summary>Switches and numbers of the game that the configuration sets. Some are only kept for older builds.</summary>
public sealed class GameSettingsModel : DataModel
{
    public bool IsCameraZoom = true;
    public bool IsSecret;
    public int[] ThemeChangePeriodDynamic = [3, 5, 2, 7, 10];
    public string[] CongratsMessages = ["wonderful", "wonderful", "wonderful"];
    public float TileSpeed = 75;
    public float MinCameraSize = 45;
    public float MaxCameraSize = 45;
    public int CameraGrowthPeriod = 15;
    public int GroupSize = 3;
    public int StackSize = 7;

    /// <summary>Only every n-th request for an ad between levels goes on.</summary>
    public int InterLevelInterval = 1;

    /// <summary>No ads between levels before this progress.</summary>
    public int FirstInterLevel = 1;

    public int[] ThemeOrder = [0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11];

    /// <summary>Whether levels run against the clock.</summary>
    public bool IsTimer;

    public int ExtraTileCount = 3;
    public bool mergedLuckyTiles = true;
    public int GoldPerLevel = 5;
    public int GoldPerLevelProgressInterval = 7;

    /// <summary>The coins for a won daily puzzle.</summary>
    public int GoldPerDailyPuzzle = 100;

    public int InitialHint = 1;
    public int InitialUndo = 1;
    public int InitialShuffle = 1;
    public int InitialMagnet = 1;
    public int roomOpenPeriod = 5;
    public bool isSuperUndo = true;
    public int sessionDifficultyReducerAsHours = 1;
    public int secondDayFreeTicketAsSeconds = 1200;
    public bool superUndoCustomSelectionMode;
    public bool isBoosterAlarms;
    public bool isCrownMultiplierActive;
    public bool cleanGameDataAvailable;
    public int interstitialIntervalSeconds = 30;
    public bool removeRoomConditionFromQiroMasters;
    public bool lotusCorrectionEnabled = true;
}
