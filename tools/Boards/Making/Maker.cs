using Oravine.Game.Puzzle.Model.Configuration;
using Oravine.Game.Puzzle.Rules;
using Oravine.Game.Puzzle.Rules.Checks;
using Oravine.Tools.Boards.Rating;
using Oravine.Tools.Boards.Solving;

namespace Oravine.Tools.Boards.Making;

/// <summary>A finished board that can be won.</summary>
/// <param name="Seconds">How long it takes somebody who knows what to do.</param>
/// <param name="Wins">Of a hundred games, those that somebody wins who does not think ahead.</param>
internal sealed record MadeBoard(string Document, double Seconds, int Wins);

/// <summary>Makes many boards from one picture and keeps the one that is as hard as its maker wishes.</summary>
internal sealed class Maker(LevelRun run, Picture picture, VedevIvuveConfiguration configuration)
{
    private const int Games = 16;

    // Close enough to the wish to stop.
    private const int Tolerance = 7;

    // For somebody who knows what to do; others take about three times as long.
    private const double LongestSeconds = 120;

    /// <summary>What went wrong last, if nothing comes of it.</summary>
    public string Problem { get; private set; } = "";

    public MadeBoard? Make(TimeSpan patience, int seed)
    {
        var started = Environment.TickCount64;
        MadeBoard? best = null;
        var disorder = (100 - picture.Wishes.Wins) / 50.0;
        for (; Environment.TickCount64 - started < patience.TotalMilliseconds; seed++)
        {
            if (Try(new Random(seed), disorder) is not { } made)
            {
                disorder *= 0.8;
                continue;
            }
            disorder = made.Wins > picture.Wishes.Wins ? disorder * 1.3 + 0.05 : disorder * 0.8;
            if (best == null || Distance(made) < Distance(best))
                best = made;
            if (Distance(best) <= Tolerance)
                break;
        }
        return best;
    }

    // A board that goes on and on is as wrong as one that is too hard.
    private double Distance(MadeBoard board)
        => Math.Abs(board.Wins - picture.Wishes.Wins) + Math.Max(0, board.Seconds - LongestSeconds) / 5;

    private MadeBoard? Try(Random random, double disorder)
    {
        var wishes = picture.Wishes;
        var draft = new BoardDraft(picture.Colors, wishes.Columns, wishes.Seconds);
        var painter = new BoardPainter(picture, draft, random);
        painter.Paint();
        run.Start(draft.Layout());
        if (new QueuePlanner(BoardSketch.Of(run.State), new LapForecast(run), painter, wishes, random).Plan() is not { } sequence)
            return Fail("the picture could not be cleared");

        try
        {
            new QueueSpecials(draft, wishes, sequence, random).Apply();
        }
        catch (InvalidDataException problem)
        {
            return Fail(problem.Message);
        }
        var dealer = new QueueDealer(wishes.Columns, random);
        dealer.Deal(sequence, pushes: (int)(disorder * sequence.Count));
        dealer.AddTo(draft);

        var layout = draft.Layout();
        if (BoardFaults.Find(layout, configuration).Concat(BoardRules.Find(layout, configuration)).FirstOrDefault() is { } fault)
            return Fail(fault);
        var wins = BoardRating.Of(run, layout, Games).Casual;
        return new Solver(run, layout, seed: 1).Solve(TimeSpan.FromSeconds(4)) is { } solution
            ? new MadeBoard(draft.ToString(), solution[^1].Time, wins)
            : Fail("nothing wins");
    }

    private MadeBoard? Fail(string problem)
    {
        Problem = problem;
        return null;
    }
}
