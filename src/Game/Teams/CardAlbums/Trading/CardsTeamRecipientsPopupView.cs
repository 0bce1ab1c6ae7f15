using Oravine.Game.Base.Common;
using Oravine.Game.Home.Social.Friends;
using Oravine.Game.Home.Social.Gifts;

namespace Oravine.Game.Teams.CardAlbums.Trading;

/// <summary>The choice of a card's recipient in a game with teams: friends and teammates on two tabs, with a search.</summary>
public sealed class CardsTeamRecipientsPopupView : FriendsSelectionPopupView
{
    private readonly SmallButton _friendsTab = new(Text.Of("CARDS_TAB_FRIENDS")) { Name = "Friends tab", Size = new(430, 116) };
    private readonly SmallButton _teamsTab = new(Text.Of("CARDS_TAB_TEAM")) { Name = "Team tab", Size = new(430, 116) };
    private readonly InputField _search = new(Text.Of("CARDS_SEARCH"), name: "Search") { Size = new(760, 104), Limit = 24 };
    private CardsRecipientSelectionController _controller = null!;
    private CancellationTokenSource _lifetime = new();
    private string _friendsEmptyKey = "";
    private bool _team;

    /// <summary>"friends" or "team", before the tab changes.</summary>
    public event Action<string>? TabClicked;

    public string SelectedPage => _team ? "team" : "friends";

    [Inject]
    public void InitializeRecipients(IFriendsService friends, CardsTeamServices teams) => _controller = new(friends, teams.Recipients!, RenderRecipients);

    public override void Initialize(SendSelectFriendsPopupViewData data)
    {
        _friendsEmptyKey = EmptyText.LocalizedKey;
        base.Initialize(data);
        _friendsTab.Clicked += SelectFriends;
        _teamsTab.Clicked += SelectTeam;
        _search.Changed += _controller.Search;
        _controller.SelectFriends();
    }

    protected override void OnEnable() => _lifetime = new();

    protected override void OnDisable() => _lifetime.Cancel();

    private void SelectFriends()
    {
        TabClicked?.Invoke("friends");
        _controller.SelectFriends();
    }

    private void SelectTeam()
    {
        TabClicked?.Invoke("team");
        _controller.SelectTeamAsync(_lifetime.Token).Forget();
    }

    private void ClearSearch() => _controller.Search(_search.Text = "");

    private void RenderRecipients(bool team, IReadOnlyList<FriendDataModel> recipients)
    {
        _team = team;
        AnalyticsPageName = SelectedPage;
        (_friendsTab.Tone, _teamsTab.Tone) = team ? (Tone.Calm, Tone.Orange) : (Tone.Orange, Tone.Calm);
        if (team)
            EmptyText.SetLocalization("teams_cards_no_teammates", "No teammates available");
        else
            EmptyText.SetLocalization(_friendsEmptyKey);
        ShowRecipients(recipients);
    }

    [Template(CardsAssetsController.TeamSendPopup)]
    private static SceneObject Build()
    {
        var view = new CardsTeamRecipientsPopupView();
        var clear = new SmallButton(default, view.ClearSearch, Tone.Calm, "icons/close") { Name = "Clear search", Size = new(88) };
        var header = new Slot("Header")
        {
            Size = new(890, 270),
            Content = [view._friendsTab.At(Side.TopLeft), view._teamsTab.At(Side.TopRight), view._search.At(Side.BottomLeft, 0, 12), clear.At(Side.BottomRight, -10, 20)],
        };
        var root = view.Build("Recipients pop-up", Text.Of("CARDS_SEND_TITLE"), header);

        // The trading controller closes it, for it comes back when the backend refuses the card.
        root.Add(new CardsTradeFriendsSelectionView(view) { ClosesOnConfirmation = false });
        return root;
    }
}

/// <summary>Makes a choice of friends one for cards: it offers invitations, and closes when a send is confirmed.</summary>
public sealed class CardsTradeFriendsSelectionView(FriendsSelectionPopupView friendsSelectionPopupView) : Component
{
    public bool ClosesOnConfirmation { get; init; } = true;

    public void OnInviteFriendsClicked() => SignalBus.Get<OpenInviteFriendsDialogSignal>().Invoke("native");

    protected override void OnCreate()
    {
        friendsSelectionPopupView.OnInviteFriendsClicked += OnInviteFriendsClicked;
        Subscriptions.Of(this).On(SignalBus.Get<TradingConfirmationSignal>(), confirmed =>
        {
            if (confirmed && ClosesOnConfirmation)
                friendsSelectionPopupView.Close();
        });
    }

    [Template("Albums/ChooseFriend")]
    private static SceneObject Build()
    {
        var view = new FriendsSelectionPopupView();
        var root = view.Build("Recipients pop-up", Text.Of("CARDS_SEND_TITLE"));
        root.Add(new CardsTradeFriendsSelectionView(view));
        return root;
    }
}
