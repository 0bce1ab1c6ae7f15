using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Interface.Widgets.Icons;
using Oravine.Game.Play.Levels.ContentBlocks;

namespace Oravine.Game.LiveOps.Inbox;

/// <summary>The lobby's way to the news; it is seen only while the inbox is active.</summary>
public sealed class QiroInboxLobbyButton(Button button) : Component, IScreenElement
{
    private QiroInboxService _inbox = null!;
    private IConnectionCheckService _connection = null!;
    private LiveEventAnalyticsService _analytics = null!;

    [Inject]
    public void Inject(QiroInboxService inbox, IConnectionCheckService connection, LiveEventAnalyticsService analytics)
    {
        (_inbox, _connection, _analytics) = (inbox, connection, analytics);

        // Here and not at its creation, for it listens while it is hidden too.
        Subscriptions.Of(this)
            .On(SignalBus.Get<QiroMasterBlockUpdatedSignal>(), OnQiroMasterBlocksUpdated)
            .On<WelcomeManagerStartSignal>(() => button.Interactable = false)
            .On<WelcomeManagerEndSignal>(() => button.Interactable = true);
    }

    public void Activate() => button.Active = _inbox.IsActive();

    public void Deactivate() => button.Active = false;

    public void OnClick()
    {
        if (_connection.ConnectionLostView?.TryShowInternetConnectionLostPopup("QiroInboxLobbyButton_OnClick", OnClick) != true)
            Open();
        QiroInboxStats.SendLobbyButtonClickedStat();
        _analytics.SendNewsLobbyButtonClickedStat();
    }

    private static void OpenNoInternetPopup() =>
        UIContainer.Instance?.ScreenManager.OpenScreen("NoInternetConnectionPopUp", new NoInternetConnectionPopUpScreenArguments(null));

    private void Open()
    {
        if (Internet.Current.Reachability != Reachability.None)
            new ShowInboxCommand(DisplayType.None, null).Execute();
        else if (!_connection.IsActive())
            OpenNoInternetPopup();
    }

    private void OnQiroMasterBlocksUpdated(bool success)
    {
        if (success)
            _inbox.ClearPreviousShows();
    }

    [Template(LobbyIcons.Widgets + "LobbyRight/Inbox")]
    private static SceneObject Build()
    {
        var badge = new EventBadge("icons/mail") { Name = "Inbox" };
        var inbox = new QiroInboxLobbyButton(badge);
        badge.Clicked += inbox.OnClick;
        badge.Add(inbox);
        return badge;
    }
}
