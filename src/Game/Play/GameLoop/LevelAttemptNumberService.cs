using Oravine.Game.Base.PlayerData;
using Oravine.Game.Play.Levels;
using Oravine.Game.Play.Levels.Expert;

namespace Oravine.Game.Play.GameLoop;

/// <summary>The tries at the present level, with the one that is played.</summary>
public interface IReadOnlyLevelAttemptNumber
{
    int GetLevelAttemptNumber();
}

/// <summary>Counts the tries, for those who know nothing of expert levels.</summary>
public interface ILevelAttemptNumberServiceBridge : IReadOnlyLevelAttemptNumber
{
    /// <summary>The tries that the last won level took.</summary>
    int GetPreviousLevelAttemptNumber();

    void IncreaseLevelAttemptNumber();

    /// <summary>The level is won.</summary>
    void ResetLevelAttemptNumber();

    /// <summary>The tries that the balancing has eased.</summary>
    int GetDlbLevelAttemptNumber();

    void IncreaseDlbAttemptNumber();

    void SetLevelAttemptNumber(int attemptNumber);
}

/// <summary>Counts the tries.</summary>
public interface ILevelAttemptNumberService : ILevelAttemptNumberServiceBridge
{
    /// <summary>The level has changed between expert and regular, and the count begins anew.</summary>
    void ResetExpertLevelAttempts();
}

public sealed class LevelAttemptNumberService(Lazy<ILevelRecoveryModeStateProvider> recovery, IExpertLevelsBalanceData expertLevels) : ILevelAttemptNumberService
{
    private static LevelOptionsModel Model => LevelOptionsData.Instance.model;

    public int GetLevelAttemptNumber() => LevelOptionsData.AttemptNumber;

    public int GetPreviousLevelAttemptNumber() => Model.previousLevelAttemptNumber;

    public void IncreaseLevelAttemptNumber() => LevelOptionsData.IncreaseLevelAttemptNumber();

    public void ResetLevelAttemptNumber()
    {
        LevelOptionsData.ResetLevelAttemptNumber();
        expertLevels.Reset();
    }

    public void ResetExpertLevelAttempts() => LevelOptionsData.ResetLevelAttemptNumber();

    // A restored attempt was counted before the program ended.
    public int GetDlbLevelAttemptNumber() => Model.dlbAttemptNumber - (recovery.Value.IsSnapshotLoaded ? 1 : 0);

    public void IncreaseDlbAttemptNumber()
    {
        Model.dlbAttemptNumber++;
        LevelOptionsData.SaveData();
    }

    public void SetLevelAttemptNumber(int attemptNumber) => LevelOptionsData.AttemptNumber = attemptNumber;
}
