using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Actions;

namespace Oravine.Game.Economy.Promotions;

/// <summary>Offers something, unless a promotion that answers the same need sells it first.</summary>
public abstract class PromotionConsumeDependentCommand : ICommand
{
    private const int AfterPromotions = 1000;

    private readonly Subscriptions _subscriptions = new();
    private readonly IActionSequencerService _actionSequencerService = QiroApplication.RootContainer.Resolve<IActionSequencerService>();

    protected abstract bool AbortIfPromotionIsConsumed { get; }

    public void Execute()
    {
        if (!AbortIfPromotionIsConsumed)
        {
            ExecuteAction();
            return;
        }

        // Behind the pop-up from which the player asks, the action would wait until that has closed.
        if (_actionSequencerService.IsHeldUp())
        {
            InvokeTrigger();
            ExecuteAction();
            return;
        }

        var action = new RunCallbackGameAction(AfterPromotions, () =>
        {
            _subscriptions.Clear();
            ExecuteAction();
        });
        action.Cancelled += _ => _subscriptions.Clear();
        _subscriptions.On<PromotionConsumedSignal>(action.Cancel);
        InvokeTrigger();
        if (!action.IsCancelled)
            _actionSequencerService.AddAction(SequenceKinds.Played, action);
    }

    /// <summary>Tells the promotions of the need.</summary>
    protected abstract void InvokeTrigger();

    protected abstract void ExecuteAction();
}

internal static class SequencerState
{
    /// <summary>Whether an action that is added now would have to wait for something on the screen.</summary>
    public static bool IsHeldUp(this IActionSequencerService sequencer) =>
        sequencer.RunningActionName != null || sequencer.ActiveSequenceKind == SequenceKind.None;
}
