using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Teams.CardAlbums;
using Oravine.Game.Teams.CardAlbums.Trading;
using Oravine.Game.Teams.Service;
using Oravine.Game.Teams.Service.Cards;

namespace Oravine.Game.Teams.Screens.Cards;

/// <summary>Has the player choose a missing card, and asks the team for it. The first set stands when the pop-up opens; the others follow.</summary>
public sealed class TeamsCardPickerPresentationService : IDisposable
{
    private const string PopupSource = "request_popup";

    private readonly TeamsCardRequestPopupView _view;
    private readonly ITeamsCardsService _requests;
    private readonly ICardsTeamTradingService _album;
    private readonly Action _close;
    private readonly Action<TeamsFloatingMessage> _showError;
    private readonly CancellationToken _token;
    private readonly string _albumId;
    private readonly IReadOnlyList<SetViewData> _requestableSets;
    private string? _selectedId;
    private bool _sending;
    private bool _disposed;

    public TeamsCardPickerPresentationService(
        TeamsCardRequestPopupView view, ITeamsCardsService requests, ICardsTeamTradingService album, Action close, Action<TeamsFloatingMessage> showError,
        CancellationToken token)
    {
        (_view, _requests, _album, _close, _showError, _token) = (view, requests, album, close, showError, token);
        (_albumId, _requestableSets) = (album.AlbumId, album.GetRequestableSets());
        view.Bind(Confirm, CloseByPlayer, CloseByPlayer);
        view.OnClosed += Dispose;
        requests.Changed += OnChanged;
        if (_requestableSets.Count > 0)
            PopulateSet(_requestableSets[0]);
        UpdateSelection();
    }

    private bool IsOver => _disposed || _token.IsCancellationRequested;

    private CardViewData? SelectedCard => _selectedId == null ? null : _album.GetCard(_albumId, _selectedId);

    /// <summary>The pop-up stands open.</summary>
    public void OnShown()
    {
        CardTradingAnalytics.Popup("request_card", "teams_chat", null, _requests.DailyDonationsRemaining, amount: _album.GetRequestableCards().Count);
        PopulateOtherSets().Forget(TeamsService.LogTag);
    }

    public void Dispose()
    {
        if (_disposed)
            return;
        _disposed = true;
        _requests.Changed -= OnChanged;
        _view.OnClosed -= Dispose;
        _view.Unbind();
    }

    private async Task PopulateOtherSets()
    {
        foreach (var set in _requestableSets.Skip(1))
        {
            await Wait.NextFrame(_token);
            if (_disposed)
                return;
            PopulateSet(set);
            UpdateSelection();
        }
    }

    private void PopulateSet(SetViewData set)
    {
        var view = new TeamsCardSetView(set, set.CardsInOrder().Where(CardsTeamTradingRules.CanRequest), Select);
        _view.AddSet(view);
        foreach (var cell in view.Cells)
            WatchLoading(cell.Loading).Forget(TeamsService.LogTag);
    }

    private async Task WatchLoading(Task loading)
    {
        try
        {
            await loading;
        }
        catch (Exception) when (!IsOver)
        {
            ShowFailure();
            throw;
        }
    }

    private void Select(CardViewData card)
    {
        if (IsOver || _sending || !CardsTeamTradingRules.CanRequest(_album.GetCard(_albumId, card.Id)))
            return;
        _selectedId = card.Id;
        CardTradingAnalytics.Action("select_card", PopupSource, card, _requests.DailyDonationsRemaining);
        UpdateSelection();
    }

    private void UpdateSelection()
    {
        _view.ShowSelection(_selectedId);
        _view.ConfirmButton.Interactable = !_sending && _requests.CanRequest && _albumId == _album.AlbumId && CardsTeamTradingRules.CanRequest(SelectedCard);
    }

    private void Confirm()
    {
        if (!_disposed && !_sending && _requests.CanRequest && CardsTeamTradingRules.CanRequest(SelectedCard))
            Send(_selectedId!).Forget(TeamsService.LogTag);
    }

    private async Task Send(string cardId)
    {
        _sending = true;
        UpdateSelection();
        try
        {
            var result = await _requests.RequestAsync(cardId, _token, "teams_chat");
            if (IsOver)
                return;
            if (result.Success)
                _close();
            else
                ShowFailure();
        }
        catch (Exception e) when (e is not OperationCanceledException && !IsOver)
        {
            Log.Exception(e, TeamsService.LogTag);
            ShowFailure();
        }
        finally
        {
            _sending = false;
            if (!_disposed)
                UpdateSelection();
        }
    }

    // The album may end, and team cards may be switched off.
    private void OnChanged()
    {
        if (_album.AlbumId != _albumId || !_requests.IsEnabled)
            _close();
        else
            UpdateSelection();
    }

    private void CloseByPlayer()
    {
        CardTradingAnalytics.Action("close", PopupSource, SelectedCard, _requests.DailyDonationsRemaining);
        _close();
    }

    private void ShowFailure() => _showError(new(TeamsFloatingTextId.GenericFailure));
}
