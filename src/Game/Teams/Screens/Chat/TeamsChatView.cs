using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Teams.CardAlbums.Trading;
using Oravine.Game.Teams.Screens.Cards;
using Oravine.Game.Teams.Screens.Details;
using Oravine.Game.Teams.Screens.Lives;
using Oravine.Game.Teams.Screens.Texts;
using Oravine.Game.Teams.Service;
using Oravine.Game.Teams.Service.Cards;
using Oravine.Game.Teams.Service.Chat;
using Oravine.Game.Teams.Service.Lives;

namespace Oravine.Game.Teams.Screens.Chat;

/// <summary>
/// The chat of the player's own team: its rows, and at the foot what can be asked and written. It fills its parent; the
/// sheet at its foot goes on below, so that a bar may stand in front of it.
/// </summary>
public sealed class TeamsChatView : Element
{
    /// <summary>Free room above the first and below the last row.</summary>
    public const float Margin = 56;

    /// <summary>Between two rows.</summary>
    public const float Spacing = 30;

    /// <summary>How far the sheet at the foot goes on below.</summary>
    internal const float FootBelow = 100;

    /// <summary>The sheet on which the buttons stand.</summary>
    internal static readonly Mould Foot = new(Color.Hex("#F6F1FF"), Color.Hex("#D9CCF7"))
    {
        Radius = 56, Light = 8, LightColor = Color.White, Drop = -6, Blur = 14, DropColor = Palette.Deep.WithAlpha(0.22f),
    };

    /// <summary>Room for the chosen tab, which stands up above the lobby's bar.</summary>
    internal const float FootMargin = 82;

    private const float FootHeight = 280;

    private static readonly object[] Kinds = [.. Enum.GetValues<TeamsChatVariant>().Cast<object>()];

    private readonly Plate _foot;
    private readonly TeamsFooterButton _message;
    private TeamsChatPresentationService _service = null!;

    public TeamsChatView() : base("Team chat")
    {
        Inset = default;
        List = new(CreateRow, (row, index) => _service.ShowRow(row, index), name: "Chat")
        {
            Margin = Margin, Spacing = Spacing, LengthOf = index => _service.HeightOf(index), KindOf = index => Kinds[(int)_service.VariantOf(index)],
        };
        _message = new("Write", "icons/chat", Tone.Violet, () => _service.OpenComposer());
        _foot = new(Foot, "Foot")
        {
            AnchorMin = Side.BottomLeft, AnchorMax = Side.BottomRight, Pivot = Side.Bottom, Size = new(0, FootHeight + FootBelow), Offset = new(0, -FootBelow), Tappable = true,
            Content = [new Row(24, "Buttons") { Inset = new(30, 30, 26, FootBelow + FootMargin), StretchAcross = true, Content = [.. LivesView.Buttons, _message] }],
        };
        Newer = new(" ", null, Tone.Blue, "icons/next") { Name = "Newest", Dock = Side.Bottom, Offset = new(0, FootHeight + 24), Size = new(490, 108), Active = false };
        Newer.Icon.EulerAngles = new(0, 0, -90);
        Content = [List, Newer, _foot, Composer, LivesView.HelpRewards, LivesView];
        Composer.LayoutChanged += LayOut;
        LivesView.Refreshed += () => _message.IsCompact = LivesView.Buttons.All(button => button.Active);
        LayOut();
    }

    public event Action<JoinRequestData>? ApproveRequested;

    public event Action<JoinRequestData>? DenyRequested;

    public event Action<string>? ReportRequested;

    public event Action<string, UserInfo?>? ProfileRequested;

    public TeamsLivesChatView LivesView { get; } = new();

    internal TeamsChatComposer Composer { get; } = new();

    internal RecyclingList List { get; }

    /// <summary>Leads back to the newest message.</summary>
    internal SmallButton Newer { get; }

    internal TeamsMemberTooltipView ReportTooltip { get; private set; } = null!;

    /// <param name="reportTooltip">Opens on a message of somebody else.</param>
    /// <param name="memberActions">None where nobody can be helped or befriended.</param>
    public void Initialize(
        ITeamsChatService chat, ITeamsService teams, ITeamsLivesService lives, Action<TeamsFloatingMessage> showFloatingMessage,
        TeamsMemberTooltipView reportTooltip, TeamsMemberActionsController? memberActions)
    {
        if (_service != null)
            return;
        ReportTooltip = reportTooltip;
        _service = new(this, chat, teams, lives, showFloatingMessage, memberActions);
        _service.ApproveRequested += request => ApproveRequested?.Invoke(request);
        _service.DenyRequested += request => DenyRequested?.Invoke(request);
        _service.ReportRequested += messageId => ReportRequested?.Invoke(messageId);
        _service.ProfileRequested += (userId, user) => ProfileRequested?.Invoke(userId, user);
        LivesView.Initialize(lives, showFloatingMessage, _service.Render, () => chat.SessionGeneration);
    }

    /// <param name="donate">Asks whether to give the card.</param>
    public void InitializeCards(ITeamsCardsService cards, ICardsTeamTradingService album, Action<TeamCardRequest, UserInfo?> donate) =>
        _service.InitializeCards(cards, album, donate);

    /// <summary>Begins or ends a visit to the chat.</summary>
    public void SetVisible(bool visible) => _service.SetVisible(visible);

    /// <summary>Reports a message, after the player has confirmed it.</summary>
    public void Report(string messageId) => _service.Report(messageId);

    public void RenderJoinRequests() => _service.Render();

    internal void SetBottomButtonVisible(bool visible)
    {
        if (Newer.Active == visible)
            return;
        Newer.Active = visible;
        if (visible)
            Newer.PopIn(0.25f);
    }

    internal void SetConnectionState(bool isConnected) => _message.Show(TeamsText.Get("Message…").TrimEnd('…'), isConnected);

    protected override void OnActiveChanged()
    {
        base.OnActiveChanged();
        if (!IsActive)
            _service?.SetVisible(false);
    }

    protected override void OnDestroyed()
    {
        _service?.Dispose();
        base.OnDestroyed();
    }

    private static Element CreateRow(object kind)
    {
        var variant = (TeamsChatVariant)kind;
        Element row = variant switch
        {
            TeamsChatVariant.SelfMessage or TeamsChatVariant.OtherMessage => new TeamsChatRowView(variant == TeamsChatVariant.SelfMessage),
            TeamsChatVariant.Announcement => new TeamsAnnouncementRowView(),
            TeamsChatVariant.JoinRequest => new TeamsJoinRequestRowView(),
            TeamsChatVariant.LivesRequest or TeamsChatVariant.SelfLivesRequest => new TeamsLivesRequestRowView(variant == TeamsChatVariant.SelfLivesRequest),
            _ => new TeamsCardRequestRowView(variant == TeamsChatVariant.SelfCardRequest),
        };
        (row.AnchorMin, row.AnchorMax) = (Side.TopLeft, Side.TopRight);
        return row;
    }

    private void LayOut()
    {
        _foot.Active = !Composer.IsOpen;
        List.Inset = new(0, 0, 0, Composer.IsOpen ? Composer.Height : FootHeight);
    }
}
