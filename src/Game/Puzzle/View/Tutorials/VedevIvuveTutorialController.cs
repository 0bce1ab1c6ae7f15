using Oravine.Game.Base.Network;

namespace Oravine.Game.Puzzle.View.Tutorials;

/// <summary>Tells whether beginners are taught.</summary>
public sealed class VedevIvuveTutorialController(IConfigDefaultsService configDefaults)
{
    public bool IsGameFtueEnabled => configDefaults.GetToggle("vi_game_ftue", false);
}
