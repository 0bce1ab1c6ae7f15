using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Home.Lobby.Notifications;

namespace Oravine.Game.Events.DailyPuzzle.Page;

/// <summary>Calls the player when tickets have come after there were none. A day that can be played is no news.</summary>
public sealed class DailyQuestLobbyNotificationButton(Element redDot) : LobbyNotificationButtonBase(redDot)
{
    private readonly Subscriptions _subscriptions = new();
    private IConfigDefaultsService _configDefaults = null!;
    private IDailyPuzzleFtueDataProvider _ftue = null!;
    private bool _isShouldShowNotification;

    [Inject]
    public void Inject(IConfigDefaultsService configDefaults, IDailyPuzzleFtueDataProvider ftue) => (_configDefaults, _ftue) = (configDefaults, ftue);

    protected override bool ShouldDisplay() => _isShouldShowNotification;

    protected override void OnEnable()
    {
        _subscriptions
            .On<OnAmountOfTicketChangeToPositiveSignal>(OnTicketsCame)
            .On(SignalBus.Get<OnDailyPuzzleScreenSelectedSignal>(), _ => _isShouldShowNotification = false);
        if (BlueHeartsSystemData.IsAmountOfTicketChangedToPositive)
            OnTicketsCame();
    }

    protected override void OnDisable() => _subscriptions.Clear();

    private void OnTicketsCame()
    {
        _isShouldShowNotification = _configDefaults.GetToggle("new_daily_puzzle", false) && _ftue.IsDailyPuzzleUnlocked();
        UpdateActive();
    }
}
