using Oravine.Game.Teams.Screens.Texts;

namespace Oravine.Game.Teams.Screens.Discovery;

/// <summary>A team in the list.</summary>
public sealed class TeamsListRowView : Button
{
    private static readonly Mould Card = Moulds.Card with { Radius = 48, Drop = 6, Blur = 8 };
    private static readonly Text ViewText = TeamsText.Label("View");
    private static readonly Text PendingText = TeamsText.Label("Pending");

    private readonly Picture _badgeIcon = new("icons/team", "Badge") { Anchor = Side.Left, Offset = new(104, 6), Size = new(136, 150), KeepShape = true };
    private readonly Label _teamName = new(name: "Team name") { Inset = new(196, 300, 18, 76), Style = Lettering.Heavy(50) with { Align = TextAlign.Left }, Color = Palette.Plum, RichText = false };
    private readonly Label _membersText = new(name: "Members") { Style = Lettering.OneLine(38) with { Align = TextAlign.Left }, Color = Palette.Lilac, RichText = false };
    private readonly Badge _friends = new("0", Palette.Green) { Name = "Friends", Anchor = Side.TopLeft, Offset = new(150, -26) };
    private readonly SmallButton _view;
    private Action? _primaryAction, _secondaryAction;

    public TeamsListRowView() : base("Team")
    {
        (Size, MinSize, PressedScale) = (new(1030, 174), new(1030, 174), 0.98f);
        _membersText.Inset = new(196, 300, 96, 28);
        _view = new(ViewText, View, Tone.Blue) { Size = new(240, 112) };
        Clicked += View;
        Content = [new Plate(Card) { Inset = default }, _badgeIcon, _friends, _teamName, _membersText, _view.At(Side.Right, -30, 6)];
    }

    /// <param name="subtitle">Below the name; see also <see cref="ShowCapacity"/>.</param>
    /// <param name="detail">Whether one joins or asks; not shown here, as are the badge's name and the labels of the actions.</param>
    public void Show(
        string? title, string subtitle, string detail, string badge, string primaryLabel, Action? primaryAction, string secondaryLabel, Action? secondaryAction,
        Sprite? badgeSprite)
    {
        (_teamName.Text, _membersText.Text) = (Text.Plain(title), subtitle);
        _badgeIcon.Sprite = badgeSprite;
        (_primaryAction, _secondaryAction) = (primaryAction, secondaryAction);
    }

    public void ShowCapacity(int members, int maximum, bool showFriends) =>
        _membersText.Text = Text.Of("teams_browse_members", "Members: {0}/{1}", members, maximum);

    public void ShowFriendAmount(int friendAmount) => _friends.Text = $"{friendAmount}";

    public void ShowTeamState(bool joinRequestPending, bool hasFriends)
    {
        (_view.Name, _view.Text, _view.Tone) = joinRequestPending ? ("Pending request", PendingText, Tone.Calm) : ("View team", ViewText, Tone.Blue);
        _friends.Active = hasFriends;
    }

    public void View() => _primaryAction?.Invoke();

    public void SecondaryAction() => _secondaryAction?.Invoke();

    public void Hide() => (_primaryAction, _secondaryAction) = (null, null);
}
