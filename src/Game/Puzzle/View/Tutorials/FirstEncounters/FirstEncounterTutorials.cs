using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Interface.Tutorials;

namespace Oravine.Game.Puzzle.View.Tutorials.FirstEncounters;

/// <summary>Queues what introduces something new, once for each player.</summary>
public sealed class FirstEncounterTutorials(IActionSequencerService sequencer, TutorialsDataModel tutorials)
{
    /// <summary>False where a board is played without the rest of the game.</summary>
    public bool CanQueue => sequencer.ActiveSequenceKind != SequenceKind.None;

    public bool IsSeen(string tutorialId) => tutorials.IsSeenFtue(tutorialId);

    public void MarkSeen(string tutorialId) => tutorials.SetFtueState(tutorialId, true);

    public void Queue(GameAction lesson) => sequencer.AddAction(SequenceKind.Level, lesson);
}
