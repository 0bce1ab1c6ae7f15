namespace Oravine.Game.Base.PlayerData;

public sealed class LevelOptionsModel : DataModel
{
    public int BoardSettingsId = 1;
    public bool IsRandomLevels = true;

    /// <summary>From older builds, until <see cref="attemptNumber"/> has taken it over.</summary>
    public int[]? levelTryCounts;

    /// <summary>The attempts at the present level.</summary>
    public int attemptNumber;

    public int previousLevelAttemptNumber;

    /// <summary>The attempts by which the level's difficulty is balanced.</summary>
    public int dlbAttemptNumber;
}

/// <summary>How levels are chosen, and how often the present one was tried.</summary>
public sealed class LevelOptionsData : BaseData<LevelOptionsModel, LevelOptionsData>
{
    public static int BoardSettingsId { get => Model.BoardSettingsId; set => Set(ref Model.BoardSettingsId, value); }

    public static bool IsRandomLevels { get => Model.IsRandomLevels; set => Set(ref Model.IsRandomLevels, value); }

    /// <summary>The tries at the present level, with the one that is played.</summary>
    public static int AttemptNumber => Model.attemptNumber;

    public static int PreviousLevelAttemptNumber => Model.previousLevelAttemptNumber;

    public static void IncreaseLevelAttemptNumber() => Set(ref Model.attemptNumber, Model.attemptNumber + 1);

    /// <summary>The level is won.</summary>
    public static void ResetLevelAttemptNumber()
    {
        Model.previousLevelAttemptNumber = Model.attemptNumber;
        Model.dlbAttemptNumber = 0;
        Set(ref Model.attemptNumber, 0);
    }
}
