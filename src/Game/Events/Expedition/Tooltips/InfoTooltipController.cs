using Oravine.Game.Events.Expedition.LiveOp;
using Oravine.Game.Events.Expedition.World;

namespace Oravine.Game.Events.Expedition.Tooltips;

/// <summary>Opens the sheet that explains the expedition, and closes it after a while or when the controls are locked.</summary>
public sealed class InfoTooltipController(IExpeditionAnalyticsProvider analyticsProvider) : ExpeditionUiController
{
    private const string Tap = "tap";
    private const string AutoClose = "AC";

    // Show ends this long after the closing begins, while the sheet is still on its way out.
    private const double ClosingSeconds = 0.1;

    private TaskCompletionSource<bool>? _tooltipIsOpenedAwaiter;
    private CancellationTokenSource? _autoClose;

    private ExpeditionInfoTooltip? InfoTooltip { get => field.Exists() ? field : null; set; }

    /// <summary>Ends when the sheet is closed; false when there is none.</summary>
    /// <param name="source">Who opens it.</param>
    public async Task<bool> Show(string source)
    {
        if (InfoTooltip is not { } tooltip)
            return false;

        // Opened once more, it closes for all who wait.
        _tooltipIsOpenedAwaiter?.TrySetResult(true);
        var closed = _tooltipIsOpenedAwaiter = new();
        tooltip.ShowTooltip();
        analyticsProvider.TrackInfoTooltipOpened(source);
        CloseLater(tooltip.InfoTooltipAutoCloseDelay);
        return await closed.Task;
    }

    public void OnInfoButtonClicked()
    {
        if (!IsUiLocked)
            Show(Tap).Forget();
    }

    public void OnCloseButtonClicked() => Close(Tap);

    public void Close(string source)
    {
        _autoClose?.Cancel();
        _autoClose = null;
        if (InfoTooltip is not { } tooltip)
            return;
        tooltip.CloseTooltip(() => OnClosedTooltip().Forget());
        analyticsProvider.TrackInfoTooltipClosed(source);
    }

    protected override void HolderWasUpdated()
    {
        InfoTooltip = UiHolder?.InfoTooltip;
        UiHolder?.InfoTooltipCloseButton?.Clicked += OnCloseButtonClicked;
    }

    protected override void UpdateLockUiState(bool isLocked)
    {
        if (isLocked && InfoTooltip is { IsOpen: true })
            Close(AutoClose);
    }

    private void CloseLater(float milliseconds)
    {
        _autoClose?.Cancel();
        _autoClose = null;
        if (milliseconds > 0)
            CloseAfter(milliseconds / 1000, (_autoClose = new()).Token).Forget();
    }

    private async Task CloseAfter(double seconds, CancellationToken token)
    {
        await Wait.Seconds(seconds, token).ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing | ConfigureAwaitOptions.ContinueOnCapturedContext);
        if (!token.IsCancellationRequested)
            Close(AutoClose);
    }

    private async Task OnClosedTooltip()
    {
        var waiting = _tooltipIsOpenedAwaiter;
        await Wait.Seconds(ClosingSeconds);
        waiting?.TrySetResult(true);
    }
}
