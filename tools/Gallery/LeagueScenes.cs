using Oravine.Game.Base.PlayerData;
using Oravine.Game.Events.League;
using Oravine.Game.Events.League.Popups;
using Oravine.Game.Interface.Screens;

namespace Oravine.Tools.Gallery;

/// <summary>The league and the leaderboards.</summary>
internal static class LeagueScenes
{
    [PlayedScene("league/leaderboard")]
    private static void Leaderboard(TestGame game) => OpenLeaderboard(game);

    [PlayedScene("league/leaderboard-end")]
    private static void LeaderboardEnd(TestGame game)
    {
        OpenLeaderboard(game);
        game.Press("Own card");
    }

    [PlayedScene("league/leaderboard-friends")]
    private static void Friends(TestGame game)
    {
        OpenLeaderboard(game);
        game.Press("Tab Friends");
    }

    [PlayedScene("league/leaderboard-teams")]
    private static void Teams(TestGame game)
    {
        OpenLeaderboard(game);
        game.Press("Tab Teams");
    }

    [PlayedScene("league/leaderboard-crown")]
    private static void LeaderboardInLeague(TestGame game)
    {
        game.Prepare = () => PlayerData.Round = 7;
        OpenLeaderboard(game, level: 121);
    }

    [PlayedScene("league/gem")]
    private static void Gem(TestGame game)
    {
        game.Level = 30;
        game.Start();
        var league = game.Get<QiroMasterService>();
        league.TryGetCurrentCollectableProgressData(out var gem);
        game.Screens.OpenScreen(QiroMasterCollectableRewardPopUp.Name, new QiroMasterCollectableRewardPopUpArguments(gem!, gem!.chestInfo, null));
    }

    [PlayedScene("league/info")]
    private static void Info(TestGame game) => Open(game, QiroMasterInfoPopUp.Name);

    [PlayedScene("league/join")]
    private static void Join(TestGame game) =>
        Open(game, QiroMasterRoomsNotCompletedPopup.Name, new QiroMasterRoomsNotCompletedArguments(QiroMasterRoomsNotCompletedPopupType.Join, null));

    [PlayedScene("league/introduction")]
    private static void Introduction(TestGame game) => Open(game, QiroMasterIntroductionPopup.Name, new QiroMasterIntroductionScreenArguments(default, 1, 121, null));

    private static void OpenLeaderboard(TestGame game, int level = 32)
    {
        game.Level = level;
        game.Start();
        game.PressWhenReady("TAB_LEADERBOARD");
        game.Run(2);
    }

    private static void Open(TestGame game, string screen, ScreenArguments? arguments = null)
    {
        game.Level = 30;
        game.Start();
        game.Screens.OpenScreen(screen, arguments);
    }
}
