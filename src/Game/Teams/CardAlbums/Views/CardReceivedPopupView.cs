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
    private IReadOnlyList<ReceivedPopUpPayload> _data = [];
    private bool _isClaimed;

    [Inject]
    public void Inject(Container container, ILogger logger) => (_container, _logger) = (container, logger);

    public void Initialize(IReadOnlyList<ReceivedPopUpPayload> data) => _data = data;

    public override async Task ShowAsync()
    {
        await InitLayout();
        await base.ShowAsync();
    }

    public void Claim()
    {
        if (_isClaimed)
            return;

        _isClaimed = true;
        SignalBus.Get<SendCardsBaseAnalyticsSignal>().Invoke(new("tap_to_claim", new() { ["source"] = "gift_received_popup", ["amount"] = _data.Count }));
        Close();
    }

    private async Task InitLayout()
    {
        if (_data.Count == 0)
            _logger.Error("Received gifts popup cannot be initialized with empty data", CardsLiveOpConst.CardsLogsTag);

        var shown = _data.Count > MaxCards ? MaxCards - 1 : _data.Count;
        List<ReceivedCardView> cards = [.. Enumerable.Range(1, shown).Select(number => _container.Create<ReceivedCardView>($"{NamingConvention}_{number}"))];
        List<SceneItem> places = [.. cards];
        if (shown < _data.Count)
            places.Add(MoreCards(_data.Count - shown));
        var (inRow, spacing) = _data.Count > SplitAmount ? (3, 16) : (2, 80);
        foreach (var row in places.Chunk(inRow))
            _rows.Add(new Row(spacing) { Align = Alignment.UpperCenter, Content = [.. row] });
        await CardViewPool.WaitForPictures(Task.WhenAll(cards.Zip(_data, (view, card) => view.Initialize(card)).ToList()));
    }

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

/// <summary>One received card, and who sent it. The team's gifts name nobody.</summary>
internal sealed class ReceivedCardView : Column
{
    public static readonly Vector2 PlaceSize = new(290, 410);

    private const float PictureSize = 104;

    private readonly CardViewPool _cardViewPool;
    private readonly IPlayerIconService _playerIcons;
    private readonly Slot _holder = new("Card holder") { Size = PlaceSize, MinSize = PlaceSize, Scale = new(0.94f) };

    public ReceivedCardView(string name, CardViewPool cardViewPool, IPlayerIconService playerIcons) : base(4, name)
    {
        (_cardViewPool, _playerIcons, Align) = (cardViewPool, playerIcons, Alignment.UpperCenter);
        Add(_holder);
    }

    public Task Initialize(ReceivedPopUpPayload payload)
    {
        ShowSender(payload);
        if (_cardViewPool.Get(_holder) is not { } card)
            return Task.CompletedTask;

        card.Show();
        return card.Initialize(payload.CardViewData, payload.Color, showDuplicatesBadge: false, showMissingCardFrame: false, isClickable: false);
    }

    private void ShowSender(ReceivedPopUpPayload payload)
    {
        var sender = new LocalizedText(name: "Sender") { Size = new(PlaceSize.X, 56), Style = Lettering.LargeCaption, Color = Palette.Plum };
        if (payload.FriendDataModel is { } friend)
        {
            var avatar = new FriendAvatar(PictureSize);
            avatar.Show(friend, _playerIcons);
            sender.SetLocalization("CARDS_FROM", "From {0}", FriendAvatar.InlineName(sender, new(), friend));
            Content = [avatar, sender];
        }
        else if (!payload.IsTeamGift)
        {
            sender.SetLocalization("CARDS_FROM_VALLEY");
            Content = [new Picture("icons/gift", "Valley") { Size = new(PictureSize) }, sender];
        }
    }
}
