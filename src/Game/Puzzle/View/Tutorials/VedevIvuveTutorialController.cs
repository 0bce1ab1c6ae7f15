using Oravine.Game.Base.Network;

namespace Oravine.Game.Puzzle.View.Tutorials;

/// <summary>Tells whether beginners are taught. The first board opens before any configuration has arrived.</summary>
public sealed class VedevIvuveTutorialController(TutorialSettings settings, IConfigDefaultsService configDefaults)
{
    public bool IsGameFtueEnabled => configDefaults.GetToggle("vi_game_ftue", settings.TeachesFirstLevels);
}
