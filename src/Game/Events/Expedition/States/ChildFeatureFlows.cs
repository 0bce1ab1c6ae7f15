/*
 * Frames the time in which a feature is open over the map. Entering locks the map, drops the
 * forced multi-touch state and asks for no next state, so the run stays there until something else
 * changes it. Leaving shows the badges, forces multi-touch on again and moves on at once. The
 * non-linear flows share the navigation model: the lookup is emptied on entering, so matches found
 * on leaving came in between, and they decide between NAVIGATE_TO_INTERACTION and IDLE.
 */
using Oravine.Game.Events.Expedition.Gestures;
using Oravine.Game.Events.Expedition.Models;
using Oravine.Game.Events.Expedition.Reports;
using Oravine.Game.Events.Expedition.World;
using static Oravine.Game.Events.Expedition.States.ExpeditionState;

namespace Oravine.Game.Events.Expedition.States;

/// <summary>A feature of its own is open over the map, until it asks for the next state.</summary>
public abstract class EnteredChildFeatureStateFlow(
    ExpeditionStateModel stateModel, IExpeditionLogger logger, IMultiTouchService multiTouch, IExpeditionEventModel eventModel)
    : ExpeditionFlow(stateModel, logger)
{
    public override ExpeditionState State => ENTERED_CHILD_FEATURE;

    public override ExpeditionState[] SupportedTransitionsTo => [EXITED_CHILD_FEATURE, END_EVENT_CLOSE_GAME];

    protected override Task Work(StateVisit visit)
    {
        // Neither flow here lifts this lock again; the idle flow does so once it frees the input.
        LockMap(true);
        multiTouch.ResetForcedMultiTouchState(eventModel.EventId!);
        return Task.CompletedTask;
    }
}

public sealed class NonLinearEnteredChildFeatureStateFlow(
    ExpeditionStateModel stateModel, IExpeditionLogger logger, IMultiTouchService multiTouch, IExpeditionEventModel eventModel,
    IExpeditionNavigationModel navigation) : EnteredChildFeatureStateFlow(stateModel, logger, multiTouch, eventModel)
{
    protected override async Task Work(StateVisit visit)
    {
        // The base work returns a completed task, so the old lookup is gone before StartFlow
        // returns, and a later one is kept.
        await base.Work(visit);
        navigation.ResetLastLookupData();
    }
}

/// <summary>The player is back on the map.</summary>
public abstract class ExitedChildFeatureStateFlow(
    ExpeditionStateModel stateModel, IExpeditionLogger logger, IMultiTouchService multiTouch, IExpeditionEventModel eventModel,
    IDynamicBadgeController badges) : ExpeditionFlow(stateModel, logger)
{
    public override ExpeditionState State => EXITED_CHILD_FEATURE;

    public override ExpeditionState[] SupportedTransitionsTo => [IDLE, END_EVENT_CLOSE_GAME];

    protected override Task Work(StateVisit visit)
    {
        badges.ShowBadges();
        multiTouch.SetForcedMultiTouchState(eventModel.EventId!, isMultiTouchEnabled: true);
        RunNextStateFlow();
        return Task.CompletedTask;
    }

    /// <summary>
    /// An override may only ask for states that its SupportedTransitionsTo lists.
    /// </summary>
    protected virtual void RunNextStateFlow() => StateModel.ChangeState(IDLE);
}

/// <summary>The feature may have asked for the way to something.</summary>
public sealed class NonLinearExitedChildFeatureStateFlow(
    ExpeditionStateModel stateModel, IExpeditionLogger logger, IMultiTouchService multiTouch, IExpeditionEventModel eventModel,
    IDynamicBadgeController badges, IExpeditionNavigationModel navigation)
    : ExitedChildFeatureStateFlow(stateModel, logger, multiTouch, eventModel, badges)
{
    public override ExpeditionState[] SupportedTransitionsTo => [.. base.SupportedTransitionsTo, NAVIGATE_TO_INTERACTION];

    protected override void RunNextStateFlow()
    {
        // The matches are only tested here, not cleared: the navigation flow still has to read
        // them, and resets them itself.
        if (navigation.AnyLastMatchedInteractions)
            StateModel.ChangeState(NAVIGATE_TO_INTERACTION);
        else
            base.RunNextStateFlow();
    }
}
