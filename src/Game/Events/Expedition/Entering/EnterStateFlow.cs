/*
 * Brings a run from its start to the first lessons. Work raises the enter signal, locks map and
 * game, then awaits the phases one after another, with a step of the bar after each success. When
 * all have passed, the state changes to FIRST_FTUE; a false result goes through AbortedWithError
 * to ABORTED instead.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Events.Expedition.LiveOp;
using Oravine.Game.Events.Expedition.Reports;
using Oravine.Game.Events.Expedition.States;
using Oravine.Game.Events.Expedition.World;
using static Oravine.Game.Events.Expedition.Entering.EnterPhaseTag;
using static Oravine.Game.Events.Expedition.States.ExpeditionState;

namespace Oravine.Game.Events.Expedition.Entering;

/// <summary>Loads the run behind a loading bar, phase by phase. The first phase that fails ends it.</summary>
public sealed class EnterStateFlow(
    ExpeditionStateModel stateModel, IExpeditionLogger logger, ILoadingProgressController loadingProgress, IExpeditionAnalyticsProvider analytics,
    IReadOnlyList<IEnterPhase> phases) : ExpeditionFlow(stateModel, logger)
{
    /// <summary>
    /// This order counts, not the numbers of the enum: Initialization is 0 there but runs third.
    /// </summary>
    private static readonly EnterPhaseTag[] Sequence = [DataPhase, AssetsPreloadPhase, Initialization, AssetsPhase, LoadingCompletion, Finalization];

    private readonly IExpeditionLogger _logger = logger;
    /// <summary>
    /// Takes the first phase found for each tag, so the order of the injected list is of no matter.
    /// A tag without a phase is skipped silently.
    /// </summary>
    private readonly IEnterPhase[] _phases = [.. Sequence.Select(tag => phases.FirstOrDefault(phase => phase.Tag == tag)).OfType<IEnterPhase>()];

    public override ExpeditionState State => ENTER_TO_GAME;

    public override ExpeditionState[] SupportedTransitionsTo => [FIRST_FTUE, ABORTED, END_EVENT_CLOSE_GAME];

    public void AbortedWithError(string message)
    {
        _logger.LogError($"State Flow error : {message}");
        StateModel.ChangeState(ABORTED);
    }

    protected override async Task Work(StateVisit visit)
    {
        analytics.SaveCountdownGameTime(TimestampType.ENTER_EXPEDITION);
        SignalBus.Get<ExpeditionEnterSignal>().Invoke();
        LockMap(true);

        // Until the curtain stands the lobby could still begin a level, and both would come.
        LockGame(true);

        // The last phase shows no bar any more.
        loadingProgress.InitLoadingProgress(Sequence.Length - 1);
        foreach (var phase in _phases)
        {
            if (!await visit.Until(phase.Execute()))
            {
                // If AssetsPhase fails, the log says "State Flow error : AssetsPhase" and
                // Finalization is not begun. Without the return, FIRST_FTUE would be asked for
                // after ABORTED.
                AbortedWithError(phase.Tag.ToString());
                return;
            }

            loadingProgress.NextProgressBarStep();
        }

        StateModel.ChangeState(FIRST_FTUE);
    }
}
