using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Configuration;
using Oravine.Game.Puzzle.Model.Layout;
using Oravine.Game.Puzzle.Rules;
using Oravine.Game.Puzzle.Rules.Checks;
using Oravine.Tools.Boards.Rating;
using Oravine.Tools.Boards.Solving;

namespace Oravine.Tools.Boards.Making;

/// <summary>A finished board that can be won.</summary>
/// <param name="Seconds">How long it takes somebody who knows what to do.</param>
internal sealed record MadeBoard(string Document, double Seconds, BoardRating Rating);

/// <summary>Makes many boards from one picture and keeps the one that is nearest to its maker's wishes.</summary>
internal sealed class Maker(LevelRun run, Picture picture, VedevIvuveConfiguration configuration)
{
    private const int FirstGames = 16;
    private const int Games = 100;

    // Chance makes a few games so much better or worse than many.
    private const int Luck = 12;

    // Close enough to the wishes to stop.
    private const int Tolerance = 3;

    // For somebody who knows what to do; others take about three times as long.
    private const double LongestSeconds = 120;

    /// <summary>What went wrong last, if nothing comes of it.</summary>
    public string Problem { get; private set; } = "";

    public MadeBoard? Make(TimeSpan patience, int seed)
    {
        var started = Environment.TickCount64;
        (Draft Draft, MadeBoard Board)? best = null;
        var disorder = (100 - picture.Wishes.Wins) / 50.0;
        for (; Environment.TickCount64 - started < patience.TotalMilliseconds; seed++)
        {
            // Most tries change the best queue a little; the others begin with an empty board, in case that leads further.
            var random = new Random(seed);
            var isNew = best == null || random.Next(4) == 0;
            if ((isNew ? Begin(random, disorder) : best!.Value.Draft.Changed(random)) is not { } draft || Read(draft) is not { } layout)
            {
                disorder *= isNew ? 0.8 : 1;
                continue;
            }

            var rating = BoardRating.Of(run, layout, FirstGames);
            if (isNew)
                disorder = rating.Casual > picture.Wishes.Wins || rating.Careless > picture.Wishes.Careless ? disorder * 1.3 + 0.05 : disorder * 0.8;
            var limit = best is { } other ? Distance(other.Board) : double.MaxValue;
            if (Distance(rating) - Luck >= limit || Distance(rating = BoardRating.Of(run, layout, Games)) >= limit)
                continue;
            if (Finish(draft, layout, rating) is not { } made || Distance(made) >= limit)
                continue;
            best = (draft, made);
            if (Distance(made) <= Tolerance)
                break;
        }
        return best?.Board;
    }

    private double Distance(BoardRating rating)
        => Math.Abs(rating.Casual - picture.Wishes.Wins) + Math.Max(0, rating.Careless - picture.Wishes.Careless);

    // A board that goes on and on is as wrong as one that is too hard.
    private double Distance(MadeBoard board) => Distance(board.Rating) + Math.Max(0, board.Seconds - LongestSeconds) / 5;

    private Draft? Begin(Random random, double disorder)
    {
        var wishes = picture.Wishes;
        var board = new BoardDraft(picture.Colors, wishes.Columns, wishes.Seconds);
        var painter = new BoardPainter(picture, board, random);
        painter.Paint();
        run.Start(board.Layout());
        if (new QueuePlanner(BoardSketch.Of(run.State), new LapForecast(run), painter, wishes, random).Plan() is not { } sequence)
            return Fail<Draft>("the picture could not be cleared");

        try
        {
            new QueueSpecials(board, wishes, sequence, random).Apply();
        }
        catch (InvalidDataException problem)
        {
            return Fail<Draft>(problem.Message);
        }
        var queue = new QueueDealer(wishes.Columns, random);
        queue.Deal(sequence, pushes: (int)(disorder * sequence.Count));
        return new Draft(board, queue);
    }

    private VedevIvuveLevelLayout? Read(Draft draft)
    {
        var layout = draft.Whole().Layout();
        return BoardFaults.Find(layout, configuration).Concat(BoardRules.Find(layout, configuration)).FirstOrDefault() is { } fault
            ? Fail<VedevIvuveLevelLayout>(fault)
            : HasFirstMove(layout) ? layout : Fail<VedevIvuveLevelLayout>("no shooter in front can hit anything");
    }

    // A queue that begins with nothing but wrong colours looks broken, even if it can be won.
    private bool HasFirstMove(VedevIvuveLevelLayout layout)
    {
        run.Start(layout);
        var visible = new int[picture.Colors.Count];
        BoardSketch.Of(run.State).CountVisible(visible);
        return new Moves(run).All().Any(move => run.State.World.GetEntity(move.MachineId)!.TryGetComponent<ColorComponent>(out var color) && visible[color.ColorIndex] > 0);
    }

    private MadeBoard? Finish(Draft draft, VedevIvuveLevelLayout layout, BoardRating rating)
        => new Solver(run, layout, seed: 1).Solve(TimeSpan.FromSeconds(4)) is { } solution
            ? new MadeBoard(draft.Whole().ToString(), solution[^1].Time, rating)
            : Fail<MadeBoard>("nothing wins");

    private T? Fail<T>(string problem)
        where T : class
    {
        Problem = problem;
        return null;
    }

    private sealed record Draft(BoardDraft Board, QueueDealer Queue)
    {
        public Draft Changed(Random random) => this with { Queue = Queue.Shuffled(random) };

        public BoardDraft Whole()
        {
            var whole = Board.Copy();
            Queue.AddTo(whole);
            return whole;
        }
    }
}
