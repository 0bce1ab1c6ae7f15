using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Teams.CardAlbums.Trading;
using Oravine.Game.Teams.Service;
using Oravine.Game.Teams.Service.Cards;
using Oravine.Game.Teams.Service.Chat;
using Oravine.Game.Teams.Service.Lives;

namespace Oravine.Game.Teams.Screens.Menu;

/// <summary>The badge on the teams' tab: green for what the player can ask for, red for team mates who wait for help.</summary>
public sealed class TeamsNotificationsView(Badge badge) : Component
{
    private const double SecondsToRefresh = 1;

    private readonly Subscriptions _subscriptions = new();
    private ITeamsLivesService _lives = null!;
    private ITeamsChatService _chat = null!;
    private TeamsConfiguration _configuration = null!;
    private ITeamsCardsService _cards = null!;
    private ICardsTeamTradingService _album = null!;
    private CancellationTokenSource? _lifetime;
    private TeamsNotificationState? _shown;

    private bool CanRequestCard =>
        _cards is { IsEnabled: true, CanRequest: true } && PlayerData.Progress + 1 >= _configuration.CardsRequestMinLevel && _album.GetRequestableCards().Count > 0;

    [Inject]
    public void Initialize(
        ITeamsLivesService lives, ITeamsChatService chat, TeamsConfiguration configuration, ITeamsCardsService cards, ICardsTeamTradingService album) =>
        (_lives, _chat, _configuration, _cards, _album) = (lives, chat, configuration, cards, album);

    public void SetNotification(TeamsNotificationState state)
    {
        if (state == _shown)
            return;
        _shown = state;
        badge.Active = state.Count > 0;
        (badge.Color, badge.Text) = (state.Green ? Palette.Green : Palette.Red, $"{state.Count}");
    }

    protected override void OnEnable()
    {
        _subscriptions
            .On(add => _lives.Changed += add, remove => _lives.Changed -= remove, RefreshNotifications)
            .On(add => _chat.Changed += add, remove => _chat.Changed -= remove, RefreshNotifications)
            .On(add => _cards.Changed += add, remove => _cards.Changed -= remove, RefreshNotifications);
        _lifetime = new();
        RefreshEachSecond(_lifetime.Token).Forget();
    }

    protected override void OnDisable()
    {
        _subscriptions.Clear();
        _lifetime?.Cancel();
        (_lifetime, _shown) = (null, null);
    }

    // Waiting times run out without a word.
    private async Task RefreshEachSecond(CancellationToken token)
    {
        while (!token.IsCancellationRequested)
        {
            RefreshNotifications();
            await Wait.Seconds(SecondsToRefresh, token);
        }
    }

    private void RefreshNotifications() => SetNotification(_configuration.IsEnabled
        ? TeamsNotificationState.Calculate(
            _lives is { IsAvailable: true, RequestAvailable: true, IsConnected: true }, _lives.IsAvailable ? _lives.Requests : [], _lives.Now,
            _cards.AvailableHelpCount, CanRequestCard)
        : default);
}
