using Oravine.Game.Base.Network;
using Oravine.Game.Events.League;
using Oravine.Game.Events.League.Backend;
using Oravine.Game.Events.League.Leaderboard;

namespace Oravine.Harness;

/// <summary>Leagues and pages that the game does not open by itself.</summary>
public static class TestLeague
{
    /// <summary>Puts the player second of twelve.</summary>
    /// <param name="secondsLeft">0 for a league that is over.</param>
    public static void FillLeague(this TestGame game, long secondsLeft)
    {
        var own = game.Get<IUserInfo>().UserId;
        var players = QiroMasterLeaderBoardUtils.GetDummyLeaderBoardData(12).Select((row, i) => new QiroMastersPlayerData
        {
            HashUserId = i == 10 ? own : $"p{i}", Nickname = row.Name, TotalScore = row.TotalScore, IconType = row.IconType, Rank = 12 - i,
        }).ToList();
        game.Get<QiroMasterController>().UpdateLeague(new() { ErrorType = ErrorType.Empty, Players = players, LeaderboardSecondsLeft = secondsLeft });
    }

    /// <summary>The leaderboards' page as it looks with a tab for each region.</summary>
    public static QiroMasterLeaderBoardScreen ShowLeaderboardWithSeparateTabs(this TestGame game)
    {
        var page = QiroMasterLeaderBoardScreen.BuildWithSeparateTabs();
        game.Services.InjectTree(page);
        Stage.Add(page);
        var screen = page.Get<QiroMasterLeaderBoardScreen>()!;
        screen.OnLoad();
        screen.Activate(null);
        screen.OnPageSelected("");
        return screen;
    }
}
