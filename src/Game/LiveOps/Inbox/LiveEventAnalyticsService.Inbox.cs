using Oravine.Game.LiveOps.Inbox;

namespace Oravine.Game.Base.Analytics;

public sealed partial class LiveEventAnalyticsService
{
    public void SendNewsLobbyButtonClickedStat() => CreateEvent("news_lobby_icon_click").Send();

    public void SendGotoEventStat() => CreateEvent("news_go_to_event").Send();

    public void SendPopupShownStat(DisplayType source) => CreateEvent("news_popup_shown").AddParam("reason", QiroInboxStats.ReasonOf(source)).Send();
}
