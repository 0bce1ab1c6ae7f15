using Oravine.Game.Events.Merge.Tutorials;

namespace Oravine.Game.Events.MergeGames.Guidance;

/// <summary>Lets the board's lessons look for the next step when something has changed and the board can be taught on.</summary>
public sealed class BoardRevealTutorialScheduler(IBoardRevealTutorialController tutorials, IMergeChainTutorialConditions conditions, Func<bool> canShow)
{
    private bool _pending;
    private bool _completed;

    public void RequestEvaluation() => _pending = !_completed;

    public void TryEvaluate()
    {
        if (!_pending || tutorials.IsBusy || !canShow())
            return;
        _pending = false;
        _completed = tutorials.AreBoardTutorialsCompleted;
        if (!_completed)
            tutorials.Evaluate(conditions);
    }
}
