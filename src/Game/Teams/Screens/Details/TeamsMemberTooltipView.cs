using Oravine.Game.Teams.Screens.Texts;

namespace Oravine.Game.Teams.Screens.Details;

/// <summary>A bubble beside a player or a team, with what can be done about them. It follows what it belongs to and closes with it.</summary>
public sealed class TeamsMemberTooltipView : Element
{
    private const float Gap = 34;
    private const float Margin = 30;

    private readonly Column _content = new(18, "Actions") { Padding = new(30, 30, 30, 42), Tappable = true };
    private readonly Picture _arrow = new("tooltips/arrow-up", "Arrow") { Size = new(80, 44) };
    private readonly SmallButton _viewTeamButton, _viewProfileButton, _addFriendButton, _reportButton, _supportButton, _kickButton;
    private Element? _anchor;
    private Action? _kick, _viewProfile, _report, _support, _addFriend, _viewTeam;

    public TeamsMemberTooltipView() : base("Player tooltip")
    {
        (Inset, Active) = (default, false);
        _viewTeamButton = Make("View", Tone.Blue, "icons/team", ViewTeam, "View team");
        _viewProfileButton = Make("View", Tone.Blue, "icons/info", ShowStats, "View profile");
        _addFriendButton = Make("Add Friend", Tone.Green, "icons/friends", AddFriend);
        _reportButton = Make("Report", Tone.Orange, "icons/exclamation", OnReportClick);
        _supportButton = Make("Support", Tone.Violet, "icons/support", OpenSupport);
        _kickButton = Make("Remove", Tone.Red, "icons/trash", Kick);
        _content.Content =
        [
            new Plate(Moulds.Bubble, "Bubble") { Inset = default, IgnoreLayout = true },
            _viewTeamButton, _viewProfileButton, _addFriendButton, _reportButton, _supportButton, _kickButton,
        ];
        Content = [_content, _arrow, new Follower(this)];
    }

    public bool IsOpen { get; private set; }

    /// <summary>Offers the actions that are given; without any, nothing opens.</summary>
    public void Show(Element? anchor, Action? kick, Action? viewProfile, Action? support, Action? addFriend, Action? viewTeam) =>
        Open(anchor, kick, viewProfile, report: null, support, addFriend, viewTeam);

    public bool ShowReport(Element? anchor, Action? report, Action? support, Action? addFriend)
    {
        if (report != null)
            Open(anchor, kick: null, viewProfile: null, report, support, addFriend, viewTeam: null);
        return IsOpen && _report == report && report != null;
    }

    public void Close()
    {
        if (!IsOpen)
            return;
        Clear();
        Active = false;
    }

    public void CloseReport()
    {
        if (_report != null)
            Close();
    }

    protected override void OnActiveChanged()
    {
        base.OnActiveChanged();
        Pointer.Pressed -= OnPressAnywhere;
        if (IsActive)
            Pointer.Pressed += OnPressAnywhere;
        else
            Clear();
    }

    private static SmallButton Make(string text, Tone tone, string icon, Action onClick, string? name = null) =>
        new(TeamsText.Label(text), onClick, tone, icon) { Name = name ?? text, Size = new(380, 112) };

    private void Open(Element? anchor, Action? kick, Action? viewProfile, Action? report, Action? support, Action? addFriend, Action? viewTeam)
    {
        Clear();
        if (anchor == null || (kick ?? viewProfile ?? report ?? support ?? addFriend ?? viewTeam) == null)
        {
            Active = false;
            return;
        }

        (_anchor, _kick, _viewProfile, _report, _support, _addFriend, _viewTeam) = (anchor, kick, viewProfile, report, support, addFriend, viewTeam);
        (_kickButton.Active, _viewProfileButton.Active, _reportButton.Active) = (kick != null, viewProfile != null, report != null);
        (_supportButton.Active, _addFriendButton.Active, _viewTeamButton.Active) = (support != null, addFriend != null, viewTeam != null);
        (IsOpen, Active) = (true, true);
        _content.PopIn(0.2f);
    }

    private void Clear()
    {
        IsOpen = false;
        (_anchor, _kick, _viewProfile, _report, _support, _addFriend, _viewTeam) = (null, null, null, null, null, null, null);
    }

    private void Kick() => Run(_kick);

    private void ShowStats() => Run(_viewProfile);

    private void OnReportClick() => Run(_report);

    private void OpenSupport() => Run(_support);

    private void AddFriend() => Run(_addFriend);

    private void ViewTeam() => Run(_viewTeam);

    private void Run(Action? action)
    {
        if (!IsOpen || action == null)
            return;
        Close();
        action();
    }

    private void OnPressAnywhere(PointerEvent e)
    {
        if (e.Target == null || !e.Target.IsBelow(this))
            Close();
    }

    /// <summary>Stands below the anchor, or above it where there is more room.</summary>
    private void Follow()
    {
        if (!_anchor.Exists() || !_anchor.IsActive)
        {
            Close();
            return;
        }

        var (place, around) = (_anchor.WorldRect, WorldRect);
        var size = _content.Rect.Size;
        var isBelow = place.Center.Y > around.Center.Y;
        var x = Math.Clamp(place.Center.X, around.Left + size.X / 2 + Margin, around.Right - size.X / 2 - Margin);
        var edge = isBelow ? place.Bottom - Gap : place.Top + Gap;
        _content.WorldPosition = new(x, edge + (isBelow ? -size.Y : size.Y) / 2, 0);
        _arrow.Art = isBelow ? "tooltips/arrow-up" : "tooltips/arrow-down";
        var reach = MathF.Max(0, size.X / 2 - 80);
        _arrow.WorldPosition = new(Math.Clamp(place.Center.X, x - reach, x + reach), edge + (isBelow ? 12 : -12), 0);
    }

    private sealed class Follower(TeamsMemberTooltipView tooltip) : Component, ILateUpdate
    {
        public void LateUpdate() => tooltip.Follow();
    }
}
