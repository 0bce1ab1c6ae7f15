using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Home.Lobby.Notifications;

namespace Oravine.Game.Events.DailyPuzzle.Page;

/// <summary>Calls the player to a day that can be won, until the page was looked at, and when tickets have come after there were none.</summary>
public sealed class DailyQuestLobbyNotificationButton(Element redDot) : LobbyNotificationButtonBase(redDot)
{
    private readonly Subscriptions _subscriptions = new();
    private IConfigDefaultsService _configDefaults = null!;
    private IDailyPuzzleController _controller = null!;
    private IDailyPuzzleFtueDataProvider _ftue = null!;
    private ITimeProvider _time = null!;
    private bool _isShouldShowNotification;

    private bool IsNew => _configDefaults.GetToggle("new_daily_puzzle", false);

    private bool IsTodayOpen => !IsNew
        ? QuestData.IsDailyQuestOfTodayAvailable()
        : _ftue.IsDailyPuzzleUnlocked() && _controller.GetLiveOpData(_time.ServerTimeDate.Month)?.IsDayCompleted(_time.ServerTimeDate.Day) == false;

    [Inject]
    public void Inject(IConfigDefaultsService configDefaults, IDailyPuzzleController controller, IDailyPuzzleFtueDataProvider ftue, ITimeProvider time) =>
        (_configDefaults, _controller, _ftue, _time) = (configDefaults, controller, ftue, time);

    protected override bool ShouldDisplay() =>
        _isShouldShowNotification || (LobbyNotificationsConfigData.Instance.model.isDailyQuestNotificationOn && QuestData.ShouldShowNotification() && IsTodayOpen);

    protected override void OnEnable()
    {
        _subscriptions
            .On<OnAmountOfTicketChangeToPositiveSignal>(OnTicketsCame)
            .On(SignalBus.Get<OnDailyPuzzleScreenSelectedSignal>(), _ => _isShouldShowNotification = false)
            .On<DailyPuzzleDayChangedSignal>(UpdateActive);
        if (BlueHeartsSystemData.IsAmountOfTicketChangedToPositive)
            OnTicketsCame();
    }

    protected override void OnDisable() => _subscriptions.Clear();

    private void OnTicketsCame()
    {
        _isShouldShowNotification = IsNew && _ftue.IsDailyPuzzleUnlocked();
        UpdateActive();
    }
}
