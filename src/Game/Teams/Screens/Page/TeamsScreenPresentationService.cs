using Oravine.Game.Base.Common;
using Oravine.Game.Base.Common.Cosmetics;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Home.Lobby.Menu;
using Oravine.Game.Home.Lobby.Settings;
using Oravine.Game.Home.Profile;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Teams.CardAlbums.Trading;
using Oravine.Game.Teams.Screens.Cards;
using Oravine.Game.Teams.Screens.Details;
using Oravine.Game.Teams.Screens.Form;
using Oravine.Game.Teams.Screens.Menu;
using Oravine.Game.Teams.Screens.Popups;
using Oravine.Game.Teams.Screens.Texts;
using Oravine.Game.Teams.Service;
using Oravine.Game.Teams.Service.Cards;
using Oravine.Game.Teams.Service.Chat;
using Oravine.Game.Teams.Service.Creation;
using Oravine.Game.Teams.Service.Friends;
using Oravine.Game.Teams.Service.Lives;

namespace Oravine.Game.Teams.Screens.Page;

/// <summary>
/// The hub of the teams' page. A session runs from the moment in which the page is chosen to the moment in which it is
/// left, and whatever runs longer ends with it. The team data itself lies in <see cref="ITeamsService"/>.
/// </summary>
public sealed partial class TeamsScreenPresentationService(
    TeamsScreen view,
    ITeamsService teamsService,
    IOfflineService offlineService,
    TeamsConfiguration configuration,
    ITeamsTutorialService tutorial,
    ITeamsCreationService creationService,
    ITeamsLivesService livesService,
    ITeamsChatService chatService,
    IPopupService popupService,
    IPlayerCredentialsService credentials,
    IProfileDisplayService profileDisplay,
    ITeamsCardsService cardsService,
    ICardsTeamTradingService cardTrading,
    IGameSettingsService settings,
    ITeamsFriendsService friends,
    IUserInfo user) : ITeamsScreenPresentationService
{
    /// <summary>What lies on the page.</summary>
    public enum Page
    {
        /// <summary>Recommended teams, or those that were searched.</summary>
        Discover = 0,

        /// <summary>One team with its members.</summary>
        Members = 1,

        /// <summary>A team is created or edited.</summary>
        Form = 2,

        /// <summary>The chat of the player's own team.</summary>
        Chat = 3,
    }

    // Other features send the player here before the page stands, so the two belong to no page.
    private static NavigationRequest? _navigation;
    private static TeamsScreenPresentationService? _active;

    private readonly Subscriptions _subscriptions = new();
    private readonly TeamsFloatingMessages _floatingMessages = new();
    private readonly TeamsMemberActionsController _memberActions = new(settings, friends);
    private readonly TeamsInfoMenuVisibility _infoMenuVisibility = new();
    private readonly List<TeamMemberData> _rankedMembers = [];
    private TeamsScreenPopupController _popups = null!;
    private TeamsFormController _form = null!;
    private TeamsCardDonationController _cardsDonations = null!;
    private List<TeamListItemData> _teams = [];

    private NavigationRequest? _pendingNavigation;
    private TeamData? _displayedTeam;
    private Page _page;
    private string? _analyticsSource;
    private string? _observedTeamId;
    private bool _initialized;
    private bool _selected;
    private bool _membershipLoaded;
    private bool _loadingTeamDetails;
    private bool _displayedTeamWasOwn;
    private CancellationTokenSource? _pageCancellation;

    static TeamsScreenPresentationService() => Stage.Closed += () => (_navigation, _active) = (null, null);

    private static WarningNotificationManager Warnings => UIContainer.Instance!.WarningNotificationManager;

    private static int PlayerLevel => PlayerData.Progress + 1;

    private TeamsBadgeIcons Badges => teamsService.Badges;

    private bool IsUnlocked => tutorial.IsUnlocked;

    private bool IsOwnTeam => _displayedTeam != null && _displayedTeam.TeamId == teamsService.CurrentTeam?.TeamId;

    private CancellationToken? PageToken => _selected ? _pageCancellation?.Token : null;

    private string Role => TeamsAnalytics.ActorRole(teamsService);

    public string GetName() => TeamsScreen.Name;

    public void Activate(ScreenArguments? arguments)
    {
        view.ActivateView(arguments);
        if (!_selected)
            view.RollBackCurrencyPanelVisibility();
        Initialize();

        // Nobody sees the page before it is chosen, so its lists wait until then.
        teamsService.PreloadRecommendations();
    }

    public void OnPageSelected(string? impressionSource)
    {
        Initialize();
        var showsMenuAfterProfile = _showMenuForProfileContinuation && _navigation?.Source == ProfileSource;
        EndSession();
        _showMenuForProfileContinuation = showsMenuAfterProfile;
        var request = _navigation;
        _navigation = null;
        if (!configuration.IsEnabled)
        {
            UIContainer.Instance!.MenuManager.OpenPage(MenuManager.MainScreenIndex);
            return;
        }

        if (!teamsService.IsConnected)
            teamsService.RecoverConnection();
        _selected = true;
        _active = this;
        _pendingNavigation = request;
        _analyticsSource = request != null ? request.Source : impressionSource;
        if (string.IsNullOrEmpty(_analyticsSource))
            _analyticsSource = HomeBadgeSource;
        (_screenImpressionPage, _detailsImpressionKey) = (null, null);
        view.SetCurrencyPanelVisibility();
        _pageCancellation = new();
        PrepareInitialState();
        Render();
        if (!IsUnlocked)
        {
            TrackLockedPage();
            _pendingNavigation = null;
        }
        else if (HasDestination)
        {
            RunRequest(LoadMyTeamAsync).Forget();
        }
        else
        {
            RefreshLastStateAsync(_pageCancellation.Token).Forget();
        }
    }

    public void OnPageDeselected() => EndSession();

    public void Deactivate(CloseScreenArguments arguments)
    {
        EndSession();
        view.DeactivateView(arguments);
    }

    public Task DeactivateAsync(CloseScreenArguments arguments)
    {
        EndSession();
        return view.DeactivateAsyncView(arguments);
    }

    public void DeactivateNow(CloseScreenArguments arguments)
    {
        EndSession();
        view.DeactivateNowView(arguments);
    }

    public void OnDisable()
    {
        EndSession();
        ResizeRows(0);
    }

    public void OnDestroy()
    {
        OnDisable();
        if (!_initialized)
            return;
        _subscriptions.Clear();
        _cardsDonations.Dispose();
        view.ChatView.ApproveRequested -= Approve;
        view.ChatView.DenyRequested -= Deny;
        view.ChatView.ReportRequested -= ReportChatMessage;
        view.ChatView.ProfileRequested -= ViewChatProfile;
    }

    private void Initialize()
    {
        if (_initialized)
            return;
        view.ChatView.Initialize(chatService, teamsService, livesService, Warnings.WarnTeamsMessage, view.MemberTooltip, _memberActions);
        view.ChatView.ApproveRequested += Approve;
        view.ChatView.DenyRequested += Deny;
        view.ChatView.ReportRequested += ReportChatMessage;
        view.ChatView.ProfileRequested += ViewChatProfile;

        _popups = new(popupService, () => PageToken, () => _selected && !_busy, () => Role, SetError);
        view.ChatView.LivesView.InitializeCards(cardsService, cardTrading, _popups, configuration, () => PlayerLevel, SetError);
        _cardsDonations = new(_popups, cardsService, cardTrading, () => PageToken, SetError);
        view.ChatView.InitializeCards(cardsService, cardTrading, _cardsDonations.Open);
        _form = new(_popups, configuration, () => Badges, Warnings.WarnTeamsMessage, TrackFormRejection);
        _initialized = true;

        view.DiscoveryView.Bind(Search, ClearSearch, OnSearchSubmitted, OnSearchChanged, OnSearchFocused);
        view.MyTeamView.Bind(Members);
        view.DetailsView.Bind(Join, RequestToJoin, Leave, Edit, Back);
        _subscriptions
            .On(SignalBus.Get<TeamUpdatedSignal>(), OnTeamUpdated)
            .On<SocialProfileUpdateSignal>(OnLocalAppearanceChanged)
            .On<PlayerCosmeticsChangedSignal>(OnLocalAppearanceChanged)
            .On<TeamDiscoveryRefreshSignal>(OnDiscoveryRefreshRequested)
            .On(SignalBus.Get<TeamJoinRequestDeniedSignal>(), OnJoinRequestDenied)
            .On<OfflineModeChangedSignal>(OnOfflineModeChanged)
            .On(add => credentials.OnCredentialEntered += add, remove => credentials.OnCredentialEntered -= remove, OnLocalAppearanceChanged)
            .On(add => cardsService.Changed += add, remove => cardsService.Changed -= remove, TrackScreenImpression);
        _popups.CloseConfirmation();
        SetBusy(false);
    }

    private void PrepareInitialState()
    {
        _membershipLoaded = teamsService.HasLoadedMembership;
        _displayedTeam = teamsService.CurrentTeam;
        _observedTeamId = _displayedTeam?.TeamId;
        if (_searchMode || !_membershipLoaded)
        {
            _discoveryLoaded = false;
            _teams = [];
        }

        if (_membershipLoaded && _displayedTeam == null && teamsService.RecommendedTeams is { } recommended)
        {
            _teams = [.. recommended];
            _recommendedTeams = [.. recommended];
            _discoveryLoaded = true;
        }

        _searchMode = false;
        view.DiscoveryView.SearchInput.Text = "";
        _page = _displayedTeam != null ? Page.Chat : Page.Discover;
        if (_pendingNavigation?.Summary is not { } summary || !IsUnlocked)
            return;
        (_displayedTeam, _loadingTeamDetails, _page) = (summary, true, Page.Members);
    }

    private void EndSession()
    {
        _infoMenuVisibility.Restore();
        (_profileOpenedFromInfo, _showMenuForProfileContinuation) = (false, false);
        view.MemberTooltip.Close();
        var wasSelected = _selected;
        _selected = false;
        if (_active == this)
            _active = null;
        StopSearchPolling();
        view.DiscoveryView.ShowLoading(false);
        view.DetailsView.ShowLoading(false);
        _pageState = null;
        _discoveryRefreshPending = false;
        if (wasSelected && _closeOverlay == null)
            view.RollBackCurrencyPanelVisibility();
        (_closeOverlay, _pendingNavigation) = (null, null);

        CancelRequest();
        _pageCancellation?.Cancel();
        _pageCancellation?.Dispose();
        (_pageCancellation, _loadingTeamDetails) = (null, false);
        if (!_initialized)
            return;
        view.ChatView.LivesView.SetCardsVisible(false);
        view.ChatView.SetVisible(false);
        _popups.CloseConfirmation();
        _form.Close();
        _popups.CloseAll();
        SetBusy(false);
    }

    private void ResizeRows(int count)
    {
        view.DiscoveryView.ResizeRows(count);
        view.DetailsView.ResizeRows(count);
    }
}
