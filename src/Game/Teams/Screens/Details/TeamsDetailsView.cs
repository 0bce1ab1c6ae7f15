using Oravine.Game.Teams.Screens.Page;
using Oravine.Game.Teams.Screens.Rows;
using Oravine.Game.Teams.Screens.Texts;
using Oravine.Game.Teams.Service;

namespace Oravine.Game.Teams.Screens.Details;

/// <summary>One team: what it is like, its members, and the way in or out.</summary>
public sealed class TeamsDetailsView : Element
{
    private const float FootHeight = 250;
    private const float ListTop = TeamsHeader.Height + 372;
    private const int MostDescriptionBreaks = 3;

    private static readonly Mould Foot = new(Color.Hex("#F6F1FF"), Color.Hex("#D9CCF7"))
    {
        Radius = 56, Light = 8, LightColor = Color.White, Drop = -6, Blur = 14, DropColor = Palette.Deep.WithAlpha(0.22f),
    };

    private readonly TeamsHeader _header;
    private readonly Label _detailDescription = new(name: "Description")
    {
        AnchorMin = Side.TopLeft, AnchorMax = Side.TopRight, Pivot = Side.Top, Size = new(-100, 114), Offset = new(0, -TeamsHeader.Height - 22),
        Style = Lettering.Plain(42) with { AutoSize = true, MinSize = 18 }, Color = Palette.Plum, RichText = false,
    };

    private readonly TeamFigure _detailMembers = new("icons/friends", TeamsText.Label("MEMBERS"));
    private readonly TeamFigure _detailScore = new("icons/star", TeamsText.Label("SCORE"));
    private readonly TeamFigure _detailLevel = new("icons/lock", TeamsText.Label("Required level"));
    private readonly TeamFigure _activity = new("icons/flame", TeamsText.Get("Activity: {0}", "").Trim(' ', ':'));
    private readonly Column _list = new(10, "Members") { Padding = new(0, 0, 14, 24) };
    private readonly Slot _listArea = new("List area") { Inset = new(0, 0, ListTop, FootHeight) };
    private readonly BigButton _join, _leave, _edit;
    private readonly SmallButton _findTeams, _back;
    private readonly TeamsLoadingIndicator _loader;
    private readonly TeamsViewPool<TeamsMemberRowView> _pool;
    private Action? _onJoin, _onRequestJoin, _onLeave, _onEdit, _onDetailsClose;
    private bool _isClosed, _isPending, _isFull;

    /// <param name="findTeams">Leads from the own team to the others.</param>
    public TeamsDetailsView(Action findTeams) : base("Team details")
    {
        Inset = default;
        ListScrollRect = new(name: "Members list") { Inset = default, Content = [_list] };
        _listArea.Content = [ListScrollRect, EmptyText];
        _loader = new(_listArea);
        _join = new("-", JoinOrRequest) { Name = "Join team", Size = new(760, 180) };
        _leave = new(TeamsText.Label("Leave"), Leave, Tone.Red) { Name = "Leave team", Size = new(430, 160) };
        _edit = new(TeamsText.Label("Edit team"), Edit, Tone.Blue) { Name = "Edit team", Size = new(560, 160) };
        _findTeams = new(TeamsText.Label("Find teams"), findTeams, Tone.Blue) { Name = "Find teams", Size = new(310, 116) };
        _back = SmallButton.Back(Back, Tone.Blue);
        _back.Name = "Back";
        var foot = new Plate(Foot, "Foot")
        {
            AnchorMin = Side.BottomLeft, AnchorMax = Side.BottomRight, Pivot = Side.Bottom, Size = new(0, FootHeight + 100), Offset = new(0, -100), Tappable = true,
            Content = [new Row(36) { Offset = new(0, 48), Content = [_edit, _leave, _join] }],
        };
        Content =
        [
            _listArea, _header = new("", _findTeams), _detailDescription,
            new Row(18, "Figures")
            {
                Anchor = Side.Top, Pivot = Side.Top, Offset = new(0, -TeamsHeader.Height - 176), Content = [_detailMembers, _detailScore, _detailLevel, _activity],
            },
            foot, _back.At(Side.TopLeft, 40, -40),
        ];
        _pool = new(static () => new(), _list, $"TeamsDetailsView_{GetHashCode()}");
    }

