/*
 * Keeps a lobby tile in step with the streak. Activate listens for the calendric signals and shows
 * or hides the tile by IsDue; later a created event can show it and a finished one hides it. While
 * _isActive is set, Update refreshes the count and the time left. Deactivate only stops the
 * listening and leaves the tile as it is. A click opens WinStreakInfoPopUp and reports itself.
 */
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Home.Lobby.Notifications;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Timers;
using Oravine.Game.Interface.Widgets.Icons;

namespace Oravine.Game.Play.WinStreak.Views;

/// <summary>The lobby's way to the streak: the wins in a row on a flame, over the time that is left.</summary>
public sealed class WinStreakLobbyButton : LegacyIconView, IScreenElement, IUpdate
{
    private readonly Label _countText = new(name: "Count") { Size = new(100, 70), Offset = new(0, -6), Style = Lettering.On(Tone.Orange, 54) };
    private readonly WinStreakLobbyButtonNotificationButton _notificationButton;
    private readonly Subscriptions _subscriptions = new();
    private readonly EventBadge _tile;
    private SecondsToWatchFormatHandler _countdown;
    private IWinStreakService _streak = null!;
    private ITimeProvider _time = null!;
    private WinStreakStats _stats = null!;
    private DateTime _endDateTime;
    /// <summary>
    /// Differs from any real count, so the first Update writes the label even at 0.
    /// </summary>
    private int _shownCount = -1;
    private bool _isActive;

    private WinStreakLobbyButton()
    {
        var redDot = new Badge("!") { Active = false };
        _notificationButton = new(redDot);
        // This view sits inside the tile that it controls, and Build hands out the tile, not the
        // view.
        _tile = new("icons/flame", OnClick, Tone.Violet) { Name = "WinStreak", Badge = redDot, Active = false, Content = [_countText, _notificationButton, this] };
        _countdown = new(_tile.CaptionLabel);
    }

    private bool IsDue => _streak.IsActiveAfterOneLevel() && _streak.ShouldShowLobbyButton();

    [Inject]
    public void Inject(IWinStreakService streak, ITimeProvider time, WinStreakStats stats) => (_streak, _time, _stats) = (streak, time, stats);

    public void Activate()
    {
        SubscribeFromSignals();
        if (IsDue)
            ActivateView();
        else
            DeactivateView();
    }

    public void Deactivate() => UnSubscribeFromSignals();

    /// <summary>
    /// Can only show the tile; when the streak isn't due, nothing changes here.
    /// </summary>
    public void ReActivateEvent()
    {
        if (IsDue)
            ActivateView();
    }

    public void ActivateView()
    {
        SetShown(true);
        // Must come before _isActive is set: it sends only when the button was not shown yet, so
        // activating a shown button again reports nothing.
        SendBadgeInStat(_isActive, _streak);
        _isActive = true;
        _streak.TryGetRemainingDurationAsSeconds(out var seconds);
        (_endDateTime, _countdown) = (_time.UtcNow.AddSeconds(seconds), new(_tile.CaptionLabel));
        // Fills count and time at once, so the tile doesn't appear with old texts.
        Update();
        _notificationButton.UpdateActive();
    }

    public void DeactivateView()
    {
        SetShown(false);
        _isActive = false;
    }

    public void Update()
    {
        if (!_isActive)
            return;
        // The string is built only when the count has changed, not at each update.
        if (_streak.GetCurrentWinStreakCount() is var count && count != _shownCount)
            (_shownCount, _countText.Text) = (count, $"{count}");

        var isCalendric = WinStreakUtil.IsCalendricConfigured;
        var seconds = (int)(_endDateTime - _time.UtcNow).TotalSeconds;
        // For a calendric streak the right side isn't evaluated, so seconds keeps the value from
        // _endDateTime. Otherwise the service overwrites seconds, and its answer decides whether
        // the strip is shown.
        _tile.CaptionStrip.Active = isCalendric || _streak.TryGetRemainingDurationAsSeconds(out seconds);
        // The cast cuts off fractions, so 0.9 seconds left already counts as 0 and reads as
        // finished; a time that has passed is negative and does too.
        if (isCalendric && seconds < 1)
            _tile.Caption = Text.Of("FINISHED");
        else
            _countdown.Update(seconds);
    }

    public void OnClick()
    {
        UIContainer.Instance!.ScreenManager.OpenScreen(WinStreakInfoPopUp.Name);
        _stats.OnLobbyButtonDown();
        LiveEventAnalyticsService.Instance.SendWinStreakLobbyClickStat();
        SendBadgeClickedStat();
    }

    /// <param name="currentState">Whether the button was shown already; then nothing is sent.</param>
    public static void SendBadgeInStat(bool currentState, IWinStreakService streak)
    {
        if (!currentState)
            LiveEventAnalyticsService.Instance.SendSpecialEventBadgeInStat(streak.CreateOnlineSpecialEventStat("badge_in", WinStreakUtil.DefaultTheme));
    }

    public void SendBadgeClickedStat() =>
        LiveEventAnalyticsService.Instance.SendSpecialEventBadgeClickedStat(_streak.CreateOnlineSpecialEventStat("badge_clicked", WinStreakUtil.DefaultTheme));

    public void SubscribeFromSignals()
    {
        // Clearing first keeps a second Activate from adding the same handlers twice.
        UnSubscribeFromSignals();
        _subscriptions.On<CalendricWinStreakEventCreatedSignal>(ReActivateEvent).On<CalendricWinStreakEventFinishedSignal>(DeactivateView);
    }

    public void UnSubscribeFromSignals() => _subscriptions.Clear();

    protected override void OnDestroy() => UnSubscribeFromSignals();

    // The icons around it may get or lose a place by that.
    private void SetShown(bool isShown)
    {
        // Without a real change the signal isn't raised, which spares the other icons a needless
        // layout.
        if (_tile.Active == isShown)
            return;
        _tile.Active = isShown;
        SignalBus.Get<LegacyIconStateChangedSignal>().Invoke();
    }

    [Template(LobbyIcons.Widgets + "LobbyLeft/WinStreak")]
    private static SceneObject Build() => new WinStreakLobbyButton()._tile;
}

/// <summary>The red dot of the streak's button, until the player has looked at it once.</summary>
public sealed class WinStreakLobbyButtonNotificationButton(Element redDot) : LobbyNotificationButtonBase(redDot)
{
    private IWinStreakService _streak = null!;

    [Inject]
    public void Inject(IWinStreakService streak) => _streak = streak;

    /// <summary>
    /// Both have to agree: the streak must have something to show and the lobby's configuration
    /// must allow it.
    /// </summary>
    protected override bool ShouldDisplay() => _streak.ShouldShowNotification() && LobbyNotificationsConfigData.Instance.model.isWinStreakNotificationOn;
}
