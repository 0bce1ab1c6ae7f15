/*
 * Runs card trading for one event: it listens for signals, keeps the count of sends up to date and
 * queues received cards for the lobby. Initialize has to come first, since it fills the fields
 * that the other methods read; OnEventStart then subscribes, and Deinitialize undoes that. Quota
 * and availability come from the team's service where there is one, and otherwise from the
 * configuration and the friends' gift service. Each check for received cards makes sure that the
 * senders are known before the lobby action is queued.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Kits.Triggers;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Home.Social.Friends;
using Oravine.Game.Home.Social.Gifts;
using Oravine.Game.Interface.Screens.Popups;

namespace Oravine.Game.Teams.CardAlbums.Trading;

/// <summary>Leads from a card's send button to the gift, and brings the cards that friends have sent into one album.</summary>
public sealed partial class CardsTradingController(
    ILogger logger, ICardsTradingConfigDataProvider tradingConfig, IGiftsService giftsService, IConfigDefaultsService configDefaultsService,
    IPopupService popupService, IFriendsService friendsService, IActionSequencerService actionSequencerService, ICardsTutorialService cardsTutorialService,
    IOfflineService offlineService, CardsTeamServices teams)
{
    private const string Source = CardsLiveOpConst.TradingGiftSource;

    private readonly Subscriptions _subscriptions = new();
    private CardsAssetsController _assetsController = null!;
    private AlbumProgressionController _progression = null!;
    private ICardsDataProvider _dataProvider = null!;
    private string _eventId = "";
    private CancellationToken _token;
    /// <summary>
    /// Allows one check at a time. A signal that comes during a check is dropped, not queued.
    /// </summary>
    private bool _checkingReceivedGifts;

    public CardsTradingViewData CardsTradingViewData { get; private set; } = new(0, 0, enabled: false);

    /// <summary>
    /// The configuration counts only when there is no team service. One that exists but is disabled
    /// gives false and doesn't fall back.
    /// </summary>
    private bool IsFeatureActive => teams.Recipients?.IsEnabled ?? configDefaultsService.HasCardTrading();

    private int RemainingSends => teams.EnabledRecipients?.RemainingSends ?? CardsTradingViewData.RemainingCardsToSend;

    private long GiftTtl => configDefaultsService.CardGiftTtl(_dataProvider.EventEndDate);

    public void Initialize(
        CardsAssetsController assetsController, AlbumProgressionController albumProgressionController, ICardsDataProvider cardsDataProvider, string eventId,
        CancellationToken cancellationToken)
    {
        (_assetsController, _progression, _dataProvider) = (assetsController, albumProgressionController, cardsDataProvider);
        (_eventId, _token, CardsTradingViewData) = (eventId, cancellationToken, new(0, 0, IsFeatureActive));
        // Must follow the assignments above, because it writes the quota into the view data just
        // created.
        ResetTradeViewData();
    }

    public void OnEventStart()
    {
        // Asked when the event starts. An inactive feature leaves the controller without
        // subscriptions, so it ignores send buttons and received gifts.
        if (!IsFeatureActive)
            return;

        _subscriptions
            .On(SignalBus.Get<SendCardPressedSignal>(), ShowFriendList)
            .On<CardPopupCloseSignal>(_friendsListPopup.Close)
            .On<ReturnToLobbySignal>(CheckReceivedGifts)
            .On(SignalBus.Get<GiftsReceivedSignal>(), OnGiftsReceived);
        // Gifts may have arrived before the subscriptions existed, and no signal would announce
        // them again.
        CheckReceivedGifts();
    }

    public void Deinitialize()
    {
        _subscriptions.Clear();
        // An unanswered confirmation counts as a no when it closes, and a no brings the list back.
        // The list is therefore closed after it.
        _confirmationPopup.Close();
        _friendsListPopup.Close();
    }

    /// <summary>
    /// With a team, each call reads the quota anew; with friends, only when the gift service
    /// reports that a reset is due. The configured time needs two digits for hours and minutes:
    /// "06:30" works, but "6:30" doesn't parse and leaves the time to the next reset unchanged.
    /// </summary>
    public void UpdateTimeToReset()
    {
        if (teams.EnabledRecipients is { } team)
        {
            ResetTradeViewData();
            CardsTradingViewData.TimeToNextReset.Value = team.TimeUntilSendReset;
        }
        else if (TimeSpan.TryParseExact(tradingConfig.ResetAtUtc, @"hh\:mm", null, out var timeOfDay))
        {
            if (giftsService.ShouldReset(Source, timeOfDay, TimeSpan.FromDays(1), out var timeLeft))
                ResetTradeViewData();
            CardsTradingViewData.TimeToNextReset.Value = timeLeft;
        }
    }

    /// <summary>
    /// Asks for any team service, enabled or not, so the friends' numbers never appear where a team
    /// service exists.
    /// </summary>
    private void ResetTradeViewData()
    {
        if (teams.Recipients is { } team)
            CardsTradingViewData.SetTeamQuota(team.RemainingSends, team.DailySendLimit);
        else
            (CardsTradingViewData.DailyLimit, CardsTradingViewData.DailyTradingAmount) = (tradingConfig.Limit, giftsService.GetSentAmount(Source));
    }

    private void OnGiftsReceived(ReceivedGiftsPayload payload)
    {
        // The comparison with true also covers a payload without a list, which counts as no gifts.
        if (payload.Gifts?.Exists(gift => gift.Source == Source) == true)
            CheckReceivedGifts();
    }

    private void CheckReceivedGifts() => CheckReceivedGiftsAsync().Forget();

    private async Task CheckReceivedGiftsAsync()
    {
        if (_checkingReceivedGifts || !giftsService.TryGetReceivedGiftsBySource(Source, out var gifts))
            return;

        _checkingReceivedGifts = true;
        try
        {
            // The event may have ended while the senders were being fetched, so the token is
            // checked again before anything is queued.
            if (await LearnSenders(gifts) && !_token.IsCancellationRequested)
                ProcessReceivedGifts();
        }
        finally
        {
            _checkingReceivedGifts = false;
        }
    }

    /// <summary>A gift of an unknown sender is invalid, so the teammates must be known first. False when they can't be had now.</summary>
    private async Task<bool> LearnSenders(List<ReceivedGiftData> gifts)
    {
        // One unknown sender is enough to fetch the teammates. Without an enabled team there is
        // nobody to ask, and the gifts go on as they are.
        if (teams.EnabledRecipients is not { } team || gifts.TrueForAll(gift => friendsService.TryGetFriend(gift.FromUser, out _)))
            return true;

        try
        {
            // The returned list isn't used; the call is made so that the senders become known.
            await team.GetRecipientsAsync(_token);
            return true;
        }
        catch (Exception e)
        {
            // Nothing is lost by waiting: the gifts stay in the gift service, and the next return
            // to the lobby or gift signal tries again.
            logger.Info($"Received cards wait, for their senders are unknown: {e.Message}", CardsLiveOpConst.CardsLogsTag);
            return false;
        }
    }

    private void ProcessReceivedGifts()
    {
        var awaitsTutorial = !cardsTutorialService.IsFeatureUnlockPopupShown($"{_dataProvider.EventType}_{_dataProvider.EventSubType}") && configDefaultsService.HasAlbumTutorial();
        // An event of priority 7 gives 8. While its tutorial is still to come, FtuePriority is
        // added on top of that.
        var priority = _dataProvider.Priority + 1 + (awaitsTutorial ? CardsLiveOpConst.FtuePriority : 0);
        var receiver = new CardsGiftReceiver(_assetsController, friendsService, logger, _dataProvider, configDefaultsService, _eventId, massCompReceiver: false, teams.Recipients);
        actionSequencerService.AddAction(SequenceKind.Lobby, new ReceivedGiftAction<IReadOnlyList<ReceivedPopUpPayload>>(Source, _token, GiftTtl, receiver, receiver, priority));
    }

    /// <summary>Keeps one controller for each event.</summary>
    public sealed class Factory(Container container)
    {
        /// <summary>
        /// The same event id gives the same controller, so its subscriptions, selection and open
        /// pop-ups aren't split between two.
        /// </summary>
        private readonly CachedFactory<string, CardsTradingController> _cache = new(container);

        public CardsTradingController Create(string eventId) => _cache.Create(eventId);
    }
}
