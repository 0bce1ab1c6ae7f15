
namespace Oravine.Game.Events.League.Leaderboard;

/// <summary>A team in a leaderboard.</summary>
public sealed class LeaderboardTeamCardView : Button
{
    private static readonly Color HighlightedTextColor = new(0, 0.243f, 0.075f);

    private readonly TableRow _row = new("icons/star");
    private readonly Picture _flagImage = new("icons/team", "Badge") { Size = new(128), KeepShape = true };
    private readonly Label _capacityText = new(name: "Members") { Inset = new(302, 236, 88, 22), Style = Lettering.OneLine(34) with { Align = TextAlign.Left }, RichText = false };
    private readonly Badge _friendsText = new("0", Palette.Green) { Name = "Friends", Anchor = Side.Left, Offset = new(268, -38) };
    private Action? _onSelected;

    public LeaderboardTeamCardView() : base("Team")
    {
        (Size, PressedScale) = (new(1080, 180), 0.98f);
        _row.Avatar.Add(_flagImage);
        _row.Add(_capacityText);
        _row.Add(_friendsText);
        Content = [_row];
        Clicked += ViewTeam;
    }

    /// <param name="rank">0 for a team that is not ranked.</param>
    /// <param name="friendCount">The player's friends in the team, if known.</param>
    public void Bind(
        int rank, string? teamName, int membersCount, int maxMembers, long score, Sprite? flag, Action? onSelected, bool isOwnTeam, int? friendCount)
    {
        _onSelected = onSelected;
        _row.Show(rank, teamName ?? "", Localisation.Number(score), isOwnTeam);
        _row.PlayerName.Inset = new(302, 236, 14, 66);
        _capacityText.Text = maxMembers < 1 ? Text.Of("LEADERBOARD_TEAM_MEMBERS", "Members {0}", membersCount) : Text.Of("LEADERBOARD_TEAM_CAPACITY", "Members {0}/{1}", membersCount, maxMembers);
        _capacityText.Color = isOwnTeam ? HighlightedTextColor : Palette.Lilac;
        (_flagImage.Sprite, _flagImage.Active) = (flag, flag != null);
        (_friendsText.Text, _friendsText.Active) = ($"{friendCount}", friendCount > 0);
    }

    public void ViewTeam() => _onSelected?.Invoke();
}
