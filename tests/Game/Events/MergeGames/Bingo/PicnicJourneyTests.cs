/*
 * Plays the picnic event end to end through PicnicVisit, which opens the page and makes moves in a
 * running TestGame. One test goes from a won level to the last prize, one kills the game in the
 * middle of a submission, and one follows the lessons of a first visit. Coins are compared with
 * the balance noted before play, and after a restart or a second visit, so that a prize paid twice
 * or lost shows up.
 */
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Events.MergeGames.Bingo.Data;
using Oravine.Harness.Merge;
using Player = Oravine.Game.Base.PlayerData.PlayerData;

namespace Oravine.Game.Tests.Events.MergeGames.Bingo;

/// <summary>Whole visits to the picnic, by presses and drags against the real backend.</summary>
public sealed class PicnicJourneyTests
{
    /// <summary>
    /// The coins due are summed from the config before play, and the balance is noted after the won
    /// level, so that what the level paid stays out of the sum.
    /// </summary>
    [Fact]
    public void From_a_won_level_to_the_last_prize()
    {
        using var game = new TestGame();
        var visit = new PicnicVisit(game, cards: [1, 2], energy: 4);
        game.Backend.Edit("calendar", calendar => calendar["events"]!.AsObject().Remove("merge-picnic-again"));
        visit.Start();
        game.WinLevel();
        game.GoHome();
        visit.Open();

        // A hard level pays one more.
        Assert.InRange(visit.Data.CurrencyController.CurrencyAmount, 10, 12);
        var before = Player.Coin;
        var promised = visit.Data.Config.Levels.Sum(CoinsOf);
        for (var moves = 0; !visit.Data.State.IsCompleted; moves++)
        {
            // Energy is topped up when it reaches zero, in place of winning further levels.
            if (visit.Data.CurrencyController.CurrencyAmount == 0)
                visit.Data.CurrencyController.AddCurrency(6);
            // MakeMove runs before the limit is tested. A false result means that no move was
            // found; the limit of 500 ends a game that moves without getting anywhere.
            Assert.True(visit.MakeMove() && moves < 500, $"Stuck on card {visit.Card.CurrentStage} after {moves} moves");
        }

        // The page closes by itself behind the last celebration.
        game.PressWhenReady("Next card");
        game.PressWhenReady("CLAIM");
        game.Run(5);
        Assert.Equal(before + promised, Player.Coin);
        game.RunUntil(() => !game.CanPress(PicnicVisit.Icon));

        // The backend knows it too.
        game.Restart();
        game.Run(3);
        Assert.False(game.CanPress(PicnicVisit.Icon));
        Assert.Equal(before + promised, Player.Coin);
    }

    /// <summary>
    /// Cell 1 asks for the bread-1 that lies in the corner. The cell counts as filled before the
    /// flight is over, so after the kill it must be filled and no longer ready to be filled.
    /// </summary>
    [Fact]
    public void A_game_that_is_killed_while_an_item_flies_to_the_card_keeps_the_cell_and_pays_it_once()
    {
        using var game = new TestGame();
        var visit = new PicnicVisit(game, rows: ["bread-1 . . . .", ". . . . .", ". hamper . cool-box .", ". . . . .", ". . . . ."]);
        visit.Start();
        visit.Open();
        var before = Player.Coin;
        visit.Fill(1);
        Assert.True(visit.Page.UpperGrid.IsPlayingSubmissionVisuals);
        game.Step();
        game.Kill();
        game.Start();
        visit.Open();
        Assert.Equal((1, 0), (visit.Card.FilledCount, visit.Card.GetReadyItemIds().Count));
        // The first closing pays the 2 coins of the one filled cell. The second must leave the
        // balance alone, or the prize would be paid again.
        for (var visits = 0; visits < 2; visits++)
        {
            game.Press("Close");
            if (visits == 0)
                game.PressWhenReady("CLAIM");
            game.Run(4);
            Assert.Equal(before + 2, Player.Coin);
            if (visits == 0)
                visit.Open();
        }
    }

    [Fact]
    public void The_first_visit_is_taught_from_the_badge_to_the_card()
    {
        using var game = new TestGame();
        var visit = new PicnicVisit(game, hasLessons: true);
        visit.Start();
        game.RunUntil(() => game.Find("Bingo lesson Bingo_Merge_FTUE_Lobby_Badge") != null);
        game.Run(1);
        visit.Open();
        for (var step = 1; step <= 3; step++)
        {
            game.RunUntil(() => game.Find($"Bingo lesson BingoMergeStep{step}") != null);
            game.Run(1);
            game.PressAt(visit.PointOf(visit.Card.CurrentLevel.Cells[0]));
        }

        game.Run(1);
        Assert.True(visit.MakeMove());
        game.SendReports();
        // One lesson on the badge and three on the card make four clicks, reported in that order.
        Assert.Equal(["1", "2", "3", "4"], game.Events("special_event_tutorial_step_clicked").Select(sent => $"{sent["step"]}"));
    }

    /// <summary>
    /// Coins for a whole card: its cells, Size rows and Size columns, two diagonals and the board.
    /// Nine cells for 2, lines for 3, diagonals without coins and a board for 30 give 18 + 6 * 3 +
    /// 0 + 30 = 66.
    /// </summary>
    private static int CoinsOf(BingoBoardLevelConfigData card) =>
        card.Cells.Sum(cell => RewardsUtil.GetCoinsAmount(cell.Rewards)) + 2 * card.Size * RewardsUtil.GetCoinsAmount(card.RowColumnRewards)
        + 2 * RewardsUtil.GetCoinsAmount(card.DiagonalRewards) + RewardsUtil.GetCoinsAmount(card.BoardRewards);
}
