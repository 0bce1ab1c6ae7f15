using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration;
using Oravine.Game.Play.Boosters.PreBoosters.Inventory;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Puzzle.Model;

namespace Oravine.Game.Play.Boosters.PreLevel.Buttons;

/// <summary>
/// Ties a helper's button to the inventory. What is chosen is taken along when the level is announced and paid for once
/// it stands, so a level that can't be built costs nothing.
/// </summary>
public sealed class PreboosterViewController(PreboosterView view) : Component
{
    private const double DoubleClickSeconds = 0.35;
    private const int DoubleClickFrames = 3;

    private readonly Subscriptions _bindings = new();
    private readonly Subscriptions _levels = new();

    private PreboosterInventoryHandler _handler = null!;
    private IPreBoosterProviderContainer _level = null!;
    private IReadOnlyConfigurationResolver _configuration = null!;
    private bool _isTaken;
    private (double Time, long Frame) _clicked = (double.NegativeInfinity, 0);

    private PreboosterViewData StateData => new(_handler.State.StateName, _handler.CanUse());

    [Inject]
    public void Inject(IPreboosterInventoryService inventory, IPreBoosterProviderContainer level, IReadOnlyConfigurationResolver configuration) =>
        (_handler, _level, _configuration) = (inventory.GetPreboosterInventoryHandler(view.Kind)!, level, configuration);

    public void OnActivate()
    {
        var data = _handler.ViewData;
        OnDeactivate();
        _bindings
            .OnSet(data.Amount, UpdateAmount)
            .OnSet(data.CurrentState, UpdateState)
            .On(add => view.Clicked += add, remove => view.Clicked -= remove, OnButtonClicked);
        view.BindTimer(data.TimeLeft);

        // The level begins after the pop-up has closed.
        _levels.Clear();
        _levels
            .On<LevelEntranceDetails>(add => EventManager.PreLevelInitializeEvent += add, remove => EventManager.PreLevelInitializeEvent -= remove, OnPreLevelInitialize)
            .On<LevelEntranceDetails>(add => EventManager.LevelInitializeEvent += add, remove => EventManager.LevelInitializeEvent -= remove, _ => OnLevelInitialized());

        var settings = _configuration.AdminConfiguration?.PreBoostersConfig?.GetValueOrDefault(view.Kind);
        view.OnActivate(_handler.UnlockLevel, settings?.GetInt(PreBoosterMapper.ToConfigFieldName(view.Kind)));
        UpdateState(_handler.State);
        UpdateAmount(data.Amount.Value);
    }

    public void OnDeactivate()
    {
        _bindings.Clear();
        view.UnbindTimer();
    }

    public void OnButtonClicked()
    {
        // The second half of a double click would undo the first. Where frames take long, it comes late.
        var (time, frame) = (Stage.Clock.UnscaledTime, Stage.Clock.Frame);
        if (time - _clicked.Time < DoubleClickSeconds || frame - _clicked.Frame < DoubleClickFrames)
            return;
        _clicked = (time, frame);
        view.OnButtonInteraction(StateData);
    }

    protected override void OnDestroy()
    {
        _bindings.Clear();
        _levels.Clear();
    }

    private void UpdateState(PreboosterState state)
    {
        view.UpdateState(new(state.StateName, state.CanUse()));
        if (state is TimeLimitedState)
            SignalBus.Get<PreboosterSelectedSignal>().Invoke(view.Kind, true);
    }

    private void UpdateAmount(int amount)
    {
        view.UpdateAmount(amount);
        view.UpdateState(StateData);
    }

    private void OnPreLevelInitialize(LevelEntranceDetails details)
    {
        _isTaken = details.gameState == GameState.NORMALSEQUENCE && view.IsSelected && !_handler.State.IsAutomaticActivation() && _handler.CanUse();
        view.SetUnselected();
        if (_isTaken)
            _level.Add(view.Kind, PreBoosterSource.Inventory);
    }

    private void OnLevelInitialized()
    {
        if (!_isTaken)
            return;
        _isTaken = false;
        if (_handler.State is not TimeLimitedState)
            SignalBus.Get<PreboosterSpentFromTheInventorySignal>().Invoke(new(_handler.Params.AnalyticName, TimeLeft: 0));
        _handler.Use();
    }
}
