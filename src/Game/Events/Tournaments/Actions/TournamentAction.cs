/*
 * Carries the common course of the tournament pop-up actions. Run starts the subclass's Play
 * without waiting for it, and RunToEnd completes the action once Play ends. Play gets its views
 * from Open, which keeps them in _opened under the token of _interruption, so that an interruption
 * can stop a pending load and close what is already on screen. TournamentFrequencyAction wraps
 * such an action with display limits and hands interruptions on to it.
 */
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Events.Tournaments.ViewData;
using Oravine.Game.Events.Tournaments.Views;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.LiveOps;

namespace Oravine.Game.Events.Tournaments.Actions;

/// <summary>An event's turn with the player. It completes whatever happens, and an interruption closes what it has opened.</summary>
public abstract class TournamentAction(string eventId, int priority) : LiveOpGameAction(eventId, priority)
{
    private readonly List<IPopupView> _opened = [];
    private readonly CancellationTokenSource _interruption = new();
    private IPopupService _popupService = null!;

    public string EventName => _eventId;

    [Inject]
    public void Construct(IPopupService popupService) => _popupService = popupService;

    public sealed override void Run()
    {
        base.Run();
        // The base may already have ended the action, and then Play must not start.
        if (!IsOver)
            RunToEnd().Forget(TournamentLiveOpConst.Tournament);
    }

    protected abstract Task Play();

    protected override void OnInterrupted()
    {
        // The token is cancelled before the views close, so a Play that wakes up because its view
        // closed gets null from Open instead of showing the next pop-up.
        _interruption.Cancel();
        // The copy keeps the loop independent of _opened, since closing a view can set waiting
        // code going.
        foreach (var view in _opened.Where(view => !view.IsClosed).ToList())
            view.Close();
    }

    protected override void Dispose() => _interruption.Cancel();

    /// <summary>None when it could not be opened, or the action was interrupted meanwhile.</summary>
    protected async Task<TView?> Open<TView, TData>(IAsset? asset, TData data) where TView : class, IPopupView
    {
        var view = asset == null ? null : await _popupService.ShowAsync(asset, data, _interruption.Token);
        // The load may finish after an interruption. Such a view is not handed out but closed
        // below, without an error in the log; a view of the wrong type is closed and logged.
        if (view is TView wanted && !_interruption.IsCancellationRequested)
        {
            _opened.Add(wanted);
            return wanted;
        }

        view?.Close();
        if (!_interruption.IsCancellationRequested)
            Logger?.Error($"Can't open popup, {asset}, {_eventId}", TournamentLiveOpConst.Tournament);
        return null;
    }

    /// <summary>Waits until the pop-up is closed, and closes it when the round ends first.</summary>
    protected async Task StayUntilRoundEnds(IPopupView view, TournamentLiveOpViewData viewData)
    {
        await Wait.Until(() => view.IsClosed || viewData.IsEndRound);
        if (!view.IsClosed)
            view.Close();
        await view.WhenClosed();
    }

    protected async Task ShowEndRound(IAsset? asset, TournamentEndRoundPopupViewData data)
    {
        if (await Open<TournamentEndRoundPopup, TournamentEndRoundPopupViewData>(asset, data) is not { } view)
            return;
        // Marked after Open has succeeded, so a pop-up that failed to load does not count as seen.
        data.TournamentLiveOpModel.MarkFirstAppearance();
        view.Display(data.Source);
        await view.WhenClosed();
    }

    private async Task RunToEnd()
    {
        try
        {
            await Play();
        }
        finally
        {
            // Runs on an exception too, so a failed Play still completes its action.
            Complete();
        }
    }
}

/// <summary>Shows a pop-up as often as its display trigger allows.</summary>
public class TournamentFrequencyAction(string id, TournamentAction action, LiveOpTriggerData trigger)
    : FrequencyGameAction(id, action, trigger.Frequency, trigger.FirstRun, trigger.Capping, action.Priority)
{
    public override bool RequiresOnlineConnection => true;

    /// <summary>
    /// The wrapped action holds the views and the token, so the interruption has to reach it.
    /// </summary>
    protected override void OnInterrupted() => action.Cancel();
}
