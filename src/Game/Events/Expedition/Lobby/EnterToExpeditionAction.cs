using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Events.Expedition.Glow;
using Oravine.Game.Events.Expedition.LiveOp;

namespace Oravine.Game.Events.Expedition.Lobby;

/// <summary>Takes the player into the expedition. The lobby shows nothing else until the expedition has taken over or given up.</summary>
/// <param name="enteredCancellationToken">Takes the wish back.</param>
public sealed class EnterToExpeditionAction(CancellationToken enteredCancellationToken, int priority) : GameAction(priority)
{
    private IExpeditionCancellationTokenProvider _tokenProvider = null!;
    private IExpeditionOfflineService _offlineService = null!;
    private Lazy<IExpeditionService> _expeditionService = null!;
    private IExpeditionDataProvider _dataProvider = null!;
    private IExpeditionGlowController _glowController = null!;

    public override bool ShouldBlockFlow => true;

    [Inject]
    public void InjectServices(
        IExpeditionCancellationTokenProvider tokenProvider, IExpeditionOfflineService offlineService, Lazy<IExpeditionService> expeditionService,
        IExpeditionDataProvider dataProvider, IExpeditionGlowController glowController) =>
        (_tokenProvider, _offlineService, _expeditionService, _dataProvider, _glowController) =
        (tokenProvider, offlineService, expeditionService, dataProvider, glowController);

    public override void Run()
    {
        if (enteredCancellationToken.IsCancellationRequested)
        {
            Cancel();
            return;
        }

        base.Run();
        Enter().Forget("Expedition");
    }

    private async Task Enter()
    {
        var isOver = new TaskCompletionSource();
        using var subscriptions = new Subscriptions();
        try
        {
            // A second tap may have queued a second entry.
            if (_offlineService.CheckOfflineAndNotify() || _expeditionService.Value.IsRunOpen)
                return;

            subscriptions
                .On(SignalBus.Get<SequenceKindChangedSignal>(), kind => _ = kind == SequenceKind.Expedition && isOver.TrySetResult())
                .On<ExpeditionBeginCloseSignal>(() => isOver.TrySetResult());
            _expeditionService.Value.PrepareExpedition(_dataProvider.GetStartData());
            _expeditionService.Value.StartExpedition();
            _glowController.InitController();
            SignalBus.Get<ExpeditionStartedSignal>().Invoke();
            await isOver.Task.WaitAsync(_tokenProvider.Token)
                .ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing | ConfigureAwaitOptions.ContinueOnCapturedContext);
        }
        finally
        {
            Complete();
        }
    }
}
