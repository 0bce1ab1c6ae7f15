using Oravine.Game.Base.Common;
using Oravine.Game.Events.Expedition.Reports;

namespace Oravine.Game.Events.Expedition.States;

/// <summary>
/// The base of flows that take time. The work ends quietly when the run leaves the state meanwhile. When it fails, that
/// is logged, and the run goes where it is safe.
/// </summary>
public abstract class ExpeditionFlow(ExpeditionStateModel stateModel, IExpeditionLogger logger) : IExpeditionStateFlow
{
    public abstract ExpeditionState State { get; }

    public abstract ExpeditionState[] SupportedTransitionsTo { get; }

    protected ExpeditionStateModel StateModel => stateModel;

    public void StartFlow() => Run(stateModel.Visit).Forget();

    /// <summary>What the state does. Waits go through the visit.</summary>
    protected abstract Task Work(StateVisit visit);

    /// <summary>Ends a run that has lost its way, or else lets the player go on.</summary>
    protected virtual void Recover()
    {
        ExpeditionState[] safe = [ExpeditionState.ABORTED, ExpeditionState.IDLE, .. SupportedTransitionsTo];
        stateModel.ChangeState(safe.First(SupportedTransitionsTo.Contains));
    }

    protected static void LockMap(bool isLocked) => SignalBus.Get<ExpeditionUiLockStateSignal>().Invoke(isLocked);

    protected static void LockGame(bool isLocked) => SignalBus.Get<ExpeditionGlobalUiLockSignal>().Invoke(isLocked);

    private async Task Run(StateVisit visit)
    {
        try
        {
            await Work(visit);
        }
        catch (StateLeftException)
        {
        }
        catch (Exception failure)
        {
            logger.LogError($"State Flow error : {failure.Message}", GetType().Name);
            if (!visit.IsOver)
                Recover();
        }
    }
}
