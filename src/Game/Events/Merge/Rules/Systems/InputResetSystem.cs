/*
 * Turns the short-lived drag marks into the lasting DragInProgress flag during Execute, then
 * strips clicks, double clicks and drag marks in Cleanup. Other rules can therefore read the marks
 * during the pass in which they were set, but not in the next.
 */
using Oravine.Game.Events.Merge.Model;
using static Oravine.Game.Events.Merge.Model.MergeGameMatcher;

namespace Oravine.Game.Events.Merge.Rules.Systems;

/// <summary>Keeps in mind which item is being dragged, and lets the marks of input live for one pass.</summary>
public sealed class InputResetSystem(MergeGameContext context) : MergeGameSystem
{
    private readonly MergeGameGroup _clicked = context.GetGroup(Clicked);
    private readonly MergeGameGroup _doubleClicked = context.GetGroup(DoubleClicked);
    private readonly MergeGameGroup _dragStarted = context.GetGroup(DragStarted);
    private readonly MergeGameGroup _dragEnded = context.GetGroup(DragEnded);

    public override void Execute()
    {
        // Setting DragInProgress does not change who belongs to this group, so it can be walked
        // directly.
        foreach (var item in _dragStarted)
            item.isDragInProgress = true;
        // Runs second, so an item that started and ended its drag in the same pass is left as not
        // dragged.
        foreach (var item in _dragEnded)
            item.isDragInProgress = false;
    }

    public override void Cleanup()
    {
        // Removing the mark shrinks the group, so the loop takes the first one until none is left.
        while (_clicked.Count > 0)
            _clicked[0].RemoveClicked();
        while (_doubleClicked.Count > 0)
            _doubleClicked[0].isDoubleClicked = false;
        ForgetDrags();
    }

    public override void Pause() => ForgetDrags();

    private void ForgetDrags()
    {
        while (_dragStarted.Count > 0)
            _dragStarted[0].RemoveDragStarted();
        while (_dragEnded.Count > 0)
            _dragEnded[0].RemoveDragEnded();
    }
}
