using Oravine.Game.Interface.Widgets.Avatars;

namespace Oravine.Game.Home.Profile;

/// <summary>The top of a profile: face, name, level, trophies and team.</summary>
public sealed class ProfileHeaderView : Column
{
    private const int MaxTeamNameLength = 40;

    private readonly ProfileAvatarView _avatar;
    private readonly PlayerNameStyle _nameStyle = new();
    private readonly Label _name = new(name: "PlayerName") { Size = new(800, 100), Style = Lettering.OneLine(84, FontWeight.Black), Color = Palette.Plum };
    private readonly Label _level = new() { Inset = new(30, 30, 0, 8), Style = Lettering.On(Tone.Violet, 46) };
    private readonly Label _trophyAmount = new(name: "Trophies") { Inset = new(96, 24, 0, 8), Style = Lettering.On(Tone.Orange, 46) };
    private readonly Plate _levelPlate;
    private readonly Plate _trophyRow;
    private readonly Row _levelBadge;
    private readonly SmallButton _teamButton;

    public ProfileHeaderView() : base(24, "Header")
    {
        _levelPlate = new(new(Tone.Violet) { Radius = 45, Lip = 8 }, "Level") { Size = new(300, 90), Content = [_level] };
        _trophyRow = new(new(Tone.Orange) { Radius = 45, Lip = 8 }, "Trophies badge")
        {
            Size = new(280, 90), Content = [new Picture("icons/cup") { Size = new(96) }.At(Side.Left, 0, 6), _trophyAmount],
        };
        _levelBadge = new(24) { _levelPlate, _trophyRow };
        _teamButton = new("-", () => OnTeamClicked?.Invoke(), icon: "icons/team") { Name = "Team", Size = new(720, 116) };
        _teamButton.Label.RichText = false;
        EditButton = new(Text.Of("EDIT_PROFILE"), () => OnEditClicked?.Invoke(), Tone.Yellow, "icons/edit") { Size = new(560, 144) };
        Content = [ProfileAvatarView.Make(300, out _avatar), _name, _levelBadge, _teamButton];
    }

    public event Action? OnTeamClicked;

    public event Action? OnEditClicked;

    /// <summary>The profile gives it its place, below the figures.</summary>
    public SmallButton EditButton { get; }

    /// <summary>Ends when the picture and all on it are there.</summary>
    public Task Show(ProfileHeaderData data)
    {
        if (data.Avatar != null)
            _avatar.ShowAvatar(data.Avatar, data.AvatarFrameIndex, data.IsLocalPlayer, data.Cosmetics?.BadgeId, data.Cosmetics?.IconId, data.Cosmetics?.FrameId);
        _name.Text = PlayerName.Clean(data.Name) is var name && string.IsNullOrWhiteSpace(name) ? Text.Of("PLAYER", "Player") : name;
        _nameStyle.Apply(_name, data.UseGoldenName);
        EditButton.Active = data.IsLocalPlayer;
        ShowLevelBadge(data.LevelText, data.EgtTrophiesText);
        ShowTeam(data);
        return data.Avatar == null ? Task.CompletedTask : _avatar.WhenLoaded;
    }

    /// <summary>A count that comes late appears; the lack of one takes nothing away.</summary>
    public void SetTrophies(string? text)
    {
        if (text == null)
            return;
        _levelBadge.Active = true;
        ShowTrophies(text);
    }

    public void ShowLevelBadge(string? levelText, string? trophiesText)
    {
        _levelBadge.Active = levelText != null || trophiesText != null;
        (_levelPlate.Active, _level.Text) = (levelText != null, Text.Plain(levelText));
        ShowTrophies(trophiesText);
    }

    public void ShowTrophies(string? text) => (_trophyRow.Active, _trophyAmount.Text) = (text != null, Text.Plain(text));

    public void ShowTeam(ProfileHeaderData data)
    {
        _teamButton.Active = data.TeamText != null;
        if (data.TeamText == null)
            return;
        _teamButton.Text = PlayerName.Clean(data.TeamText, MaxTeamNameLength);
        _teamButton.Icon.Show(data.TeamBadge);
        _teamButton.Icon.Active = data.TeamBadge != null;
        SetTeamClickable(data.IsTeamClickable);
    }

    // A team that leads nowhere is still to be read, so it doesn't fade as a disabled button does.
    public void SetTeamClickable(bool isClickable) => (_teamButton.Tappable, _teamButton.Tone) = (isClickable, isClickable ? Tone.Blue : Tone.Calm);
}
