/*
 * Plays a sample bingo event from opening to payment and checks what it pays, stores and refuses.
 * SampleBingo supplies the definition and BingoEventRun the running event: Place puts an item on
 * the merge board, Fill also submits it to its cell. Coins wait in the pending rewards until the
 * event is closed and claimed, while energy arrives at once. Tests that touch storage go through
 * the balance data, whose state a later run of the same event picks up.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Events.MergeGames;
using Oravine.Game.Events.MergeGames.Bingo.Data;
using Oravine.Game.Events.MergeGames.Bingo.Rules;
using Oravine.Game.Events.MergeGames.Bingo.Strategy;
using Oravine.Game.Events.MiniGames;
using Oravine.Harness.Merge;
using Player = Oravine.Game.Base.PlayerData.PlayerData;

namespace Oravine.Game.Tests.Events.MergeGames.Bingo;

/// <summary>A bingo event is played, stored and paid in its real frame, without its views.</summary>
public sealed class BingoEventTests
{
    [Fact]
    public void A_card_pays_each_cell_line_and_itself_once()
    {
        using var game = new TestGame { Level = 40 }.Start();
        using var run = new BingoEventRun(game, SampleBingo.Create(game));
        List<(int Index, string[] Suffixes)> completed = [];
        run.Card.SubmissionSucceeded += result => completed.Add((result.Cell.Index, [.. result.PatternRewards.Select(pattern => pattern.Suffix)]));
        run.Open();
        for (var index = 1; index <= 9; index++)
            Assert.True(run.Fill(index));

        // The cells are numbered row by row, so 7 closes both 1-4-7 and 3-5-7, and 9 closes three
        // lines. The filter leaves out the four cells that close none.
        Assert.Equal(
            [
                (3, ["Row_1"]), (6, ["Row_2"]), (7, ["Column_1", "Diagonal_Anti"]), (8, ["Column_2"]), (9, ["Row_3", "Column_3", "Diagonal_Main"]),
            ],
            completed.Where(entry => entry.Suffixes.Length > 0));
        // The full card gives way to the second, which starts empty.
        Assert.Equal((2, 0), (run.Card.CurrentStage, run.Card.FilledCount));

        // Nine cells, eight lines and the card.
        var before = Player.Coin;
        // The balance was taken after the last cell, so the 18 * 50 = 900 coins show that nothing
        // was paid before the claim.
        run.Close();
        game.PressWhenReady("CLAIM");
        game.Run(3);
        Assert.Equal(before + 18 * 50, Player.Coin);
        run.Open();
        run.Close();
        game.Run(1);
        Assert.Equal(before + 18 * 50, Player.Coin);
    }

    [Fact]
    public void A_submission_that_cannot_be_stored_has_not_happened()
    {
        using var game = new TestGame { Level = 40 }.Start();
        var data = SampleBingo.Create(game);
        using var run = new BingoEventRun(game, data);
        run.Open();
        Assert.True(run.Fill(1));
        var balance = game.Get<IMiniGamesBalanceData>();
        var state = balance.GetState(data.EventId)!;
        var pending = run.View.State.PendingRewards.Count;
        // With its stored state gone, the event has nowhere to write the next submission.
        balance.SetState(data.EventId, null!);

        Assert.False(run.Fill(2));
        // Nothing is counted or promised, and the item for cell 2 is still on the board, which is
        // why c2 can be submitted later without another Fill.
        Assert.Equal((1, pending, 2), (run.Card.FilledCount, run.View.State.PendingRewards.Count, run.View.MergeGameEngineController.Query.GetAllItemsEntities().Count));
        Assert.Equal(BingoCellState.Ready, run.Card.GetCellState("c2"));
        balance.SetState(data.EventId, state);
        Assert.True(run.Card.TrySubmit("c2"));
    }

    [Fact]
    public void An_item_is_submitted_by_itself_only_where_it_fits_one_cell()
    {
        using var game = new TestGame { Level = 40 }.Start();
        using var run = new BingoEventRun(game, SampleBingo.Create(game));
        run.Open();
        var item = run.Place("b2");
        Assert.True(run.Card.HasMultipleSubmissionOptions(item));
        Assert.False(run.Card.TrySubmitUniqueItem(item));

        // Of the cells that want it, only the last stays open.
        Assert.True(run.Fill(2) && run.Fill(4) && run.Fill(6));
        Assert.False(run.Card.HasMultipleSubmissionOptions(item));
        Assert.True(run.Card.TrySubmitUniqueItem(item));
        // The last cell for b2 is now taken, so a new one matches nothing.
        Assert.False(run.Card.IsMatchingItem(run.Place("b2")));
    }

    [Fact]
    public void Hints_leave_the_card_what_it_waits_for()
    {
        using var game = new TestGame { Level = 40 }.Start();
        using var run = new BingoEventRun(game, SampleBingo.Create(game));
        run.Open();

        // Four cells wait for it.
        var item = run.Place("b2");
        for (var more = 0; more < 4; more++)
            run.Place("b2");
        // A merge uses up two: of five b2 it would leave three for four cells, of six it leaves
        // four.
        Assert.False(run.Card.CanHintMergeItem(item));
        // The five b2 already cover the four cells, so no b1 is needed to make more.
        Assert.False(run.Card.IsProducerOutputNeeded("b1"));
        run.Place("b2");
        Assert.True(run.Card.CanHintMergeItem(item));
        Assert.True(run.Card.IsProducerOutputNeeded("c1"));
        Assert.False(run.Card.IsProducerOutputNeeded("c3"));
    }

    [Fact]
    public void Energy_that_a_cell_pays_comes_at_once_and_never_twice()
    {
        using var game = new TestGame { Level = 40 }.Start();
        // The first cell of the first card pays 7 energy and 3 of something else, which must not
        // be credited as energy: 50 + 7 = 57.
        var data = SampleBingo.Create(game, config => config["levels"]![0]!["cells"]![0]!["rewards"] = Json.Tree(
            $$"""[{ "type": "DynamicCurrency", "name": "{{SampleEvent.Energy}}", "amount": 7 }, { "type": "dynamic", "name": "other", "amount": 3 }]"""));
        using (var run = new BingoEventRun(game, data))
        {
            run.Open();
            Assert.True(run.Fill(1));
            Assert.Equal(57, run.Energy);
        }

        // Makes the second run go on from the stored state instead of starting anew.
        data.IsFirstActivation = false;
        using var again = new BingoEventRun(game, data);
        again.Open();
        Assert.Equal((57, 1), (again.Energy, again.Card.FilledCount));
        // The cell's entry stays pending, though its energy is not paid again: 57 and not 64.
        Assert.Equal(["sample_1_Bingo_Level_L1_Cell_c1"], again.View.State.PendingRewards.Keys);
    }

    [Fact]
    public void The_last_card_ends_the_event_and_all_that_was_earned_is_paid()
    {
        using var game = new TestGame { Level = 40 }.Start();
        using var run = new BingoEventRun(game, SampleBingo.Create(game));
        List<string> signals = [];
        using var subscriptions = new Subscriptions()
            .On(SignalBus.Get<MergeEventCompletedFlowStartedSignal>(), SampleEvent.Id, () => signals.Add("started"))
            .On(SignalBus.Get<MergeEventCompletedFlowEndedSignal>(), SampleEvent.Id, () => signals.Add("ended"));
        run.Open();
        var before = Player.Coin;
        // The remainder runs through 1 to 9 twice, once for each of the two cards.
        for (var cell = 0; cell < 18; cell++)
            Assert.True(run.Fill(cell % 9 + 1));
        Assert.True(run is { IsCompleted: true, View.State.IsCompleted: true });
        Assert.Equal(["started", "ended"], signals);
        // No card follows, so the last one stays full instead of starting again at 0.
        Assert.Equal(9, run.Card.FilledCount);
        Assert.All(run.Card.CurrentLevel.Cells, cell => Assert.Equal(BingoCellState.Pattern, run.Card.GetCellState(cell.CellId)));

        run.Close();
        game.PressWhenReady("CLAIM");
        game.Run(3);
        Assert.Equal(before + 36 * 50, Player.Coin);
    }

    [Fact]
    public void A_broken_definition_or_board_keeps_the_event_from_starting_and_a_later_one_from_being_used()
    {
        using var game = new TestGame { Level = 40 }.Start();
        var data = SampleBingo.Create(game);
        using (var run = new BingoEventRun(game, data))
        {
            run.Open();
            run.Fill(1);
            // A refused definition leaves the running one in place, here with its five board
            // entries.
            Assert.False(run.Refresh(SampleBingo.Create(game, config => config["board"] = null)));
            game.ExpectError("Invalid Bingo config: board");
            Assert.Equal(5, run.View.Config.Board.Count);
            Assert.True(run.Refresh(data));
        }

        var balance = game.Get<IMiniGamesBalanceData>();
        var state = balance.GetState(data.EventId)!;
        var sound = state.MiniGameState!;
        Assert.False(BingoMergeGameStrategy.IsValidSnapshot("AAAA"));
        // Stored levels count from 0, so with two cards index 2 lies past the end.
        state.MiniGameState = sound.Replace("\"bingo_level_index\":0", "\"bingo_level_index\":2");
        using var broken = new BingoEventRun(game, data);
        Assert.False(broken.IsPlayable);
        game.ExpectError("Invalid Bingo state level");
        // Put back before broken and game are disposed at the end of the method.
        state.MiniGameState = sound;
    }

    [Fact]
    public void A_state_reads_back_as_it_was_written()
    {
        var state = new BingoMergeGameStateData { FilledCellIds = ["c1"], PendingRewards = new() { ["a"] = new([new GenericDynamicCurrencyReward("energy", 4)]), ["b"] = null } };
        var read = Json.Read<BingoMergeGameStateData>(Json.Write(state))!;
        Assert.Equal(("energy", 4), (read.PendingRewards["a"]!.Rewards[0].Name, read.PendingRewards["a"]!.Rewards[0].Amount));
        Assert.Null(read.PendingRewards["b"]);
        // A null dictionary becomes an empty one both when read and when written, while a null
        // entry inside it stays null.
        Assert.Empty(Json.Read<BingoMergeGameStateData>("""{ "bingo_pending_rewards": null }""")!.PendingRewards);
        state.PendingRewards = null;
        Assert.Contains("\"bingo_pending_rewards\":{}", Json.Write(state));
    }
}
