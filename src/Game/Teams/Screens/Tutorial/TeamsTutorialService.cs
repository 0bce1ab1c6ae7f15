using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Interface.Tutorials;
using Oravine.Game.Interface.Tutorials.Flow;
using Oravine.Game.Interface.Tutorials.Targets;
using Oravine.Game.Teams.Screens.Texts;
using Oravine.Game.Teams.Service;

namespace Oravine.Game.Teams.Screens.Tutorial;

/// <summary>
/// Teams open with the first win of a player who has come far enough. Back in the lobby, a finger then points at their
/// tab. Whoever is in a team already has always access.
/// </summary>
public sealed class TeamsTutorialService(
    IActionSequencerService sequencer,
    TeamsConfiguration configuration,
    TutorialsDataModel tutorials,
    ITeamsService teams,
    IPopupService popups,
    TutorialFlowController<TeamsTutorialFlowService> flow,
    TutorialInjector targets) : ITeamsTutorialService, IService
{
    private const string EligibleWinKey = "teams_unlock";
    private const string GuidanceKey = "teams";
    private const double CanvasTimeoutSeconds = 15;

    private readonly Subscriptions _subscriptions = new();
    private int _badgeCount;
    private int _unlockWinProgress = -1;
    private bool _lobbyReady;
    private bool _featureAvailable;
    private TaskCompletionSource? _badgeClick;
    private TeamsTutorialAction? _action;

    public event Action<bool>? GuidanceChanged;

    public bool IsEnabled => configuration.IsEnabled;

    public bool IsGuidanceActive => IsEnabled && _badgeClick != null;

    public string AccessState =>
        teams.IsInTeam ? "member"
        : !IsLevelUnlocked ? "below_level"
        : !IsUnlocked ? "awaiting_first_win"
        : IsGuidanceDone ? "unlocked" : "tutorial_pending";

    public int UnlockLevel => configuration.UnlockLevel;

    public int? WinScreenUnlockProgress => configuration.GetWinScreenUnlockProgress(
        _featureAvailable, teams.IsInTeam, IsGuidanceDone, HasEligibleWin, _unlockWinProgress, PlayerData.Progress);

    public bool IsUnlocked => configuration.CanAccess(PlayerData.Progress, teams.IsInTeam, IsGuidanceDone, HasEligibleWin);

    public bool IsLevelUnlocked => configuration.IsUnlocked(PlayerData.Progress, alreadyInTeam: false);

    public string LockedMessage => IsLevelUnlocked ? TeamsText.Get("Complete a level to unlock Teams") : TeamsText.Get("Unlocks at level {0}", UnlockLevel);

    private bool HasEligibleWin => tutorials.IsSeenFtue(EligibleWinKey);

    private bool IsGuidanceDone => tutorials.IsSeenFtue(GuidanceKey);

    public Task InitializeAsync()
    {
        _subscriptions
            .On<LevelWonSignal>(OnWin)
            .On<GameStateChangedSignal>(() => _lobbyReady = false)
            .On<LobbyReturnActionsEndSignal>(OnLobby)
            .On<WelcomeManagerEndSignal>(OnLobby)
            .On(SignalBus.Get<TeamJoinedSignal>(), OnMembership)
            .On(SignalBus.Get<TeamUpdatedSignal>(), OnMembership);
        OnMembership(teams.CurrentTeam);
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        _subscriptions.Clear();
        (_lobbyReady, _featureAvailable) = (false, false);
        CancelGuidance();
        return Task.CompletedTask;
    }

    public void RegisterBadge()
    {
        if (!IsEnabled)
            return;
        _featureAvailable = true;
        _badgeCount++;
        if (_lobbyReady)
            OnLobby();
    }

    public void UnregisterBadge()
    {
        _badgeCount = Math.Max(0, _badgeCount - 1);
        if (_badgeCount == 0)
            CancelGuidance();
    }

    public bool TryOpenFromBadge()
    {
        if (!IsUnlocked)
            return false;
        if (_badgeClick == null)
            return true;
        TeamsAnalytics.Track(
            "teams_tutorial_action", ("step", "finger"), ("action", "tap_badge"), ("team_id", teams.CurrentTeam?.TeamId), ("result", "success"));

        // The guidance opens the page by itself.
        _badgeClick.TrySetResult();
        return false;
    }

    private void OnMembership(TeamData? team)
    {
        if (team != null && IsEnabled && !HasEligibleWin)
            SaveUnlock();
        if (_lobbyReady)
            OnLobby();
    }

    private void OnLobby()
    {
        if (sequencer.ActiveSequenceKind != SequenceKind.Lobby)
            return;
        _lobbyReady = true;
        if (!IsUnlocked || _badgeCount == 0 || !HasEligibleWin || _action != null || IsGuidanceDone || teams.IsInTeam || !teams.IsConnected || UIContainer.Instance == null)
            return;
        _action = new(configuration.TutorialPriority, Finish, popups, WaitForBadgeClickAsync);
        sequencer.AddAction(SequenceKind.Lobby, _action);
    }

    private void OnWin()
    {
        if (!IsEnabled || !_featureAvailable || IsGuidanceDone || HasEligibleWin || !IsLevelUnlocked)
            return;
        var completed = PlayerData.Progress;
        _unlockWinProgress = completed;
        SaveUnlock();
        TeamsAnalytics.Track(
            "teams_unlocked",
            ("player_level", completed + 1),
            ("unlock_level", UnlockLevel),
            ("completed_level", completed),
            ("unlock_path", UnlockLevel < completed + 1 ? "existing_player_first_win" : "threshold"));
    }

    private void SaveUnlock() => Save(EligibleWinKey);

    private void Save(string flag)
    {
        tutorials.SetFtueState(flag, true);
        SignalBus.Get<ReplicateStateToBackendSignal>().Invoke();
    }

    private void CancelGuidance()
    {
        var action = _action;
        _action = null;
        action?.Cancel();
    }

    private void Finish(bool completed)
    {
        _action = null;
        if (!completed || IsGuidanceDone)
            return;
        Save(GuidanceKey);
        TeamsAnalytics.Track(
            "teams_tutorial_completed",
            ("player_level", PlayerData.Progress + 1),
            ("outcome", teams.IsInTeam ? "joined" : "dismissed"),
            ("team_id", teams.CurrentTeam?.TeamId));
    }

    /// <summary>Points at the tab until the player taps it.</summary>
    private async Task WaitForBadgeClickAsync(CancellationToken token)
    {
        var isShown = false;
        var click = _badgeClick = new();
        using var subscriptions = new Subscriptions()
            .On(SignalBus.Get<LobbyTutorialDisplayedSignal>(), id => isShown |= id == TeamsTutorialFlowService.TutorialId);
        try
        {
            if (!flow.TryTriggerTutorial(TeamsTutorialFlowService.TutorialId, onEnded: OnCanvasEnded))
                throw new InvalidOperationException("Teams tutorial canvas could not be triggered.");
            if (!await Wait.UntilAtMost(CanvasTimeoutSeconds, () => isShown || click.Task.IsCompleted, token))
                throw new TimeoutException("Teams tutorial canvas did not show.");
            if (!click.Task.IsCompleted && targets.GetTutorialObjectById(TeamsTutorialFlowService.Target) is not { IsInSight: true })
                throw new InvalidOperationException("Teams tutorial click target is unavailable.");
            GuidanceChanged?.Invoke(true);
            await click.Task.WaitAsync(token);
        }
        finally
        {
            _badgeClick = null;
            SignalBus.Get<AbortTutorialSignal>().Invoke(TeamsTutorialFlowService.TutorialId);
            GuidanceChanged?.Invoke(false);
        }

        // A canvas that went before the player tapped anything has not shown the way.
        void OnCanvasEnded(TutorialEnd end)
        {
            if (end == TutorialEnd.Completed)
                click.TrySetResult();
            else
                click.TrySetCanceled();
        }
    }
}
