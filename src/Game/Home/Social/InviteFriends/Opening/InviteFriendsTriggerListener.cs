/*
 * Puts the feature's pop-up actions into the sequencer. The start of the welcome queues the
 * greeting and the automatic pop-up; each update of the common data renews what is listened to, so
 * that the event's triggers and pushed shows lead to trigger actions. The current triggers,
 * priority and event id are fields, set together in Listen and read when something fires. The two
 * lobby steps at the end make the same actions for returns to the lobby.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Kits.Triggers;
using Oravine.Game.Home.Lobby.Chains;
using Oravine.Game.Home.Social.InviteFriends.Data;
using Oravine.Game.LiveOps;
using Oravine.Game.LiveOps.Fetching;

namespace Oravine.Game.Home.Social.InviteFriends.Opening;

/// <summary>Queues the feature's pop-ups: when a session greets the player, at the event's triggers, and when the backend wants a show.</summary>
public sealed class InviteFriendsTriggerListener(IActionSequencerService actionSequencerService, ITriggersBus triggersBus, IInviteFriendsService inviteFriendsService)
    : IService, ITriggerListener
{
    private readonly Subscriptions _subscriptions = new();
    /// <summary>
    /// Separate from _subscriptions because it depends on the event and is renewed with each data
    /// update, while the others stay until DeinitializeAsync.
    /// </summary>
    private readonly Subscriptions _pushedShows = new();
    private IReadOnlyList<LiveOpTriggerData> _displayTriggers = [];
    private int _priority;
    /// <summary>
    /// First half of the id for counting shows: event "e7" and trigger "LevelEnd" give
    /// "e7_LevelEnd".
    /// </summary>
    private string _eventId = "";

    public Task InitializeAsync()
    {
        _subscriptions
            .On(SignalBus.Get<InviteFriendsCommonDataUpdatedSignal>(), OnInviteFriendsCommonDataChanged)
            .On(SignalBus.Get<WelcomeManagerStartSignal>(), OnAppLoaded);
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        _subscriptions.Clear();
        UnListen();
        return Task.CompletedTask;
    }

    public void OnTriggerInvoked(string triggerName)
    {
        // If several entries share a trigger name, the first one supplies the frequency, first run
        // and capping. A name without an entry queues nothing.
        if (_displayTriggers.FirstOrDefault(trigger => trigger.Trigger == triggerName) is { } found)
            FireShowAction(triggerName, found);
    }

    // The greeting goes first: one that pays a gift lets the main pop-up follow.
    private void OnAppLoaded()
    {
        var priority = inviteFriendsService.GetPriority();
        actionSequencerService.AddAction(SequenceKind.Lobby, new InviteFriendsInviteeWelcomePopupGameAction(priority));
        actionSequencerService.AddAction(SequenceKind.Lobby, new InviteFriendsAutomaticMainPopupGameAction(priority, RequestFrom.SessionStart));
    }

    private void OnInviteFriendsCommonDataChanged(InviteFriendsCommonData data)
    {
        // The old listeners go first; otherwise each update would add another, and one pushed show
        // would queue several pop-ups.
        UnListen();
        // The bonus event takes precedence, and the permanent one serves when there is no bonus
        // id.
        Listen(data.DisplayTriggers, data.Priority, string.IsNullOrEmpty(data.LiveOpEventId) ? data.PermanentEventId : data.LiveOpEventId);
    }

    private void Listen(IReadOnlyList<LiveOpTriggerData> displayTriggers, int priority, string eventId)
    {
        (_displayTriggers, _priority, _eventId) = (displayTriggers, priority, eventId);
        _pushedShows.On(SignalBus.Get<PushedLiveOpShowDataFetchedSignal>(), eventId, OnPushedShowEvent);
        // Distinct keeps a name that occurs in several entries from being registered more than
        // once.
        triggersBus.Listen(this, displayTriggers.Select(trigger => trigger.Trigger ?? "").Distinct());
    }

    private void UnListen()
    {
        _pushedShows.Clear();
        triggersBus.UnListen(this);
    }

    /// <summary>
    /// Takes the queue from the payload and has no frequency wrapper, unlike a trigger's show.
    /// </summary>
    private void OnPushedShowEvent(PushedLiveOpShowPayload payload) =>
        actionSequencerService.AddAction(payload.SequenceKind, new InviteFriendsTriggerMainPopupAction(_priority, payload.Reason));

    // Each trigger of each event is counted by itself.
    private void FireShowAction(string triggerName, LiveOpTriggerData trigger) => actionSequencerService.AddAction(
        SequenceKind.Lobby,
        new InviteFriendsTriggerMainPopupFrequencyAction(
            $"{_eventId}_{triggerName}", new(_priority, triggerName), trigger.Frequency, trigger.FirstRun, trigger.Capping, _priority));
}

/// <summary>The greeting of an invited player, on each return to the lobby.</summary>
public sealed class InviteeWelcomeStep(IInviteFriendsService inviteFriendsService) : ILobbyChainStep
{
    public LobbyChainPlace Place => LobbyChainPlace.InviteeWelcome;

    public IAction CreateAction(int priority, RequestFrom requestFrom) => new InviteFriendsInviteeWelcomePopupGameAction(inviteFriendsService.GetPriority());
}

/// <summary>The main pop-up, on a return from a level.</summary>
public sealed class InviteFriendsStep(IInviteFriendsService inviteFriendsService) : ILobbyChainStep
{
    public LobbyChainPlace Place => LobbyChainPlace.InviteFriends;

    /// <summary>
    /// The priority is read from the service whenever an action is made. The request's origin goes
    /// along, as the action derives the impression source from it.
    /// </summary>
    public IAction CreateAction(int priority, RequestFrom requestFrom) => new InviteFriendsAutomaticMainPopupGameAction(inviteFriendsService.GetPriority(), requestFrom);
}
