using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Interface.Widgets;
using Oravine.Game.Teams.CardAlbums.Trading;

namespace Oravine.Game.Teams.CardAlbums.Views;

/// <summary>One card, large, with what can be done with it: send a spare copy, ask for a missing one, or nothing.</summary>
public sealed class CardPopupView : PopupViewBase, IPopupDataInitializable<CardPopupViewData>, IUpdate
{
    private const string JoinGroupButtonAnalyticsValue = "join_group";

    private readonly LocalizedText _dailyLimit = new(name: "Daily limit") { Size = new(800, 70), Style = Lettering.Edged(48) };
    private readonly Label _note = new(name: "Note") { Size = new(880, 140), Style = Lettering.Plain(54) };
    private readonly Pill _timeLeft = Pill.Timer();
    private readonly BindableProperty<TimeSpan> _requestCooldown = new();
    private readonly TradeCardParams _tradeCardParams = new();
    private readonly BigButton _sendAskButton;
    private readonly TimerView _timer;
    private readonly Column _column;
    private readonly Slot _cardItemContainer;
    private CardViewPool _cardViewPool = null!;
    private ICardsTradingConfigDataProvider _tradingConfig = null!;
    private IOfflineService _offlineService = null!;
    private IBackendConfiguration _backend = null!;
    private ICardsTeamRequestsService? _teamRequests;
    private CardViewData _data = null!;
    private CardsTradingViewData _trading = null!;
    private Offer _offer;

    private CardPopupView()
    {
        _sendAskButton = new(Text.Of("CARDS_SEND"), OnActionButtonPressed) { Name = "Card action" };
        (_timeLeft.Name, _timeLeft.Size) = ("Time left", new(300, 66));
        _timeLeft.Add(_timer = new(_timeLeft.Label));
        _column = new(60) { Content = [AlbumParts.CardPlace(2.3f, out _cardItemContainer), _note, _timeLeft, _sendAskButton, _dailyLimit] };
    }

    private enum Offer { Nothing, Send, Ask, Golden, SingleCard, SendCooldown, AskCooldown }

    // After a start without a connection. A tap on "Send" then tells of it.
    private bool IsQuotaUnknown => _trading.DailyLimit == 0 && _offlineService.IsOffline;

    private string? TeamAlbumId => _teamRequests?.AlbumId;

    [Inject]
    public void Inject(
        CardViewPool cardViewPool, ICardsTradingConfigDataProvider tradingConfig, IOfflineService offlineService, IBackendConfiguration backend, CardsTeamServices teams) =>
        (_cardViewPool, _tradingConfig, _offlineService, _backend, _teamRequests) = (cardViewPool, tradingConfig, offlineService, backend, teams.Requests);

    public void Initialize(CardPopupViewData data)
    {
        (_data, _trading) = (data.ViewData, data.TradingViewData);
        _timer.OnTimerFinished += OnTimerFinished;
        Subscriptions.Of(this).On(add => _trading.TeamQuotaChanged += add, remove => _trading.TeamQuotaChanged -= remove, OnTeamQuotaChanged);
        PlayRelevantScenario();
        if (_cardViewPool.Get(_cardItemContainer) is { } card)
        {
            card.Initialize(_data, data.Color, showDuplicatesBadge: true, showMissingCardFrame: true, isClickable: true).Forget();
            card.Show();
            card.ChangeButtonFunctionality(OnClick);
            OnClosed += () => _cardViewPool.Return(card);
        }

        SignalBus.Get<CardPopupFocusedSignal>().Invoke(_data, _tradeCardParams);
    }

    public void Update()
    {
        if (_offer == Offer.AskCooldown && TimeSpan.FromSeconds(_teamRequests!.CooldownSeconds) is var left && left != _requestCooldown.Value)
            _requestCooldown.Value = left;
    }

    public override Task CloseAsync()
    {
        _sendAskButton.Clicked -= OnActionButtonPressed;
        _timer.UnBindTimer();
        return base.CloseAsync();
    }

    protected override Task PopIn() => Task.WhenAll(base.PopIn(), _column.PopIn(0.25f).Finished());

    protected override Task PopOut() => ((Element)Owner).FadeTo(0, 0.15f).Unscaled().Finished();

    private static void OnClick() => SignalBus.Get<CardPopupCloseSignal>().Invoke();

