/*
 * Holds the turns an event can take in the lobby: the invitation, the leaderboard or path, the
 * round's result, the badge's count and a tutorial step. Each Play first reads fresh view data or
 * a condition, where it has one, and leaves early if its turn no longer makes sense. The pop-up
 * actions then open their view, report it and stay until it closes. The badge action keeps its
 * data in a field for HasNewVisualUpdate, and the tutorial step waits on a task that a signal or
 * an interruption completes.
 */
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Network;
using Oravine.Game.LiveOps;
using Oravine.Game.LiveOps.Progress;
using Oravine.Game.Events.Tournaments.Data;
using Oravine.Game.Events.Tournaments.Flow;
using Oravine.Game.Events.Tournaments.Tutorials;
using Oravine.Game.Events.Tournaments.ViewData;
using Oravine.Game.Events.Tournaments.Views;
using static Oravine.Game.LiveOps.LiveOpConst;
using static Oravine.Game.Events.Tournaments.TournamentLiveOpConst;

namespace Oravine.Game.Events.Tournaments.Actions;

/// <summary>Shows the result of a round.</summary>
public sealed class ShowEndRoundPopupAction(int priority, string eventId, IAsset asset, TournamentEndRoundPopupViewData data) : TournamentAction(eventId, priority)
{
    protected override Task Play() => ShowEndRound(asset, data);
}

/// <summary>Invites the player, if that still makes sense when its turn comes.</summary>
public sealed class TournamentShowJoinPopupAction(
    int priority, string eventId, string source, IAsset asset, ITournamentViewDataController viewData, IReadOnlyList<LeaderboardUserStatus> allowedStatusToShow)
    : TournamentAction(eventId, priority)
{
    /// <summary>It is a step of the streak quest's tutorial.</summary>
    public bool Teaches { get; init; }

    protected override async Task Play()
    {
        var data = viewData.CreateTournamentJoinPopupViewData(source);
        // The status is read when the turn comes, not when the action was queued, so a player who
        // has joined in between gets no invitation if the list leaves that status out.
        if (!allowedStatusToShow.Contains(data.UserCurrentStatus) || await Open<TournamentJoinComponent, TournamentJoinPopupViewData>(asset, data) is not { } view)
            return;
        if (Teaches)
            SignalBus.Get<TriggerStreakQuestTutorialCanvasSignal>().Invoke(data.PreLeaderboardFtueAsset);
        data.TournamentLiveOpModel.MarkFirstAppearance();
        TournamentAnalyticTriggerType.JoinPopupAppeared.Raise(_eventId, source);
        await StayUntilRoundEnds(view, data.ViewData);
    }
}

/// <summary>Shows the table, the lanes or the path. A path that leads to its goal is followed by the result.</summary>
public sealed class ShowLeaderboardPopupAction(
    int priority, string eventId, string? eventType, string source, IAsset asset, ITournamentViewDataController viewData, IAsset? endRoundPopupAsset)
    : TournamentAction(eventId, priority), IBadgeAndPopupActionHandler
{
    private IConfigDefaultsService _config = null!;

    /// <summary>It is a step of the streak quest's tutorial.</summary>
    public bool Teaches { get; init; }

    public HandlerKind HandlerKind => HandlerKind.Popup;

    /// <summary>
    /// A completed player can still open a race or a streak quest but not a tournament; an unknown
    /// or null type shows nothing.
    /// </summary>
    public static bool CanShowLeaderboardForEventType(string? eventType, LeaderboardUserStatus status) => eventType switch
    {
        Tournament => status == LeaderboardUserStatus.Started,
        Race or TournamentLiveOpConst.StreakQuest => status is LeaderboardUserStatus.Started or LeaderboardUserStatus.Completed,
        _ => false,
    };

    [Inject]
    public void Construct(IConfigDefaultsService config) => _config = config;

    public bool HasNewVisualUpdate() => true;

    // A player who has given a level up is to see the fall, even when it ends the event.
    protected override void OnInterrupted()
    {
        // For a streak quest opened from one of these two sources the base is skipped, so the
        // token stays live and the open view stays on screen.
        if (eventType != TournamentLiveOpConst.StreakQuest || source is not (LiveOpConst.AreYouSure or Restart))
            base.OnInterrupted();
    }

    protected override async Task Play()
    {
        var data = viewData.CreateLeaderboardPopupViewData(source);
        if (!CanShowLeaderboardForEventType(eventType, data.UserCurrentStatus) || await Open<TournamentBasePopupView, TournamentLeaderboardViewData>(asset, data) is not { } view)
            return;

        var scenario = new TaskCompletionSource();
        // Attached before any progress or table is shown, so that an early finish is not missed.
        // TrySetResult lets the event come more than once.
        view.OnViewScenarioFinish += () => scenario.TrySetResult();
        if (Teaches)
            SignalBus.Get<TriggerStreakQuestTutorialCanvasSignal>().Invoke(data.LeaderboardFtueAsset);
        data.TournamentLiveOpModel.MarkFirstAppearance();
        if (data.GenericProgressViewData != null)
            view.ShowProgress(data.GenericProgressViewData);

        // A level that was lost just now may have changed the table while the page was loaded.
        view.ShowLeaderboard(viewData.CreateLeaderboardPopupViewData(source));
        TournamentAnalyticTriggerType.LeaderboardPopupAppeared.Raise(_eventId, source);
        if (data.ShouldShowFtue)
            SignalBus.Get<TournamentFtueTriggerSignal>().Invoke(_eventId, new(Ftue));

        // A tournament's page closes with its round. The other types wait for whichever comes
        // first: if the player closes the page, the action ends; if the view's scenario finishes,
        // the result may follow. When both are done already, WhenAny returns the first in the
        // list, so the closed page wins.
        if (eventType == Tournament)
            await StayUntilRoundEnds(view, data.ViewData);
        else if (await Task.WhenAny(view.WhenClosed(), scenario.Task) == scenario.Task)
            await ShowEndRoundAsync(view);
    }

    // The last point may have come while the path was open.
    private async Task ShowEndRoundAsync(TournamentBasePopupView path)
    {
        var result = viewData.CreateEndPopupViewData(source, shouldShowXButton: true, shouldXGrantReward: false);
        // The result follows when the score stands at the target: with a target of 30, a score of
        // 29 leaves the path open until it is closed.
        if (result.UserScore == viewData.CreateLeaderboardPopupViewData(source).TargetPoint)
        {
            // Whether the X grants the reward depends on the round's rewards, which are known from
            // the result just created, so the value is set on a copy of it.
            var grants = TournamentEndFlowHelper.ShouldXGrantReward(TournamentEndFlowHelper.IsAutoEndFlowEnabled(_config), result.RoundRewards);
            await ShowEndRound(endRoundPopupAsset, result with { ShouldXGrantReward = grants });
            // The path stays open beneath the result and closes after it, also when the result
            // could not be opened.
            path.Close();
        }

        await path.WhenClosed();
    }
}

