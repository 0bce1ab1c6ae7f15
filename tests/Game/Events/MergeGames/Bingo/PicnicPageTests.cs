/*
 * Tests the picnic page by pressing on it: tapping items onto the card, celebrating a full card,
 * buying energy, closing after the end date and freeing closed pages. PicnicVisit lays out the
 * board and finds the points to press, while TestGame moves time on and answers the backend.
 * Prizes reach the player's coins only after Close and CLAIM, so the tests note the balance first
 * and compare it at the end. The wave test needs no game and calls the grid view's calculation
 * directly.
 */
using System.Text.Json.Nodes;
using Oravine.Game.Events.Merge.Model;
using Oravine.Game.Events.MergeGames.Bingo.Rules;
using Oravine.Game.Events.MergeGames.Bingo.Views;
using Oravine.Harness.Merge;
using Player = Oravine.Game.Base.PlayerData.PlayerData;

namespace Oravine.Game.Tests.Events.MergeGames.Bingo;

/// <summary>The picnic is played with a finger, against the real backend.</summary>
public sealed class PicnicPageTests
{
    /// <summary>
    /// Five rows of five cells, with a dot for an empty one; a position is row, then column, from
    /// 0. The nine items beside the hamper and the cool-box serve the nine cells of the first card,
    /// so it can be filled without producing or merging.
    /// </summary>
    private static readonly string[] Laid =
    [
        "bread-1 lemonade-2 bakery-1 . .", "bakery-2 bread-2 lemonade-1 . .", ". hamper . cool-box .", "lemonade-2 bakery-1 bread-2 . .", ". . . . .",
    ];

    /// <summary>
    /// A wave is written as the numbers of its cells. From 9 the full card spreads by steps along
    /// rows and columns: 6 and 8 are one step away, 3, 5 and 7 two. In the last case 4 and 7 belong
    /// to a pattern without the source 3, and come together with 1 in the last wave.
    /// </summary>
    [Fact]
    public void A_full_row_ripples_from_its_cell_and_a_full_card_in_diamonds()
    {
        var level = SampleBingo.Read(SampleBingo.Config()).Levels[0];
        string Waves(int source, params int[][] patterns) => string.Join(' ', BingoMergeGridView.GetCompletionWaves(
            level, $"c{source}", [.. patterns.Select(pattern => pattern.Select(index => $"c{index}").ToArray())]).Select(wave => string.Concat(wave.Select(id => id[1..]))));
        Assert.Equal("9 68 357 24 1", Waves(9, [7, 8, 9], [3, 6, 9], [.. Enumerable.Range(1, 9)]));
        Assert.Equal("5 46", Waves(5, [4, 5, 6]));
        Assert.Equal("3 26 147", Waves(3, [1, 2, 3], [3, 6], [4, 7]));
    }

    [Fact]
    public void Items_go_to_the_card_by_two_taps_on_them_or_one_on_their_cell()
    {
        using var game = new TestGame();
        var visit = new PicnicVisit(game, Laid);
        visit.Start();
        visit.Open();

        // Two cells ask for lemon slices, and only one for the wheat.
        DoubleTap(new(0, 1));
        Assert.Equal(0, visit.Card.FilledCount);
        Assert.Equal("Choose a specific cell.", game.Text("Choose cell"));
        DoubleTap(new(0, 0));
        Assert.True(visit.Card.IsFilled("cell-1"));
        // This fills one of the two cells that ask for lemon slices, so the other slice, at (3,
        // 0), has a single cell left and two taps are enough for it.
        visit.Fill(2);
        game.Run(2);
        DoubleTap(new(3, 0));
        Assert.Equal(3, visit.Card.FilledCount);

        void DoubleTap(BoardElementPosition position)
        {
            // Both presses come before time runs on, to count as one double tap; the pause after
            // them keeps the next pair apart.
            for (var tap = 0; tap < 2; tap++)
                game.PressAt(visit.PointOf(position));
            game.Run(0.5);
        }
    }