    private Offer Decide() => _data switch
    {
        { Amount: 0 } when _teamRequests != null => _teamRequests.CanAsk(TeamAlbumId, _data) ? Offer.Ask : Offer.Nothing,
        { Type: CardType.Rare } when _trading.Enabled => Offer.Golden,
        _ when !_trading.Enabled || !_data.Tradable => Offer.Nothing,
        { Amount: > 1 } => _trading.RemainingCardsToSend > 0 || IsQuotaUnknown ? Offer.Send : Offer.SendCooldown,
        { Amount: 1 } => Offer.SingleCard,
        { Amount: 0 } => Offer.Ask,
        _ => Offer.Nothing,
    };

    private void PlayRelevantScenario() => Show(Decide());

    private void Show(Offer offer)
    {
        _offer = offer;
        _tradeCardParams.RemainedCardsToSend = _trading.RemainingCardsToSend;
        _tradeCardParams.IsSend = offer == Offer.Send ? 1 : offer == Offer.SendCooldown && _teamRequests == null ? -1 : 0;
        _tradeCardParams.IsAsk = offer == Offer.Ask && _teamRequests is not { CooldownSeconds: >= 1 } ? 1 : 0;

        var note = offer switch
        {
            Offer.Golden => "CARDS_GOLDEN",
            Offer.SingleCard => "CARDS_SINGLE",
            Offer.SendCooldown => "CARDS_SEND_LATER",
            Offer.AskCooldown => "CARDS_ASK_LATER",
            _ => null,
        };
        (_note.Active, _note.Text) = (note != null, note == null ? default : Text.Of(note));
        (_sendAskButton.Active, _sendAskButton.Text) = (offer is Offer.Send or Offer.Ask, Text.Of(offer == Offer.Ask ? "CARDS_ASK" : "CARDS_SEND"));
        _dailyLimit.Active = offer is Offer.Send or Offer.SendCooldown && !IsQuotaUnknown;
        _dailyLimit.SetLocalization("cards_dailylimit_text", "Daily Limit: {0}/{1}", _trading.RemainingCardsToSend, _trading.DailyLimit);
        _timeLeft.Active = offer is Offer.SendCooldown or Offer.AskCooldown;
        _timer.BindTimer(offer switch { Offer.SendCooldown => _trading.TimeToNextReset, Offer.AskCooldown => _requestCooldown, _ => null });
    }

    // The timer says so at each tick at zero, also before the quota is back.
    private void OnTimerFinished()
    {
        if (Decide() != _offer)
            PlayRelevantScenario();
    }

    private void OnTeamQuotaChanged()
    {
        if (_offer is Offer.Send or Offer.SendCooldown)
            PlayRelevantScenario();
    }

    private void OnActionButtonPressed()
    {
        var isOffline = _offlineService.IsOffline;
        if (_offer == Offer.Send && _teamRequests != null)
        {
            var remaining = _trading.RemainingCardsToSend;
            CardTradingAnalytics.Action("send", "album_card", _data, remaining, isOffline ? "offline" : remaining <= 0 ? "cap_reached" : "none");
        }

        if (isOffline)
            SignalBus.Get<ShowOfflineFloatingMessageSignal>().Invoke(FloatingMessageType.General);
        else if (_offer == Offer.Send)
            SignalBus.Get<SendCardPressedSignal>().Invoke(_data);
        else if (_teamRequests != null)
            _teamRequests.AskAsync(TeamAlbumId, _data.Id, CloseAsync, DestroyToken, ShowAskCooldown).Forget();
        else
            AskInGroup();
    }

    private void AskInGroup()
    {
        _backend.OpenPage(_tradingConfig.GroupLink);
        SignalBus.Get<TradingPopupClickedSignal>().Invoke(
            new("card_view", "join_group_clicked", _trading.RemainingCardsToSend, _data.Id, FriendsCount: 0, FriendId: "", MyHashedId: "", JoinGroupButtonAnalyticsValue));
    }

    private void ShowAskCooldown()
    {
        _requestCooldown.Value = TimeSpan.FromSeconds(_teamRequests!.CooldownSeconds);
        Show(Offer.AskCooldown);
    }

    [Template("Albums/Card")]
    private static SceneObject Build()
    {
        var view = new CardPopupView();
        var close = new CloseButton(OnClick) { Name = "Close card", Offset = new(450, 860) };
        return new Slot("Card pop-up")
        {
            Inset = default, Content = [new Dim(OnClick) { Color = Palette.Dim.WithAlpha(0.92f) }, new Rays { Size = new(2000), Offset = new(0, 160) }, view._column, close, view],
        };
    }
}
