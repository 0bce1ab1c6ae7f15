/*
 * Runs the feature's pop-ups as queued actions, each of which stays open until its pop-up has
 * closed. The root class starts RunAsync and completes the action however that ends; the middle
 * class adds the steps shared by those that open the main pop-up. The concrete actions differ in
 * what they check at their turn and in whom they tell that the pop-up stands. The automatic one
 * also carries the tutorial, during which it works with InviteFriendsManualOpenService through a
 * signal and a task.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Home.Social.InviteFriends.Popup;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Interface.Tutorials.Flow;

namespace Oravine.Game.Home.Social.InviteFriends.Opening;

/// <summary>Shows something in its turn. Whatever happens, it completes: the lobby waits for it.</summary>
public abstract class InviteFriendsGameAction(int priority) : GameAction(priority)
{
    public override bool ShouldBlockFlow => true;

    public override void Run()
    {
        // The base call comes first, and an action that is over after it starts no work.
        base.Run();
        if (!IsOver)
            RunToEnd().Forget(InviteFriendsConst.InviteFriendsErrorTag);
    }

    protected abstract Task RunAsync();

    private async Task RunToEnd()
    {
        // The finally block also covers a RunAsync that returns early or throws; an exception
        // still travels on to Forget, which gets the feature's tag. Without it a failed show would
        // leave the action open. An action that is already over isn't completed a second time.
        try
        {
            await RunAsync();
        }
        finally
        {
            // At the end of the game the pop-up goes with the interface, and nothing that waits for it must begin.
            if (!IsOver && UIContainer.Instance.Exists())
                Complete();
        }
    }
}

/// <summary>An action that opens the main pop-up.</summary>
public abstract class InviteFriendsMainPopupGameAction(int priority) : InviteFriendsGameAction(priority)
{
    private IPopupService _popupService = null!;
    private IInviteFriendsController _inviteFriendsController = null!;

    protected IInviteFriendsService InviteFriendsService { get; private set; } = null!;

    protected bool IsOpenToPlayer => InviteFriendsService.IsFeatureAvailable() && InviteFriendsService.IsUnlockLevelPassed();

    [Inject]
    public void Inject(IPopupService popupService, IInviteFriendsController inviteFriendsController, IInviteFriendsService inviteFriendsService) =>
        (_popupService, _inviteFriendsController, InviteFriendsService) = (popupService, inviteFriendsController, inviteFriendsService);

    protected static Task WaitForClosePopup(IPopupView view)
    {
        // The handler is attached before IsClosed is read, so a pop-up that has already closed
        // doesn't leave the caller waiting for an event that has passed.
        var closed = new TaskCompletionSource();
        view.OnClosed += () => closed.TrySetResult();
        return view.IsClosed ? Task.CompletedTask : closed.Task;
    }

    /// <summary>None when it can't be shown.</summary>
    protected async Task<IPopupView?> ShowMainPopup(RequestFrom requestFrom, string? impressionSource, Action? beforeShow = null)
    {
        // Data and asset are both needed. If either is missing, beforeShow isn't called, so no
        // unlock is announced for a pop-up that can't be shown.
        if (_inviteFriendsController.CreatePopupData(requestFrom, impressionSource) is not { } data || !_inviteFriendsController.TryGetMainPopupAsset(out var asset))
            return null;
        beforeShow?.Invoke();
        return await _popupService.ShowAsync(asset, data);
    }
}

/// <summary>Opens the main pop-up when the player comes to the lobby and there is something new; the first time it leads into the tutorial.</summary>
public sealed class InviteFriendsAutomaticMainPopupGameAction(int priority, RequestFrom requestFrom) : InviteFriendsMainPopupGameAction(priority), IRunnableOnce
{
    /// <summary>
    /// Releases both waits of LeadToSettings when the action is interrupted; otherwise they could
    /// hang on a pop-up that nobody closes.
    /// </summary>
    private readonly TaskCompletionSource _interrupted = new();
    private TutorialFlowController<InviteFriendsTutorialFlowService> _tutorialFlowController = null!;
    private InviteFriendsTutorialFlowService _tutorialFlowService = null!;
    private AutomaticPopupShowChecker _automaticPopupShowChecker = null!;
    private IConfigDefaultsService _configDefaultsService = null!;
    private IOfflineService _offlineService = null!;
    private InviteFriendsManualOpenService _manualOpenService = null!;

    public string Identifier => InviteFriendsConst.InviteFriendsErrorTag;

    public Action? OnActionSuccessfullyRun { get; set; }

    public bool IsRunningPrevented { get; set; }

    /// <summary>
    /// Asked when the action's turn comes, not when it is queued. So a gift shown by the welcome
    /// action just before it still counts, through the flag in AutomaticPopupShowChecker.
    /// </summary>
    private bool IsDue =>
        !IsRunningPrevented && IsOpenToPlayer && _automaticPopupShowChecker.ShouldShowInviteFriendsPopupAutomatically() && !_offlineService.IsOffline;

    private bool IsTutorial => _tutorialFlowService.IsTutorialActive(InviteFriendsConst.InviteFriendsTutorialId);

    [Inject]
    public void Inject(
        TutorialFlowController<InviteFriendsTutorialFlowService> tutorialFlowController, InviteFriendsTutorialFlowService tutorialFlowService,
        AutomaticPopupShowChecker automaticPopupShowChecker, IConfigDefaultsService configDefaultsService, IOfflineService offlineService,
        InviteFriendsManualOpenService manualOpenService) =>
        (_tutorialFlowController, _tutorialFlowService, _automaticPopupShowChecker, _configDefaultsService, _offlineService, _manualOpenService) =
        (tutorialFlowController, tutorialFlowService, automaticPopupShowChecker, configDefaultsService, offlineService, manualOpenService);

    protected override async Task RunAsync()
    {
        if (!IsDue)
            return;

        // Kept from before the show, because the tutorial may be marked as seen while the pop-up
        // stands, and the steps after closing must follow the same choice as the source and the
        // unlock signal.
        var isTutorial = IsTutorial;
        // A click wins over the tutorial, and the tutorial over the rest. For example,
        // SessionStart with the tutorial still unseen gives "Tutorial", and once it is seen
        // "FriendJoined".
        var source = requestFrom == RequestFrom.UserClick ? "LobbySettingsClicked" : isTutorial ? "Tutorial" : "FriendJoined";
        if (await ShowMainPopup(requestFrom, source, isTutorial ? TellOfUnlock : null) is not { } view)
            return;

        // Reported only once the pop-up has been shown, so an attempt that returned earlier
        // doesn't count as a run.
        OnActionSuccessfullyRun?.Invoke();
        await WaitForClosePopup(view);
        if (!isTutorial)
            return;
        if (_configDefaultsService.GetToggle("invite_friends_ftue", false))
        {
            await LeadToSettings();
            return;
        }

        // With the toggle off no canvas follows, so the tutorial ends here: the signal lets the
        // manual service use the queue, and saving makes IsTutorialActive false from now on.
        SignalBus.Get<InviteFriendsTutorialActionCompletedSignal>().Invoke();
        _tutorialFlowService.SaveTutorialAsShown();
    }

    protected override void OnInterrupted() => _interrupted.TrySetResult();

    private void TellOfUnlock() => SignalBus.Get<InviteFriendsUnlockLevelSignal>().Invoke(InviteFriendsService.GetUnlockLevel());

    private async Task LeadToSettings()
    {
        // Both exist before the tutorial is triggered, since OnEnded uses gaveUp and may be called
        // at any time after that.
        var (settingsClosed, gaveUp) = (new SignalAwaiter<SettingsPopupClosedSignal>(), new TaskCompletionSource());
        if (_tutorialFlowController.TryTriggerTutorial(InviteFriendsConst.InviteFriendsTutorialId, onEnded: OnEnded))
        {
            // The button of the settings stands there, and the lobby may still be closed to the player.
            var screens = UIContainer.Instance!.ScreenManager;
            screens.MakeCurrencyVisualizerInteractable();
            // Ends when the settings close, the canvas ends without being completed, or the action
            // is interrupted. TutorialPopupClosed must be read only after this wait: the manual
            // service replaces that task when the player opens the invitations from the settings,
            // and one read earlier would be the completed task it starts with.
            await Task.WhenAny(settingsClosed.AwaitSignalAsync(), gaveUp.Task, _interrupted.Task);

            // The next in the queue would open over the invitations.
            await Task.WhenAny(_manualOpenService.TutorialPopupClosed, _interrupted.Task);
            // Sets the manual service back to queued actions. It comes after the waits, because
            // until then this action holds the queue and a queued pop-up would not get its turn.
            SignalBus.Get<InviteFriendsTutorialActionCompletedSignal>().Invoke();
            screens.MakeCurrencyVisualizerNotInteractable();
        }

        settingsClosed.Unsubscribe();

        // A canvas that went before its button was pressed has opened no settings that could close.
        void OnEnded(TutorialEnd end)
        {
            // A completed canvas doesn't end the wait: its button has been pressed, and the
            // closing of the settings is what counts then.
            if (end != TutorialEnd.Completed)
                gaveUp.TrySetResult();
        }
    }
}

/// <summary>Tells an invited player of the challenge, and later that it is met.</summary>
public sealed class InviteFriendsInviteeWelcomePopupGameAction(int priority) : InviteFriendsGameAction(priority)
{
    private IInviteeService _inviteeService = null!;
    private IPopupService _popupService = null!;
    private IInviteFriendsController _inviteFriendsController = null!;
    private AutomaticPopupShowChecker _automaticPopupShowChecker = null!;

    [Inject]
    public void Inject(
        IInviteeService inviteeService, IPopupService popupService, IInviteFriendsController inviteFriendsController, AutomaticPopupShowChecker automaticPopupShowChecker) =>
        (_inviteeService, _popupService, _inviteFriendsController, _automaticPopupShowChecker) =
        (inviteeService, popupService, inviteFriendsController, automaticPopupShowChecker);

    protected override async Task RunAsync()
    {
        if (!_inviteFriendsController.TryGetWelcomeChallengePopupAsset(out var asset) || !_inviteeService.TryGetInviteeChallengeViewData(out var data))
            return;
        if (await _popupService.ShowAsync(asset, data) is not InviteFriendsWelcomeChallengePopup { IsDestroyed: false } view)
            return;
        // Set before the wait for closing, so that the automatic action behind this one finds the
        // flag when it asks whether it is due. The checker drops it at the end of the lobby's
        // return actions or of the welcome.
        if (data.CanClaimRewards)
            _automaticPopupShowChecker.SetInviteeWelcomeMetPopupShown();
        await view.PopupCloseTask;
    }
}

/// <summary>Opens the main pop-up for a player who has asked for it, and tells the asker whether it stands.</summary>
public sealed class InviteFriendsManualMainPopupGameAction(int priority, string impressionSource, TaskCompletionSource<bool> openPopupCompletionSource)
    : InviteFriendsMainPopupGameAction(priority)
{
    protected override async Task RunAsync()
    {
        if (!IsOpenToPlayer || await ShowMainPopup(RequestFrom.UserClick, impressionSource) is not { } view)
            return;
        // The asker is answered as soon as the pop-up stands, while the action itself goes on
        // until it closes. The later TrySetResult(false) in Dispose then changes nothing; on a
        // path that never got here, it is the answer.
        openPopupCompletionSource.TrySetResult(true);
        await WaitForClosePopup(view);
    }

    // Also when it was cancelled before its turn.
    protected override void Dispose() => openPopupCompletionSource.TrySetResult(false);
}

/// <summary>Opens the main pop-up for one of the event's triggers, or because the backend wants it.</summary>
public sealed class InviteFriendsTriggerMainPopupAction(int priority, string? impressionSource) : InviteFriendsMainPopupGameAction(priority), IRunnableOnce
{
    private IOfflineService _offlineService = null!;

    public string Identifier => InviteFriendsConst.InviteFriendsErrorTag;

    public Action? OnActionSuccessfullyRun { get; set; }

    public bool IsRunningPrevented { get; set; }

    [Inject]
    public void Inject(IOfflineService offlineService) => _offlineService = offlineService;

    protected override async Task RunAsync()
    {
        // The show stands last in the condition, so nothing is opened when running is prevented,
        // the player is offline or the feature isn't open to them.
        if (IsRunningPrevented || _offlineService.IsOffline || !IsOpenToPlayer || await ShowMainPopup(RequestFrom.SessionStart, impressionSource) is not { } view)
            return;
        OnActionSuccessfullyRun?.Invoke();
        await WaitForClosePopup(view);
    }
}

/// <summary>Lets such a trigger open the pop-up only now and then.</summary>
public sealed class InviteFriendsTriggerMainPopupFrequencyAction(
    string id, InviteFriendsTriggerMainPopupAction action, int frequency, int firstRun, int capping, int priority)
    : FrequencyGameAction(id, action, frequency, firstRun, capping, priority), IRunnableOnce
{
    public string Identifier => action.Identifier;

    /// <summary>
    /// The state is kept in the inner action, which does the showing, so a callback or a ban set on
    /// this wrapper reaches it.
    /// </summary>
    public Action? OnActionSuccessfullyRun { get => action.OnActionSuccessfullyRun; set => action.OnActionSuccessfullyRun = value; }

    public bool IsRunningPrevented { get => action.IsRunningPrevented; set => action.IsRunningPrevented = value; }

    public override void Run()
    {
        // Completes without the base's Run, so a prevented action doesn't reach the frequency
        // logic and doesn't hold up the queue.
        if (IsRunningPrevented)
            Complete();
        else
            base.Run();
    }
}
