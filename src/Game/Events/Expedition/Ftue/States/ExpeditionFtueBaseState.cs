using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits;
using Oravine.Game.Interface.Screens.Popups;

namespace Oravine.Game.Events.Expedition.Ftue.States;

/// <summary>One step of the lessons.</summary>
public interface IFtueState
{
    /// <summary>The step is over; the value is the next one.</summary>
    event Action<FtueStep>? StateCompleted;

    int StepIndex { get; }

    FtueStep Step { get; }

    string Name { get; }

    Task EnterAsync(IFtueContext context);

    Task ExecuteAsync(IFtueContext context);

    Task ExitAsync(IFtueContext context);

    /// <summary>The first one is where the lessons go on after a restart.</summary>
    IReadOnlyList<FtueStep> GetPossibleTransitions(FtueUserType userType);

    Task<bool> CanTransitionToAsync(FtueStep step, IFtueContext context);
}

/// <summary>Waits for the player to do what the step asks for, and writes down that it was done.</summary>
public abstract class ExpeditionFtueBaseState(ILogger logger) : IFtueState
{
    private const string StepsBundle = "expedition-ftue-steps";

    private readonly Subscriptions _subscriptions = new();

    public event Action<FtueStep>? StateCompleted;

    public int StepIndex => Step.ToInt();

    public abstract FtueStep Step { get; }

    public string Name => $"{Step}";

    /// <summary>Ends with what the step waits for; cancelled when the lessons go on without it.</summary>
    protected TaskCompletionSource Done { get; private set; } = new();

    /// <summary>The lessons are at this step.</summary>
    protected bool IsCurrent { get; private set; }

    public virtual Task EnterAsync(IFtueContext context)
    {
        (Done, IsCurrent) = (new(), true);
        _subscriptions.On(SignalBus.Get<ExpeditionFtueStepCompletedSignal>(), OnStepCompleted);
        return Task.CompletedTask;
    }

    public virtual Task ExitAsync(IFtueContext context)
    {
        _subscriptions.Clear();
        IsCurrent = false;
        Done.TrySetCanceled();
        return Task.CompletedTask;
    }

    public virtual Task<bool> CanTransitionToAsync(FtueStep step, IFtueContext context) =>
        Task.FromResult(GetPossibleTransitions(context.UserType).Contains(step));

    public abstract Task ExecuteAsync(IFtueContext context);

    public abstract IReadOnlyList<FtueStep> GetPossibleTransitions(FtueUserType userType);

    /// <summary>The step is done for good.</summary>
    protected virtual void CompleteState(IFtueContext context, FtueStep nextStep)
    {
        context.FtueProgressionStateManager.MarkStepCompleted(Step);
        InvokeStepCompleted(nextStep);
    }

    /// <summary>Goes on, and leaves the step for another time.</summary>
    protected void InvokeStepCompleted(FtueStep nextStep) => StateCompleted?.Invoke(nextStep);

    protected void ReportStepCompleted(IFtueContext context, string stepName) =>
        SignalBus.Get<ExpeditionFtueStepCompletedAnalyticSignal>().Invoke(new(stepName, context.StepsInteractions.GetValueOrDefault(Step)));

    protected static IAsset? GetAsset(IFtueContext context, string assetName) => context.AssetsRegistry.GetAsset(assetName, StepsBundle);

    /// <summary>Ends when the pop-up stands, which waits until no window lies over the map. When it can't be shown, the lessons wait for the next occasion.</summary>
    protected async Task<IPopupView?> TryShowStepPopup(IFtueContext context, string stepName)
    {
        await Wait.Until(() => !IsCurrent || !context.IsMapCovered);
        if (!IsCurrent)
            return null;

        SignalBus.Get<ExpeditionGlobalUiLockSignal>().Invoke(true);
        var popup = await context.PopupService.ShowAsync(GetAsset(context, stepName)!, "", context.CancellationToken);
        SignalBus.Get<ExpeditionGlobalUiLockSignal>().Invoke(false);
        if (popup == null)
            InvokeStepCompleted(FtueStep.Idle);
        return popup;
    }

    /// <summary>Whether the player has done it; false when the lessons have gone on meanwhile.</summary>
    protected async Task<bool> UntilDone()
    {
        await Done.Task.ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing | ConfigureAwaitOptions.ContinueOnCapturedContext);
        return Done.Task.IsCompletedSuccessfully;
    }

    /// <summary>Queues anew what was cancelled, unless the lessons have gone on or the game ends.</summary>
    protected async Task TryAgain(IFtueContext context, Action insertAction)
    {
        // Whoever empties a queue has something to show first, and a lesson that gives up at once would be tried for ever.
        await Wait.NextFrame();
        if (IsCurrent && !context.CancellationToken.IsCancellationRequested)
            insertAction();
    }

    private void OnStepCompleted(FtueStep step, IReadOnlyList<FtueStep>? optionalSteps)
    {
        if (step == Step || optionalSteps?.Contains(Step) == true)
            Done.TrySetResult();
        else
            logger.Error(
                $"Reported step completed: {step} does not match current subscribed step: {Step}, check invoke step completed component in the step asset's scenario");
    }
}
