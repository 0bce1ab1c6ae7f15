using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Progress;

namespace Oravine.Game.Events.Expedition.World.Chapters;

/// <summary>Fills the bar of the loading screen step by step. Steps that come while it moves are shown together.</summary>
public sealed class LoadingProgressController : ILoadingProgressController, IDisposable
{
    private readonly Subscriptions _subscriptions = new();
    private GenericFloatProgressBar? _genericFloatProgressBar;
    private int _total;
    private int _left;
    private int _shownProgress;
    private bool _isProgressFilling;

    public LoadingProgressController() =>
        _subscriptions.On(SignalBus.Get<ExpeditionHolderUpdatedSignal<ExpeditionLoadingProgressHolder>>(), holder =>
        {
            _genericFloatProgressBar = holder.FloatProgress;
            Empty();
        });

    public void Dispose() => _subscriptions.Dispose();

    public void InitLoadingProgress(int total)
    {
        (_isProgressFilling, _total, _left, _shownProgress) = (false, total, total, 0);
        Empty();
    }

    public void NextProgressBarStep()
    {
        if (_left <= 0)
            return;
        _left--;
        TryShowProgress().Forget("Expedition");
    }

    public async Task CompleteLoadingProcess()
    {
        if (_shownProgress == _total)
            return;
        _left = 0;
        TryShowProgress().Forget("Expedition");
        await Wait.Until(() => _shownProgress == _total);
        _genericFloatProgressBar = null;
    }

    private async Task TryShowProgress()
    {
        while (!_isProgressFilling && _total - _left != _shownProgress)
            await UpdateLoadingView(_shownProgress, _total - _left);
    }

    private async Task UpdateLoadingView(int currentProgress, int newProgress)
    {
        _isProgressFilling = true;
        try
        {
            if (_genericFloatProgressBar.Exists())
                await _genericFloatProgressBar.ShowProgressAsync(currentProgress, newProgress, 0, _total);
        }
        finally
        {
            // Whatever became of the bar, the loading has come so far.
            (_isProgressFilling, _shownProgress) = (false, newProgress);
        }
    }

    private void Empty()
    {
        if (_genericFloatProgressBar.Exists())
            _genericFloatProgressBar.SetProgress(0, 0, _total);
    }
}