    [Fact]
    public void A_full_card_is_celebrated_and_closing_in_between_loses_nothing()
    {
        using var game = new TestGame();
        var visit = new PicnicVisit(game, Laid);
        visit.Start();
        visit.Open();
        var coins = Player.Coin;
        visit.Fill(Enumerable.Range(1, 9));

        // Its cells jump for joy, and cover nothing.
        var (cells, largest) = (visit.Page.UpperGrid.GetBelow<BingoMergeBoardView>()!.Cells, 0f);
        // The condition also measures: it keeps the largest scale seen while waiting, since the
        // jump is over by the time the button can be pressed.
        game.RunUntil(() =>
        {
            largest = MathF.Max(largest, cells.Max(cell => cell.Owner.Find("Look")?.Scale.X ?? 1));
            return game.CanPress("Next card");
        });
        Assert.InRange(largest, 1.05f, 1.3f);
        game.Press("Next card");
        game.Run(1);
        // The second card is shown and starts empty: its cell-1 is idle although the cell of that
        // name on the first card was filled.
        Assert.Equal((2, BingoCellState.Idle), (visit.Page.UpperGrid.DisplayedStage, visit.Card.GetCellState("cell-1")));
        game.Press("Close");
        game.PressWhenReady("CLAIM");
        game.Run(4);

        // Nine cells for 2, six lines for 3, and the card for 30; the diagonals pay energy.
        Assert.Equal(coins + 18 + 18 + 30, Player.Coin);
        visit.Open();
        Assert.Equal((2, 14), (visit.Card.CurrentStage, visit.Data.CurrencyController.CurrencyAmount));
    }

    [Fact]
    public void Without_energy_the_producer_offers_some_for_coins()
    {
        using var game = new TestGame { HasPromotions = true };
        var visit = new PicnicVisit(game, energy: 1);
        // The node is cloned because a JsonNode can have only one parent, and this one still hangs
        // in the old promotions.
        game.Backend.Edit("calendar", calendar => calendar["promotions"] = new JsonObject { ["merge-energy"] = calendar["promotions"]!["merge-energy"]!.DeepClone() });
        visit.Start();
        visit.Open();
        Player.Coin = 1000;

        // The first tap selects, the second takes the energy, and the third finds none.
        for (var tap = 0; tap < 3; tap++)
        {
            game.PressAt(visit.PointOf(new BoardElementPosition(2, 3)));
            game.Run(1);
        }

        game.TakeOffer("flask");
        // The flask costs 300 coins and gives 60 energy: 1000 - 300 = 700, and 1 - 1 + 60 = 60.
        Assert.Equal((700, 60), (Player.Coin, visit.Data.CurrencyController.CurrencyAmount));
    }

    [Fact]
    public void What_was_earned_before_the_end_date_is_paid_when_the_page_closes_after_it()
    {
        using var game = new TestGame();
        var visit = new PicnicVisit(game, Laid);
        visit.Start();
        visit.Open();
        var coins = Player.Coin;
        visit.Fill(1, 2, 3);
        game.Run(3);
        game.Skip(TimeSpan.FromDays(4.5));
        game.Run(2);
        // The end date alone pays nothing while the page is open. Closing it then pays three cells
        // for 2 and their row for 3, which makes 9.
        Assert.Equal(coins, Player.Coin);
        game.PressWhenReady("Close");
        game.PressWhenReady("CLAIM");
        game.Run(4);
        Assert.Equal(coins + 9, Player.Coin);
    }

    [Fact]
    public void A_closed_page_leaves_nothing_behind()
    {
        using var game = new TestGame();
        var visit = new PicnicVisit(game);
        visit.Start();
        List<WeakReference> left = [];
        for (var visits = 0; visits < 3; visits++)
        {
            visit.Open();
            left.Add(visit.Leave());
        }

        // The last one may still stand in somebody's hand.
        GC.Collect();
        // Objects with finalizers outlive the first collection, with what they refer to; the
        // second can take them once the finalizers have run.
        GC.WaitForPendingFinalizers();
        GC.Collect();
        Assert.All(left[..2], page => Assert.False(page.IsAlive));
    }
}
