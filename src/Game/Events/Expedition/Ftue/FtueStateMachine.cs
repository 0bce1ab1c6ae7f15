using Oravine.Game.Base.Foundation;
using Oravine.Game.Events.Expedition.Ftue.States;

namespace Oravine.Game.Events.Expedition.Ftue;

/// <summary>Runs one step of the lessons at a time.</summary>
public interface IFtueStateMachine
{
    /// <summary>None before the first one.</summary>
    IFtueState? CurrentState { get; }

    /// <summary>Goes to a step whatever the present one says; ends when the new one is over.</summary>
    Task TransitionToAsync(FtueStep step);

    Task ResumeFromStepAsync(FtueStep step);

    Task<bool> CanTransitionToAsync(FtueStep step);

    Task<List<FtueStep>> GetValidTransitionsAsync();

    /// <summary>Where the lessons go on after a step that is done; none after a step that leads nowhere.</summary>
    FtueStep GetNextStep(FtueStep currentStep, FtueUserType userType);
}

public sealed class FtueStateMachine : IFtueStateMachine
{
    private readonly Dictionary<FtueStep, IFtueState> _states;
    private readonly IFtueContext _context;
    private readonly ILogger _logger;

    public FtueStateMachine(IExpeditionFtueStatesFactory statesFactory, IFtueContext context, ILogger logger)
    {
        (_states, _context, _logger) = (statesFactory.CreateAllStates(), context, logger);
        foreach (var state in _states.Values)
            state.StateCompleted += nextStep => FollowAsync(nextStep).Forget();
    }

    public IFtueState? CurrentState { get; private set; }

    public async Task TransitionToAsync(FtueStep step)
    {
        if (!_states.TryGetValue(step, out var state))
        {
            _logger.Error($"State {step} not found");
            return;
        }

        if (!await CanTransitionToAsync(step))
            _logger.Error($"Invalid transition from {CurrentState?.Step} to {step}");
        await PerformTransition(state);
    }

    public Task ResumeFromStepAsync(FtueStep step) => _states.TryGetValue(step, out var state) ? PerformTransition(state) : Task.CompletedTask;

    public async Task<bool> CanTransitionToAsync(FtueStep step)
    {
        if (CurrentState is not { } current)
            return true;
        return current.GetPossibleTransitions(_context.UserType).Contains(step) && await current.CanTransitionToAsync(step, _context);
    }

    public async Task<List<FtueStep>> GetValidTransitionsAsync()
    {
        List<FtueStep> valid = [];
        if (CurrentState is not { } current)
            return valid;
        foreach (var step in current.GetPossibleTransitions(_context.UserType))
        {
            if (await current.CanTransitionToAsync(step, _context))
                valid.Add(step);
        }

        return valid;
    }

    public FtueStep GetNextStep(FtueStep currentStep, FtueUserType userType) => _states[currentStep].GetPossibleTransitions(userType).FirstOrDefault();

    private async Task PerformTransition(IFtueState state)
    {
        if (CurrentState is { } former)
            await former.ExitAsync(_context);
        CurrentState = state;
        await state.EnterAsync(_context);

        // A step that is over as soon as it is entered has led on already.
        await CurrentState.ExecuteAsync(_context);
    }

    private async Task FollowAsync(FtueStep nextStep)
    {
        if (await CanTransitionToAsync(nextStep))
            await TransitionToAsync(nextStep);
        else
            _logger.Error($"[{GetType().FullName}] Cannot transition from {CurrentState?.Step} to {nextStep}. ");
    }
}
