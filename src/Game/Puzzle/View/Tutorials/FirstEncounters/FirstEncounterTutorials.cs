using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Interface.Tutorials;

namespace Oravine.Game.Puzzle.View.Tutorials.FirstEncounters;

/// <summary>Queues what introduces something new, once for each player.</summary>
public sealed class FirstEncounterTutorials(IActionSequencerService sequencer, TutorialsDataModel tutorials)
{
    public bool IsDue(string tutorialId) =>
        sequencer.ActiveSequenceKind != SequenceKind.None && !tutorials.IsSeenFtue(tutorialId);

    /// <summary>It counts as seen at once: who leaves the level first is not asked to wait for it again.</summary>
    public void Show(string tutorialId, Func<GameAction> createAction)
    {
        tutorials.SetFtueState(tutorialId, true);
        sequencer.AddAction(SequenceKind.Level, createAction());
    }
}
