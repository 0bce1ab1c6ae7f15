using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Events.SeasonPass.ViewData;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.LiveOps;

namespace Oravine.Game.Events.SeasonPass.Popups;

/// <summary>
/// A pop-up of a pass that takes its turn in the lobby. It is over when the pop-up is closed or can't be shown; an
/// interruption closes it.
/// </summary>
public abstract class QiroPassPopupGameAction<TPopupView, TViewData>(IAsset asset, TViewData viewData, CancellationToken cancellationToken)
    : LiveOpGameAction(viewData.Id, viewData.Priority)
    where TPopupView : class, IPopupView
    where TViewData : QiroPassViewData
{
    private readonly CancellationTokenSource _interruption = CancellationTokenSource.CreateLinkedTokenSource(cancellationToken);
    private IPopupService _popupService = null!;
    private IOfflineService _offlineService = null!;

    /// <summary>The open pop-up; null before and after.</summary>
    public TPopupView? PopupView { get; private set; }

    /// <summary>Whoever waits for the player to close it must hear that it was not shown, so it cancels itself instead.</summary>
    public override bool RequiresOnlineConnection => false;

    [Inject]
    public void Inject(IPopupService popupService, IOfflineService offlineService) => (_popupService, _offlineService) = (popupService, offlineService);

    public override void Run()
    {
        if (!IsOver && !RequiresOnlineConnection && _offlineService.IsOffline)
        {
            Cancel();
            return;
        }

        base.Run();
        if (!IsOver)
            RunToEnd().Forget(QiroPassLiveOpConst.Tag);
    }

    protected virtual void OnShown(TPopupView view, string source) { }

    protected override void OnInterrupted()
    {
        _interruption.Cancel();
        PopupView?.Close();
    }

    private async Task RunToEnd()
    {
        try
        {
            await ShowUntilClosed();
        }
        finally
        {
            PopupView = null;
            Complete();
        }
    }

    private async Task ShowUntilClosed()
    {
        var shown = await _popupService.ShowAsync(asset, viewData, _interruption.Token);
        PopupView = shown as TPopupView;
        if (PopupView == null || _interruption.IsCancellationRequested)
        {
            shown?.Close();
            if (!_interruption.IsCancellationRequested)
                Logger?.Error($"Can't open popup, {asset}", QiroPassLiveOpConst.Tag);
            return;
        }

        OnShown(PopupView, viewData.Source);
        await PopupView.WhenClosed();
    }
}

/// <summary>Shows the path of missions.</summary>
public sealed class QiroPassOpenMainPopupAction(IAsset asset, QiroPassMainPopupViewData viewData, CancellationToken cancellationToken)
    : QiroPassPopupGameAction<IQiroPassMainPopupView, QiroPassMainPopupViewData>(asset, viewData, cancellationToken)
{
    public override bool RequiresOnlineConnection => true;
}

/// <summary>Tells the start or the end of the pass.</summary>
public sealed class QiroPassOpenEventPopupAction(IAsset asset, QiroPassEventPopupViewData viewData, CancellationToken cancellationToken)
    : QiroPassPopupGameAction<IQiroPassEventPopupView, QiroPassEventPopupViewData>(asset, viewData, cancellationToken)
{
    protected override void OnShown(IQiroPassEventPopupView view, string source) =>
        SignalBus.Get<QiroPassAnalyticsSignal>().Invoke(new(_eventId, view.OpenEventAnalyticsType, source));
}

/// <summary>Lets the player take what is in the vault.</summary>
public sealed class QiroPassVaultPopupAction(IAsset asset, QiroPassVaultPopupViewData viewData, CancellationToken cancellationToken)
    : QiroPassPopupGameAction<IPopupView, QiroPassVaultPopupViewData>(asset, viewData, cancellationToken);

/// <summary>Lets the player take what was left on the path.</summary>
public sealed class QiroPassEndEventRewardsPopupAction(IAsset asset, QiroPassEndEventRewardsPopupViewData viewData, CancellationToken cancellationToken)
    : QiroPassPopupGameAction<IPopupView, QiroPassEndEventRewardsPopupViewData>(asset, viewData, cancellationToken);
