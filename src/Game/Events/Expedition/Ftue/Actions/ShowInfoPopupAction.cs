using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Events.Expedition.LiveOp;
using Oravine.Game.Events.Expedition.Popups;

namespace Oravine.Game.Events.Expedition.Ftue.Actions;

/// <summary>Explains the expedition until the player closes the pop-up or leaves.</summary>
public sealed class ShowInfoPopupAction(int priority) : GameAction(priority)
{
    private IExpeditionInfoPopupController _infoPopupController = null!;
    private IExpeditionCancellationTokenProvider _cancellationTokenProvider = null!;

    public override bool ShouldBlockFlow => true;

    [Inject]
    public void Inject(IExpeditionInfoPopupController infoPopupController, IExpeditionCancellationTokenProvider cancellationTokenProvider) =>
        (_infoPopupController, _cancellationTokenProvider) = (infoPopupController, cancellationTokenProvider);

    public override void Run()
    {
        base.Run();
        if (IsOver)
            return;
        if (_cancellationTokenProvider.Token.IsCancellationRequested)
            Abandon();
        else
            ShowUntilClosed().Forget();
    }

    private async Task ShowUntilClosed()
    {
        var closed = new SignalAwaiter<ExpeditionInfoPopupClickedSignal>();
        var left = new SignalAwaiter<ExpeditionBeginCloseSignal>();
        try
        {
            // A pop-up that can't be shown is not waited for.
            if (await _infoPopupController.Show())
                await Task.WhenAny(closed.AwaitSignalAsync(), left.AwaitSignalAsync());
        }
        finally
        {
            closed.Unsubscribe();
            left.Unsubscribe();
            Complete();
        }
    }
}
