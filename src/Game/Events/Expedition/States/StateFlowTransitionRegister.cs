/*
 * Turns the transitions that the flows support into ways of the state machine. The constructor
 * keys the flows by state; RegisterStateTransitions creates or resets the machine, begins a visit
 * and lays the ways, each flow's with a condition on the model's current state. When a way
 * completes, a new visit begins and the target's flow starts.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation.StateMachines;

namespace Oravine.Game.Events.Expedition.States;

/// <summary>Lays the ways between the states, as the flows name them.</summary>
public sealed class StateFlowTransitionRegister
{
    private readonly ExpeditionStateModel _model;
    private readonly IGameShutdownCancellationTokenProvider _game;
    private readonly OrderedDictionary<ExpeditionState, IExpeditionStateFlow> _flows = [];

    public StateFlowTransitionRegister(
        ExpeditionStateModel model, IReadOnlyList<IExpeditionStateFlow> flows, IGameShutdownCancellationTokenProvider game)
    {
        (_model, _game) = (model, game);
        // When two flows name the same state, the later one replaces the earlier.
        foreach (var flow in flows)
            _flows[flow.State] = flow;
    }

    /// <summary>Brings the run back to its beginning.</summary>
    public void RegisterStateTransitions()
    {
        if (_model.StateMachine == null)
            _model.StateMachine = new(ExpeditionState.NOT_IN_GAME);
        else
            _model.StateMachine.Reset();
        _model.BeginVisit(_game.Token);

        Register(_model.StateMachine, ExpeditionState.NOT_IN_GAME, ExpeditionState.ENTER_TO_GAME);
        foreach (var flow in _flows.Values)
        {
            foreach (var next in flow.SupportedTransitionsTo)
                Register(_model.StateMachine, flow.State, next).SetCondition(() => _model.CurrentState == next);
        }
    }

    private EnumDrivenSimpleTransition<ExpeditionState> Register(
        EnumDrivenComplexStateMachine<ExpeditionState> machine, ExpeditionState from, ExpeditionState to)
    {
        // Looked up while registering, so a supported state without a flow throws here and not in
        // the middle of a run.
        var flow = _flows[to];
        return machine.RegisterTransition(from, to).SetOnComplete(() =>
        {
            // The visit must begin before the flow starts, or the new work would belong to the
            // stay that has just ended.
            _model.BeginVisit(_game.Token);
            flow.StartFlow();
        });
    }
}
