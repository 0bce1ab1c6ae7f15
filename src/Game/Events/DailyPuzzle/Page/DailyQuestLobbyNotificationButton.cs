using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Events.DailyPuzzle.Tickets;
using Oravine.Game.Home.Lobby.Notifications;

namespace Oravine.Game.Events.DailyPuzzle.Page;

/// <summary>Calls the player when tickets have come after there were none. A day that can be played is no news.</summary>
public sealed class DailyQuestLobbyNotificationButton(Element redDot) : LobbyNotificationButtonBase(redDot), IUpdate
{
    private readonly Subscriptions _subscriptions = new();
    private IConfigDefaultsService _configDefaults = null!;
    private IDailyPuzzleFtueDataProvider _ftue = null!;
    private TicketNews _news = null!;
    private bool _wasNews;

    [Inject]
    public void Inject(IConfigDefaultsService configDefaults, IDailyPuzzleFtueDataProvider ftue, TicketNews news) =>
        (_configDefaults, _ftue, _news) = (configDefaults, ftue, news);

    // A ticket comes by time alone.
    public void Update()
    {
        if (_wasNews == _news.IsWaiting)
            return;
        _wasNews = !_wasNews;
        UpdateActive();
    }

    protected override bool ShouldDisplay() => _news.IsWaiting && _configDefaults.GetToggle("new_daily_puzzle", false) && _ftue.IsDailyPuzzleUnlocked();

    protected override void OnEnable() => _subscriptions.On<OnAmountOfTicketChangeToPositiveSignal>(UpdateActive);

    protected override void OnDisable() => _subscriptions.Clear();
}
