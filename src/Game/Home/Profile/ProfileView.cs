using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Home.Profile.Statistics;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Interface.Screens.Popups;

namespace Oravine.Game.Home.Profile;

/// <summary>The fixed names and numbers of the profile.</summary>
public static class ProfileConst
{
    public const string ProfileAssetGuid = "Popups/Profile";

    /// <summary>The profile waits no longer than this for a player's picture.</summary>
    public const float MaxRevealWaitSeconds = 2;

    public const string StatsErrorKey = "vi_profile_stats_load_failed";
    public const string StatsErrorDefault = "Couldn't load stats";
}

/// <summary>Turns its object clockwise while a player's figures are on their way.</summary>
public sealed class ProfileStatsLoadingView(float degreesPerSecond = 120) : Component, IUpdate
{
    public void Update() =>
        Owner.Rotation *= Quaternion.CreateFromAxisAngle(Vector3.UnitZ, float.DegreesToRadians(-degreesPerSecond * Stage.Clock.UnscaledDelta));
}

/// <summary>A player's name, face, team and statistics. It stays unseen until its presenter reveals it.</summary>
public sealed class ProfileView : PopupViewBase
{
    // As high as the general figures, so that the panel keeps its size when they come.
    private const float StatsHeight = 430;

    private readonly ProfileHeaderView _header = new();
    private readonly StatsHolderView _stats = new();
    private readonly Label _statsError = MessageLayout.Message(Text.Of(ProfileConst.StatsErrorKey, ProfileConst.StatsErrorDefault));
    private readonly Slot _statsLoading = new("Loading statistics")
    {
        Size = new(800, StatsHeight), Content = [new Picture("icons/loading") { Size = new(140), Color = Palette.Lilac, Content = [new ProfileStatsLoadingView()] }],
    };

    private readonly SmallButton _joinTeamButton;
    private readonly Label _teamUnlock = new() { Inset = new(150, 40, 84, 26), Style = Lettering.On(Tone.Calm, 42) with { Align = TextAlign.Left } };
    private readonly Plate _lockedTeam;
    private readonly Scenario _groupLocked;
    private readonly Scenario _groupJoin;
    private readonly Scenario _groupEnabled;

    private ProfileView()
    {
        _joinTeamButton = new(Text.Of("PROFILE_JOIN_TEAM"), () => OnTeamClicked?.Invoke(), Tone.Green, "icons/team") { Name = "Team", Size = new(720, 116) };
        _lockedTeam = new(new(Tone.Calm) { Radius = 44, Lip = 13, Drop = 7, Blur = 8 }, "Team")
        {
            Size = new(620, 160),
            Content =
            [
                _teamUnlock, new Picture("icons/lock") { Size = new(92) }.At(Side.Left, 40, 6),
                new Label(Text.Of("PROFILE_TEAM")) { Inset = new(150, 40, 14, 76), Style = Lettering.On(Tone.Calm, 56) with { Align = TextAlign.Left } },
            ],
        };
        (_groupLocked, _groupJoin, _groupEnabled) = (Showing(_lockedTeam), Showing(_joinTeamButton), Showing(null));
        _header.Add(_joinTeamButton);
        _header.Add(_lockedTeam);
        _header.OnEditClicked += () => OnEditProfileClicked?.Invoke();
        _header.OnTeamClicked += () => OnTeamClicked?.Invoke();
    }

    public event Action? OnCloseClicked;

    public event Action? OnEditProfileClicked;

    public event Action? OnTeamClicked;

    private Element Visibility => (Element)Owner;

    /// <summary>Ends when the header's pictures are there.</summary>
    /// <param name="stats">By category; none until they are known.</param>
    public Task Show(ProfileHeaderData header, IReadOnlyDictionary<string, Dictionary<string, int>>? stats)
    {
        // On another player's profile the button joins that player's team at once; on the own one it leads to all teams.
        _joinTeamButton.Text = Text.Of(header.IsLocalPlayer ? "PROFILE_JOIN_TEAM" : "PROFILE_JOIN_THEIR_TEAM");
        (header.ShowLockedTeamButton ? _groupLocked : header.ShowJoinTeamButton ? _groupJoin : _groupEnabled).Execute();
        if (header is { ShowLockedTeamButton: true, TeamUnlockLevel: { } level })
            _teamUnlock.Text = Text.Of("teams_unlock_level_profile_stats", "Team Unlocks at level {0}", level);
        var loaded = _header.Show(header);
        if (stats != null)
            ShowStats(stats);
        else
            ShowStatsLoading();
        return loaded;
    }

    public void ShowStatsLoading() => SetStatsState(showStats: false, showLoading: true, showError: false);

    public void ShowStats(IReadOnlyDictionary<string, Dictionary<string, int>> stats)
    {
        SetStatsState(showStats: true, showLoading: false, showError: false);
        _stats.Show(stats);
    }

    public void ShowStatsError() => SetStatsState(showStats: false, showLoading: false, showError: true);

    public void SetTrophies(string? text) => _header.SetTrophies(text);

    public void Reveal()
    {
        (Visibility.Alpha, Visibility.CatchesTaps) = (1, true);
        PopIn().Forget();
    }

    /// <summary>The entrance waits for <see cref="Reveal"/>.</summary>
    public override Task ShowAsync() => Task.CompletedTask;

    public override Task CloseAsync()
    {
        // A second press during the exit would lead on twice.
        Visibility.CatchesTaps = false;
        return base.CloseAsync();
    }

    protected override void OnCreate() => (Visibility.Alpha, Visibility.CatchesTaps) = (0, false);

    private Scenario Showing(Element? shown) =>
        [new ActionCommand(_ => (_lockedTeam.Active, _joinTeamButton.Active) = (shown == _lockedTeam, shown == _joinTeamButton))];

    private void SetStatsState(bool showStats, bool showLoading, bool showError) =>
        (_stats.Active, _statsLoading.Active, _statsError.Active) = (showStats, showLoading, showError);

    [Template(ProfileConst.ProfileAssetGuid)]
    private static SceneObject Build()
    {
        var view = new ProfileView();
        var root = MessageLayout.Build(
            view, "Profile", Text.Of("PROFILE"), () => view.OnCloseClicked?.Invoke(),
            view._header, view._stats, view._statsLoading, view._statsError, view._header.EditButton);
        root.Add(view._groupLocked);
        root.Add(view._groupJoin);
        root.Add(view._groupEnabled);
        return root;
    }
}
