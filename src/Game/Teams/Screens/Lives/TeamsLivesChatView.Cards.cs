using Oravine.Game.Base.Common;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Teams.CardAlbums.Trading;
using Oravine.Game.Teams.Screens.Cards;
using Oravine.Game.Teams.Screens.Chat;
using Oravine.Game.Teams.Screens.Popups;
using Oravine.Game.Teams.Screens.Texts;
using Oravine.Game.Teams.Service;
using Oravine.Game.Teams.Service.Cards;

namespace Oravine.Game.Teams.Screens.Lives;

// The button that asks for a card.
public sealed partial class TeamsLivesChatView
{
    private const string PickerSlot = "cardsRequest";

    private readonly TeamsFooterButton _requestCard;
    private ITeamsCardsService? _cards;
    private ICardsTeamTradingService _album = null!;
    private TeamsScreenPopupController _cardPopups = null!;
    private TeamsConfiguration _cardConfiguration = null!;
    private Func<int> _playerLevel = null!;
    private Action<TeamsFloatingMessage> _showCardError = null!;
    private CancellationTokenSource? _cardsLifetime;
    private TeamsCardPickerPresentationService? _cardPicker;
    private bool _cardsVisible;
    private bool _openingCardPicker;
    private bool _collectionQueued;

    public void InitializeCards(
        ITeamsCardsService cards, ICardsTeamTradingService album, TeamsScreenPopupController popups, TeamsConfiguration configuration, Func<int> playerLevel,
        Action<TeamsFloatingMessage> showError)
    {
        if (_cards != null)
            return;
        (_cards, _album, _cardPopups, _cardConfiguration, _playerLevel, _showCardError) = (cards, album, popups, configuration, playerLevel, showError);
        StartCards();
    }

    /// <summary>Whether the screen shows the chat of the player's own team.</summary>
    public void SetCardsVisible(bool visible)
    {
        _cardsVisible = visible;
        if (visible)
            StartCards();
        else
            StopCards();
    }

    private void StartCards()
    {
        if (!_cardsVisible || !IsLive || _cards == null || _cardsLifetime != null)
            return;
        _cardsLifetime = new();
        Subscriptions.Until(_cardsLifetime.Token).On(add => _cards.Changed += add, remove => _cards.Changed -= remove, RenderCards);
        TickCards(_cardsLifetime.Token).Forget(TeamsService.LogTag);
    }

    private void StopCards()
    {
        if (_cardsLifetime == null)
            return;
        _cardsLifetime = _cardsLifetime.CancelAndDispose();
        _cardPicker?.Dispose();
        (_cardPicker, _collectionQueued) = (null, false);
        _cardPopups.Close(PickerSlot);
    }

    private async Task TickCards(CancellationToken token)
    {
        while (true)
        {
            RenderCards();
            await Wait.Seconds(1, token);
        }
    }

    private void RenderCards()
    {
        var cards = _cards!;
        var cooldown = cards.CooldownSeconds;
        var isAvailable = cards.CanRequest && _playerLevel() >= _cardConfiguration.CardsRequestMinLevel && _album.GetRequestableCards().Count > 0;
        _requestCard.Active = cards.IsEnabled;
        _requestCard.Show(TeamsText.Get("Request Card"), cards.IsAvailable && cooldown == 0 && isAvailable, isLoading: false, cards.IsAvailable ? cooldown : 0);
        Refreshed?.Invoke();

        // Cards that have come are collected without a tap, once for each batch.
        if (!cards.IsEnabled)
            return;
        var isWaiting = cards.UnclaimedCount > 0;
        if (isWaiting && !_collectionQueued)
            cards.CollectReceived();
        _collectionQueued = isWaiting;
    }

    private void OnRequestCardClicked()
    {
        if (_cardsLifetime != null && _cards!.IsEnabled)
            OpenCardPicker(_cards, _cardsLifetime.Token).Forget(TeamsService.LogTag);
    }

    private async Task OpenCardPicker(ITeamsCardsService cards, CancellationToken token)
    {
        var hasCards = _album.GetRequestableCards().Count > 0;
        var obstacle = !cards.IsAvailable ? "offline" : cards.CooldownSeconds >= 1 ? "cooldown" : !hasCards ? "all_tradable_collected" : "none";
        CardTradingAnalytics.Action("request", Source, null, cards.DailyDonationsRemaining, obstacle);

        if (_playerLevel() < _cardConfiguration.CardsRequestMinLevel)
        {
            _showCardError(new(TeamsFloatingTextId.CardsRequiredLevel, _cardConfiguration.CardsRequestMinLevel));
            return;
        }

        if (cards.CooldownSeconds >= 1)
        {
            _showCardError(new(TeamsFloatingTextId.CardsCooldown));
            return;
        }

        if (_openingCardPicker || !cards.CanRequest || !hasCards)
            return;

        _openingCardPicker = true;
        try
        {
            await _cardPopups.LoadPopup<TeamsCardRequestPopupView>(PickerSlot, TeamsCardRequestPopupView.Asset, popup => FillCardPicker(popup, token));
            if (!token.IsCancellationRequested)
                _cardPicker?.OnShown();
        }
        finally
        {
            _openingCardPicker = false;
        }
    }

    private void FillCardPicker(TeamsCardRequestPopupView popup, CancellationToken token)
    {
        if (token.IsCancellationRequested)
        {
            _cardPopups.Close(PickerSlot);
            return;
        }

        _cardPicker?.Dispose();
        _cardPicker = new(popup, _cards!, _album, () => _cardPopups.Close(PickerSlot), _showCardError, token);
    }
}
