using Oravine.Game.Base.PlayerData;
using Oravine.Game.Play.Levels.Expert;

namespace Oravine.Game.Play.GameLoop;

public interface ILevelAttemptNumberService
{
    /// <summary>How often the player has tried the present level.</summary>
    int GetLevelAttemptNumber();

    /// <summary>The level is won.</summary>
    void ResetLevelAttemptNumber();

    /// <summary>The level has changed its board, and the attempts count anew.</summary>
    void ResetExpertLevelAttempts();
}

public sealed class LevelAttemptNumberService(IExpertLevelsBalanceData expertLevels) : ILevelAttemptNumberService
{
    public int GetLevelAttemptNumber() => LevelOptionsData.AttemptNumber;

    public void ResetLevelAttemptNumber()
    {
        LevelOptionsData.ResetLevelAttemptNumber();
        expertLevels.Reset();
    }

    public void ResetExpertLevelAttempts() => LevelOptionsData.ResetLevelAttemptNumber();
}
