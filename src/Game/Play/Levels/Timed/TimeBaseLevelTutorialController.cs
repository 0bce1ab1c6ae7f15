using Oravine.Game.Base.Common;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Puzzle.Model.Signals;
using Oravine.Game.Puzzle.View.Tutorials.FirstEncounters;

namespace Oravine.Game.Play.Levels.Timed;

/// <summary>Introduces the clock.</summary>
public sealed class TimeBaseLevelTutorialController(FirstEncounterTutorials tutorials, LevelBoards boards, IGameStateManager gameState)
    : VedevIvuveTriggerTutorialBase<VedevIvuveLevelInitializedSignal>(tutorials, "TimeBaseLevelFtue")
{
    protected override bool ShouldShowTutorial() => gameState.GameState == GameState.NORMALSEQUENCE && boards.GetCurrentTime() != null;
}
