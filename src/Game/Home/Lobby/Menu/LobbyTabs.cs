using Oravine.Game.Events.DailyPuzzle.Page;
using Oravine.Game.Teams.CardAlbums.Views;
using Oravine.Game.Teams.Screens.Menu;
using Oravine.Game.Teams.Screens.Page;

namespace Oravine.Game.Home.Lobby.Menu;

/// <summary>The tabs of the lobby from left to right. Code relies on the places of the album, the lobby and the daily puzzle.</summary>
internal static class LobbyTabs
{
    public static readonly IReadOnlyList<NavigationMenuItemModel> All =
    [
        new("StoreScreen", "icons/shop", "TAB_STORE", ShowsSales: true),
        new("AlbumScreen", "icons/album", "TAB_ALBUM", Notification: static redDot => new AlbumNavigationItemView(redDot)),
        new(MenuManager.LobbyScreen, "icons/home", "TAB_HOME"),
        new("DailyQuestLobbyScreen", "icons/calendar", "TAB_DAILY", Notification: static redDot => new DailyQuestLobbyNotificationButton(redDot)),
        new(TeamsScreen.Name, "icons/team", "TAB_TEAM", Notification: static redDot => new TeamsNavigationView((Badge)redDot)),
        new("QiroMasterLeaderBoardScreen", "icons/leaderboard", "TAB_LEADERBOARD", WaitsForActions: true),
    ];
}
