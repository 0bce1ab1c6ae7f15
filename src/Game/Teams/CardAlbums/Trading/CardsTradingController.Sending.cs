/*
 * Takes a card from the list of recipients through the confirmation to the gift. ShowFriendList
 * opens the list, choosing a recipient opens the confirmation, and the answer there starts a send
 * through the team's service or the friends' gift service. The chosen gift and recipient stay in
 * fields between these steps, and the analytics read them as well. A declined confirmation or a
 * failed team send brings the hidden list back, so the player can choose again.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Home.Social.Friends;
using Oravine.Game.Home.Social.Gifts;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Interface.Screens.Popups;

namespace Oravine.Game.Teams.CardAlbums.Trading;

// A send: the recipient is chosen, the player confirms, the card goes.
public sealed partial class CardsTradingController
{
    private readonly SinglePopup _friendsListPopup = new();
    private readonly SinglePopup _confirmationPopup = new();
    /// <summary>
    /// Made once for each opened list. Choosing again after a failed team send therefore repeats
    /// the same gift id instead of starting a new gift.
    /// </summary>
    private SendGiftData? _selectedGiftData;
    private FriendDataModel? _selectedFriendData;
    private bool _inSelection;
    /// <summary>
    /// True from the confirmation until the team's service has answered. Meanwhile no new list
    /// opens and no second send starts.
    /// </summary>
    private bool _sendingTeamCard;

    private CardViewData? SelectedCard => _progression.GetCardViewData(_selectedGiftData?.Name).Card;

    private static void TellOffline() => SignalBus.Get<ShowOfflineFloatingMessageSignal>().Invoke(FloatingMessageType.General);

    /// <summary>
    /// The second signal also closes the list of recipients, through the subscription made in
    /// OnEventStart.
    /// </summary>
    private static void TellGiven()
    {
        SignalBus.Get<CardGivenSignal>().Invoke();
        SignalBus.Get<CardPopupCloseSignal>().Invoke();
    }

    private void ShowFriendList(CardViewData card)
    {
        // The signal carries only a card, so a controller must ignore cards that are not in its
        // own album. With no team enabled the quota pattern doesn't match, and the quota stops
        // nothing here; with one, 0 remaining sends stop the list and 1 lets it open.
        if (_sendingTeamCard || teams.EnabledRecipients is { RemainingSends: <= 0 } || !_progression.ViewData.Cards.Contains(card))
            return;
        if (offlineService.IsOffline)
        {
            TellOffline();
            return;
        }

        // A list that was left hidden would keep every later one from opening.
        if (_friendsListPopup.View is Component { Owner.Active: false })
            _friendsListPopup.Close();
        _friendsListPopup.Show(() => ShowFriendsListPopup(card)).Forget();
    }

    /// <summary>
    /// Starts a fresh gift and forgets the last recipient before the list appears, so the reports
    /// of this round don't name the previous friend. Gives null when the asset is missing or the
    /// pop-up isn't of the expected type.
    /// </summary>
    private async Task<IPopupView?> ShowFriendsListPopup(CardViewData card)
    {
        (_selectedGiftData, _selectedFriendData) = (new(GiftTtl, CardsLiveOpConst.TradingGiftType, Guid.NewGuid().ToString(), card.Id, 1), null);
        var asset = teams.EnabledRecipients != null
            ? new AddressableAsset(CardsAssetsController.TeamSendPopup)
            : _assetsController.GetCardsLiveOpAsset(CardsLiveOpConst.SendPopup);
        if (await ReplacePopup<FriendsSelectionPopupView, SendSelectFriendsPopupViewData>(asset, new(OnSendFriendSelected)) is not { } popup)
            return null;

        var (page, source) = (popup.AnalyticsPageName, popup.AnalyticsSourceName);
        SendDisplayedAnalytic(page, source);
        // Only the team's list has tabs. SelectedPage is read when the player closes the list, so
        // the report names the tab shown then, whereas page and source were read once above.
        if (popup is CardsTeamRecipientsPopupView tabs)
        {
            CardTradingAnalytics.Popup("send_card_recipient", "album_card", SelectedCard, RemainingSends, pageName: tabs.SelectedPage);
            tabs.TabClicked += tab => ReportTeamAction("switch_tab", "recipient_popup", tab);
            tabs.CloseButtonClicked += () => ReportTeamAction("close", "recipient_popup", tabs.SelectedPage);
        }

        popup.CloseButtonClicked += () => SendClickedAnalytics(page, source, "X");
        popup.OnClosed += () => SendClosedAnalytics(page, source);
        popup.OnInviteFriendsClicked += () => SendClickedAnalytics(page, source, "invite");
        return popup;
    }

    private async Task OnSendFriendSelected(FriendDataModel friendDataModel, string pageName, string sourceName)
    {
        // A second tap must not replace the recipient while the confirmation for the first one is
        // opening.
        if (_inSelection)
            return;

        SendClickedAnalytics(pageName, sourceName, "send_friend");
        (_inSelection, _selectedFriendData) = (true, friendDataModel);
        // Any page other than "team" is reported as "friends".
        ReportTeamAction("send", "recipient_popup", pageName == "team" ? "team" : "friends");
        try
        {
            await _confirmationPopup.Show(() => ShowConfirmationPopup(friendDataModel));
        }
        finally
        {
            _inSelection = false;
        }

        // The list hides behind the confirmation; without one, nothing would bring it back or close it.
        if (_confirmationPopup.View is not PopupViewBase { IsOnItsWayOut: false })
            _friendsListPopup.Close();
    }

    private async Task<IPopupView?> ShowConfirmationPopup(FriendDataModel recipient)
    {
        // Without a card there is nothing to confirm. The null leaves no confirmation on screen,
        // and OnSendFriendSelected then closes the list.
        if (_progression.GetCardViewData(_selectedGiftData?.Name) is not ({ } card, var color))
            return null;

        var asset = _assetsController.GetCardsLiveOpAsset(CardsLiveOpConst.ConfirmPopup);
        if (await ReplacePopup<TradeConfirmationPopupView, TradeConfirmationPopupViewData>(asset, new(recipient, card, color, OnConfirmationReceived)) is not { } popup)
            return null;

        SendDisplayedAnalytic(popup.AnalyticsPageName, popup.AnalyticsSourceName);
        if (teams.EnabledRecipients != null)
            CardTradingAnalytics.Popup("send_card_confirm", "album_card", card, RemainingSends);
        popup.OnClosed += () => SendClosedAnalytics(popup.AnalyticsPageName, popup.AnalyticsSourceName);
        return popup;
    }

    /// <summary>
    /// Chooses the route of the send. A no, or a missing selection, leads back to the list. The
    /// friends' route is taken only where there is no team service at all; if there is one but it
    /// is not enabled, nothing is sent.
    /// </summary>
    private void OnConfirmationReceived(bool received, string pageName, string sourceName)
    {
        SendClickedAnalytics(pageName, sourceName, received ? "continue" : "X");
        ReportTeamAction(received ? "confirm_send" : "close", "send_popup");
        if (!received || _selectedGiftData is not { } gift || _selectedFriendData is not { } recipient)
            ShowRecipientsAgain();
        else if (teams.EnabledRecipients is { } team)
            SendTeamCardAsync(team, recipient, gift).Forget();
        else if (teams.Recipients == null)
            SendToFriend(recipient, gift);
    }

    private void SendToFriend(FriendDataModel friend, SendGiftData gift)
    {
        // A refused send is shown to the player as being offline, and it returns before the album
        // is touched, so the card is kept.
        if (!giftsService.Send(friend.HashedUserId, Source, [gift]))
        {
            TellOffline();
            return;
        }

        // Reached only once the gift is accepted. The sent amount is read again after the send, so
        // that it includes this gift.
        ResetTradeViewData();
        _progression.RemoveCard(gift.Name);
        SignalBus.Get<CardSentSignal>().Invoke(new(gift.Name, friend.HashedUserId, friendsService.MyHashedUserId));
        TellGiven();
    }

    // The team's service takes the card out of the album once the backend has confirmed the gift.
    private async Task SendTeamCardAsync(ICardsTeamRecipientsService team, FriendDataModel recipient, SendGiftData gift)
    {
        if (_sendingTeamCard)
            return;

        // Set before the first await, so a second confirmation finds it and stops at the check
        // above.
        _sendingTeamCard = true;
        try
        {
            await team.SendAsync(recipient.HashedUserId, gift.Id, _eventId, gift.Name, _token);
            ResetTradeViewData();
            TellGiven();
        }
        catch (OperationCanceledException)
        {
            // Cancelled when the event's token ends or the player changes during the donation. The
            // list belongs to that ended situation, so it is closed without a warning.
            _friendsListPopup.Close();
        }
        catch (Exception e)
        {
            logger.Error($"{e}", CardsLiveOpConst.CardsLogsTag);
            UIContainer.Instance?.WarningNotificationManager.WarnTeamsMessage(new(TeamsFloatingTextId.GenericFailure));
            ShowRecipientsAgain();
        }
        finally
        {
            _sendingTeamCard = false;
        }
    }

    /// <summary>
    /// The list is only inactive behind the confirmation, so making it active is enough. One that
    /// has been destroyed is left alone.
    /// </summary>
    private void ShowRecipientsAgain()
    {
        if (_friendsListPopup.View is Component { IsDestroyed: false } list)
            list.Owner.Active = true;
    }

    /// <summary>
    /// Null stands for a missing asset as well as for a pop-up of another type; callers treat both
    /// as not shown.
    /// </summary>
    private async Task<TPopup?> ReplacePopup<TPopup, TPayload>(IAsset? popupAsset, TPayload data) where TPopup : class =>
        popupAsset == null ? null : await popupService.ShowAsync(popupAsset, data, _token) as TPopup;

    /// <summary>
    /// Reports nothing unless a team is enabled, so callers on the shared path needn't check for
    /// it.
    /// </summary>
    private void ReportTeamAction(string action, string source, string? pageName = null)
    {
        if (teams.EnabledRecipients != null)
            CardTradingAnalytics.Action(action, source, SelectedCard, RemainingSends, pageName: pageName);
    }

    private void SendDisplayedAnalytic(string page, string source) => SignalBus.Get<TradingPopupDisplayedSignal>().Invoke(GetSpecialEventPayload(page, source));

    private void SendClickedAnalytics(string page, string source, string button) =>
        SignalBus.Get<TradingPopupClickedSignal>().Invoke(GetSpecialEventPayload(page, source, button));

    private void SendClosedAnalytics(string page, string source) => SignalBus.Get<TradingPopupClosedSignal>().Invoke(GetSpecialEventPayload(page, source));

    /// <summary>
    /// The friend's id is null until a recipient has been chosen, as when the list is first
    /// displayed.
    /// </summary>
    private TradingPopupEventPayload GetSpecialEventPayload(string pageName, string source, string? clickedButton = null) => new(
        pageName, source, RemainingSends, _selectedGiftData?.Name, friendsService.FriendsDataModels.Count, _selectedFriendData?.HashedUserId,
        friendsService.MyHashedUserId, clickedButton);
}
