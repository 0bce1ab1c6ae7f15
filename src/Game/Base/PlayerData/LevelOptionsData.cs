namespace Oravine.Game.Base.PlayerData;

public sealed class LevelOptionsModel : DataModel
{
    public int BoardSettingsId = 1;
    public bool IsRandomLevels = true;

    /// <summary>From older builds, until <see cref="attemptNumber"/> has taken it over.</summary>
    public int[]? levelTryCounts;

    /// <summary>The attempts at the level of <see cref="attemptProgress"/>.</summary>
    public int attemptNumber;

    /// <summary>The level, or the league's round, that was tried. None in data of older builds, which mean the present one.</summary>
    public int? attemptProgress;

    public int previousLevelAttemptNumber;

    /// <summary>The attempts by which the level's difficulty is balanced.</summary>
    public int dlbAttemptNumber;
}

/// <summary>How levels are chosen, and how often the present one was tried.</summary>
public sealed class LevelOptionsData : BaseData<LevelOptionsModel, LevelOptionsData>
{
    public static int BoardSettingsId { get => Model.BoardSettingsId; set => Set(ref Model.BoardSettingsId, value); }

    public static bool IsRandomLevels { get => Model.IsRandomLevels; set => Set(ref Model.IsRandomLevels, value); }

    /// <summary>The tries at the present level, with the one that is played. Those at a level that was won elsewhere don't count.</summary>
    public static int AttemptNumber
    {
        get => IsOfPresentLevel ? Model.attemptNumber : 0;
        set
        {
            Model.attemptProgress = PlayerData.CurrentProgress;
            Set(ref Model.attemptNumber, value);
        }
    }

    public static int PreviousLevelAttemptNumber => Model.previousLevelAttemptNumber;

    private static bool IsOfPresentLevel => (Model.attemptProgress ?? PlayerData.CurrentProgress) == PlayerData.CurrentProgress;

    public static void IncreaseLevelAttemptNumber() => AttemptNumber++;

    /// <summary>The level is won.</summary>
    public static void ResetLevelAttemptNumber()
    {
        Model.previousLevelAttemptNumber = AttemptNumber;
        Model.dlbAttemptNumber = 0;
        AttemptNumber = 0;
    }
}
