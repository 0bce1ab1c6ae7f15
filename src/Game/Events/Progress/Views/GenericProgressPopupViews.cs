using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Interface.Widgets;
using Oravine.Game.Interface.Widgets.Tooltips;
using Oravine.Game.LiveOps.Progress;
using Oravine.Game.LiveOps.Progress.Steps;
using Oravine.Game.LiveOps.Progress.Views;

namespace Oravine.Game.Events.Progress.Views;

/// <summary>A track's pop-up. The theme's template gives it the parts on which the progress is played, and its buttons.</summary>
public sealed class GenericProgressPopupView : PopupViewBase, IPopupDataInitializable<GenericProgressLiveOpViewData>
{
    private GenericProgressLiveOpViewData _data = null!;
    private ILogger _logger = null!;
    private bool _popupClosed;

    public required GenericProgressViewController ViewController { get; init; }

    public required TimerView Timer { get; init; }

    [Inject]
    public void Inject(ILogger logger) => _logger = logger;

    public void Initialize(GenericProgressLiveOpViewData data)
    {
        _data = data;
        ViewController.Init();
        SignalBus.Get<GenericProgressPopupShownSignal>().Invoke(new(data.Id, data.ImpressionSource, Owner.Name));
        Timer.BindTimer(data.TimeLeft);
    }

    /// <summary>A show that fails closes the pop-up.</summary>
    public async Task ShowProgress(GenericProgressViewData? viewData)
    {
        // A quick finger may close it while it comes in.
        if (_popupClosed)
            return;
        if (viewData == null)
        {
            LogError($"Failed to show progress in popup, ID : {_data.Id}, viewData : False,viewController True ");
            Close();
            return;
        }

        try
        {
            await ViewController.ShowProgress(viewData.ProgressSteps, DestroyToken);
        }
        catch (OperationCanceledException e)
        {
            _logger.Warning($"{e}");
        }
        catch (Exception e)
        {
            LogError($"Failed to ShowProgress in popup, ID : {_data.Id}, Error : {e}");
            Close();
        }
    }

    public void OnClickOnClaimAllButton() => CloseBy("ClaimAllButton");

    public void OnClickContinueButton() => CloseBy("Continue");

    public void OnClickXButton() => CloseBy("X");

    public override void Close()
    {
        if (!_popupClosed)
            base.Close();
        _popupClosed = true;
        SignalBus.Get<GenericProgressPopupCloseSignal>().Invoke(new(_data.Id, _data.ImpressionSource, Owner.Name));
        SignalBus.Get<CloseTooltipSignal>().Invoke();
    }

    protected override void OnDestroy()
    {
        SignalBus.Get<CloseTooltipSignal>().Invoke();
        Timer.UnBindTimer();
    }

    private void CloseBy(string buttonSource)
    {
        Close();
        SignalBus.Get<GenericProgressPopupClickedSignal>().Invoke(new(_data.Id, _data.ImpressionSource, Owner.Name, buttonSource));
    }

    private void LogError(string message) => _logger.Error(message, GenericProgressConst.GPE);
}

/// <summary>A track's rules.</summary>
public sealed class GenericProgressInfoPopupView : PopupViewBase, IPopupDataInitializable<GenericProgressLiveOpViewData>
{
    private GenericProgressLiveOpViewData _data = null!;

    public void Initialize(GenericProgressLiveOpViewData data)
    {
        _data = data;
        SignalBus.Get<GenericProgressPopupShownSignal>().Invoke(new(data.Id, data.ImpressionSource, Owner.Name));
    }

    public void OnClickCloseButton()
    {
        Close();
        SignalBus.Get<GenericProgressPopupClickedSignal>().Invoke(new(_data.Id, _data.ImpressionSource, Owner.Name, "TapToClose"));
    }

    public override void Close()
    {
        base.Close();
        SignalBus.Get<GenericProgressPopupCloseSignal>().Invoke(new(_data.Id, _data.ImpressionSource, Owner.Name));
    }
}
