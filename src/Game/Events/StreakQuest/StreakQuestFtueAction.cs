/*
 * Runs the player's introduction to the streak quest as one action in the lobby's queue.
 * TryRequest queues it at most once at a time; Run then starts Show, which plays Introduce: the
 * lesson on the bar, the explanation page, and the map with its scroll. Leaving early at any point
 * ends in Show's finally block, which clears the screen and completes the action. The quest counts
 * as seen once the map is up.
 */
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Interface.Tutorials;
using Oravine.Game.Interface.Tutorials.Canvases;
using Oravine.Game.Interface.Tutorials.Targets;

namespace Oravine.Game.Events.StreakQuest;

/// <summary>The player's first meeting with a streak quest: the bar is pointed out, then the quest is explained, then the map scrolls by.</summary>
public sealed class StreakQuestFtueAction : GameAction
{
    public const string FeatureName = "GaeStreakQuest";
    public const string TutorialObjectId = "GaeStreakQuestBar";

    private const string Overlay = "StreakQuest/BarLesson";

    /// <summary>
    /// Shared by all instances: true from queueing until the action is disposed or ResetRequest is
    /// called.
    /// </summary>
    private static bool _requested;

    private readonly GoldenTileServiceProxy _service;
    private readonly IPopupService _popups;
    private readonly TutorialsDataModel _tutorials;
    private readonly Action<bool> _setActive;
    /// <summary>
    /// Linked to the caller's lifetime, so either that token or OnInterrupted ends the waits in
    /// Introduce.
    /// </summary>
    private readonly CancellationTokenSource _cancellation;
    private LobbyTutorialCanvas? _tutorial;
    private IPopupView? _popup;

    private StreakQuestFtueAction(GoldenTileServiceProxy service, IPopupService popups, TutorialsDataModel tutorials, Action<bool> setActive, CancellationToken lifetime)
        : base(40) =>
        (_service, _popups, _tutorials, _setActive, _cancellation) = (service, popups, tutorials, setActive, CancellationTokenSource.CreateLinkedTokenSource(lifetime));

    public override bool ShouldBlockFlow => true;

    private bool IsDue => _service.IsStreakQuestActive() && !_tutorials.IsSeenFtue(FeatureName);

    public static void TryRequest(
        GoldenTileServiceProxy service, IPopupService popups, IActionSequencerService sequencer, TutorialsDataModel tutorials, TutorialObject target,
        Action<bool> setActive, CancellationToken lifetime)
    {
        // The action is built before the checks because IsDue belongs to the instance. If a check
        // fails it is dropped without having been queued.
        var action = new StreakQuestFtueAction(service, popups, tutorials, setActive, lifetime);
        if (_requested || !action.IsDue || target.IsDestroyed)
            return;
        _requested = true;
        sequencer.AddAction(SequenceKind.Lobby, action);
    }

    /// <summary>A request of a game that has ended must not hold up the next one's.</summary>
    public static void ResetRequest() => _requested = false;

    public override void Run()
    {
        base.Run();
        if (!IsOver)
            Show().Forget();
    }

    protected override void OnInterrupted() => _cancellation.Cancel();

    protected override void Dispose() => ResetRequest();

    private async Task Show()
    {
        try
        {
            // Asked again, since the quest may have ended or been introduced while the action
            // stood in the queue.
            if (IsDue)
                await Introduce(_cancellation.Token);
        }
        catch (OperationCanceledException)
        {
            // The lobby has been left.
        }
        finally
        {
            // Runs on success, cancellation and failure alike. The overlay and an open page are
            // removed before Complete, as this action blocks the flow and the lobby goes on after
            // it.
            if (_tutorial.Exists())
            {
                _tutorial.RevertHighlights();
                _tutorial.Owner.Destroy();
            }

            if (_popup is { IsClosed: false } open)
                await open.CloseAsync();
            _setActive(false);
            Complete();
        }
    }

    private async Task Introduce(CancellationToken token)
    {
        _setActive(true);
        await HighlightBar(token);
        // ShowPage returns false when no page came. The introduction then stops without marking
        // the quest as seen, so it stays due.
        if (!await ShowPage(isInfo: true, token))
            return;
        await _popup!.WaitUntilClosed(token);
        // The quest may have run out while the player read the explanation. The pattern also gives
        // the map's own type, which the scroll needs.
        if (!_service.IsStreakQuestActive() || !await ShowPage(isInfo: false, token) || _popup is not StreakQuestPopupView map)
            return;
        // Set before the scroll, so that a player who closes the map during it isn't taught again.
        _tutorials.SetFtueState(FeatureName, true);
        await map.PlayFtueScroll(token);
        await map.WaitUntilClosed(token);
    }

    private async Task HighlightBar(CancellationToken token)
    {
        // Turns the overlay's finished event into a task that can be awaited. TrySetResult
        // tolerates a second event, where SetResult would throw.
        var done = new TaskCompletionSource();
        _tutorial = QiroApplication.RootContainer.Spawn(Overlay, UIContainer.Instance!.Owner).Get<LobbyTutorialCanvas>()!;
        _tutorial.OnTutorialFinishedEvent += () => done.TrySetResult();
        _tutorial.ShowTutorialCanvas();
        await done.Task.WaitAsync(token);
        // The finished event also comes when the lesson is closed early. Throwing a cancellation
        // takes the same quiet way out through Show as leaving the lobby does.
        if (!_tutorial.AreStepsCompleted)
            throw new OperationCanceledException("The lesson about the bar has been closed");
    }

    private async Task<bool> ShowPage(bool isInfo, CancellationToken token)
    {
        _popup = await _popups.ShowAsync(StreakQuestPopupFlow.Asset, new StreakQuestPopupData(_service, _popups, isInfo, IsFtue: true), token);
        return _popup != null;
    }

    [Template(Overlay)]
    private static SceneObject Build() => TutorialCanvas.Build(
        "Streak quest lesson", new CanvasStep(Text.Of("STREAK_QUEST_LESSON"), TutorialObjectId) { Id = "GaeStreakQuestBarTap", Description = "guide_to_gae" });
}
