using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Home.Lobby.Notifications;

namespace Oravine.Game.Events.DailyPuzzle.Page;

/// <summary>Calls the player to today's puzzle until its page was looked at.</summary>
public sealed class DailyQuestLobbyNotificationButton(Element redDot) : LobbyNotificationButtonBase(redDot)
{
    private readonly Subscriptions _subscriptions = new();

    protected override bool ShouldDisplay() =>
        LobbyNotificationsConfigData.Instance.model.isDailyQuestNotificationOn && QuestData.IsDailyQuestOfTodayAvailable() && QuestData.ShouldShowNotification();

    protected override void OnEnable() => _subscriptions.On(SignalBus.Get<DailyPuzzleDayChangedSignal>(), OnDayChanged);

    protected override void OnDisable() => _subscriptions.Clear();

    private void OnDayChanged(DateTime today) => UpdateActive();
}
