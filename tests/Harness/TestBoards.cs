using Oravine.Game.Base.Foundation;
using Oravine.Game.Play.Levels;

namespace Oravine.Harness;

/// <summary>For tests and scenes that move the player by hand, further than the game has fetched ahead.</summary>
public static class TestBoards
{
    /// <summary>Puts the boards of the player's level and of so many more into the game's table, at once.</summary>
    public static void Load(int ahead = 0)
    {
        var services = QiroApplication.RootContainer;
        services.Resolve<ILevelProgressService>().GetRequiredLevelsRegular(ahead, includeAllSplits: true).ForEach(services.Resolve<LevelService>().LoadBuiltInBoard);
    }
}
