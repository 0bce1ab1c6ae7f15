using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits;
using Oravine.Game.Home.Social.Friends;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Interface.Screens.Popups;

namespace Oravine.Game.Teams.CardAlbums.Views;

/// <summary>Shows cards that others have sent, each with its sender. They are in the album already.</summary>
public sealed class CardReceivedPopupView : PopupViewBase, IPopupDataInitializable<IReadOnlyList<ReceivedPopUpPayload>>
{
    private const string NamingConvention = "CardReceived";
    private const int MaxCards = 6;
    private const int SplitAmount = 4;

    private readonly Column _rows = new(40, "Received cards");
    private Container _container = null!;
    private ILogger _logger = null!;
    private IPlayerIconService _playerIcons = null!;
    private IReadOnlyList<ReceivedPopUpPayload> _data = [];
    private bool _isClaimed;

    [Inject]
    public void Inject(Container container, ILogger logger, IPlayerIconService playerIcons) =>
        (_container, _logger, _playerIcons) = (container, logger, playerIcons);

    public void Initialize(IReadOnlyList<ReceivedPopUpPayload> data) => _data = data;

    public override Task ShowAsync()
    {
        InitLayout();
        return base.ShowAsync();
    }

    public void Claim()
    {
        if (_isClaimed)
            return;

        _isClaimed = true;
        SignalBus.Get<SendCardsBaseAnalyticsSignal>().Invoke(new("tap_to_claim", new() { ["source"] = "gift_received_popup", ["amount"] = _data.Count }));
        Close();
    }

    private void InitLayout()
    {
        if (_data.Count == 0)
            _logger.Error("Received gifts popup cannot be initialized with empty data", CardsLiveOpConst.CardsLogsTag);

        // Cards of one sender stand side by side, and name the sender once.
        var cards = _data.GroupBy(SenderOf).SelectMany(group => group).ToList();
        var shown = cards.Count > MaxCards ? MaxCards - 1 : cards.Count;
        var places = cards.Take(shown).Select((card, index) => (Card: card, View: (Element)_container.Create<ReceivedCardView>($"{NamingConvention}_{index + 1}"))).ToList();
        if (shown < cards.Count)
            places.Add((cards[shown], MoreCards(cards.Count - shown)));
        var (inRow, spacing) = cards.Count > SplitAmount ? (3, 16) : (2, 80);
        foreach (var (index, row) in places.Chunk(inRow).Index())
        {
            var next = places.ElementAtOrDefault((index + 1) * inRow);
            var groups = row.GroupBy(place => SenderOf(place.Card)).Select(group => new Column(4, "Group")
            {
                Align = Alignment.UpperCenter,
                Content =
                [
                    new Row(spacing) { Content = [.. group.Select(place => (SceneItem)place.View)] },
                    .. next.View == null || SenderOf(next.Card) != group.Key
                        ? ReceivedCardSender.Of(group.First().Card, group.Count() * (ReceivedCardView.PlaceSize.X + spacing) - spacing, _playerIcons)
                        : [],
                ],
            });
            _rows.Add(new Row(spacing) { Align = Alignment.UpperCenter, Content = [.. groups.Select(group => (SceneItem)group)] });
        }

        foreach (var (card, view) in places.Take(shown))
            ((ReceivedCardView)view).Initialize(card).Forget();
    }

    private static (string? Friend, bool IsTeamGift) SenderOf(ReceivedPopUpPayload card) => (card.FriendDataModel?.HashedUserId, card.IsTeamGift);

    private static Slot MoreCards(int count)
    {
        var backs = new Picture("album/backs") { Size = new(290, 400), Content = [new Label($"+{count}", "More cards") { Inset = new(0, 0, 0, 10), Style = Lettering.Edged(110) }] };
        return new("More") { Size = ReceivedCardView.PlaceSize, MinSize = ReceivedCardView.PlaceSize, Content = [backs] };
    }

    [Template(CardsAssetsController.TeamReceivePopup)]
    private static SceneObject Build()
    {
        var view = new CardReceivedPopupView();
        return MessageLayout.Build(
            view, "Cards received", Text.Of("CARDS_RECEIVED"), onClose: null, view._rows, new BigButton(Text.Of("CARDS_CLAIM"), view.Claim) { Name = "Claim cards" });
    }
}

internal sealed class ReceivedCardView(string name, CardViewPool cardViewPool) : Element(name)
{
    public static readonly Vector2 PlaceSize = new(290, 410);

    public Task Initialize(ReceivedPopUpPayload payload)
    {
        var holder = new Slot("Card holder") { Scale = new(0.94f) };
        Size = MinSize = PlaceSize;
        Add(holder);
        if (cardViewPool.Get(holder) is not { } card)
            return Task.CompletedTask;

        card.Show();
        return card.Initialize(payload.CardViewData, payload.Color, showDuplicatesBadge: false, showMissingCardFrame: false, isClickable: false);
    }
}

/// <summary>Says below received cards who sent them. The team's gifts name nobody.</summary>
internal static class ReceivedCardSender
{
    private const float PictureSize = 104;

    /// <param name="width">Of all the cards together.</param>
    public static SceneItem[] Of(ReceivedPopUpPayload payload, float width, IPlayerIconService playerIcons)
    {
        var sender = new LocalizedText(name: "Sender") { Size = new(width, 56), Style = Lettering.LargeCaption, Color = Palette.Plum };
        if (payload.FriendDataModel is { } friend)
        {
            var avatar = new FriendAvatar(PictureSize);
            avatar.Show(friend, playerIcons);
            sender.SetLocalization("CARDS_FROM", "From {0}", FriendAvatar.InlineName(sender, new(), friend));
            return [avatar, sender];
        }

        if (payload.IsTeamGift)
            return [];
        sender.SetLocalization("CARDS_FROM_VALLEY");
        return [new Picture("icons/gift", "Valley") { Size = new(PictureSize) }, sender];
    }
}
