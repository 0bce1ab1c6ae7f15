using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Teams.CardAlbums.Trading;
using Oravine.Game.Teams.Screens.Popups;
using Oravine.Game.Teams.Service;
using Oravine.Game.Teams.Service.Cards;

namespace Oravine.Game.Teams.Screens.Cards;

/// <summary>Gives a spare card to a team mate who asked for it, once the player has confirmed it.</summary>
/// <param name="pageToken">Ends with the page; none while no page is open.</param>
public sealed class TeamsCardDonationController(
    TeamsScreenPopupController popups, ITeamsCardsService cards, ICardsTeamTradingService album, Func<CancellationToken?> pageToken,
    Action<TeamsFloatingMessage> showError) : IDisposable
{
    private const string PopupSlot = "cardsDonation";
    private const string PopupSource = "send_popup";

    private TeamsCardDonationPopupView? _view;
    private TeamCardRequest _request = null!;
    private bool _opening;
    private bool _sending;

    /// <param name="recipient">The one who asked, if the team knows them.</param>
    public void Open(TeamCardRequest request, UserInfo? recipient)
    {
        if (_opening || request.Own || pageToken() is not { } token)
            return;

        var remaining = cards.DailyDonationsRemaining;
        Track("send", "teams_chat", request, !cards.IsAvailable ? "offline" : remaining == 0 ? "cap_reached" : "none");
        if (!cards.IsAvailable)
            return;
        if (remaining == 0)
            showError(new(TeamsFloatingTextId.CardsDailyLimit));
        else if (!album.CanDonate(request.AlbumId, request.CardId))
            showError(new(TeamsFloatingTextId.CardsMissing));
        else
            Open(request, recipient, token).Forget(TeamsService.LogTag);
    }

    public void Dispose()
    {
        popups.Close(PopupSlot);
        Reset();
    }

    private void Track(string action, string source, TeamCardRequest request, string reason = "none") => CardTradingAnalytics.Action(
        action, source, album.GetCard(request.AlbumId, request.CardId), cards.DailyDonationsRemaining, reason, request.Id);

    private async Task Open(TeamCardRequest request, UserInfo? recipient, CancellationToken token)
    {
        _opening = true;
        try
        {
            await popups.LoadPopup<TeamsCardDonationPopupView>(PopupSlot, TeamsCardDonationPopupView.Asset, view => Fill(view, request, recipient, token));
        }
        finally
        {
            _opening = false;
        }

        if (_view != null && !token.IsCancellationRequested)
            CardTradingAnalytics.Popup("send_card_confirm", "teams_chat", album.GetCard(request.AlbumId, request.CardId), cards.DailyDonationsRemaining, request.Id);
    }

    private void Fill(TeamsCardDonationPopupView view, TeamCardRequest request, UserInfo? recipient, CancellationToken token)
    {
        Reset();
        if (token.IsCancellationRequested || album.GetCard(request.AlbumId, request.CardId) is not { } card || album.GetSet(request.AlbumId, request.CardId) is not { } set)
        {
            popups.Close(PopupSlot);
            return;
        }

        (_view, _request) = (view, request);
        var name = TeamsResponseParser.DisplayName(string.IsNullOrEmpty(recipient?.NickName) ? request.SenderName : recipient.NickName);
        view.Show(card, set.SetColor, name, recipient).Forget(TeamsService.LogTag);
        view.Bind(() => Confirm(token), CloseByPlayer, CloseByPlayer);
        view.OnClosed += () =>
        {
            // A newer pop-up may stand in its place.
            if (_view == view)
                Reset();
        };
        cards.Changed += Refresh;
        Refresh();
    }

    private void Refresh() => _view?.ConfirmButton.Interactable = !_sending && cards.IsAvailable && cards.DailyDonationsRemaining > 0
        && !cards.IsPending(_request.Id) && album.CanDonate(_request.AlbumId, _request.CardId);

    private void Confirm(CancellationToken token)
    {
        if (_view is not { ConfirmButton.Interactable: true } || _sending)
            return;
        Track("confirm_send", PopupSource, _request);
        Send(_view, token).Forget(TeamsService.LogTag);
    }

    private async Task Send(TeamsCardDonationPopupView view, CancellationToken token)
    {
        _sending = true;
        Refresh();
        var isSent = false;
        try
        {
            isSent = (await cards.DonateAsync(_request.Id, token)).Success;
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            Log.Exception(e, TeamsService.LogTag);
        }

        // A pop-up that has closed meanwhile has nothing more to say.
        if (_view != view)
            return;
        _sending = false;
        Refresh();
        if (isSent)
            popups.Close(PopupSlot);
        else if (!token.IsCancellationRequested)
            showError(new(TeamsFloatingTextId.GenericFailure));
    }

    private void CloseByPlayer()
    {
        if (_view != null)
            Track("close", PopupSource, _request);
        popups.Close(PopupSlot);
    }

    private void Reset()
    {
        cards.Changed -= Refresh;
        _view?.Unbind();
        (_view, _sending) = (null, false);
    }
}
