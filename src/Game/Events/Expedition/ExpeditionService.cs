/*
 * Opens, pauses and closes a run by changing the state of the state model, whose flows do the
 * actual work. PrepareExpedition must come first, as it stores the start data and hands it to the
 * models; StartExpedition then enters the first state. The end is reported back by
 * ExpeditionClosedSignal, on which OnClosed tells the start data and frees the input.
 * ExpeditionFacade wraps the same service and keeps the order of calls for its host.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Events.Expedition.Models;
using Oravine.Game.Events.Expedition.States;
using Oravine.Game.Interface.Screens;

namespace Oravine.Game.Events.Expedition;

/// <summary>Runs the expedition for its event.</summary>
public interface IExpeditionService
{
    /// <summary>A run was started and has not closed yet.</summary>
    bool IsRunOpen { get; }

    /// <summary>Gives the models what the next run begins with. The last call counts.</summary>
    void PrepareExpedition(ExpeditionStartData data);

    void StartExpedition();

    /// <summary>Leaves the expedition, as the back button does. Ignored while something goes on.</summary>
    void EndExpedition();

    /// <summary>Has everybody take the run down, without asking anybody.</summary>
    void ResetExpedition();

    void PauseExpedition();

    void UnpauseExpedition();
}

public abstract class ExpeditionService(
    IExpeditionChildFeatureModel childFeatures, ExpeditionStateModel stateModel, StateFlowTransitionRegister transitions, IUIContainerService uiContainer,
    IReadOnlyList<IUpdatableFromEnterProxy> enterProxies, IReadOnlyList<IUpdatableFromEndProxy> endProxies) : IExpeditionService, IListener
{
    /// <summary>
    /// Null only until the first PrepareExpedition; it is kept after a run closes.
    /// </summary>
    private ExpeditionStartData? _startData;

    /// <summary>
    /// True from StartExpedition on, through loading and closing, until the closed signal comes.
    /// </summary>
    public bool IsRunOpen { get; private set; }

    public void PrepareExpedition(ExpeditionStartData data)
    {
        _startData = data;
        foreach (var model in enterProxies)
            model.UpdateWithEnterProxy(data);
    }

    public void StartExpedition()
    {
        if (_startData == null)
            throw new InvalidOperationException("StartExpedition called before PrepareExpedition. Call PrepareExpedition first.");

        IsRunOpen = true;
        // The transitions have to be known before the first change of state.
        transitions.RegisterStateTransitions();
        stateModel.ChangeState(ExpeditionState.ENTER_TO_GAME);
    }

    public void EndExpedition()
    {
        // Elsewhere the event would count as over while the run goes on, and nobody would free the input.
        if (stateModel.CurrentState != ExpeditionState.IDLE)
            return;

        // The models are reset while the run still stands, before the closing state begins.
        foreach (var model in endProxies)
            model.UpdateWithEndProxy();
        stateModel.ChangeState(ExpeditionState.CLOSE_GAME);
    }

    /// <summary>
    /// Works in any state, unlike EndExpedition, and changes no state itself. The visit ends first,
    /// so that work still waiting on it can see that it is over. The closed signal comes last and
    /// also reaches OnClosed here.
    /// </summary>
    public void ResetExpedition()
    {
        stateModel.Visit.End();
        SignalBus.Get<ExpeditionBeginCloseSignal>().Invoke();
        SignalBus.Get<ExpeditionClosedSignal>().Invoke();
    }

    public void PauseExpedition() => ChangeOpenRun(ExpeditionState.PAUSED);

    public void UnpauseExpedition() => ChangeOpenRun(ExpeditionState.UNPAUSED);

    /// <summary>
    /// The back button takes the same way as EndExpedition and is ignored outside IDLE, too. The
    /// start data may still be null when a signal comes, hence the null checks.
    /// </summary>
    public void Listen(Subscriptions signals) => signals
        .On<ExpeditionClosedSignal>(OnClosed)
        .On<ExpeditionEnterSuccessSignal>(() => _startData?.OnEnteredExpedition())
        .On(SignalBus.Get<ExpeditionGlobalUiLockSignal>(), OnUiLockStateChanged)
        .On<ExpeditionBackButtonsPressedSignal>(EndExpedition);

    /// <summary>
    /// Without a run there is nothing to pause, and the call is dropped.
    /// </summary>
    private void ChangeOpenRun(ExpeditionState state)
    {
        if (stateModel.CurrentState != ExpeditionState.NOT_IN_GAME)
            stateModel.ChangeState(state);
    }

    private void OnClosed()
    {
        // Set before the start data is told, so its callbacks already find the run closed.
        IsRunOpen = false;
        // A run that fails while loading never raises the success signal, so this is where its
        // entering is reported. After a normal run it is the second call, and OnEnteredExpedition
        // has to bear that.
        _startData?.OnEnteredExpedition();
        _startData?.ExpeditionClosed(childFeatures.RewardsFromChildFeatures);
        // Frees the input even if the run closed while a lock was on and nobody lifted it.
        OnUiLockStateChanged(false);
    }

    private void OnUiLockStateChanged(bool isLocked)
    {
        if (isLocked)
            uiContainer.BlockInputSafe();
        else
            uiContainer.DontBlockInputSafe();
    }
}

/// <summary>
/// Adds nothing to its base but a class that can be created, which ExpeditionFacade asks for
/// directly.
/// </summary>
public sealed class NonLinearExpeditionService(
    IExpeditionChildFeatureModel childFeatures, ExpeditionStateModel stateModel, StateFlowTransitionRegister transitions, IUIContainerService uiContainer,
    IReadOnlyList<IUpdatableFromEnterProxy> enterProxies, IReadOnlyList<IUpdatableFromEndProxy> endProxies)
    : ExpeditionService(childFeatures, stateModel, transitions, uiContainer, enterProxies, endProxies);

public interface IExpeditionFacade
{
    void StartGame(ExpeditionStartData data);

    void EndGame();

    void ResetGame();
}

/// <summary>The same run for a host that only starts and ends games.</summary>
public sealed class ExpeditionFacade(NonLinearExpeditionService service) : IExpeditionFacade
{
    /// <summary>
    /// Null until the first StartGame, so ending or resetting before that does nothing.
    /// </summary>
    private IExpeditionService? _opened;

    public void StartGame(ExpeditionStartData data)
    {
        _opened = service;
        _opened.PrepareExpedition(data);
        _opened.StartExpedition();
    }

    /// <summary>
    /// Ignored unless the run is idle, so the host cannot take this call as proof that the run
    /// ends.
    /// </summary>
    public void EndGame() => _opened?.EndExpedition();

    public void ResetGame() => _opened?.ResetExpedition();
}
