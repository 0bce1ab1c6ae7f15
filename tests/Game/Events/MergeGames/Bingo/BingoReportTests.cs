/*
 * Plays one full bingo card and checks the reports sent about it. The run is closed and disposed
 * before SendReports, which has to come before the events are read; Tell then joins the chosen
 * parameters of each event into one line to compare.
 */
using Oravine.Harness.Merge;

namespace Oravine.Game.Tests.Events.MergeGames.Bingo;

public sealed class BingoReportTests
{
    [Fact]
    public void Reports_describe_the_card_and_each_submission()
    {
        using var game = new TestGame { Level = 40 }.Start();
        using (var run = new BingoEventRun(game, SampleBingo.Create(game)))
        {
            run.Open();
            run.MakeMove();
            // Starts with the main diagonal, so the first line is complete at the third cell.
            foreach (var index in (int[])[1, 5, 9, 2, 3, 4, 6, 7, 8])
                Assert.True(run.Fill(index));
            run.Close();
        }

        game.SendReports();
        string Tell(string name, params string[] parameters) => string.Join(" | ", game.Events(name).Select(sent => string.Join(' ', parameters.Select(parameter => sent[parameter]))));
        string[] pattern = ["pattern_type", "pattern_index", "cell_index", "patterns_completed_count", "cells_to_next_bingo"];
        // A submission that closes two lines reports both with a count of 2, as cell 6 does. The
        // last number is what the nearest open line still lacks, 0 once none is open.
        Assert.Equal("diagonal 1 9 1 2 | row 1 3 1 1 | row 2 6 2 1 | column 3 6 2 1 | column 1 7 2 1 | diagonal 2 7 2 1 | row 3 8 2 0 | column 2 8 2 0", Tell("bingo_pattern_completed", pattern));

        var third = game.Events("special_event_popup_clicked").Where(sent => (string?)sent["button_type"] == "bingo_cell_submit").ElementAt(2);
        Assert.Equal(("""{"1":1,"2":0,"3":0,"4":0,"5":1,"6":0,"7":0,"8":0,"9":1}""", 9, 3, "c2", 2),
            ((string?)third["bingo_board_status"], (int)third["bingo_board_size"]!, (int)third["bingo_filled_cells"]!, (string?)third["item_name"], (int)third["item_level"]!));
        Assert.Equal("1 merge_game bingo_board 1", Tell("special_event_milestone_completed", "current_milestone", "type", "sub_type", "milestone_energy_spent"));
        Assert.Equal("2", Tell("special_event_milestone_started", "current_milestone"));
        Assert.Equal("x_clicked 1 1", Tell("merge_board_closed", "reason", "energy_spent", "producers_amount"));
        Assert.Empty(game.Events("merge_delete_item_clicked"));
    }
}
