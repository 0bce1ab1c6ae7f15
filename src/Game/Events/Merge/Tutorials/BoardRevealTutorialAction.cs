using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Interface.Tutorials.Flow;

namespace Oravine.Game.Events.Merge.Tutorials;

/// <summary>Shows one canvas of the board-reveal game, if that is still wanted when its turn comes.</summary>
public sealed class BoardRevealTutorialAction(
    string eventId, string stepId, IAsset? asset, int priority, TutorialFlowController<MergeChainGameTutorialFlowService> tutorialFlow, Func<bool> canRun)
    : GameAction(priority)
{
    // Its own, so that the signals of another showing of the same step mean nothing here.
    private readonly string _instanceId = $"{eventId}:{stepId}:{Guid.NewGuid():N}";
    private readonly Subscriptions _subscriptions = new();
    private bool _ended, _displayed, _swipeBlocked;

    /// <summary>The canvas is about to be asked for.</summary>
    public event Action? Starting;

    /// <summary>The canvas is shown.</summary>
    public event Action? Started;

    /// <summary>The canvas was shown, and the player went through it.</summary>
    public bool Succeeded { get; private set; }

    /// <summary>The canvas was refused, could not be loaded, or broke off.</summary>
    public bool HasFailed { get; private set; }

    public override void Run()
    {
        if (_ended || IsRunning)
            return;
        base.Run();
        try
        {
            if (asset != null && canRun())
                Show();
            else
                Cancel();
        }
        catch
        {
            OnCompleted(TutorialEnd.Failed);
            throw;
        }
    }

    public override void Cancel()
    {
        if (!TryEnd())
            return;
        if (!IsRunning)
        {
            base.Cancel();
            return;
        }

        SignalBus.Get<AbortTutorialSignal>().Invoke(_instanceId);
        Complete();
    }

    private void Show()
    {
        _subscriptions.On(SignalBus.Get<LobbyTutorialDisplayedSignal>(), OnDisplayed);
        _swipeBlocked = true;
        SignalBus.Get<UpdateSwipeMenuEnableStatusSignal>().Invoke(false);
        Starting?.Invoke();
        if (!_ended && !tutorialFlow.TryTriggerTutorial(asset, _instanceId, OnCompleted))
            OnCompleted(TutorialEnd.Failed);
    }

    private void OnDisplayed(string id)
    {
        if (_ended || _displayed || id != _instanceId)
            return;
        _displayed = true;
        Started?.Invoke();
    }

    private void OnCompleted(TutorialEnd end)
    {
        if (!TryEnd())
            return;
        (Succeeded, HasFailed) = (_displayed && end == TutorialEnd.Completed, end == TutorialEnd.Failed);
        Complete();
    }

    private bool TryEnd()
    {
        if (_ended)
            return false;
        _ended = true;
        _subscriptions.Clear();
        if (_swipeBlocked)
            SignalBus.Get<UpdateSwipeMenuEnableStatusSignal>().Invoke(true);
        return true;
    }
}
