using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Events.SeasonPass.ViewData;
using Oravine.Game.Interface.Screens.Popups;

namespace Oravine.Game.Events.SeasonPass.Popups;

/// <summary>Keeps the data of one of a pass's pop-ups current, whether it is open or not.</summary>
public abstract class QiroPassPopupController<TViewData>(ILogger logger, QiroPassLiveOpData liveOpData, IAsset? asset, TViewData viewData)
    : IQiroPassPopupController where TViewData : QiroPassViewData
{
    private const int DefaultPriority = 1001;

    public abstract QiroPassControllerType ControllerType { get; }

    public bool IsDisplayed { get; protected set; }

    public TViewData ViewData { get; } = viewData;

    protected IAsset? Asset { get; } = asset;

    protected ILogger Logger { get; } = logger;

    protected QiroPassLiveOpData LiveOpData { get; private set; } = liveOpData;

    public void UpdateData(QiroPassLiveOpData liveOpData)
    {
        LiveOpData = liveOpData;
        UpdateViewData();
    }

    public void UpdateTimer(TimeSpan timeSpan) => ViewData.TimeLeft.Value = timeSpan;

    protected virtual void UpdateViewData() => (ViewData.Id, ViewData.Priority) = (LiveOpData.EventId, LiveOpData.Priority ?? DefaultPriority);

    /// <summary>Whether the pop-up may open now.</summary>
    protected bool CanShow()
    {
        if (!IsDisplayed && Asset == null)
            Logger.Error("Can't open popup since asset is null.", QiroPassLiveOpConst.Tag);
        return !IsDisplayed && Asset != null;
    }
}

/// <summary>Queues a pop-up of a pass. One that waits or is open is not queued again.</summary>
public abstract class QiroPassViewController<TViewData, TAction>(
    ILogger logger, IActionSequencerService actionSequencer, QiroPassLiveOpData liveOpData, IAsset? asset, TViewData viewData)
    : QiroPassPopupController<TViewData>(logger, liveOpData, asset, viewData), IQiroPassViewController
    where TViewData : QiroPassViewData
    where TAction : GameAction
{
    /// <summary>False as long as whatever was queued has been cancelled.</summary>
    public bool HasBeenShown { get; private set; }

    /// <summary>From the moment in which it is queued until the pop-up is closed.</summary>
    protected TAction? Action { get; private set; }

    public void Show(string source)
    {
        if (!CanShow())
            return;
        ViewData.Source = source;
        var action = Action = CreateAction(Asset!);
        IsDisplayed = true;

        // However it leaves the queue: a skipped or cancelled one must not keep the pop-up from opening later.
        action.Completed += OnOver;
        action.Completed += _ => HasBeenShown = true;
        action.Cancelled += OnOver;
        action.OutlastsLevel = source == QiroPassLiveOpConst.EventStarted;
        actionSequencer.AddAction(ViewData.SequenceKind, action);
    }

    /// <summary>A pop-up that still waits will not open any more.</summary>
    public void Close() => Action?.Cancel();

    protected abstract TAction CreateAction(IAsset asset);

    private void OnOver(IAction action)
    {
        if (action == Action)
            (Action, IsDisplayed) = (null, false);
    }
}

/// <summary>Opens a pop-up of a pass at once, above whatever has asked for it.</summary>
public abstract class QiroPassAsyncViewController<TViewData>(
    ILogger logger, IPopupService popupService, QiroPassLiveOpData liveOpData, IAsset? asset, TViewData viewData, CancellationToken cancellationToken)
    : QiroPassPopupController<TViewData>(logger, liveOpData, asset, viewData), IQiroPassAsyncViewController where TViewData : QiroPassViewData
{
    protected IPopupView? Popup { get; private set; }

    public async Task ShowAsync(QiroPassSourceData sourceData)
    {
        if (!CanShow())
            return;
        IsDisplayed = true;
        Prepare(sourceData);
        Popup = await popupService.ShowAsync(Asset!, ViewData, cancellationToken);
        if (Popup == null)
        {
            IsDisplayed = false;
            Logger.Error($"Can't open popup, {Asset}", QiroPassLiveOpConst.Tag);
            return;
        }

        WhenClosed(Popup).Forget(QiroPassLiveOpConst.Tag);
    }

    public void Close() => Popup?.Close();

    protected virtual void Prepare(QiroPassSourceData sourceData) => ViewData.Source = sourceData.Source;

    private async Task WhenClosed(IPopupView popup)
    {
        await popup.WhenClosed();
        (Popup, IsDisplayed) = (null, false);
    }
}
