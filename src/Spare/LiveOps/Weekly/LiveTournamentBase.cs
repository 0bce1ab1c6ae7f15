/*
 * Adds joining, and screens that depend on a state, to the weekly event. A question about what to
 * show runs UpdateAndGetState, has GetTournamentState turn the result into a state object and
 * passes the question on to it. An automatic showing goes through TryShow, which opens the state's
 * screens or calls the completion action at once. Taking part is read from the history of the base
 * class: the player is in when its last entry equals the present run.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Home.Lobby.Notifications;

namespace Oravine.Game.LiveOps.Weekly;

/// <summary>Where a player stands with a weekly tournament.</summary>
public enum LiveTournamentStateType { NOTENTEREDCREDENTIALS = 0, NOTJOINED = 1, JOINED = 2, WAITINGFORGIFT = 3, WAITINGFORNEXTTOURNAMENT = 4 }

/// <summary>What a weekly tournament shows in one of its states.</summary>
public interface ITournamentState
{
    bool ShouldShowAtSessionStart(bool willTryShowAutomatically);

    bool ShouldShowAtLobbyReturn(bool willTryShowAutomatically);

    bool ShouldDisplayNotificationIcon();

    LiveTournamentStateType GetStateType();

    void OpenScreensAccordingToState(Action? onCompleteAction, bool fromLobby);
}

/// <summary>A weekly event that players join, and whose state decides what it shows.</summary>
public abstract class LiveTournamentBase<TData, TConfig, TLiveEventHistory, TNotificationController>(
    TNotificationController notificationController, ITimeProvider time, IReadOnlyPlayerProgress player, LobbyNotificationManager lobbyMarks,
    IInternetReachabilityService internet, IPlayerCredentialsService credentials)
    : LiveEventBase<TData, TConfig, TLiveEventHistory, TNotificationController>(notificationController, time, player, lobbyMarks)
    where TData : LiveTournamentData<TLiveEventHistory>
    where TConfig : LiveTournamentConfigData
    where TLiveEventHistory : LiveEventHistory, new()
    where TNotificationController : LiveEventNotificationController
{
    public bool ShouldAutoJoin { get; init; }

    /// <summary>Only a player with a name may join.</summary>
    public bool IsCredentialsNeeded { get; init; }

    /// <summary>
    /// Worked out anew at each read, so TryShow may get its permission from one state and open the
    /// screens of another if the state changes in between.
    /// </summary>
    private ITournamentState CurrentState => GetTournamentState(UpdateAndGetState());

    /// <summary>
    /// Unlike the base class this does not ask for IsLive, so a state can also show something while
    /// no run is on. The state comes last because asking it may raise its count, which must not
    /// happen when offline or switched off.
    /// </summary>
    public override bool ShouldShowAtSessionStart(bool willTryShowAutomatically) =>
        IsActive() && internet.IsConnected && LiveEventConfigData.showAtSessionStart && ShouldShowAtSessionStartByTournamentState(willTryShowAutomatically);

    public override bool ShouldShowAtLobbyReturn(bool willTryShowAutomatically) =>
        IsActive() && internet.IsConnected && LiveEventConfigData.showAtLobbyReturn && ShouldShowAtLobbyReturnByTournamentState(willTryShowAutomatically);

    public override bool TryShowAtLobbyReturn(Action? onCompleteAction) => TryShow(ShouldShowAtLobbyReturn(willTryShowAutomatically: true), onCompleteAction);

    public override bool TryShowAtSessionStart(Action? onCompleteAction) => TryShow(ShouldShowAtSessionStart(willTryShowAutomatically: true), onCompleteAction);

    public void OpenScreensAccordingToStateFromLobbyIcon(Action? onCompleteAction) => OpenScreensAccordingToState(onCompleteAction, fromLobby: true);

    public virtual void OpenScreensAccordingToState(Action? onCompleteAction, bool fromLobby) => CurrentState.OpenScreensAccordingToState(onCompleteAction, fromLobby);

    public bool ShouldDisplayNotificationIcon() => CurrentState.ShouldDisplayNotificationIcon();

    /// <summary>
    /// Without a needed name nothing is joined, so this has to be called again once the name is
    /// entered. Join is empty here and gets its effect from a subclass.
    /// </summary>
    public virtual void CheckAutoJoin()
    {
        if (ShouldAutoJoin && (!IsCredentialsNeeded || credentials.IsEntered()))
            Join();
    }

    public virtual void Join()
    {
    }

    public abstract void InitializeBots();

    public abstract LiveTournamentStateType UpdateAndGetState();

    /// <summary>
    /// False without a history. If the last entry has number 4 and the present run number 5, an
    /// unclaimed gift waits; if both are the same run, it is not over yet.
    /// </summary>
    public bool IsLastTournamentsGiftWaiting() => LiveEventData.GetLastEventHistory() is { giftClaimed: false } && !IsLastEventHistoryEqualsCurrentEvent();

    /// <summary>
    /// IsLive has to come first, as it may replace a finished run by a new one. Compared before
    /// that, the last entry would still equal the old run and the player would seem to have joined
    /// the new one.
    /// </summary>
    public bool IsJoinedToTournament() => IsLive() && IsLastEventHistoryEqualsCurrentEvent();

    public void MarkLastGoldenTournamentGift()
    {
        NotificationController.ClearAboutToFinishNotification();
        NotificationController.ClearFinishedNotification();
        MarkLastGiftClaimed();
    }

    protected virtual bool ShouldShowAtSessionStartByTournamentState(bool willTryShowAutomatically) =>
        Saving(CurrentState.ShouldShowAtSessionStart(willTryShowAutomatically));

    protected virtual bool ShouldShowAtLobbyReturnByTournamentState(bool willTryShowAutomatically) =>
        Saving(CurrentState.ShouldShowAtLobbyReturn(willTryShowAutomatically));

    protected abstract ITournamentState GetTournamentState(LiveTournamentStateType stateType);

    // A state counts its showings when it is asked.
    private bool Saving(bool answer)
    {
        // The state has answered before this method is entered, so its new count is part of what
        // is saved, even when the answer is false.
        Save();
        return answer;
    }

    /// <summary>
    /// Calls the action itself only when nothing opens; otherwise that duty passes to the state.
    /// </summary>
    private bool TryShow(bool shouldShow, Action? onCompleteAction)
    {
        if (shouldShow)
            OpenScreensAccordingToState(onCompleteAction, fromLobby: false);
        else
            onCompleteAction?.Invoke();
        return shouldShow;
    }
}
