using Oravine.Game.Base.Kits;

namespace Oravine.Game.Puzzle.View.Tutorials;

/// <summary>Lets the player send the first shooters.</summary>
public sealed class VedevIvuveFirstLevelTutorialGameAction(int priority, IAsset? tutorialAsset, string tutorialId)
    : LevelTutorialGameAction(priority, tutorialAsset, tutorialId);

/// <summary>Tells on the second level what the first left out.</summary>
public sealed class VedevIvuveSecondLevelTutorialGameAction(int priority, IAsset? tutorialAsset, string tutorialId)
    : LevelTutorialGameAction(priority, tutorialAsset, tutorialId);
