using Oravine.Game.Base.Common;
using Oravine.Game.Home.Profile.Statistics;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Interface.Widgets.Avatars;

namespace Oravine.Game.Home.Profile;

/// <param name="Stats">By category; none until they are known.</param>
/// <param name="OnEdit">None for the profiles of others.</param>
public sealed record ProfileViewData(ProfileHeaderData Header, IReadOnlyDictionary<string, Dictionary<string, int>>? Stats, Action? OnEdit);

/// <summary>A player's name, face and statistics.</summary>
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
    private Action? _onEdit;

    private ProfileView()
    {
        _avatarSlot = ProfileAvatarView.Make(300, out _avatar);
        _levelBadge = new(new(Tone.Violet) { Radius = 45, Lip = 8 }, "Level") { Size = new(300, 90), Content = [_level] };
        _editButton = new(Text.Of("EDIT_PROFILE"), Edit, Tone.Yellow, "icons/edit") { Size = new(560, 144) };
    }

    public void Initialize(ProfileViewData data)
    {
        var (header, stats, onEdit) = data;
        _avatar.ShowAvatar(
            header.Avatar, header.AvatarFrameIndex, header.IsLocalPlayer, header.Cosmetics?.BadgeId, header.Cosmetics?.IconId, header.Cosmetics?.FrameId);
        var nameless = Text.Of(header.IsLocalPlayer ? "QIRO_MASTERS_LEADERBOARD_YOU" : "PLAYER");
        _name.Text = PlayerName.Clean(header.Name) is var name && string.IsNullOrWhiteSpace(name) ? nameless : name;
        new PlayerNameStyle().Apply(_name, header.UseGoldenName);
        (_levelBadge.Active, _level.Text) = (header.LevelText != null, header.LevelText ?? default);
        ShowStats(stats);
        (_onEdit, _editButton.Active) = (onEdit, onEdit != null);
    }

    public void ShowStats(IReadOnlyDictionary<string, Dictionary<string, int>>? stats)
    {
        (_stats.Active, _noStats.Active) = (stats != null, false);
        _stats.Show(stats);
    }

    public void ShowStatsError() => _noStats.Active = true;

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
            view._avatarSlot, new Column(24) { Content = [view._name, view._levelBadge] }, view._stats, view._noStats, view._editButton);
    }
}
