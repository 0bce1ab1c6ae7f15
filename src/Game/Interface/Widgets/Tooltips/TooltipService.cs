using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Interface.Screens.Popups;

namespace Oravine.Game.Interface.Widgets.Tooltips;

/// <summary>
/// Opens the tooltips that a signal asks for, and closes them again. A tooltip that explains something inside another
/// one opens on top of it; any other takes the place of all but the first.
/// </summary>
public sealed class TooltipService<TShow, THide>(IPopupService popupService, ILogger logger) : IService, ITickable
    where TShow : Signal<ShowTooltipSignalPayload>, new()
    where THide : Signal, new()
{
    private const float TooltipCloseTime = 5;

    // The open tooltips, the oldest first.
    private readonly List<PopupViewBase> _tooltipViews = [];

    // Grows whenever all are closed, so that a tooltip that is still on its way learns of it.
    private int _closeVersion;
    private double _popupOpenedTime;
    private bool _isTooltipLoading;
    private bool _shouldCloseByTime;
    private bool _shouldCloseByClick;

    public Task InitializeAsync()
    {
        SignalBus.Get<TShow>().Subscribe(OnShow);
        SignalBus.Get<THide>().Subscribe(CloseAll);
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        SignalBus.Get<TShow>().Unsubscribe(OnShow);
        SignalBus.Get<THide>().Unsubscribe(CloseAll);
        CloseAll();
        return Task.CompletedTask;
    }

    public void Tick()
    {
        if (_isTooltipLoading || _tooltipViews.Count == 0)
            return;
        if (_shouldCloseByClick && IsPressed() && Stage.Clock.Time >= _popupOpenedTime)
        {
            if (!_tooltipViews.Exists(static view => view.Exists() && view.PressedWithinBounds(Pointer.Position)))
                CloseAll();
        }
        else if (_shouldCloseByTime && Stage.Clock.Time - _popupOpenedTime >= TooltipCloseTime)
        {
            CloseAll();
        }
    }

    private void OnShow(ShowTooltipSignalPayload request) => ShowAsync(request).Forget();

    private async Task ShowAsync(ShowTooltipSignalPayload request)
    {
        if (_isTooltipLoading || request.Token.IsCancellationRequested)
            return;
        _isTooltipLoading = true;
        try
        {
            if (request.ShouldCloseOthers)
                CloseAll();
            var version = _closeVersion;
            if (!request.ShouldCloseOthers)
                await CloseAbove(request.TooltipData.Target);
            if (!IsWanted())
                return;

            var view = await LoadAsync(request);
            if (!view.Exists())
                return;
            if (IsWanted())
                _tooltipViews.Add(view);
            else
                view.Close();

            bool IsWanted() => version == _closeVersion && !request.Token.IsCancellationRequested;
        }
        finally
        {
            _isTooltipLoading = false;
        }
    }

    private async Task<PopupViewBase?> LoadAsync(ShowTooltipSignalPayload request)
    {
        (_shouldCloseByTime, _shouldCloseByClick) = (request.ShouldCloseByTime, request.ShouldCloseByClick);
        if (await popupService.ShowAsync(request.Asset, request.TooltipData, request.Token) is PopupViewBase view)
        {
            _popupOpenedTime = Stage.Clock.Time;
            return view;
        }

        if (!request.Token.IsCancellationRequested)
            logger.Error($"Tooltip can't be loaded {request.Asset}. therefor user won't see a tooltip.");
        return null;
    }

    /// <summary>Closes what stands above the tooltip that holds the target, the newest first.</summary>
    private async Task CloseAbove(SceneObject target)
    {
        var parent = _tooltipViews.FindLastIndex(view => view.Exists() && target.IsBelow(view.Owner));
        var kept = Math.Max(parent, 0) + 1;
        while (_tooltipViews.Count > kept)
        {
            if (TakeNewest() is { } view)
                await view.CloseAsync();
        }
    }

    private void CloseAll()
    {
        _closeVersion++;
        while (_tooltipViews.Count > 0)
            TakeNewest()?.Close();
    }

    private PopupViewBase? TakeNewest()
    {
        var view = _tooltipViews[^1];
        _tooltipViews.RemoveAt(_tooltipViews.Count - 1);
        return view.Exists() ? view : null;
    }

    private static bool IsPressed()
    {
        foreach (var touch in Pointer.Touches)
        {
            if (touch is { Id: 0, Phase: TouchPhase.Began })
                return true;
        }

        return false;
    }
}

[RootInstaller]
public sealed class TooltipInstaller : Installer
{
    protected override void Install(Container bind) =>
        bind.Single<TooltipService<ShowTooltipSignal, CloseTooltipSignal>>().AsInterfaces();
}
