using Oravine.Game.Base.Network;

namespace Oravine.Game.Puzzle.View.Tutorials;

/// <summary>The toggle and the ids of the lessons for beginners.</summary>
public static class VedevIvuveTutorialConst
{
    public const string GameTutorialToggle = "vi_game_ftue";
    public const string FirstLevelTutorialId = "VedevIvuveFirstLevelTutorial";
    public const string SecondLevelTutorialId = "VedevIvuveSecondLevelTutorial";
}

/// <summary>Tells whether beginners are taught.</summary>
public interface IVedevIvuveTutorialController
{
    bool IsGameFtueEnabled { get; }
}

public sealed class VedevIvuveTutorialController(IConfigDefaultsService configDefaults) : IVedevIvuveTutorialController
{
    public bool IsGameFtueEnabled => configDefaults.GetToggle(VedevIvuveTutorialConst.GameTutorialToggle, false);
}
