using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Events.Merge.Model;
using Oravine.Game.Events.Merge.Rules;
using Oravine.Harness.Merge;

namespace Oravine.Game.Tests.Events.Merge;

/// <summary>Plays the gallery's boards with a finger on what can be seen.</summary>
public sealed class MergeBoardPlayTests : IDisposable
{
    private readonly TestGame _game = new TestGame { Level = 12 }.Start();
    private readonly List<string> _created = [];

    public MergeBoardPlayTests() => _game.Screens.CloseAllScreensNow();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Garden_is_played_by_drags_and_presses_from_the_first_tap_to_the_golden_tree()
    {
        using var board = Open("garden");
        for (var i = 0; i < 3; i++)
            _game.Press("Multiplier");
        for (var move = 0; Find(board, "orchard-10") == null; move++)
        {
            Assert.True(move < 600, "It leads nowhere");
            MakeMove(board);
            _game.RunUntil(() => !board.View.IsAnimating);
        }

        Assert.Equal("Golden apple tree: fully grown", _game.Text("Info line"));
    }

    [Theory]
    [InlineData("garden", "drag")]
    [InlineData("garden", "flight")]
    [InlineData("tower", "scroll")]
    public void A_board_that_is_closed_in_the_middle_of_something_opens_again_as_the_rules_left_it(string name, string what)
    {
        var file = Path.Combine(_game.DataFolder, "merge-board.json");
        string before;
        using (var board = Open(name, file))
        {
            _game.Press("Producer");
            _game.RunUntil(() => !board.View.IsAnimating);
            switch (what)
            {
                case "drag":
                    Hold(board, new(3, 2));
                    break;
                case "flight":
                    _game.Press("Producer");
                    break;
                case "scroll":
                    _game.Press("Reveal");
                    _game.RunUntil(() => board.Host.Controller.AppliedBoardScrollRows == 2);
                    break;
            }

            before = Describe(board);
        }

        _game.Step();
        using var reopened = Open(name, file);
        Assert.Equal(before, Describe(reopened));
        // An item that was held when the board was closed must not keep the hints away.
        _game.RunUntil(() => reopened.Host.Controller.Query.GetAllItemsEntities().Exists(item => item.isHintEnabled), limit: 5);
    }

    [Fact]
    public void Each_merge_is_announced_once_also_when_the_player_goes_on_before_it_is_seen()
    {
        using var board = Open("garden");
        SignalBus.Get<MergeGameElementCreatedSignal>().Subscribe(board.Host.Id, item => _created.Add(item.itemId.Id!));
        // The second drop hurries up the first merge, whose item it meets.
        Drag(board, new(2, 3), new(3, 2));
        Drag(board, new(3, 4), new(3, 2));
        _game.Run(2);
        Assert.Equal(["orchard-2", "orchard-3"], _created.Where(id => id != "orchard-1"));
    }

    [Fact]
    public void A_board_at_rest_has_no_frame_around_a_cell()
    {
        using var board = Open("garden");
        _game.PressAt(board.PointOf(new(3, 2)));
        _game.Run(0.5);
        Assert.True(_game.IsVisible("Selection"));
        board.Host.Controller.SetEngineActive(false);
        _game.Run(0.5);
        Assert.False(_game.IsVisible("Selection"));
    }

    [Fact]
    public void An_emptied_cell_moves_nothing_when_it_is_dragged()
    {
        using var board = Open("garden");
        Drag(board, new(2, 3), new(3, 2));
        _game.RunUntil(() => !board.View.IsAnimating);
        // Its view has gone to the next item of that kind.
        _game.Press("Producer");
        _game.RunUntil(() => !board.View.IsAnimating);
        var before = Describe(board);
        Drag(board, new(2, 3), new(2, 2));
        _game.Run(1);
        Assert.Equal(before, Describe(board));
    }

