/*
 * Drives a merge board through its real screen with random presses and drags, mostly without
 * waiting for animations, and compares the view with the rules whenever things have come to rest.
 * Act picks and performs one input and returns a description of it, which becomes part of the
 * message if a check fails. CountWaits listens to the engine's actions and keeps a count of
 * animations begun but not yet reported as ended. CheckAtRest waits for calm, expects these counts
 * to be zero, then has Fault examine the view of each item.
 */
using Oravine.Game.Base.Foundation;
using Oravine.Game.Events.Merge.Model;
using Oravine.Game.Events.Merge.Rules;
using Oravine.Game.Events.Merge.View;
using Oravine.Harness.Merge;

namespace Oravine.Game.Tests.Events.Merge;

/// <summary>A player who never waits for anything. Whatever happens, the board shows what the rules say once all is at rest.</summary>
public class MergePictureTests
{
    private const int Moves = 2000;

    [Theory]
    [InlineData("garden")]
    [InlineData("tower")]
    [InlineData("picnic")]
    public void The_picture_never_lies(string name)
    {
        using var game = new TestGame { Level = 12 }.Start();
        game.Screens.CloseAllScreensNow();
        using var board = new MergeBoardScreen(MergeBoardDocument.Load(name), game.Get<ILogger>());
        // The fixed seed repeats the same choices in this test on each run, so the move named in a
        // failure can be looked up again.
        var random = new Random(7);
        // The counters have to be attached before the first step, or an animation that starts
        // there would be counted only when it ends.
        var waits = CountWaits(board.Host.Controller.MergeGameEngineActions);
        game.Step();
        for (var move = 0; move < Moves; move++)
        {
            var act = Act(game, board, random);
            // Three moves in four are followed at once by the next one, so inputs land in the
            // middle of running animations; otherwise up to half a second goes by.
            if (random.Next(4) == 0)
                game.Run(random.NextSingle() * 0.5);
            // Checking after each move would let all animations finish and so hide the overlaps
            // this test is after. On average one move in 25 is checked.
            if (random.Next(25) == 0)
                CheckAtRest(game, board, waits, $"{name}, move {move}: {act}");
        }

        CheckAtRest(game, board, waits, $"{name}, the end");
    }

    /// <summary>What the view has promised to report and has not reported yet.</summary>
    private static Dictionary<string, int> CountWaits(IMergeGameEngineActions actions)
    {
        // Each kind goes up by one when the rules ask for an animation and down by one when its
        // end is reported. A count above zero at rest is an animation whose end was never told,
        // one below zero an end told too often.
        var waits = new Dictionary<string, int> { ["flights into the queue"] = 0, ["releases from the queue"] = 0, ["items sent back"] = 0, ["rows"] = 0 };
        actions.QueueEntryAnimationRequested += (_, _) => waits["flights into the queue"]++;
        actions.QueueEntryAnimationFinished += _ => waits["flights into the queue"]--;
        actions.EntityReleasedFromQueue += _ => waits["releases from the queue"]++;
        actions.EntityReleasedFromQueueAnimationEnded += _ => waits["releases from the queue"]--;
        actions.DragCanceled += _ => waits["items sent back"]++;
        actions.DragCancelAnimationEnded += _ => waits["items sent back"]--;
        actions.BoardScrolled += _ => waits["rows"]++;
        actions.BoardScrollAnimationEnded += _ => waits["rows"]--;
        return waits;
    }

