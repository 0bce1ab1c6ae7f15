using Oravine.Game.Base.Analytics.Front;
using Oravine.Game.Base.Analytics.GameStats;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.LiveOps.Inbox;

/// <summary>The game stats of the inbox.</summary>
public static class QiroInboxStats
{
    public static void SendLobbyButtonClickedStat() => Create("news_lobby_icon_click").Send();

    public static void SendGotoEventStat() => Create("news_go_to_event").Send();

    public static void SendPopupShownStat(DisplayType source) => Create("news_popup_shown").AddExtraStat("reason", ReasonOf(source)).Send();

    internal static string ReasonOf(DisplayType source) => source switch
    {
        DisplayType.None => "lobbyButton",
        DisplayType.SessionStart => "sessionStart",
        DisplayType.LobbyReturn => "lobbyReturn",
        _ => throw new ArgumentOutOfRangeException(nameof(source), source, null),
    };

    private static StatSender Create(string name) =>
        new StatSender(name, GameStatsManager.Instance, QiroApplication.RootContainer.Resolve<VLMAnalytics>()).AddExtraStat("progress", PlayerData.Progress);
}
