using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Teams.CardAlbums.Trading;
using Oravine.Game.Teams.Screens.Cards;
using Oravine.Game.Teams.Screens.Texts;
using Oravine.Game.Teams.Service;
using Oravine.Game.Teams.Service.Cards;
using Oravine.Game.Teams.Service.Lives;

namespace Oravine.Game.Teams.Screens.Chat;

// The team's requests for cards, and the thanks for a card that was given.
public sealed partial class TeamsChatPresentationService
{
    private readonly TeamsCardDonationFeedback _donationFeedback = new();
    private ITeamsCardsService? _cards;
    private ICardsTeamTradingService _album = null!;
    private Action<TeamCardRequest, UserInfo?> _donate = null!;

    /// <summary>From now on the chat shows requests for cards, too.</summary>
    /// <param name="donate">Asks whether to give the card.</param>
    public void InitializeCards(ITeamsCardsService cards, ICardsTeamTradingService album, Action<TeamCardRequest, UserInfo?> donate)
    {
        if (_cards != null)
            return;
        (_cards, _album, _donate) = (cards, album, donate);
        _subscriptions.On(add => cards.Changed += add, remove => cards.Changed -= remove, Render);
    }

    private bool HasCard(TeamCardRequest request) => _album.GetSet(request.AlbumId, request.CardId) != null;

    private float HeightOf(TeamCardRequest request) =>
        TeamsCardRequestRowView.Height * (ElapsedThanks(request) is { } elapsed ? TeamsCardRequestRowView.DonationSuccessScale(elapsed) : 1);

    /// <summary>For how long the thanks for a card have been shown; none when the player has not given it.</summary>
    private float? ElapsedThanks(TeamCardRequest request) =>
        !request.Own && _donationFeedback.Find(request.Id) is { } animation ? (float)Stage.Clock.UnscaledTime - animation.StartedAt : null;

    private void ShowCardRequest(TeamsCardRequestRowView row, TeamCardRequest request)
    {
        var cards = _cards!;
        var user = MemberOf(request.SenderId);
        var isLoading = cards.IsPending(request.Id);
        var isOpen = !request.Own && !request.IsDonated;
        var remaining = cards.DailyDonationsRemaining;
        var isAvailable = isOpen && !isLoading && cards.IsAvailable && remaining > 0 && _album.CanDonate(request.AlbumId, request.CardId);

        row.Show(
            request.Own ? TeamsText.Get("You") : TeamsResponseParser.DisplayName(request.SenderName),
            TeamsText.Get("is asking for a card!"),
            badge: null,
            primaryAction: isOpen ? () => _donate(request, user) : null,
            secondaryAction: null,
            actionsAvailable: isAvailable,
            disabledPrimaryAction: isOpen && !isLoading && cards.IsAvailable
                ? () => ShowError(cards.DailyDonationsRemaining == 0 ? TeamsFloatingTextId.CardsDailyLimit : TeamsFloatingTextId.CardsMissing)
                : null);
        row.ShowAvatar(user, request.Own);
        row.SetProfileAction(() => ProfileRequested?.Invoke(request.SenderId!, user));

        row.ShowCard(request.AlbumId, _album.GetCard(request.AlbumId, request.CardId)!, _album.GetSet(request.AlbumId, request.CardId)!.SetColor);
        row.SetDonationState(isLoading);
        row.SetDailyLimit(!request.Own && cards.DailyDonationLimit != 0 ? TeamsText.Get("Daily limit: {0}/{1}", remaining, cards.DailyDonationLimit) : "");
        row.ShowDonationSuccess(ElapsedThanks(request) ?? -1);
        ShowTimeLeft(row, request);
    }

    /// <summary>True when none is left.</summary>
    private bool ShowTimeLeft(TeamsCardRequestRowView? row, TeamCardRequest request)
    {
        var seconds = TeamsTime.SecondsUntil(request.ExpiresAt, _cards!.Now);
        row?.ShowTimeRemaining(TeamsLivesService.FormatCooldown(seconds));
        return seconds == 0;
    }

    private async Task TickCardTimers(CancellationToken token)
    {
        while (true)
        {
            await Wait.Seconds(1, token);
            var isOver = false;
            for (var i = 0; i < _items.Count; i++)
            {
                if (_items[i].Card is { } request)
                    isOver |= ShowTimeLeft((TeamsCardRequestRowView?)_view.List.RowAt(i), request);
            }

            if (isOver)
                Render();
        }
    }

    /// <summary>While thanks are shown, moves their rows in every frame.</summary>
    private async Task TickDonationFeedback(CancellationToken token)
    {
        while (true)
        {
            await Wait.NextFrame(token);
            if (!_donationFeedback.IsAnimating)
                continue;
            _donationFeedback.CompleteAfter(TeamsCardRequestRowView.DonationSuccessSeconds, (float)Stage.Clock.UnscaledTime);
            Render();
        }
    }
}
