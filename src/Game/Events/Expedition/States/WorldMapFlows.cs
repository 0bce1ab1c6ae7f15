/*
 * Shows the world map and decides where the run goes once it is closed. The base flow waits for
 * the popup and then calls ChangeState, which reports the end and returns to IDLE. The derived
 * flow clears the chosen chapter before the map opens and, if one is chosen by the time it closes,
 * goes to CHAPTER_TRANSITION instead.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Events.Expedition.LiveOp;
using Oravine.Game.Events.Expedition.Models;
using Oravine.Game.Events.Expedition.Popups;
using Oravine.Game.Events.Expedition.Reports;
using static Oravine.Game.Events.Expedition.States.ExpeditionState;

namespace Oravine.Game.Events.Expedition.States;

/// <summary>Shows the map of all chapters until the player closes it.</summary>
public abstract class WorldMapStateFlow(ExpeditionStateModel stateModel, IExpeditionLogger logger, IExpeditionWorldMapPopupController worldMap)
    : ExpeditionFlow(stateModel, logger)
{
    public override ExpeditionState State => WORLD_MAP;

    public override ExpeditionState[] SupportedTransitionsTo => [IDLE, END_EVENT_CLOSE_GAME];

    protected override async Task Work(StateVisit visit)
    {
        LockMap(true);
        // When the run leaves the state while the map is open, Until throws, so ChangeState isn't
        // called and the newer state stands.
        await visit.Until(worldMap.ShowPopupUntilClosed(null, chapterCompleteMode: false));
        ChangeState();
    }

    /// <summary>The map was closed.</summary>
    protected virtual void ChangeState()
    {
        SignalBus.Get<WorldMapStateFinishedSignal>().Invoke();
        StateModel.ChangeState(IDLE);
    }
}

/// <summary>Lets the player choose a chapter on the map.</summary>
public sealed class NonLinearWorldMapStateFlow(
    ExpeditionStateModel stateModel, IExpeditionLogger logger, IExpeditionWorldMapPopupController worldMap, INonLinearTeleportModel teleport,
    INonLinearExpeditionAnalyticsProvider analytics) : WorldMapStateFlow(stateModel, logger, worldMap)
{
    /// <summary>
    /// The register lays only the ways listed here, so without this addition the choice of a
    /// chapter would have no transition to follow.
    /// </summary>
    public override ExpeditionState[] SupportedTransitionsTo => [.. base.SupportedTransitionsTo, CHAPTER_TRANSITION];

    protected override Task Work(StateVisit visit)
    {
        // Only a choice on this map counts.
        teleport.ResetSelectedChapterId();
        return base.Work(visit);
    }

    protected override void ChangeState()
    {
        // Null and an empty id both count as no choice. A chosen id stays in the model, because
        // the transition flow reads it there.
        if (teleport.SelectedChapterId is not { Length: > 0 } chapter)
        {
            base.ChangeState();
            return;
        }

        SignalBus.Get<ReportExpeditionMetricSignal>().Invoke(new("teleportation_started", chapter));
        analytics.TrackTeleportMovement(fromPopup: true, withinChapter: false, insideMainRoad: false, isPathClick: false);
        StateModel.ChangeState(CHAPTER_TRANSITION);
    }
}
