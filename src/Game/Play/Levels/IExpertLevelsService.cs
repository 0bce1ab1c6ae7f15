namespace Oravine.Game.Play.Levels;

public interface IExpertLevelsService
{
    /// <summary>1 for an expert level, otherwise 0.</summary>
    int GetLevelSplitIndex(int levelIndex);
}
