namespace Oravine.Game.Events.Expedition.Ftue;

/// <summary>The steps of a player's first run. A higher one counts as later, in whatever order they were done.</summary>
public enum FtueStep
{
    None = 0,
    Idle = 1,
    CheckForCompletionStep = 2,
    HighlightExpeditionBadge = 3,
    ExpeditionScreenIntro = 4,
    DisplayHudBadges = 5,
    CollectEnergy = 6,
    FirstObstacleInteraction = 7,
    CollectResource = 8,
    OOECLevel = 9,
    ReturnFromLevel = 10,
    FocusGAE = 11,
    ShowInfoPopup = 12,
    Completed = 13,
}

public enum FtueUserType
{
    /// <summary>No step is done.</summary>
    FtueNotStarted = 0,

    FtueInProgress = 1,
}

public static class FtueStepExtensions
{
    public static int ToInt(this FtueStep step) => (int)step;

    public static FtueStep FromInt(int stepIndex) => (FtueStep)stepIndex;

    /// <summary>In whatever case; none when there is no such step.</summary>
    public static FtueStep FromString(string? stepName) => Enum.TryParse<FtueStep>(stepName, ignoreCase: true, out var step) ? step : FtueStep.None;
}

public static class FtueUserTypeExtensions
{
    public static int ToInt(this FtueUserType userType) => (int)userType;

    public static FtueUserType FromInt(int userTypeIndex) => (FtueUserType)userTypeIndex;

    /// <summary>In whatever case; a player who has not begun when there is no such type.</summary>
    public static FtueUserType FromString(string? userTypeName) =>
        Enum.TryParse<FtueUserType>(userTypeName, ignoreCase: true, out var userType) ? userType : FtueUserType.FtueNotStarted;
}