public sealed class ShowLeaderboardPopupFrequencyAction(string id, ShowLeaderboardPopupAction action, LiveOpTriggerData trigger)
    : TournamentFrequencyAction(id, action, trigger), IBadgeAndPopupActionHandler
{
    public HandlerKind HandlerKind => HandlerKind.Popup;

    public string EventName { get; } = action.EventName;

    public bool HasNewVisualUpdate() => ShouldBlockFlow;
}

/// <summary>Lets the badge count what was won since it was last seen.</summary>
public sealed class TournamentBadgeAccumulationPointsViewAction(TournamentIconView badge, string eventId, int priority, ITournamentViewDataController viewData)
    : TournamentAction(eventId, priority), IBadgeAndPopupActionHandler
{
    /// <summary>
    /// Null until Play has run, and until then HasNewVisualUpdate answers false.
    /// </summary>
    private TournamentBadgeAccumulationViewData? _viewData;

    public HandlerKind HandlerKind => HandlerKind.Badge;

    /// <summary>
    /// The badge must exist in every case. The first two kinds then need nothing more, even with 0
    /// points; the others need points, a round still running and a badge that can show the
    /// progress.
    /// </summary>
    public bool HasNewVisualUpdate() => _viewData is { } data && badge.Exists()
        && (data.EventType == TournamentLiveOpConst.StreakQuest || data.EventSubType == EGT
            || data is { totalAccumulatedPoints: not 0, TournamentLiveOpViewData.IsEndRound: false } && badge.CanShowProgress(data));

    protected override async Task Play()
    {
        // The field has to be set before HasNewVisualUpdate is asked below, because that method
        // reads it.
        var data = _viewData = viewData.CreateTournamentBadgeAccumulationViewData();
        if (HasNewVisualUpdate())
        {
            // The two awaits run in order, so the points are counted before the progress moves.
            await badge.HandlePointsAccumulation(data.totalAccumulatedPoints);
            await badge.ShowProgress(data);
        }

        // This and the next step also run when the badge had nothing to show, so the streak state
        // counts as seen either way.
        SignalBus.Get<GenericProgressShownSignal>().Invoke(_eventId, MultiplierView);
        data.tournamentLiveOpModel.UpdateLastSeenStreakState(data.currentStreakState);
    }
}

/// <summary>Points at the badge of a first streak quest, and holds the lobby still until it is tapped.</summary>
public sealed class StreakQuestLobbyTutorialStepAction(IAsset? ftueStepAsset, int priority, string eventId, Func<bool> isDue)
    : TournamentAction(eventId, priority)
{
    private readonly TaskCompletionSource _done = new();

    /// <summary>
    /// Ends the wait just as the finished lesson does, so Play goes on and enables the swipe menu
    /// again.
    /// </summary>
    protected override void OnInterrupted() => _done.TrySetResult();

    protected override async Task Play()
    {
        // Whoever waits for the lesson may have joined meanwhile.
        if (ftueStepAsset == null || !isDue())
            return;
        // Subscribed before the lesson is triggered, so a quick completion is not lost; the
        // subscription ends with the method.
        using var subscriptions = new Subscriptions().On<CrocFirstStepTutorialCompletedSignal>(() => _done.TrySetResult());
        SignalBus.Get<TriggerStreakQuestTutorialCanvasSignal>().Invoke(ftueStepAsset);
        // Swiping stays off while the lesson waits, and the call after the wait is its
        // counterpart, so both have to be kept together.
        SignalBus.Get<UpdateSwipeMenuEnableStatusSignal>().Invoke(false);
        await _done.Task;
        SignalBus.Get<UpdateSwipeMenuEnableStatusSignal>().Invoke(true);
    }
}
