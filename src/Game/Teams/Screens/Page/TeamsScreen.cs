using Oravine.Game.Interface.Screens;
using Oravine.Game.Teams.Screens.Chat;
using Oravine.Game.Teams.Screens.Details;
using Oravine.Game.Teams.Screens.Discovery;
using Oravine.Game.Teams.Screens.Rows;
using Oravine.Game.Teams.Screens.Texts;
using Oravine.Game.Teams.Service;

namespace Oravine.Game.Teams.Screens.Page;

/// <summary>What the teams' page can look like.</summary>
public enum TeamsScreenState
{
    Locked,

    /// <summary>It is not known yet whether the player has a team.</summary>
    Loading,

    TeamsList,
    TeamInfo,

    /// <summary>The own team's chat.</summary>
    MyTeam,
}

/// <summary>The lobby's page of the teams. Its presenter decides what it shows.</summary>
public sealed class TeamsScreen : Screen, ILateUpdate
{
    public const string Name = "TeamsScreen";

    private static readonly Mould Ground = new(Color.Hex("#E9E2FB"), Color.Hex("#CDBCF3"));

    private readonly Slot _myTeam = new("Own team") { Inset = default };
    private readonly Slot _connecting = new("Connecting") { Inset = default };
    private readonly TeamsLoadingIndicator _loader;
    private Container _services = null!;
    private ITeamsScreenPresentationService? _service;

    private TeamsScreen()
    {
        DiscoveryView = new(CreateTeam, MyTeam, Refresh);
        DetailsView = new(MyTeam);
        _loader = new(_connecting);
        _connecting.Content =
        [
            new TeamsHeader(TeamsText.Label("Teams")),
            new Label(TeamsText.Label("Connecting to your team…")) { Size = new(900, 120), Offset = new(0, -180), Style = Lettering.Plain(50), Color = Palette.Violet },
        ];
        ChatView.Inset = new(0, 0, TeamsHeader.Height, 220);
        _myTeam.Content = [ChatView, MyTeamView];
    }

    public TeamsChatView ChatView { get; } = new();

    public TeamsLockedView LockedView { get; } = new();

    public TeamsDiscoveryView DiscoveryView { get; }

    public TeamsMyTeamView MyTeamView { get; } = new();

    public TeamsDetailsView DetailsView { get; }

    public TeamsMemberTooltipView MemberTooltip { get; } = new();

    /// <summary>Made when it is first needed.</summary>
    public ITeamsScreenPresentationService Service => _service ??= _services.Create<TeamsScreenPresentationService>(this);

    /// <summary>Opens a team on the lobby's page.</summary>
    /// <param name="teamId">None for the player's own team.</param>
    /// <param name="join">Has the player join it at once.</param>
    public static void OpenFromLeaderboard(string? teamId, bool join, string? source) =>
        TeamsScreenPresentationService.OpenFromLeaderboard(teamId, join, source, summary: null);

    /// <summary>Opens the list of teams on the lobby's page.</summary>
    public static void OpenDiscovery(string source) => TeamsScreenPresentationService.OpenDiscovery(source);

    [Inject]
    public void Inject(Container services) => _services = services;

    public override string GetName() => Name;

    /// <summary>Pop-ups come and go without a word to the page.</summary>
    public void LateUpdate() => _service?.UpdateMenuVisibility();

    public override void Activate(ScreenArguments? screenArguments) => Service.Activate(screenArguments);

    public override void OnPageSelected(string impressionSource) => Service.OnPageSelected(impressionSource);

    public override void OnPageDeselected() => Service.OnPageDeselected();

    public override void Deactivate(CloseScreenArguments closeScreenArguments) => Service.Deactivate(closeScreenArguments);

    public override Task DeactivateAsync(CloseScreenArguments closeScreenArguments) => Service.DeactivateAsync(closeScreenArguments);

    public override void DeactivateNow(CloseScreenArguments closeScreenArguments) => Service.DeactivateNow(closeScreenArguments);

    public void CreateTeam() => Service.CreateTeam();

    public void MyTeam() => Service.MyTeam();

    public void Refresh() => Service.Refresh();

    /// <summary>Shows one team over another screen.</summary>
    public void OpenOverlay(TeamData summary, Func<Task> close) => Service.OpenOverlay(summary, close);

    internal void ActivateView(ScreenArguments? arguments) => base.Activate(arguments);

    internal void DeactivateView(CloseScreenArguments arguments) => base.Deactivate(arguments);

    internal Task DeactivateAsyncView(CloseScreenArguments arguments) => base.DeactivateAsync(arguments);

    internal void DeactivateNowView(CloseScreenArguments arguments) => base.DeactivateNow(arguments);

    internal void ShowState(TeamsScreenState state)
    {
        (LockedView.Active, _connecting.Active) = (state == TeamsScreenState.Locked, state == TeamsScreenState.Loading);
        (DiscoveryView.Active, DetailsView.Active) = (state == TeamsScreenState.TeamsList, state == TeamsScreenState.TeamInfo);
        _myTeam.Active = state == TeamsScreenState.MyTeam;
        _loader.Show(state == TeamsScreenState.Loading);
    }

    [Template(UIData.TemplateFolder + Name), UIScreen(Preload = true)]
    internal static SceneObject Build()
    {
        var screen = new TeamsScreen();
        screen.ShowState(TeamsScreenState.Loading);
        var ground = new Plate(Ground, "Ground") { Inset = default };
        ground.Add(new PatternPicture(Pictures.Get("icons/sparkle", 96)) { Inset = default, MotifSize = 56, Pitch = 190, Color = Color.White.WithAlpha(0.35f) });
        // Seen only where the window leaves room beside the page. It ends behind the lobby's bar.
        var frame = new Plate(Panel.Surround, "Frame") { Inset = new(-25, -25, -200, 150) };
        return new Slot(Name)
        {
            Inset = default, Tappable = true,
            Content =
            [
                new Valley(),
                new PlayArea { frame, ground, screen._connecting, screen.LockedView, screen.DiscoveryView, screen._myTeam, screen.DetailsView, screen.MemberTooltip },
                screen,
            ],
        };
    }

    protected override void OnDisable() => _service?.OnDisable();

    protected override void OnDestroy()
    {
        _service?.OnDestroy();
        base.OnDestroy();
    }
}
