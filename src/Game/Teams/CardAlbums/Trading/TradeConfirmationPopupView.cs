/*
 * Shows the card next to the chosen recipient and gives its opener a single answer. Build creates
 * the view with its layout, and Initialize fills it and stores the callback, so it has to run
 * before the player answers. Confirm and Close both go through Answer, which tells the opener,
 * raises the signal and only then closes the pop-up.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits;
using Oravine.Game.Home.Social.Friends;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Teams.CardAlbums.Views;

namespace Oravine.Game.Teams.CardAlbums.Trading;

/// <summary>Asks whether this card shall go to this player.</summary>
public sealed class TradeConfirmationPopupView : PopupViewBase, IPopupDataInitializable<TradeConfirmationPopupViewData>
{
    private readonly FriendAvatar _profileAvatarView = new(200);
    /// <summary>
    /// A player's name is free text, so rich text is off and any tags in it are shown as typed.
    /// </summary>
    private readonly LocalizedText _playerName = new(name: "Recipient") { Size = new(300, 64), Style = Lettering.Heavy(44), Color = Palette.Plum, RichText = false };
    private readonly LocalizedText _youAreAboutToText = new(name: "Explanation") { Size = new(800, 150), Style = Lettering.Plain(54), Color = Palette.Plum };
    /// <summary>
    /// Filled by Build through the out parameter, before Initialize places a card in it.
    /// </summary>
    private Slot _cardContainer = null!;
    private CardViewPool _cardViewPool = null!;
    private IPlayerIconService _playerIconService = null!;
    private Action<bool, string, string>? _onConfirm;
    private bool _isAnswered;

    public string AnalyticsPageName { get; init; } = "send_card_confirmation";

    public string AnalyticsSourceName { get; init; } = "friend_selected";

    [Inject]
    public void Inject(CardViewPool cardViewPool, IPlayerIconService playerIconService) => (_cardViewPool, _playerIconService) = (cardViewPool, playerIconService);

    public void Initialize(TradeConfirmationPopupViewData data)
    {
        _onConfirm = data.OnConfirm;
        _youAreAboutToText.SetLocalization("cards_confirmationpoup_explanation_text", null, FriendAvatar.InlineName(_youAreAboutToText, new(), data.FriendDataModel));
        FriendAvatar.ShowName(_playerName, new(), data.FriendDataModel);
        _profileAvatarView.Show(data.FriendDataModel, _playerIconService);
        // Comes after the texts and the callback are set, so a pop-up without a card from the pool
        // can still be answered.
        if (_cardViewPool.Get(_cardContainer) is not { } card)
            return;

        card.Initialize(data.CardViewData, data.Color, showDuplicatesBadge: false, showMissingCardFrame: true, isClickable: false).Forget();
        card.Show();
        // The card is only borrowed. It goes back when the pop-up closes, and the handler is added
        // only if there is a card to return.
        OnClosed += () => _cardViewPool.Return(card);
    }

    public void Confirm() => Answer(confirmed: true);

    /// <summary>
    /// Closing without confirming counts as a no, so the opener hears of it and can bring the list
    /// back. After a yes, a further Close does nothing.
    /// </summary>
    public override void Close() => Answer(confirmed: false);

    // Once: a second tap while the pop-up leaves must not send a second copy.
    private void Answer(bool confirmed)
    {
        if (_isAnswered)
            return;

        // Set before the callback, because the opener may close pop-ups in turn and so come back
        // here.
        _isAnswered = true;
        _onConfirm?.Invoke(confirmed, AnalyticsPageName, AnalyticsSourceName);
        SignalBus.Get<TradingConfirmationSignal>().Invoke(confirmed);
        // Calls the base method, since this class's own Close would stop at the flag and leave the
        // pop-up open.
        base.Close();
    }

    /// <summary>
    /// The view is created before the layout, because the buttons need its methods and the rows
    /// hold its text and avatar fields.
    /// </summary>
    [Template(CardsAssetsController.TeamConfirmPopup)]
    private static SceneObject Build()
    {
        var view = new TradeConfirmationPopupView();
        var trade = new Row(24)
        {
            Content =
            [
                AlbumParts.CardPlace(1.15f, out view._cardContainer), new Picture("icons/next") { Size = new(100), Color = Palette.Green, Shadow = 4 },
                new Column(12) { Content = [view._profileAvatarView, view._playerName] },
            ],
        };
        return MessageLayout.Build(
            view, "Send confirmation", Text.Of("CARDS_SEND_TITLE"), view.Close, trade, view._youAreAboutToText,
            new BigButton(Text.Of("CARDS_SEND"), view.Confirm) { Name = "Confirm send" });
    }
}