    [Fact]
    public void A_spawner_that_comes_from_the_queue_with_its_last_item_leaves_no_ghost()
    {
        using var board = Open("garden");
        board.Host.Queue!.Enqueue("hamper", [new() { ItemId = "orchard-1", NumItemsInCycles = 1 }], isSecondaryProducerOrigin: false);
        _game.Press("Queue");
        _game.Run(3);
        var hampers = board.Host.Controller.Query.GetAllItemsEntities(item => item.itemId.Id == "hamper").Count;
        Assert.Equal(hampers, board.Pool.InUse.Count(view => view.Owner.Name == "hamper"));
        Assert.Equal(board.Host.Controller.Query.GetAllItemsEntities().Count + 1, board.Pool.InUse.Count);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void An_upgrade_is_taken_by_the_producer(bool isDropped)
    {
        using var board = Open("garden");
        board.Host.Queue!.Enqueue("upgrade", null, isSecondaryProducerOrigin: false);
        _game.Press("Queue");
        _game.RunUntil(() => !board.View.IsAnimating);
        var upgrade = Find(board, "upgrade")!;
        var tiers = 0;
        board.Host.Controller.MergeGameEngineActions.ProducerTierChanged += (_, _) => tiers++;

        var point = board.PointOf(upgrade.position.Position);
        if (isDropped)
        {
            _game.Drag(point, PointOf("Producer"));
        }
        else
        {
            _game.PressAt(point);
            _game.PressAt(point);
        }

        // It flies there by itself, unless the finger has brought it.
        var arrival = board.View.WaitForProducerConsumptionAsync();
        Assert.Equal(isDropped, arrival.IsCompleted);
        _game.RunUntil(() => arrival.IsCompleted && !board.View.IsAnimating, limit: 3);
        Assert.Equal((true, 1), (upgrade.isCollected, tiers));
        Assert.DoesNotContain(board.Pool.InUse, view => view.Owner.Name == "upgrade");
    }

    private MergeBoardScreen Open(string name, string? file = null)
    {
        var board = new MergeBoardScreen(MergeBoardDocument.Load(name), _game.Get<ILogger>(), file: file);
        _game.Step();
        return board;
    }

    private void MakeMove(MergeBoardScreen board)
    {
        var items = board.Host.Controller.Query.GetAllItemsEntities(MergeGameItemAvailability.IsAvailable);
        foreach (var item in items)
        {
            if (board.Host.Controller.Query.GetAllItemsEntities(other => other != item && board.Host.Controller.MergeController.CanMerge(item, other)) is [var partner, ..])
            {
                Drag(board, item.position.Position, partner.position.Position);
                return;
            }
        }

        if (items.Find(item => item.isCollectable && (item.itemId.Id != board.Host.FeedItemId || !board.Host.IsActive)) is { } resource)
        {
            _game.PressAt(board.PointOf(resource.position.Position));
            _game.PressAt(board.PointOf(resource.position.Position));
        }
        else if (board.Host.CurrencyAmount < board.Host.SelectedMultiplier)
        {
            _game.Press("energy");
        }
        else
        {
            _game.Press(board.Host.Queue!.Count > 0 ? "Queue" : board.Host.IsActive ? "Secondary producer" : "Producer");
        }
    }

    private void Drag(MergeBoardScreen board, BoardElementPosition from, BoardElementPosition to) => _game.Drag(board.PointOf(from), board.PointOf(to), 0.05);

    /// <summary>Takes an item off its cell and keeps it in the hand.</summary>
    private void Hold(MergeBoardScreen board, BoardElementPosition position)
    {
        RawInput.Add(new(InputKind.TouchBegan, board.PointOf(position)));
        _game.Step();
        RawInput.Add(new(InputKind.TouchMoved, board.PointOf(position) + new Vector2(80, 0)));
        _game.Step();
        Assert.True(board.Host.Controller.Query.GetItemEntityByPosition(position)!.isDragInProgress);
    }

    private Vector2 PointOf(string name)
    {
        var place = _game.Find(name)!.WorldPosition;
        return new Vector2(place.X, place.Y) + Display.Size / 2;
    }

    private static MergeGameEntity? Find(MergeBoardScreen board, string itemId) =>
        board.Host.Controller.Query.GetAllItemsEntities(item => item.itemId.Id == itemId).FirstOrDefault();

    private static string Describe(MergeBoardScreen board) =>
        string.Join(' ', board.Host.Controller.Query.GetAllItemsEntities().Select(item => $"{item.itemId.Id}{item.position.Position}")) +
        $" | {string.Join(' ', board.Host.Queue!.GetState().Items!.Select(item => item.ItemId))} | {board.Host.Controller.BoardWindowTopRow}";
}
