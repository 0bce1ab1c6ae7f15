using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Teams.CardAlbums;
using Oravine.Game.Teams.CardAlbums.Trading;
using Oravine.Game.Teams.Screens.Page;
using Oravine.Game.Teams.Service;
using Oravine.Game.Teams.Service.Cards;

namespace Oravine.Game.Teams.Screens.Cards;

/// <summary>Lets the album ask the player's team for a missing card. A player without a team is led to one.</summary>
public sealed class TeamsAlbumCardRequestsService(
    TeamsConfiguration configuration, ITeamsService teams, ITeamsCardsService requests, ICardsTeamTradingService album, IUserInfo user) : ICardsTeamRequestsService
{
    private const string Source = "album_ask";

    private bool _pending;

    public string AlbumId => album.AlbumId;

    public int CooldownSeconds => (int)Math.Min(requests.CooldownSeconds, int.MaxValue);

    public bool CanAsk(string? albumId, CardViewData? card) =>
        configuration.IsCardsEnabled && !string.IsNullOrEmpty(albumId) && albumId == AlbumId && CardsTeamTradingRules.CanRequest(card);

    public async Task AskAsync(string? albumId, string cardId, Func<Task> closePopup, CancellationToken token, Action onCooldown)
    {
        token.ThrowIfCancellationRequested();
        if (_pending || !CanAsk(albumId, album.GetCard(albumId, cardId)))
            return;

        CardTradingAnalytics.Action("ask", "album_card", album.GetCard(albumId, cardId), requests.DailyDonationsRemaining, ReasonNotToAsk());
        _pending = true;
        try
        {
            await AskTeam(albumId, cardId, closePopup, token, onCooldown);
        }
        catch (Exception) when (token.IsCancellationRequested)
        {
        }
        catch (OperationCanceledException)
        {
        }
        catch (Exception e)
        {
            Log.Exception(e, "Teams");
            ShowFailure();
        }
        finally
        {
            _pending = false;
        }
    }

    private static void ShowFailure() => UIContainer.Instance?.WarningNotificationManager.WarnTeamsMessage(new(TeamsFloatingTextId.GenericFailure));

    private string ReasonNotToAsk() => !teams.IsConnected ? "offline"
        : teams is { HasLoadedMembership: true, IsInTeam: false } ? "not_in_team"
        : requests.CooldownSeconds >= 1 ? "cooldown"
        : "none";

    private async Task AskTeam(string? albumId, string cardId, Func<Task> closePopup, CancellationToken token, Action onCooldown)
    {
        var userId = user.UserId;
        if (!teams.HasLoadedMembership)
        {
            var membership = await teams.GetMyTeamAsync(token);
            if (!IsWantedStill())
                return;
            if (!membership.Success)
            {
                ShowFailure();
                return;
            }
        }

        if (!teams.IsInTeam)
        {
            await closePopup();
            if (user.UserId != userId)
                return;

            // The card's set would lie over the list of teams.
            SignalBus.Get<SetPopupCloseButtonClickedSignal>().Invoke();
            TeamsScreen.OpenDiscovery(Source);
            return;
        }

        var refreshed = await requests.RefreshAsync(token);
        if (!IsWantedStill() || !CanAsk(albumId, album.GetCard(albumId, cardId)))
            return;
        if (refreshed.Success && !requests.CanRequest && requests.CooldownSeconds >= 1)
        {
            onCooldown();
            return;
        }

        var isSent = refreshed.Success && requests.CanRequest && (await requests.RequestAsync(cardId, token, Source)).Success;
        if (!IsWantedStill() || albumId != AlbumId)
            return;
        if (isSent)
            await closePopup();
        else
            ShowFailure();

        bool IsWantedStill()
        {
            token.ThrowIfCancellationRequested();
            return user.UserId == userId;
        }
    }
}
