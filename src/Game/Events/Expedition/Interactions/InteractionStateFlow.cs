using Oravine.Game.Events.Expedition.LiveOp;
using Oravine.Game.Events.Expedition.Models;
using Oravine.Game.Events.Expedition.Reports;
using Oravine.Game.Events.Expedition.States;
using static Oravine.Game.Events.Expedition.Interactions.InteractionPhaseTag;
using static Oravine.Game.Events.Expedition.States.ExpeditionState;

namespace Oravine.Game.Events.Expedition.Interactions;

/// <summary>Does the selected interaction, phase by phase. A phase that names another state than idle ends it there.</summary>
public abstract class InteractionStateFlow : ExpeditionFlow
{
    private readonly IExpeditionInfoModel _infoModel;
    private readonly IExpeditionDataProvider _data;
    private readonly List<IInteractionPhase> _phases;

    protected InteractionStateFlow(
        ExpeditionStateModel stateModel, IExpeditionLogger logger, IExpeditionInfoModel infoModel, IExpeditionDataProvider data,
        ITasksSequenceRunner sequences, IReadOnlyList<IInteractionPhase> phases) : base(stateModel, logger)
    {
        (_infoModel, _data, Sequences) = (infoModel, data, sequences);
        _phases = GetPhaseSequence(phases, PhaseSequence);
    }

    public override ExpeditionState State => INTERACTION;

    public override ExpeditionState[] SupportedTransitionsTo => [IDLE, COMPLETED, NEXT_CHAPTER, ABORTED, END_EVENT_CLOSE_GAME];

    protected ITasksSequenceRunner Sequences { get; }

    protected abstract IReadOnlyList<InteractionPhaseTag> PhaseSequence { get; }

    /// <summary>A tag without a phase is left out.</summary>
    public static List<IInteractionPhase> GetPhaseSequence(IReadOnlyList<IInteractionPhase> phases, IReadOnlyList<InteractionPhaseTag> phaseSequence) =>
        [.. phaseSequence.Select(tag => phases.FirstOrDefault(phase => phase.Tag == tag)).OfType<IInteractionPhase>()];

    protected abstract Task RunPhase(IInteractionPhase phase, InteractionExecutionData executionData);

    protected override Task Work(StateVisit visit)
    {
        LockMap(true);
        LockGame(true);
        return ExecutePhases(GetExecutionData(visit));
    }

    private InteractionExecutionData GetExecutionData(StateVisit visit)
    {
        var info = _infoModel.SelectedInteractionInfo ?? throw new InvalidOperationException("No interaction is selected");
        var interaction = _infoModel.GetInteractionInfoData(info.IdInfo.InteractionId);
        return new()
        {
            Visit = visit,
            InteractionInfo = info,
            Type = interaction?.Type,
            Rewards = interaction?.Rewards,
            EventId = _data.EventId,
            EventType = _data.EventType,
            EventSubType = _data.EventSubType,
            StageRewardKey = _data.GetRewardKey(info.IdInfo.FullStageId),
        };
    }

    private async Task ExecutePhases(InteractionExecutionData data)
    {
        // The last phase goes back to idle by itself.
        foreach (var phase in _phases)
        {
            await data.Visit.Until(RunPhase(phase, data));
            if (data.NextState == IDLE)
                continue;

            await data.Visit.Until(Sequences.WaitForAll());
            StateModel.ChangeState(data.NextState);
            return;
        }
    }
}

public sealed class NonLinearInteractionStateFlow(
    ExpeditionStateModel stateModel, IExpeditionLogger logger, INonLinearExpeditionInfoModel infoModel, IExpeditionDataProvider data,
    ITasksSequenceRunner sequences, IReadOnlyList<IInteractionPhase> phases)
    : InteractionStateFlow(stateModel, logger, infoModel, data, sequences, phases)
{
    protected override IReadOnlyList<InteractionPhaseTag> PhaseSequence =>
        [Start, Finish, Rewarding, StageProgressBar, StageComplete, EventCompleted, CheckChapterEnd, PushAchievementPopup, Movement, NextInteraction];

    protected override Task RunPhase(IInteractionPhase phase, InteractionExecutionData executionData)
    {
        if (phase.Tag is not (CheckChapterEnd or Movement or PushAchievementPopup))
            return phase.Execute(executionData);

        // These begin within the call and need no waiting.
        Sequences.TryToRunSequence(phase.Tag.ToString(), () => phase.Execute(executionData)).Forget();
        return Task.CompletedTask;
    }
}
