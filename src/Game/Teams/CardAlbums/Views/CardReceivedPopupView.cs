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

    private readonly Column _rows = new(36, "Received cards");
    private Container _container = null!;
    private ILogger _logger = null!;
    private IReadOnlyList<ReceivedPopUpPayload> _data = [];
    private bool _isClaimed;

    [Inject]
    public void Inject(Container container, ILogger logger) => (_container, _logger) = (container, logger);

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

        var shown = _data.Count > MaxCards ? MaxCards - 1 : _data.Count;
        var views = _data.Take(shown).Select((_, index) => _container.Create<ReceivedCardView>($"{NamingConvention}_{index + 1}")).ToList();
        List<Element> places = [.. views];
        if (shown < _data.Count)
            places.Add(new Label($"+{_data.Count - shown}", "More cards") { Size = ReceivedCardView.PlaceSize, Style = Lettering.Edged(120) });
        foreach (var row in places.Chunk(_data.Count > SplitAmount ? 3 : 2))
            _rows.Add(new Row(_data.Count > SplitAmount ? 16 : 80) { Content = [.. row] });
        foreach (var (view, payload) in views.Zip(_data))
            view.Initialize(payload).Forget();
    }

    [Template(CardsAssetsController.TeamReceivePopup)]
    private static SceneObject Build()
    {
        var view = new CardReceivedPopupView();
        return MessageLayout.Build(
            view, "Cards received", Text.Of("CARDS_RECEIVED"), onClose: null, view._rows, new BigButton(Text.Of("CARDS_CLAIM"), view.Claim) { Name = "Claim cards" });
    }
}

/// <summary>A received card, and below it who sent it.</summary>
internal sealed class ReceivedCardView(string name, CardViewPool cardViewPool, IPlayerIconService playerIconService) : Element(name)
{
    public static readonly Vector2 PlaceSize = new(290, 560);

    public Task Initialize(ReceivedPopUpPayload payload)
    {
        var holder = new Slot("Card holder") { Anchor = Side.Top, Offset = new(0, -200), Scale = new(0.94f) };
        Size = MinSize = PlaceSize;
        Add(holder);
        InitFriend(payload);
        if (cardViewPool.Get(holder) is not { } card)
            return Task.CompletedTask;

        card.Show();
        return card.Initialize(payload.CardViewData, payload.Color, showDuplicatesBadge: false, showMissingCardFrame: false, isClickable: false);
    }

    private void InitFriend(ReceivedPopUpPayload payload)
    {
        var sender = new LocalizedText(name: "Sender") { Dock = Side.Bottom, Size = new(290, 56), Style = Lettering.Heavy(36), Color = Palette.Plum };
        if (payload.FriendDataModel is { } friend)
        {
            var avatar = new FriendAvatar(104);
            Content = [avatar.At(Side.Bottom, 0, 58), sender];
            avatar.Show(friend, playerIconService);
            sender.SetLocalization("CARDS_FROM", "From {0}", FriendAvatar.InlineName(sender, new(), friend));
        }
        else if (!payload.IsTeamGift)
        {
            Content = [new Picture("icons/gift", "Valley") { Size = new(104) }.At(Side.Bottom, 0, 58), sender];
            sender.SetLocalization("CARDS_FROM_VALLEY");
        }
    }
}
