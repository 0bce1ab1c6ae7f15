using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Home.Lobby.Notifications;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Interface.Screens.Timers;
using Oravine.Game.Interface.Widgets.Icons;

namespace Oravine.Game.Events.WeeklyPass;

/// <summary>The lobby's way to the weekly pass: its cup with the present step's bar, over the time that is left.</summary>
public sealed class QiroPassLobbyButton : LegacyIconView, IScreenElement, IUpdate
{
    private readonly EventBadge _tile;
    private readonly SecondsToWatchFormatHandler _countdown;
    private QiroPassController _pass = null!;
    private ITimeProvider _time = null!;
    private IConnectionCheckService _connection = null!;
    private IActionSequencerService _sequencer = null!;
    private LobbyNotificationManager _marks = null!;
    private QiroPassStatSender _stats = null!;
    private LiveEventAnalyticsService _analytics = null!;
    private QiroPassStateInfo _info;
    private bool _isOver;

    private QiroPassLobbyButton()
    {
        var redDot = new Badge("!") { Active = false };
        _tile = new("icons/cup", OnClick, Tone.Blue) { Name = "Weekly pass", Badge = redDot, Active = false };
        _tile.CaptionStrip.Active = true;
        _countdown = new(_tile.CaptionLabel);
        QiroPassLobbyButtonProgressController = new(_tile);
        _tile.Content = [new QiroPassLobbyNotificationButton(redDot), QiroPassLobbyButtonProgressController, this];
    }

    public QiroPassLobbyButtonProgressController QiroPassLobbyButtonProgressController { get; }

    [Inject]
    public void Inject(
        QiroPassController pass, ITimeProvider time, IConnectionCheckService connection, IActionSequencerService sequencer, LobbyNotificationManager marks,
        QiroPassStatSender stats, LiveEventAnalyticsService analytics)
    {
        (_pass, _time, _connection, _sequencer, _marks, _stats, _analytics) = (pass, time, connection, sequencer, marks, stats, analytics);

        // Here and not at its creation, for it listens while it is hidden too.
        pass.UpdateInfo();
        Subscriptions.Of(this).On<QiroPassStateInfo>(pass.SubscribeOnInfoChanged, pass.UnsubscribeOnInfoChanged, OnQiroPassStateInfoEventChanged);
        OnQiroPassStateInfoEventChanged(pass.GetLastInfo());
    }

    public void Activate() => _pass.UpdateInfo();

    public void Deactivate()
    {
    }

    public void Update()
    {
        if (!_tile.Active)
            return;
        var seconds = (int)(_info.endDateTime - _time.LosAngeles).TotalSeconds;
        if (seconds >= 0)
            _countdown.Update(seconds);
        else if (!_isOver)
            _tile.Caption = Text.Of("FINISHED");
        _isOver = seconds < 0;
    }

    public void OnClick()
    {
        if (IfInternetIsNotAvailableOpenNoInternetConnectionPopUp())
            return;
        _pass.UpdateInfo();
        _analytics.SendSpecialEventBadgeClickedStat(_pass.CreateOnlineSpecialEventStat("badge_clicked", "defaultTheme"));
        if (_pass.GetLastInfo().qiroPassState == QiroPassState.NotActive)
            return;
        _sequencer.AddAction(SequenceKind.Lobby, QiroPassGameAction.Create(0, RequestFrom.UserClick, shouldBlockUI: true));
        _stats.SendQiroPassLobbyButtonClickedStat(_pass.QiroPassWeeklyUserHistory);
        _analytics.SendQiroPassLobbyButtonClickedStat();
    }

    private bool IfInternetIsNotAvailableOpenNoInternetConnectionPopUp()
    {
        if (_connection.ConnectionLostView?.TryShowInternetConnectionLostPopup("QiroPassLobbyButton_OnClick", OnClick) == true)
            return true;
        if (Internet.Current.Reachability != Reachability.None || _connection.IsActive())
            return false;
        UIContainer.Instance?.ScreenManager.OpenScreen("NoInternetConnectionPopUp", new NoInternetConnectionPopUpScreenArguments(OnClick));
        return true;
    }

    private void OnQiroPassStateInfoEventChanged(QiroPassStateInfo info)
    {
        if (info.qiroPassState != QiroPassState.NotActive && info.qiroPassState != _info.qiroPassState)
            _analytics.SendSpecialEventBadgeInStat(_pass.CreateOnlineSpecialEventStat("badge_in", "defaultTheme"));
        _info = info;
        if (_tile.Active != (info.qiroPassState != QiroPassState.NotActive))
        {
            _tile.Active = !_tile.Active;
            SignalBus.Get<LegacyIconStateChangedSignal>().Invoke();
        }

        _marks.UpdateAll();
    }

    [Template(LobbyIcons.Widgets + "LobbyLeft/WeeklyPass")]
    private static SceneObject Build() => new QiroPassLobbyButton()._tile;
}

/// <summary>The red dot of the pass's button.</summary>
public sealed class QiroPassLobbyNotificationButton(Element redDot) : LobbyNotificationButtonBase(redDot)
{
    private QiroPassController _pass = null!;

    [Inject]
    public void Inject(QiroPassController pass) => _pass = pass;

    protected override bool ShouldDisplay() => _pass.QiroPassDisplayerHandler.LiveEventDisplayer.ShouldDisplayNotificationIcon();
}