    private static string Act(TestGame game, MergeBoardScreen board, Random random)
    {
        var (rows, columns) = (board.View.BoardViewController.NumberOfRows, board.View.BoardViewController.NumberOfColumns);
        var top = board.Host.Controller.BoardWindowTopRow;
        // The row is counted from the top of the window, so the place is one that can be pressed
        // even after the board has scrolled.
        BoardElementPosition Any() => new(top + random.Next(Math.Min(rows, BoardWindow.VisibleRows)), random.Next(columns));
        void Press(BoardElementPosition position) => game.PressAt(board.PointOf(position));

        var items = board.Host.Controller.Query.GetAllItemsEntities(MergeGameItemAvailability.IsAvailable);
        var item = items.Count > 0 ? items[random.Next(items.Count)] : null;
        // A board without an available item still gets its input, on any visible cell.
        var place = item?.position.Position ?? Any();
        switch (random.Next(20))
        {
            case < 6:
                // The first item that can merge with the chosen one is the target; without one the
                // drag goes to any cell, so this case also makes moves and swaps.
                var partner = items.Find(other => other != item && board.Host.Controller.MergeController.CanMerge(item, other))?.position.Position ?? Any();
                game.Drag(board.PointOf(place), board.PointOf(partner), 0.05);
                return $"merge {place} into {partner}";
            case < 10:
                var goal = Any();
                game.Drag(board.PointOf(place), board.PointOf(goal), random.NextSingle() * 0.1);
                return $"drag {place} to {goal}";
            case 10:
                // A random point of the screen may be beside the board or on some other control.
                game.Drag(board.PointOf(place), new(random.Next(1125), random.Next(2436)), 0.05);
                return $"drag {place} away";
            case 11:
                var pressed = Any();
                Press(pressed);
                return $"press {pressed}";
            case 12 or 13:
                Press(place);
                Press(place);
                return $"press {place} twice";
            case 14:
                Press(place);
                game.Press("Delete");
                return $"delete {place}";
            // When the button isn't shown, the case doesn't match and the producer is tapped
            // instead, so no turn is wasted. The same holds for the two cases below.
            case 15 when game.Find("Queue") != null:
                game.Press("Queue");
                return "release from the queue";
            case 16 when game.Find("Secondary producer") != null:
                game.Press("Secondary producer");
                return "tap the secondary producer";
            // The second condition makes this rare: 1 in 20 times 1 in 20, about five of 2000
            // moves. Areas thus stay covered for long stretches of play.
            case 17 when game.Find("Reveal") != null && random.Next(20) == 0:
                game.Press("Reveal");
                return "open an area";
            default:
                // Producing costs energy, and with less than 20 left the board is refilled so that
                // new items keep coming.
                if (board.Host.CurrencyAmount < 20)
                    board.Host.AddEnergy(100);
                if (game.Find("Producer") != null)
                    game.Press("Producer");
                else
                    Press(board.Host.Controller.Query.GetProducerEntities()[random.Next(2)].position.Position);
                return "tap a producer";
        }
    }

    private static void CheckAtRest(TestGame game, MergeBoardScreen board, Dictionary<string, int> waits, string when)
    {
        var config = board.Host.Controller.EngineConfig;
        // An idle board starts a hint, which would move items again during the wait and keep the
        // board from coming to rest.
        config.IsHintEnabled = false;
        // What ends last may begin one more thing: the item that has landed is selected.
        var calm = 0;
        // The count starts again at zero with each look that finds an animation, so the wait ends
        // only after 31 calm looks in a row.
        game.RunUntil(() => (calm = board.View.IsAnimating ? 0 : calm + 1) > 30);
        Assert.True(waits.Values.All(open => open == 0), $"{when}: still open are {string.Join(", ", waits)}");

        var items = board.Host.Controller.Query.GetAllItemsEntities();
        foreach (var item in items)
            Assert.True(Fault(board, item) is not { } fault, $"{when}: {item.itemId.Id} at {item.position.Position} {Fault(board, item)}");
        // Both lists are sorted and compared as a whole, so a view left behind, a missing one and
        // a doubled one are all found, which a check item by item would not do.
        var views = board.Pool.InUse.Where(view => view is not MergeGameBoardView).Select(view => view.Owner.Name).Order();
        Assert.True(views.SequenceEqual(items.Select(item => item.asset.AssetKey!).Order()), $"{when}: there are views of {string.Join(", ", views)}");
        // Hints go on again for the moves that follow, since they are part of what the inputs have
        // to interrupt.
        config.IsHintEnabled = true;
    }

    /// <summary>
    /// Null means that all is well. The order matters: the cell and the element are looked up first
    /// and the later checks use them, and the first fault found is the one reported.
    /// </summary>
    private static string? Fault(MergeBoardScreen board, MergeGameEntity item)
    {
        var position = item.position.Position;
        if (!board.View.BoardViewController.TryGetCellElement(position, out var cell) ||
            !board.View.BoardViewController.TryGetBoardElement(position, out var element) || element.Entity != item)
            return "has no view";
        var view = element.ItemView.RectTransform;
        // Parent and CellView are two separate links to the cell, and a move has to change both.
        if (view.Parent != cell.ItemHolder || element.CellView != cell)
            return "hangs on another cell";
        if (!view.IsActive || Vector3.Distance(view.WorldPosition, cell.Owner.WorldPosition) > 0.5f || view.Scale != Vector3.One)
            return $"stands at {view.WorldPosition}, not at {cell.Owner.WorldPosition}";
        // The look inside the view is scaled and faded by itself, so the view's own scale doesn't
        // tell whether the item is fully shown.
        if (view.Find("Look") is not Element { Alpha: 1 } look || Vector3.Distance(look.Scale, Vector3.One) > 0.01f)
            return "can't be seen whole";
        if (view.Get<Canvas>() is { OverrideSorting: true })
            return "is still lifted";
        // The crate must be visible exactly when the item is boxed; a mismatch in either direction
        // is a fault.
        return cell.Owner.Find("Crate")!.Active == item.IsBox() ? null : "has a wrong box";
    }
}
