/*
 * Draws a player's place on a track, either at rest or moving through missions. The slider
 * component looks up each mission's bounds in the config and passes them with the amounts to a
 * ProgressBarComponent, which does the drawing. The point indicator is one such bar, which shows
 * numbered marks in place of a fill. The idle call should come first, as it stores the event id
 * that the later signals carry.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Progress;
using Oravine.Game.LiveOps.Progress.Steps;

namespace Oravine.Game.LiveOps.Progress.Views;

/// <summary>Shows where the player is on a track.</summary>
public abstract class GenericProgressBarComponent : Component
{
    public abstract Task ShowIdleProgress(GenericProgressIdleBarComponentData data);

    public abstract Task ShowProgress(GenericProgressBarComponentData data);
}

/// <summary>One bar for the mission under way, filled anew for each mission on the way.</summary>
public sealed class GenericProgressBarSliderComponent(ProgressBarComponent progressBarComponent) : GenericProgressBarComponent
{
    /// <summary>
    /// Set by ShowIdleProgress only; without it the completion signal carries an empty id.
    /// </summary>
    private string? _eventId;

    public override Task ShowIdleProgress(GenericProgressIdleBarComponentData data)
    {
        _eventId = data.EventId;
        var idle = data.IdleMissionBarComponentData;
        // For an unknown mission the bar keeps what it showed before.
        if (GenericProgressUtility.GetMission(data.Config, idle.MissionIndex) is { } mission)
            progressBarComponent.SetProgress(idle.CurrentAmount, mission.StartPoint, mission.TargetPoint);
        return Task.CompletedTask;
    }

    public override async Task ShowProgress(GenericProgressBarComponentData data)
    {
        foreach (var segment in data.ProgressMissions)
        {
            // Stops between two segments once the component is destroyed.
            DestroyToken.ThrowIfCancellationRequested();
            if (GenericProgressUtility.GetMission(data.Config, segment.MissionIndex) is not { } mission)
                continue;
            await progressBarComponent.ShowProgressAsync(segment.FromPoint, segment.ToPoint, mission.StartPoint, mission.TargetPoint);
            // Sent after the fill has been awaited, so listeners hear of a completed mission when
            // the player has seen it.
            if (GenericProgressUtility.IsCompletedMission(segment, mission))
                SignalBus.Get<GenericProgressMissionCompletedShownSignal>().Invoke(_eventId ?? "", segment.MissionIndex);
        }
    }
}

/// <summary>A mark with a number of points.</summary>
public sealed class GenericProgressPointIndicatorComponent(LocalizedText pointText) : Component
{
    public void UpdatePoint(int points)
    {
        Owner.Active = true;
        pointText.SetNonLocalizedText($"{points}");
    }
}

/// <summary>A bar of marks, one for each point on the way to the target, which has its own.</summary>
/// <param name="targetIndicator">The target's.</param>
/// <param name="createIndicator">Makes one like it.</param>
public sealed class GenericProgressBarPointIndicatorComponent(
    GenericProgressPointIndicatorComponent targetIndicator, Func<GenericProgressPointIndicatorComponent> createIndicator, int maxIndicators = 10) : ProgressBarComponent
{
    /// <summary>
    /// Grows on demand and is reused: spare marks are hidden, not destroyed.
    /// </summary>
    private readonly List<GenericProgressPointIndicatorComponent> _pointIndicators = [];

    /// <summary>The progress itself is not shown.</summary>
    public override void SetProgress(float progress, float start, float target)
    {
        targetIndicator.UpdatePoint((int)target);
        _pointIndicators.ForEach(indicator => indicator.Owner.Active = false);
        // From 10 to 14 gives the marks 11, 12 and 13, with 14 on the target's own. From 0 to 20
        // the default limit stops at 10. A target one above the start needs no marks between.
        for (var i = 0; (int)start + 1 + i < target && i < maxIndicators; i++)
        {
            // One new mark is enough, as i rises by one and so never passes the list's count by
            // more than zero.
            if (i == _pointIndicators.Count)
            {
                _pointIndicators.Add(createIndicator());
                Owner.Add(_pointIndicators[i].Owner);
            }

            // Each mark goes before the earlier ones, so the highest number ends up first among
            // the siblings.
            _pointIndicators[i].Owner.SiblingIndex = 0;
            _pointIndicators[i].UpdatePoint((int)start + 1 + i);
        }
    }

    /// <summary>
    /// Nothing moves here, since the marks depend on the mission's bounds and not on the progress.
    /// </summary>
    public override Task UpdateProgressAsync(float oldProgress, float newProgress, float start, float target) => Task.CompletedTask;
}
