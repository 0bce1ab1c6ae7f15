using Oravine.Game.Base.Common;
using Oravine.Game.Home.Profile.Statistics;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Interface.Widgets.Avatars;

namespace Oravine.Game.Home.Profile;

/// <param name="Stats">By category; none until they are known.</param>
/// <param name="OnEdit">None for the profiles of others.</param>
/// <param name="OnTeamClicked">None where the team line leads nowhere.</param>
public sealed record ProfileViewData(ProfileHeaderData Header, IReadOnlyDictionary<string, Dictionary<string, int>>? Stats, Action? OnEdit, Action? OnTeamClicked);

/// <summary>A player's name, face, team and statistics.</summary>
public sealed class ProfileView : PopupViewBase, IPopupDataInitializable<ProfileViewData>
{
    public const string Asset = "Popups/Profile";

    private readonly ProfileAvatarView _avatar;
    private readonly Slot _avatarSlot;
    private readonly Label _name = new(name: "PlayerName") { Size = new(800, 100), Style = Lettering.OneLine(84, FontWeight.Black), Color = Palette.Plum };
    private readonly Label _level = new() { Inset = new(30, 30, 0, 8), Style = Lettering.On(Tone.Violet, 46) };
    private readonly Plate _levelBadge;
    private readonly StatsHolderView _stats = new();
    private readonly Label _noStats = MessageLayout.Message(Text.Of("STATS_UNAVAILABLE"));
    private readonly SmallButton _editButton;
    private readonly Label _trophies = new(name: "Trophies") { Inset = new(96, 24, 0, 8), Style = Lettering.On(Tone.Orange, 46) };
    private readonly Plate _trophiesBadge;
    private readonly SmallButton _teamButton;
    private Action? _onEdit;
    private Action? _onTeamClicked;

    private ProfileView()
    {
        _avatarSlot = ProfileAvatarView.Make(300, out _avatar);
        _levelBadge = new(new(Tone.Violet) { Radius = 45, Lip = 8 }, "Level") { Size = new(300, 90), Content = [_level] };
        _trophiesBadge = new(new(Tone.Orange) { Radius = 45, Lip = 8 }, "Trophies badge")
        {
            Size = new(280, 90), Content = [new Picture("icons/cup") { Size = new(96) }.At(Side.Left, 0, 6), _trophies],
        };
        _teamButton = new("-", OpenTeam, icon: "icons/team") { Name = "Team", Size = new(720, 116) };
        _editButton = new(Text.Of("EDIT_PROFILE"), Edit, Tone.Yellow, "icons/edit") { Size = new(560, 144) };
    }

    public void Initialize(ProfileViewData data)
    {
        var (header, stats, onEdit, onTeamClicked) = data;
        _avatar.ShowAvatar(
            header.Avatar, header.AvatarFrameIndex, header.IsLocalPlayer, header.Cosmetics?.BadgeId, header.Cosmetics?.IconId, header.Cosmetics?.FrameId);
        var nameless = Text.Of(header.IsLocalPlayer ? "QIRO_MASTERS_LEADERBOARD_YOU" : "PLAYER");
        _name.Text = PlayerName.Clean(header.Name) is var name && string.IsNullOrWhiteSpace(name) ? nameless : name;
        new PlayerNameStyle().Apply(_name, header.UseGoldenName);
        (_levelBadge.Active, _level.Text) = (header.LevelText != null, header.LevelText ?? default);
        SetTrophies(header.EgtTrophiesText);
        ShowTeam(header, onTeamClicked);
        ShowStats(stats);
        (_onEdit, _editButton.Active) = (onEdit, onEdit != null);
    }

    public void ShowStats(IReadOnlyDictionary<string, Dictionary<string, int>>? stats)
    {
        (_stats.Active, _noStats.Active) = (stats != null, false);
        _stats.Show(stats);
    }

    public void ShowStatsError() => _noStats.Active = true;

    /// <summary>None hides them.</summary>
    public void SetTrophies(string? text) => (_trophiesBadge.Active, _trophies.Text) = (text != null, text ?? "");

    private void ShowTeam(ProfileHeaderData header, Action? onClicked)
    {
        (_onTeamClicked, _teamButton.Tappable) = (onClicked, onClicked != null);
        _teamButton.Active = header.TeamText != null || header.ShowJoinTeamButton || header.ShowLockedTeamButton;
        (_teamButton.Text, _teamButton.Tone, _teamButton.Icon.Art) = header switch
        {
            { ShowLockedTeamButton: true } => (Text.Of("PROFILE_TEAM_LOCKED", "", header.TeamUnlockLevel), Tone.Calm, "icons/lock"),
            { ShowJoinTeamButton: true } => (Text.Of("PROFILE_JOIN_TEAM"), Tone.Green, "icons/team"),
            _ => (Text.Plain(PlayerName.Clean(header.TeamText) ?? ""), header.IsTeamClickable ? Tone.Blue : Tone.Calm, "icons/team"),
        };
        if (header.TeamBadge is { } badge)
            _teamButton.Icon.Show(badge);
    }

    private void OpenTeam()
    {
        Close();
        _onTeamClicked?.Invoke();
    }

    private void Edit()
    {
        SignalBus.Get<ProfileEditClickedSignal>().Invoke(true);
        Close();
        _onEdit?.Invoke();
    }

    [Template(Asset)]
    private static SceneObject Build()
    {
        var view = new ProfileView();
        return MessageLayout.Build(
            view, "Profile", Text.Of("PROFILE"), view.Close,
            view._avatarSlot, new Column(24) { Content = [view._name, new Row(24) { view._levelBadge, view._trophiesBadge }, view._teamButton] },
            view._stats, view._noStats, view._editButton);
    }
}
