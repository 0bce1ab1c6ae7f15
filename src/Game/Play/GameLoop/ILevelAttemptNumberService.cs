using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Play.GameLoop;

public interface ILevelAttemptNumberService
{
    /// <summary>How often the player has tried the present level.</summary>
    int GetLevelAttemptNumber();
}

public sealed class LevelAttemptNumberService : ILevelAttemptNumberService
{
    public int GetLevelAttemptNumber() => LevelOptionsData.AttemptNumber;
}
