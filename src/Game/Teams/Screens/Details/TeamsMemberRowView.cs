using Oravine.Game.Interface.Widgets.Avatars;
using Oravine.Game.Teams.Screens.Rows;
using Oravine.Game.Teams.Screens.Texts;
using Oravine.Game.Teams.Service;

namespace Oravine.Game.Teams.Screens.Details;

/// <summary>A member in the ranked list of a team. A tap offers what can be done about the player.</summary>
public sealed class TeamsMemberRowView : Button
{
    private const float RightOfName = 250;
    private const float MoreWidth = 80;

    private readonly TableRow _row = new("icons/flag");
    private readonly TeamsAvatarView _avatar = new(122);
    private readonly Label _progressText = new(name: "Progress") { Style = Lettering.OneLine(36) with { Align = TextAlign.Left } };
    private readonly Picture _leader = new("icons/crown", "Leader") { Anchor = Side.Top, Offset = new(0, 4), Size = new(76) };
    private readonly Badge _friend = Badge.WithIcon("icons/friends", Palette.Green);
    private readonly Badge _egtRound = new("1", Palette.Yellow) { Name = "Round", Anchor = Side.Bottom, Offset = new(0, 12) };
    private readonly Label _removeLabel = new("•••", "More") { Anchor = Side.Right, Offset = new(-56, 6), Size = new(76, 60), Style = Lettering.Heavy(48), Color = Palette.Violet };
    private Action? _viewMember;
    private string _name = "", _level = "";
    private bool _isGolden;

    public TeamsMemberRowView() : base("Member")
    {
        (Size, MinSize, PressedScale) = (new(1066, 166), new(1066, 166), 0.98f);
        Colors = new(Color.White, Color.White, Color.White);
        Clicked += () => _viewMember?.Invoke();
        (_friend.Anchor, _friend.Offset) = (Side.BottomRight, new(-10, 14));
        _row.Avatar.Content = [_avatar, _leader, _friend];
        _row.Prize.Size = new(100);
        _row.Prize.Content = [new Picture("icons/league", "League") { Inset = default, KeepShape = true }, _egtRound];
        _row.Content = [_progressText, _removeLabel];
        Add(_row);
    }

    /// <summary>Where the actions open.</summary>
    public Element TooltipAnchor => _row.Avatar;

    public void Show(TeamMemberData member, bool isSelf, Action viewMember, bool canKick, bool isFriend)
    {
        _viewMember = viewMember;
        var user = TeamsPlayerDisplayInfo.Resolve(member.UserInfo, isSelf);
        _name = string.IsNullOrWhiteSpace(user?.NickName) ? "Player" : user.NickName;
        _isGolden = PlayerNameStyle.IsGolden(isSelf, user?.FrameIndex ?? 0);
        _avatar.Show(user, isSelf);
        _progressText.Text = TeamsText.MemberProgress(member.UserInfo, member.HelpsAmount);
        _level = $"{member.UserInfo?.Level ?? 0}";
        (_leader.Active, _friend.Active, _removeLabel.Active) = (member.Role == TeamMemberRole.Leader, isFriend && !isSelf, canKick);
        var round = member.GetEgtRound();
        (_row.Prize.Active, _egtRound.Text) = (round >= 1, $"{round}");
        Arrange();
    }

    /// <param name="rank">1 for the best.</param>
    public void ShowMemberRank(int rank, bool isSelf)
    {
        Name = $"Member {rank}";
        _row.Show(rank, _name, _level, isSelf);
        if (_isGolden)
            new PlayerNameStyle().Apply(_row.PlayerName, golden: true);
        _progressText.Color = isSelf ? Color.White : Palette.Lilac;
    }

    public void Hide() => _viewMember = null;

    protected override void OnActiveChanged()
    {
        base.OnActiveChanged();
        if (!IsActive)
            Hide();
    }

    // Names take all the room that the marks on the right leave.
    private void Arrange()
    {
        var right = _removeLabel.Active ? MoreWidth : 0;
        _row.Score.Offset = new(-26 - right, 6);
        _row.Prize.Offset = new(-RightOfName - 50 - right, 6);
        right += RightOfName + (_row.Prize.Active ? 110 : 0);
        _row.PlayerName.Inset = new(302, right, 14, 68);
        _progressText.Inset = new(302, right, 88, 26);
    }
}
