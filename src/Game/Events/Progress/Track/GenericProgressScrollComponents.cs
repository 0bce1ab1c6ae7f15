/*
 * Gives the track's bar one set of calls for whatever moves on the track, be it the list of cells
 * or several parts at once. The list passes each call to the cell of the mission concerned, if the
 * list has one at the moment, and otherwise reports it as done. The composite passes each call to
 * all its parts and finishes with the slowest. Initialize comes first, since it supplies the
 * callback that fills the items and the index that the reveal uses later.
 */
using Oravine.Game.Interface.Widgets;
using Oravine.Game.LiveOps.Progress;
using Oravine.Game.LiveOps.Progress.Steps;

namespace Oravine.Game.Events.Progress.Track;

/// <summary>Shows a track and what moves on it: its list of missions, a character, or both.</summary>
public abstract class GenericProgressScrollComponentBase : Component
{
    /// <param name="currentCount">The mission in which the player is.</param>
    /// <param name="startIndex">The mission that is in view first.</param>
    public abstract void Initialize(int itemsCount, int currentCount, int startIndex, Action<IScrollItem<GenericProgressScrollItemData>, int> onInitializeItemData);

    /// <summary>
    /// The returned task ends with the movement; an implementation that does not scroll returns a
    /// completed one, so that callers can await either.
    /// </summary>
    public abstract Task JumpTo(int index, float time, Ease tween);

    /// <summary>Plays the part of a move that lies in one mission.</summary>
    public abstract Task ShowProgress(GenericProgressMissionBarComponentData progressData, GenericProgressMission mission);

    /// <summary>
    /// Called for each part of a move before its ShowProgress, also when the mission ends up
    /// completed; the implementation has to tell the cases apart.
    /// </summary>
    public abstract Task ShowUncompletedMission(GenericProgressMissionBarComponentData progressData, GenericProgressMission mission);

    /// <summary>
    /// Called after ShowProgress and only for a completed mission. The bar does not wait for it, so
    /// the next part may start while it plays.
    /// </summary>
    public abstract Task ShowCompleteMission(GenericProgressMissionBarComponentData progressData, GenericProgressMission mission);

    /// <summary>Points out what waits at the track's end.</summary>
    public abstract void ShowRewardRevealAnimation();
}

/// <summary>The list of missions. A cell that is out of sight plays nothing.</summary>
public sealed class GenericProgressScrollComponent(
    RecyclingListController<GenericProgressScrollItemData, GenericProgressScrollItem> controller, GenericProgressScrollItems items, bool jumpEnabled = true)
    : GenericProgressScrollComponentBase
{
    /// <summary>
    /// Kept for the reveal, whose tooltip belongs to the cell that was in view first.
    /// </summary>
    private int _startIndex;

    public override void Initialize(int itemsCount, int currentCount, int startIndex, Action<IScrollItem<GenericProgressScrollItemData>, int> onInitializeItemData)
    {
        _startIndex = startIndex;
        // The template depends on the index and the count, as the first and last cells may differ
        // from those between.
        controller.Init(itemsCount, startIndex, index => items.GetItem(itemsCount, index), onInitializeItemData);
    }

    /// <summary>
    /// With jumps disabled the task is already complete, so a caller that awaits the scroll goes
    /// straight on.
    /// </summary>
    public override Task JumpTo(int index, float time, Ease tween) => jumpEnabled ? controller.JumpToIndex(index, time, tween) : Task.CompletedTask;

    /// <summary>
    /// Without a cell the part takes no time here. The bar still records its result, and the cell
    /// shows that when it is filled later.
    /// </summary>
    public override Task ShowProgress(GenericProgressMissionBarComponentData progressData, GenericProgressMission mission) =>
        CellOf(progressData)?.ShowProgress(progressData, mission) ?? Task.CompletedTask;

    public override Task ShowUncompletedMission(GenericProgressMissionBarComponentData progressData, GenericProgressMission mission) =>
        CellOf(progressData)?.ShowUncompletedMission(progressData, mission) ?? Task.CompletedTask;

    public override Task ShowCompleteMission(GenericProgressMissionBarComponentData progressData, GenericProgressMission mission) =>
        CellOf(progressData)?.ShowCompleteMission(progressData, mission) ?? Task.CompletedTask;

    /// <summary>
    /// Does nothing if the list holds no cell for that index.
    /// </summary>
    public override void ShowRewardRevealAnimation() => controller.GetScrollItem(_startIndex)?.ShowTooltip();

    private GenericProgressScrollItem? CellOf(GenericProgressMissionBarComponentData progressData) => controller.GetScrollItem(progressData.MissionIndex);
}

/// <summary>Several that move together.</summary>
public sealed class GenericProgressScrollComponents(params IReadOnlyList<GenericProgressScrollComponentBase> scrolls) : GenericProgressScrollComponentBase
{
    public override void Initialize(int itemsCount, int currentCount, int startIndex, Action<IScrollItem<GenericProgressScrollItemData>, int> onInitializeItemData)
    {
        // All parts get the same callback, so a cell and a character that ask for one mission are
        // given the same data.
        foreach (var scroll in scrolls)
            scroll.Initialize(itemsCount, currentCount, startIndex, onInitializeItemData);
    }

    public override Task JumpTo(int index, float time, Ease tween) => All(scroll => scroll.JumpTo(index, time, tween));

    public override Task ShowProgress(GenericProgressMissionBarComponentData progressData, GenericProgressMission mission) =>
        All(scroll => scroll.ShowProgress(progressData, mission));

    public override Task ShowUncompletedMission(GenericProgressMissionBarComponentData progressData, GenericProgressMission mission) =>
        All(scroll => scroll.ShowUncompletedMission(progressData, mission));

    public override Task ShowCompleteMission(GenericProgressMissionBarComponentData progressData, GenericProgressMission mission) =>
        All(scroll => scroll.ShowCompleteMission(progressData, mission));

    public override void ShowRewardRevealAnimation()
    {
        foreach (var scroll in scrolls)
            scroll.ShowRewardRevealAnimation();
    }

    /// <summary>
    /// ToList starts every part before the wait begins. If the list finishes at once and the
    /// character needs 1.2 seconds, the whole call takes 1.2 seconds.
    /// </summary>
    private Task All(Func<GenericProgressScrollComponentBase, Task> play) => Task.WhenAll(scrolls.Select(play).ToList());
}
