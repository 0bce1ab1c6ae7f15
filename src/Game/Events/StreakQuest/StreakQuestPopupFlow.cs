/*
 * Takes a tap in the lobby to an open quest page. RequestMap and RequestInfo both go through
 * Request, which queues a StreakQuestMapAction if no other is waiting or open. The action shows
 * the page, waits until it is closed and then completes, which lets the queue go on. Its Dispose
 * calls back to clear the shared flag, and the next request can pass.
 */
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Interface.Screens.Popups;

namespace Oravine.Game.Events.StreakQuest;

/// <summary>Opens the quest's pages from the lobby, one at a time.</summary>
public static class StreakQuestPopupFlow
{
    public const string ResourcePath = "Popups/StreakQuestPopup";

    /// <summary>
    /// Covers both pages despite its name: a requested explanation also holds back the map.
    /// </summary>
    private static bool _mapRequested;

    public static IAsset Asset => new ResourceAsset(ResourcePath);

    public static void RequestMap(GoldenTileServiceProxy service, IPopupService popups, IActionSequencerService sequencer) =>
        Request(service, popups, sequencer, isInfo: false);

    public static void RequestInfo(GoldenTileServiceProxy service, IPopupService popups, IActionSequencerService sequencer) =>
        Request(service, popups, sequencer, isInfo: true);

    /// <summary>A request of a game that has ended must not hold up the next one's.</summary>
    public static void ResetRequestState() => _mapRequested = false;

    private static void Request(GoldenTileServiceProxy service, IPopupService popups, IActionSequencerService sequencer, bool isInfo)
    {
        // Requests are dropped, not kept for later, when the lobby's sequence isn't the active one
        // or no streak quest runs.
        if (_mapRequested || sequencer.ActiveSequenceKind != SequenceKind.Lobby || !service.IsStreakQuestActive())
            return;
        _mapRequested = true;
        sequencer.AddAction(SequenceKind.Lobby, new StreakQuestMapAction(service, popups, ResetRequestState, isInfo));
    }
}

/// <summary>Shows a page of the quest and holds the lobby's queue until it is closed.</summary>
public sealed class StreakQuestMapAction(GoldenTileServiceProxy service, IPopupService popups, Action? finished, bool isInfo) : GameAction(40)
{
    private readonly CancellationTokenSource _cancellation = new();
    private IPopupView? _view;

    public override bool ShouldBlockFlow => true;

    public override void Run()
    {
        base.Run();
        if (!IsOver)
            Show().Forget();
    }

    protected override void OnInterrupted()
    {
        // Cancelling ends an opening or a wait under way. A page that is already up is closed as
        // well; before that _view is null.
        _cancellation.Cancel();
        _view?.Close();
    }

    protected override void Dispose() => finished?.Invoke();

    private async Task Show()
    {
        try
        {
            // The quest may have ended while the action waited its turn. Returning here still
            // passes through the finally block.
            if (!service.IsStreakQuestActive())
                return;
            _view = await popups.ShowAsync(StreakQuestPopupFlow.Asset, new StreakQuestPopupData(service, popups, isInfo, IsFtue: false), _cancellation.Token);
            if (_view != null)
                await _view.WaitUntilClosed(_cancellation.Token);
        }
        catch (OperationCanceledException)
        {
            // The lobby has been left.
        }
        catch (Exception e)
        {
            Logger?.Error($"Unable to show Streak Quest map: {e}");
        }
        finally
        {
            // Reached on every way out. Without it the action would go on blocking the lobby's
            // flow.
            Complete();
        }
    }
}
