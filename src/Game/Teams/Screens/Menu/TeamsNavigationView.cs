using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Home.Lobby.Menu;
using Oravine.Game.Interface.Tutorials.Targets;
using Oravine.Game.Interface.Widgets.Tooltips;
using Oravine.Game.Teams.Screens.Tutorial;
using Oravine.Game.Teams.Service;
using Oravine.Game.Teams.Service.Chat;

namespace Oravine.Game.Teams.Screens.Menu;

/// <summary>The teams' tab in the lobby's bar: it opens the page, or tells why not yet.</summary>
public sealed class TeamsNavigationView(Badge badge) : Component
{
    private const string HomeBadgeSource = "home_badge";

    private readonly Subscriptions _subscriptions = new();
    private readonly TeamsNotificationsView _notifications = new(badge);
    private ITeamsTutorialService _tutorial = null!;
    private ITeamsService _teams = null!;
    private ITeamsChatService _chat = null!;
    private IActionSequencerService _sequencer = null!;
    private NavigationMenuItem? _navigation;
    private NavigationTabClickAction? _clickAction;
    private bool _openingFromSequence;
    private bool _markRequestsWhenLoaded;
    private bool _selected;
    private bool _registered;
    private bool _guidanceVisible;

    [Inject]
    public void Initialize(ITeamsTutorialService tutorial, ITeamsService teams, ITeamsChatService chat, IActionSequencerService sequencer, Container services)
    {
        (_tutorial, _teams, _chat, _sequencer) = (tutorial, teams, chat, sequencer);
        services.Inject(_notifications);
    }

    protected override void OnCreate() => Owner.Add(_notifications);

    protected override void OnStart()
    {
        _navigation = GetAbove<NavigationMenuItem>();
        _navigation!.CanOpen = QueueOpen;
        _navigation.Owner.Add(new TutorialObject(TeamsTutorialFlowService.Target, (Button)_navigation.Owner) { ExtraAnchorTransform = (Element)Owner, WithExtraAnchor = true });
        Register();
    }

    protected override void OnEnable()
    {
        _subscriptions
            .On(add => _chat.Changed += add, remove => _chat.Changed -= remove, MarkRequestsRead)
            .On(SignalBus.Get<TeamUpdatedSignal>(), _ => MarkRequestsRead())
            .On(SignalBus.Get<NavigationMenuChangedSignal>(), OnPageChanged);
        if (_navigation != null)
            Register();
    }

    protected override void OnDisable()
    {
        _clickAction?.Cancel();
        _subscriptions.Clear();
        if (_registered)
            _tutorial.UnregisterBadge();
        (_registered, _guidanceVisible) = (false, false);
    }

    private void Register()
    {
        if (_registered || !_tutorial.IsEnabled)
            return;
        _registered = true;
        _tutorial.RegisterBadge();
        _subscriptions.On<bool>(add => _tutorial.GuidanceChanged += add, remove => _tutorial.GuidanceChanged -= remove, ShowGuidance);
        ShowGuidance(_tutorial.IsGuidanceActive);
    }

    private void ShowGuidance(bool visible)
    {
        if (visible && !_guidanceVisible && _tutorial.IsEnabled)
        {
            TeamsAnalytics.Track(
                "teams_tutorial_step_impression", ("tutorial_id", "teams"), ("step", "finger"), ("player_level", PlayerData.Progress + 1), ("source", HomeBadgeSource));
        }

        _guidanceVisible = visible;
    }

    private void OnPageChanged(int pageIndex)
    {
        var isSelected = pageIndex == _navigation?.PageIndex;
        if (!_selected || !isSelected)
            _markRequestsWhenLoaded = isSelected;
        _selected = isSelected;
        MarkRequestsRead();
    }

    // Once for each visit, as soon as it is known whose team it is.
    private void MarkRequestsRead()
    {
        if (!_markRequestsWhenLoaded || !_teams.HasLoadedMembership)
            return;
        _markRequestsWhenLoaded = false;
        _chat.MarkJoinRequestsRead();
    }

    /// <summary>A tap waits for its turn in the lobby, and is dropped while something else has the player's attention.</summary>
    private bool QueueOpen()
    {
        if (_openingFromSequence || _tutorial.IsGuidanceActive)
            return TryOpen();
        if (_clickAction != null || !string.IsNullOrEmpty(_sequencer.RunningActionName) || _sequencer.HasActionsInActiveSequence())
            return false;
        _clickAction = new(() =>
        {
            _openingFromSequence = true;
            try
            {
                if (IsLive)
                    _navigation!.OpenPage();
            }
            finally
            {
                _openingFromSequence = false;
            }
        });
        _clickAction.Completed += _ => _clickAction = null;
        _clickAction.Cancelled += _ => _clickAction = null;
        _sequencer.AddAction(_sequencer.ActiveSequenceKind, _clickAction);
        return false;
    }

    private bool TryOpen()
    {
        if (_selected)
        {
            _navigation!.PlaySelectedClickFeedback();
            return false;
        }

        _navigation!.IsClickActive = _tutorial.IsEnabled;
        if (!_tutorial.IsEnabled)
            return true;
        if (!_teams.IsConnected)
            _teams.RecoverConnection();
        TeamsAnalytics.Track(
            "teams_badge_clicked",
            ("player_level", PlayerData.Progress + 1),
            ("unlock_level", _tutorial.UnlockLevel),
            ("access_state", _tutorial.AccessState),
            ("source", HomeBadgeSource));
        if (_tutorial.IsUnlocked)
            return _tutorial.TryOpenFromBadge();
        if (!_tutorial.IsLevelUnlocked)
            return true;

        SignalBus.Get<ShowTooltipSignal>().Invoke(new(
            GenericTextTooltip.Asset, new GenericTextTooltipData((Element)Owner, "", _tutorial.LockedMessage, 0.05f), default, default,
            ShouldCloseOthers: true, ShouldCloseByTime: true, ShouldCloseByClick: true));
        TeamsAnalytics.Track(
            "teams_unlock_required_impression",
            ("player_level", PlayerData.Progress + 1),
            ("unlock_level", _tutorial.UnlockLevel),
            ("source", HomeBadgeSource),
            ("lock_reason", "first_eligible_win"));
        return false;
    }
}
