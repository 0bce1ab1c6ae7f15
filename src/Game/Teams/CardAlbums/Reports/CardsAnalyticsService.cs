/*
 * Listens to album signals and sends an analytics event for each, using the parameter groups of
 * the class's other half. InitializeAsync sets up the subscriptions that must work without an
 * album, among them the one for changes of the active event. Each such change drops the album
 * subscriptions and, if an album is active, selects its provider and subscribes again through the
 * three Hear methods. Handlers read _album and activeEvent when a signal arrives, so both must
 * describe the same album by then. DeinitializeAsync ends both groups of subscriptions.
 */
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.CardPacks;
using Oravine.Game.Teams.CardAlbums.Trading;
using Oravine.Game.Teams.CardAlbums.Tutorials;

namespace Oravine.Game.Teams.CardAlbums.Reports;

/// <summary>Turns the album's signals into analytics events; most of them only while an album is active.</summary>
public sealed partial class CardsAnalyticsService(
    ICardsActiveEvent activeEvent, CardsDataProviderFactory dataProviderFactory, ILogger logger, PackAnalyticsProvider packAnalytics,
    IAnalyticsWrapperSender sender, IAnalyticsEventDecorator decorator)
    : AnalyticsServiceBase(sender, decorator), IService
{
    /// <summary>
    /// Held from InitializeAsync to DeinitializeAsync, whatever album runs.
    /// </summary>
    private readonly Subscriptions _subscriptions = new();
    /// <summary>
    /// Emptied and refilled at each change of the active event.
    /// </summary>
    private readonly Subscriptions _albumSubscriptions = new();
    /// <summary>
    /// Starts as an empty provider so that it is never null. It still refers to the last album
    /// after that one ends, but Base ignores it then and the album subscriptions are gone.
    /// </summary>
    private ICardsDataProvider _album = new CardsDataProvider();

    public Task InitializeAsync()
    {
        // Failed claims and clicks on the cards section can occur with no album running, so they
        // are heard here and not in the album group.
        _subscriptions
            .On(SignalBus.Get<CardsUpdateActiveEventSignal>(), OnActiveEventUpdated)
            .On(SignalBus.Get<RewardClaimFailedPopupViewSignal>(), extra => SendErrorPopup("error_popup_view", extra))
            .On(SignalBus.Get<RewardClaimFailedPopupClosedSignal>(), extra => SendErrorPopup("error_popup_closed", extra))
            .On(SignalBus.Get<AlbumScreenOpenedSignal>(), (_, state) =>
                Begin("enter_cards_section_clicked").AddParam("page_name", state).AddParam("is_eligible", Indicator(activeEvent.IsActive)).Send());
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        _subscriptions.Clear();
        // Cleared too, or handlers of a running album would go on sending after shutdown.
        _albumSubscriptions.Clear();
        return Task.CompletedTask;
    }

    private void OnActiveEventUpdated(string eventId)
    {
        // Comes before the check and the new subscriptions: without it an ended album would still
        // be reported, and a repeated update would send each event twice.
        _albumSubscriptions.Clear();
        if (!activeEvent.IsActive)
            return;

        // The provider is switched before the handlers are attached, so none of them can report
        // against the previous album.
        _album = dataProviderFactory.Create(eventId);
        HearBrowsing();
        HearProgress();
        HearPopups();
    }

    /// <summary>
    /// Covers looking around the album. The info pop-up's impression and close signals carry a
    /// zero-based index, so index 0 is reported as step 1; the click signal's page is reported as
    /// it comes. A navigation that came from neither arrow counts as a swipe.
    /// </summary>
    private void HearBrowsing() => _albumSubscriptions
        .On(SignalBus.Get<AlbumViewActiveSignal>(), OnAlbumOpened)
        .On(SignalBus.Get<SetIconClickedSignal>(), set => Begin("set_clicked").AddParams(SetProgression(set)).Send())
        .On(SignalBus.Get<SetFocusedSignal>(), OnSetOpened)
        .On(SignalBus.Get<CardPopupFocusedSignal>(), OnCardOpened)
        .On(SignalBus.Get<SetNavigationClickedSignal>(), (arrow, set) => Begin("seasonal_navigation_clicked").AddParams(Set(set))
            .AddParam("reason", arrow switch { ClickedArrow.Left => "left_arrow", ClickedArrow.Right => "right_arrow", _ => "swipe" }).Send())
        .On(SignalBus.Get<AlbumInfoButtonClickedSignal>(), (button, page) => BeginInfo("feature_info_popup_clicked", page).AddParam("clicked_button", button).Send())
        .On(SignalBus.Get<AlbumInfoPopupImpressionSignal>(), index => BeginInfo("feature_info_popup_impression", index + 1).Send())
        .On(SignalBus.Get<AlbumInfoPopupClosedSignal>(), index =>
            BeginInfo("feature_info_popup_closed", index + 1).AddParam("clicked_button", "album_info_popup_close_button").Send())
        .On(SignalBus.Get<HelpCenterPopupDisplayed>(), data => SendHelpCenter("help_center_popup_displayed", data))
        .On(SignalBus.Get<HelpCenterPopupClicked>(), data => SendHelpCenter("help_center_popup_clicked", data));

    /// <summary>
    /// Covers collecting, completing and sending. A tap to claim has no pack uuid to report, so it
    /// passes an empty text. The click on the completed album lists the grand prize's rewards,
    /// while its reward_value counts the rewards of the whole album.
    /// </summary>
    private void HearProgress() => _albumSubscriptions
        .On(SignalBus.Get<CardsCollectedAnalyticSignal>(), OnCardsCollected)
        .On(SignalBus.Get<NewCardCollectedSignal>(), OnNewCardCollected)
        .On(SignalBus.Get<TapToClaimClickedSignal>(), tap => Begin("tap_to_claim").AddParams(Pack(tap.rewardId, "", withAmount: true)).AddParams(tap.extraData).Send())
        .On(SignalBus.Get<SetCompletedPopupDisplayedSignal>(), OnSetCompleted)
        .On<AlbumCompletedPopupDisplayedSignal>(OnAlbumCompleted)
        .On<AlbumCompletedPopupClickedSignal>(() => Begin("album_completed_popup_clicked")
            .AddParams(Rewards(_album.GetAlbumGrandPrize())).AddParam("reward_value", RewardValue(_album.GetTotalAlbumRewards())).Send())
        .On(SignalBus.Get<CardsTutorialStepCompletedSignal>(), step =>
            BeginTyped("ftue_step_completed").AddParam("step", step.Step).AddParam("name", step.StepName).Send())
        .On(SignalBus.Get<CardSentSignal>(), OnCardSent)
        .On(SignalBus.Get<SendCardsBaseAnalyticsSignal>(), OnBaseEvent);

    /// <summary>
    /// Trading pop-ups are sent under the same three event names as special-event pop-ups, so
    /// reports must tell them apart by page name, source and the trading parameters.
    /// </summary>
    private void HearPopups() => _albumSubscriptions
        .On(SignalBus.Get<CardsSpecialEventPopupDisplayedSignal>(), popup => BeginPopup("special_event_popup_displayed", popup).Send())
        .On(SignalBus.Get<CardsSpecialEventPopupClickedSignal>(), OnPopupClicked)
        .On(SignalBus.Get<CardsSpecialEventPopupClosedSignal>(), popup => BeginPopup("special_event_popup_closed", popup).Send())
        .On(SignalBus.Get<TradingPopupDisplayedSignal>(), trade =>
            BeginPopup("special_event_popup_displayed", trade).AddParam("total_friends_number", trade.FriendsCount).AddParams(Trading(trade)).Send())
        .On(SignalBus.Get<TradingPopupClickedSignal>(), trade => BeginPopup("special_event_popup_clicked", trade).AddParam("clicked_button", trade.ClickedButton)
            .AddParams(Card(trade.CardId, withType: false)).AddParams(SetOf(trade.CardId)).AddParams(Trading(trade)).Send())
        .On(SignalBus.Get<TradingPopupClosedSignal>(), trade => BeginPopup("special_event_popup_closed", trade).AddParams(Trading(trade)).Send());

    /// <summary>
    /// Starts from CreateEvent because no album may be active; the reason "no_active_event" then
    /// stands in for the album's parameters.
    /// </summary>
    private void SendErrorPopup(string name, Dictionary<string, object?> extra) => CreateEvent(name)
        .AddParam("type", CardsLiveOpConst.CardsEventType).AddParams(extra)
        .AddParams(Base() ?? new() { ["reason"] = "no_active_event" })
        .Send();

    /// <summary>
    /// Takes the event's id and name from the signal's data and adds no base parameters, so the
    /// report describes the event that the pop-up was about.
    /// </summary>
    private void SendHelpCenter(string name, TooltipAnalyticData data) =>
        CreateEvent(name).AddParams(data.ExtraAnalytics).AddParam("type", "pack").AddParam("event_id", data.EventId).AddParam("event_name", data.EventName).Send();

    /// <summary>
    /// The reward parameters cover the grand prize only; the sets' rewards travel separately as
    /// JSON in sets_rewards.
    /// </summary>
    private void OnAlbumOpened(string source) => Begin("album_opened")
        .AddParams(AlbumProgression()).AddParams(Rewards(_album.GetAlbumGrandPrize()))
        .AddParam("source", source)
        .AddParam("total_sets_completed", activeEvent.TotalSetsCompleted)
        .AddParam("total_sets", activeEvent.TotalSetAmount)
        .AddParam("sets_rewards", _album.GetAlbumSetsReward())
        .AddParam("sets_status", _album.GetSetStatusJson())
        .AddParam("most_wanted", _album.GetSetWithMissingCardAnalytic())
        .Send();

    /// <summary>
    /// Here acc_unique_rarity_collected and season_bar_progress describe this set alone, although
    /// other events use the same names for the whole album.
    /// </summary>
    private void OnSetOpened(string source, SetViewData set) => Begin("set_opened")
        .AddParams(SetProgression(set))
        .AddParam("source", source)
        .AddParam("acc_unique_rarity_collected", CardsDataUtility.GetAccumulatedUniqueRarityCollected(set.CardsData.Values))
        .AddParam("season_bar_progress", $"{CardsDataUtility.GetSetProgressBar(set):F4}")
        .AddParam("reward_value", RewardValue(set.Rewards))
        .Send();

    /// <summary>
    /// In this event total_cards_collected is the number of copies of this one card, not of all
    /// cards in the album.
    /// </summary>
    private void OnCardOpened(CardViewData card, TradeCardParams trade) => Begin("card_opened")
        .AddParams(SetOf(card.Id)).AddParams(Card(card.Id))
        .AddParam("total_cards_collected", card.Amount)
        .AddParam("new_card_ind", Indicator(card.IsNew.Value))
        .AddParam("ask_button_enabled", trade.IsAsk)
        .AddParam("send_button_enabled", trade.IsSend)
        .AddParam("remained_cards_to_send", trade.RemainedCardsToSend)
        .Send();

    private void OnCardsCollected(CardsCollectedAnalyticPayload collected)
    {
        var grant = collected.Pack;
        // The pack id alone decides whether the grant is reported as a pack or as single cards.
        var isPack = !string.IsNullOrEmpty(grant.PackId);
        // Uses CreateEvent instead of Begin so that the grant's own parameters are added ahead of
        // the album's.
        var report = CreateEvent("cards_collected_client").AddParams(InventoryUpdate(grant.InventoryUpdatePayload)).AddParams(Base()).AddParams(AlbumProgression());
        // A pack reports its configured size as the amount. Loose cards have no such size, so
        // their number is used: three cards give an amount of 3, with the active album as the
        // source event.
        if (isPack)
            report.AddParams(Pack(grant.PackId, grant.PackUuid, withAmount: true)).AddParams(packAnalytics.GetPack(grant.PackId));
        else
            report.AddParam("amount", grant.Cards.Count).AddParam("source_event_id", activeEvent.EventId);
        // Added for both kinds of grant; the type tells them apart.
        report.AddParams(CardsDataUtility.GetCollectedCardsAnalyticsData(grant.Cards, _album))
            .AddParam("type", isPack ? "pack" : "single_card")
            .AddParam("total_new_cards_in_pack", collected.TotalNewCards)
            .AddParam("old_card_sequence", collected.OldCardSequence)
            .AddParam("silent_claim_ind", Indicator(grant.IsSilentClaim))
            .Send();
    }

    /// <summary>
    /// Reports one new card, with the pack's description but without its size, which would say
    /// nothing about a single card. Loose cards have no pack id, so Pack adds nothing for them. As
    /// in OnCardsCollected, the grant's parameters come before the album's.
    /// </summary>
    private void OnNewCardCollected(NewCardCollectedPayload card) => CreateEvent("new_card_collected")
        .AddParams(InventoryUpdate(card.InventoryUpdatePayload)).AddParams(packAnalytics.GetCard(card.PackId, card.CardId))
        .AddParams(Base()).AddParams(AlbumProgression())
        .AddParams(Pack(card.PackId, card.PackUuid, withAmount: false)).AddParams(Card(card.CardId)).AddParams(SetByCard(card.CardId))
        .AddParam("old_card_sequence", card.OldCardSequence)
        .AddParam("complete_set_ind", Indicator(card.CompletedIndicator))
        .AddParam("silent_claim_ind", Indicator(card.IsSilentClaim))
        .Send();

    private void OnSetCompleted(SetViewData set) =>
        Begin("set_completed_popup_displayed").AddParams(SetProgression(set)).AddParams(AlbumProgression()).AddParam("reward_value", RewardValue(set.Rewards)).Send();

    /// <summary>
    /// coins_amount values the grand prize alone, while reward_value covers the sets' rewards as
    /// well. With a prize worth 1000 coins and set rewards worth 5000, and no chests, they are 1000
    /// and 6000.
    /// </summary>
    private void OnAlbumCompleted() => Begin("album_completed_popup_displayed")
        .AddParams(AlbumProgression()).AddParams(Rewards(_album.GetAlbumGrandPrize()))
        .AddParam("total_sets_completed", activeEvent.TotalSetsCompleted)
        .AddParam("coins_amount", RewardValue(_album.GetAlbumGrandPrize()))
        .AddParam("reward_value", RewardValue(_album.GetTotalAlbumRewards()))
        .Send();

    private void OnPopupClicked(CardsSpecialEventPopupClickedPayload click)
    {
        // Only the page and source are passed on, because BeginPopup takes the base payload and
        // the click's other fields are added separately.
        var report = BeginPopup("special_event_popup_clicked", new(click.PageName, click.Source)).AddParam("clicked_button", click.ClickedButton);
        // A click without rewards sends no reward_value at all, not a value of 0.
        if (click.Rewards is { } rewards)
        {
            report.AddParam("reward_value", RewardValue(rewards)).AddParams(Rewards(rewards));
            // A pack the album doesn't know gives null and so adds nothing, but the event is still
            // sent.
            foreach (var pack in RewardsUtil.GetPackRewards(rewards.Rewards))
                report.AddParams(_album.GetPackEarnedParams(pack.Name, pack.Amount, addExtraParams: false));
        }

        report.Send();
    }

    private void OnCardSent(CardSentAnalyticsPayload sent) => Begin("card_sent")
        .AddParams(SetOf(sent.CardId)).AddParams(AlbumProgression()).AddParams(Card(sent.CardId))
        .AddParam("collector_hashed_id", sent.FriendId)
        .AddParam("sender_hashed_id", sent.MyHashedUserId)
        .Send();

    /// <summary>
    /// Sends events that other code has named and filled. Card and set details are added only for
    /// team events whose card_id is a text that this album knows.
    /// </summary>
    private void OnBaseEvent(BaseCardEventPayload payload)
    {
        var report = Begin(payload.Name).AddParams(payload.ExtraParams);
        // The comparison is ordinal, so case matters: "teams_cards_x" qualifies and
        // "Teams_cards_x" doesn't.
        var isOfTeam = payload.Name.StartsWith("teams_cards_", StringComparison.Ordinal) || payload.Name == "teams_chat_message_received";
        // The lookup comes first because Card would log an error for an unknown id; here such an
        // id just leaves the event without card details.
        if (isOfTeam && payload.ExtraParams?.GetValueOrDefault("card_id") is string cardId && _album.TryGetCardConfigById(cardId, out _))
            report.AddParams(Card(cardId)).AddParams(SetOf(cardId));
        report.Send();
    }
}