    public ScrollArea ListScrollRect { get; }

    /// <summary>Shown where there are no members to see.</summary>
    public Label EmptyText { get; } = new(name: "Empty") { Inset = new(120, 120, 200, 0), Style = Lettering.Plain(50) with { Place = TextPlace.Top }, Color = Palette.Violet };

    public IReadOnlyList<TeamsMemberRowView> Rows => _pool.Rows;

    /// <summary>How far the list has moved down from its start.</summary>
    public float ScrollOffset => (1 - ListScrollRect.NormalizedPosition.Y) * ScrollRange;

    private float ScrollRange => MathF.Max(0, _list.Rect.Height - ListScrollRect.Rect.Height);

    public void RestoreScrollOffset(float offset)
    {
        Layout.Rebuild(_list);
        ListScrollRect.StopMovement();
        ListScrollRect.NormalizedPosition = new(0, ScrollRange == 0 ? 1 : 1 - Math.Clamp(offset / ScrollRange, 0, 1));
    }

    public void ResizeRows(int count) => _pool.Resize(count);

    /// <summary>Nobody can join a team of which too little is known.</summary>
    public void ShowLoading(bool loading)
    {
        _loader.Show(loading);
        _join.Interactable = !loading;
    }

    public void ShowState(bool ownTeam, bool leader)
    {
        (_join.Active, _leave.Active, _edit.Active) = (!ownTeam, ownTeam, ownTeam && leader);
        _header.ShowButton(ownTeam);
    }

    public void ShowIdentity(string? name, Sprite? badge)
    {
        _header.Title.Text = Text.Plain(name);
        _header.ShowBadge(badge);
    }

    public void ShowMembers(int members, int maximum)
    {
        _detailMembers.Value.Text = $"{members}/{maximum}";
        _isFull = maximum > 0 && members >= maximum;
        UpdateJoinButton();
    }

    public void ShowScoreAndRequiredLevel(int score, int requiredLevel)
    {
        _detailScore.Value.Text = Localisation.Number(score);
        _detailLevel.Value.Text = $"{requiredLevel}";
    }

    public void ShowActivity(TeamActivity activity)
    {
        var isHigh = activity == TeamActivity.High;
        _activity.Value.Text = TeamsText.Label(isHigh ? "High" : "Medium");
        _activity.Icon.IsGrey = !isHigh;
    }

    public void ShowTeamType(bool closed)
    {
        _isClosed = closed;
        UpdateJoinButton();
    }

    /// <summary>Whether the player has asked to join, and waits.</summary>
    public void ShowJoinRequest(bool pending)
    {
        _isPending = pending;
        UpdateJoinButton();
    }

    /// <summary>A leader may write any number of lines; more than there is room for would run over the members.</summary>
    public void ShowDescription(string text) => _detailDescription.Text = text.Count('\n') > MostDescriptionBreaks ? text.ReplaceLineEndings(" ") : text;

    public void Bind(Action onJoin, Action onRequestJoin, Action onLeave, Action onEdit, Action onDetailsClose) =>
        (_onJoin, _onRequestJoin, _onLeave, _onEdit, _onDetailsClose) = (onJoin, onRequestJoin, onLeave, onEdit, onDetailsClose);

    protected override void OnDestroyed()
    {
        _loader.Dispose();
        _pool.Dispose();
        base.OnDestroyed();
    }

    private void UpdateJoinButton()
    {
        _join.Text = TeamsText.Label(_isPending ? "Request sent" : _isClosed ? "Request to join" : "Join team");
        _join.Tone = _isPending ? Tone.Calm : _isFull ? Tone.Off : _isClosed ? Tone.Blue : Tone.Green;
    }

    private void JoinOrRequest() => (_isClosed ? _onRequestJoin : _onJoin)?.Invoke();

    private void Leave() => _onLeave?.Invoke();

    private void Edit() => _onEdit?.Invoke();

    private void Back() => _onDetailsClose?.Invoke();
}
