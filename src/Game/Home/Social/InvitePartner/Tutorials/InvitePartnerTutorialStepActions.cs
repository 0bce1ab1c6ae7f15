using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Interface.Tutorials.Flow;
using Oravine.Game.LiveOps;

namespace Oravine.Game.Home.Social.InvitePartner.Tutorials;

/// <summary>A step of the tutorial that waits for the player. It ends with its event.</summary>
public abstract class InvitePartnerTutorialStepAction : TutorialStepAction
{
    private readonly IAsset? _stepAsset;
    private readonly IInvitePartnerInputLockController _input;
    private bool _wasShown;

    protected InvitePartnerTutorialStepAction(IAsset? stepAsset, int priority, string eventId, IInvitePartnerInputLockController input) : base(priority, eventId)
    {
        (_stepAsset, _input) = (stepAsset, input);
        Subscriptions.On(SignalBus.Get<LiveOpAbortSignal>(), eventId, Cancel);
    }

    public override bool RequiresOnlineConnection => true;

    protected override bool CanShow => _stepAsset != null;

    protected override void Show()
    {
        _wasShown = true;
        _input.Lock();
        SignalBus.Get<TriggerInvitePartnerTutorialCanvasSignal>().Invoke(_stepAsset);
    }

    protected override void OnEnded(bool isDone)
    {
        if (!isDone)
            SignalBus.Get<InvitePartnerTutorialCancelledSignal>().Invoke();
    }

    protected override void Dispose()
    {
        Subscriptions.Clear();
        // A lesson that a level or a lost connection has kept from its turn is still due.
        if (!_wasShown)
            SignalBus.Get<InvitePartnerTutorialCancelledSignal>().Invoke();
    }
}

/// <summary>Points at the menu's button, and keeps the lobby on its page meanwhile.</summary>
public sealed class InvitePartnerLobbyTutorialStepAction(IAsset? stepAsset, int priority, string eventId, IInvitePartnerInputLockController input)
    : InvitePartnerTutorialStepAction(stepAsset, priority, eventId, input)
{
    protected override void Show()
    {
        Subscriptions.On<InvitePartnerLobbyTutorialCompletedSignal>(() => End(isDone: true));
        SignalBus.Get<UpdateSwipeMenuEnableStatusSignal>().Invoke(false);
        base.Show();
    }

    protected override void OnEnded(bool isDone)
    {
        SignalBus.Get<UpdateSwipeMenuEnableStatusSignal>().Invoke(true);
        base.OnEnded(isDone);
    }
}

/// <summary>Points at the event's button in the menu.</summary>
public sealed class InvitePartnerMenuTutorialStepAction(IAsset? stepAsset, int priority, string eventId, IInvitePartnerInputLockController input)
    : InvitePartnerTutorialStepAction(stepAsset, priority, eventId, input)
{
    protected override void Show()
    {
        Subscriptions.On<InvitePartnerMenuTutorialCompletedSignal>(() => End(isDone: true));
        base.Show();
    }
}

/// <summary>Explains the event's pop-up once that is open. The queue goes on before that, for the pop-up has its turn in it.</summary>
public sealed class InvitePartnerPopUpTutorialStepAction(IAsset? stepAsset, int priority, string eventId, IInvitePartnerInputLockController input)
    : LiveOpGameAction(eventId, priority)
{
    private readonly Subscriptions _subscriptions = new();

    public override void Run()
    {
        base.Run();
        if (IsOver)
            return;
        if (stepAsset == null)
        {
            SignalBus.Get<InvitePartnerTutorialCancelledSignal>().Invoke();
        }
        else
        {
            input.Lock();
            _subscriptions
                .On<InvitePartnerPopUpOpenedSignal>(OnPopUpOpened)
                .On<InvitePartnerPopUpTutorialCompletedSignal>(_subscriptions.Clear)
                .On<InvitePartnerTutorialCancelledSignal>(_subscriptions.Clear);
        }

        GoOn().Forget(InvitePartnerConstants.InvitePartnerTag);
    }

    // The button in the menu queues the pop-up only after its step, and nothing that waits may come before that.
    private async Task GoOn()
    {
        await Wait.NextFrame();
        if (!IsOver)
            Complete();
    }

    private void OnPopUpOpened()
    {
        _subscriptions.Clear();
        SignalBus.Get<TriggerInvitePartnerTutorialCanvasSignal>().Invoke(stepAsset);
    }
}
