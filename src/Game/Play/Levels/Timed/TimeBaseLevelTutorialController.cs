using Oravine.Game.Puzzle.Rules;
using Oravine.Game.Puzzle.View.Tutorials.FirstEncounters;

namespace Oravine.Game.Play.Levels.Timed;

/// <summary>Introduces the clock.</summary>
public sealed class TimeBaseLevelTutorialController(FirstEncounterTutorials tutorials, IVedevIvuveController puzzle)
    : VedevIvuveTriggerTutorialBase(tutorials, "TimeBaseLevelFtue")
{
    protected override bool ShouldShowTutorial() => puzzle.CurrentLevelLayout is { Duration: > 0 };
}
