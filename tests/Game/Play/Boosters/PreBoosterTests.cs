/*
 * Covers what a player takes into a level: jokers, skateboards and fireworks. Take puts the
 * player's own and the won ones into the provider container before Start, because the level places
 * them as it begins. The tests then look up where they landed in the queues, play on, and compare
 * the outcome with the data collected in _used. Two tests put a firework on the board itself and
 * take nothing.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Play.Boosters;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Configuration;
using Oravine.Game.Puzzle.Model.Signals;
using Oravine.Game.Puzzle.Rules;
using Oravine.Game.Puzzle.Rules.Checks;

namespace Oravine.Game.Tests.Play.Boosters;

public sealed class PreBoosterTests : IDisposable
{
    private readonly LevelRun _level = new(new RecordingLogger());
    private readonly List<VedevIvuvePreBoosterUsedSignal.Data> _used = [];

    public PreBoosterTests() => SignalBus.Get<VedevIvuvePreBoosterUsedSignal>().Subscribe(_used.Add);

    private IVedevIvuvePreBoostersController PreBoosters => _level.Container.Resolve<IVedevIvuvePreBoostersController>();

    public void Dispose()
    {
        SignalBus.Get<VedevIvuvePreBoosterUsedSignal>().Unsubscribe(_used.Add);
        _level.Dispose();
    }

    [Fact]
    public void Jokers_head_a_column_each_and_hit_every_colour()
    {
        // The player's own is added before the won one, which is why the first report below names
        // the inventory.
        Take(PreBoosterKind.Joker, own: 1, won: 1);
        _level.Start(new TestBoard("RBV").Queue("R1 R1").Queue("B1").Queue("V1 G1 G1 G1 G1 G1").Layout());
        var jokers = Entities<JokerComponent>();
        // Counts the columns with a joker at their head; two columns for two jokers means that
        // none stands behind another.
        Assert.Equal(2, _level.State.MachineQueue.Count(column => jokers.Exists(joker => joker.Id == column[0])));
        Assert.All(jokers, joker => Assert.Equal(20, _level.State.BulletsOf(joker.Id)));

        // Nothing else is sent, so the win shows that one joker hits all three colours of the
        // board.
        _level.Tap(jokers[0].Id);
        _level.RunUntil(12);
        Assert.Equal(LevelResult.Won, _level.Result);
        Assert.Equal(("Joker", PreBoosterSource.Inventory, 0), (_used[0].Type, _used[0].Source, _used[0].RowIndex));
    }

    [Fact]
    public void Without_a_column_for_each_there_is_no_joker()
    {
        // Three jokers and fewer columns than that: none is placed, not even those that would fit.
        Take(PreBoosterKind.Joker, own: 1, won: 2);
        _level.Start(new TestBoard("RR").Queue("R1").Fillers().Layout());
        Assert.Empty(Entities<JokerComponent>());
    }

    [Fact]
    public void Skateboards_count_for_one_level()
    {
        Take(PreBoosterKind.ExtraSkateboard, own: 1, won: 2);
        _level.Start(new TestBoard("RR").Fillers(12).Layout());
        // Three skateboards on top of the usual five places make eight.
        Assert.Equal((8, true, false), (_level.State.MaxTreadmillMachines,
            PreBoosters.IsActivePreBooster(PreBoosterKind.ExtraSkateboard), PreBoosters.IsActivePreBooster(PreBoosterKind.Joker)));
        // The player's own is reported when it has been shown, and this level has no view.
        Assert.Equal([PreBoosterSource.LevelWinStreak, PreBoosterSource.LevelWinStreak], _used.Select(use => use.Source!.Value));

        // Started without another Take, so the limit falls back to five.
        _level.Start(new TestBoard("RR").Fillers(12).Layout());
        Assert.Equal((5, false), (_level.State.MaxTreadmillMachines, PreBoosters.IsActivePreBooster(PreBoosterKind.ExtraSkateboard)));
    }

    [Fact]
    public void A_firework_clears_the_fullest_square_and_nobody_keeps_bullets_for_it()
    {
        Take(PreBoosterKind.Bomb, own: 1, won: 0);
        // Eleven cells: a red square of three by three and two blue ones apart from it. The red
        // shooter's nine bullets are meant for just that square.
        _level.Start(new TestBoard("RRR.....", "RRR.....", "RRR...BB").Queue("R9 B2").Fillers(8).Layout());
        var firework = Assert.Single(Entities<FireworkComponent>()).Id;
        var column = _level.State.MachineQueue.Find(column => column.Contains(firework))!;
        // The firework lies second, behind one shooter, which matters for the taps below.
        Assert.Equal(1, column.IndexOf(firework));
        var reported = Assert.Single(_level.Container.Resolve<IVedevIvuveController>().CurrentAnalyticsData!.FireworkPlacements);
        // The report gives the column as X and the place within it as Y.
        Assert.Equal((_level.State.MachineQueue.IndexOf(column), 1), (reported.X, reported.Y));
        // Behind another shooter it cannot be set off by hand, so all eleven cells remain.
        _level.Tap(firework);
        _level.RunUntil(1);
        Assert.Equal(11, _level.State.RemainingCells.Value);

        // Sending the head away brings the firework to the front, where the next tap is accepted.
        _level.Tap(column[0]);
        Assert.True(_level.Tap(firework));
        _level.RunUntil(3);
        // Nine of the eleven cells are gone.
        Assert.Equal(2, _level.State.RemainingCells.Value);
        Assert.Null(_level.State.World.GetEntity(firework));
        Assert.DoesNotContain(firework, column);
        Assert.Equal(("Bomb", 9, "manual"), (_used[0].Type, _used[0].RemovedPixelsCount, _used[0].ActivationMethod));
        // With no red cell left, the shooter that held the nine red bullets must be gone too.
        Assert.DoesNotContain(Entities<ShooterComponent>(), shooter => shooter.GetComponent<ColorComponent>().ColorIndex == 0);
    }

    [Fact]
    public void A_board_may_bring_a_firework_of_its_own()
    {
        var board = new TestBoard("RRR.....", "RRR.....", "RRR...BB").Queue("R9 B2").Fillers(8);
        var column = board.Column();
        board.Add("firework", column, 100);
        // The layout goes through JSON and BoardDocument, so the firework has to survive being
        // written and read as well.
        _level.Start(BoardDocument.Read(Json.Write(board.Layout()), "", VedevIvuveConfiguration.Load()));

        Assert.True(_level.TapQueue(column));
        _level.RunUntil(3);

        Assert.Equal((9, 2), (Assert.Single(_used).RemovedPixelsCount, _level.State.RemainingCells.Value));
        Assert.Empty(_level.State.MachineQueue[column]);
    }

    /// <summary>While it stands there, there is a move, and nothing helps.</summary>
    [Fact]
    public void What_a_last_firework_leaves_locked_opens()
    {
        var board = new TestBoard("RR");
        var column = board.Column();
        board.Add("firework", column, 100);
        // Two bullets for two cells, but locked and never tapped here: the level can be won only
        // if the firework's leaving opens it.
        board.Add("shooter", column, 99, new { name = "color", color_index = 0 }, new { name = "shoot", amount = 2 },
            new { name = "toggled_component", is_locked = true });
        _level.Start(board.Layout());

        // One shooter that can be sent plays the end by itself.
        _level.TapQueue(column);
        _level.RunUntil(12);
        Assert.Equal(LevelResult.Won, _level.Result);
    }

    [Fact]
    public void The_claw_launches_a_firework_from_where_it_lies()
    {
        Take(PreBoosterKind.Bomb, own: 1, won: 0);
        _level.Start(new TestBoard("RRR", "RRR").Fillers(8).Layout());
        _level.Container.Resolve<IVedevIvuveBoosterController>().TryUseBooster(BoosterType.Claw);

        // The claw takes its first tap when it has arrived.
        for (var step = 0; step < 30; step++)
            _level.Step();
        // No shooter has to be sent off first, unlike with a tap by hand.
        _level.Tap(Assert.Single(Entities<FireworkComponent>()).Id);
        _level.RunUntil(2);

        // The board is too low for a square.
        Assert.Equal(("claw", 0), (Assert.Single(_used).ActivationMethod, _used[0].RemovedPixelsCount));
    }

    [Fact]
    public void Won_fireworks_wait_further_back_and_never_part_a_glued_pair()
    {
        // Twenty rounds, so that places which vary from start to start are tried many times.
        for (var i = 0; i < 20; i++)
        {
            // Clears what the round before had taken, so that three fireworks are expected in each
            // round.
            _level.Container.Resolve<IPreBoosterProviderContainer>().CleanPreBoostersLookUp();
            Take(PreBoosterKind.Bomb, own: 0, won: 3);
            var board = new TestBoard("RRR");
            var column = board.Column();
            // Eight shooters in four glued pairs: rows 0 and 1 get group 1 with sequence 0 and 1,
            // and rows 6 and 7 get group 4.
            for (var row = 0; row < 8; row++)
                board.Add("shooter", column, 100 - row, new { name = "color", color_index = 0 }, new { name = "shoot", amount = 1 },
                    new { name = "blocker_group", group_id = row / 2 + 1, sequence_index = row % 2 });
            _level.Start(board.Layout());

            var queue = _level.State.MachineQueue[0];
            Assert.Equal(3, Entities<FireworkComponent>().Count);
            // At least one firework must lie in the fourth place or further back.
            Assert.Contains(queue.Skip(3), id => _level.State.World.Has<FireworkComponent>(id));
            // Without the fireworks the partners follow each other, so cutting into twos gives the
            // pairs; a distance of 1 in the full queue then proves that nothing lies between them.
            var groups = queue.Where(id => !_level.State.World.Has<FireworkComponent>(id)).ToList();
            Assert.All(groups.Chunk(2), pair => Assert.Equal(1, queue.IndexOf(pair[1]) - queue.IndexOf(pair[0])));
        }
    }

    /// <summary>
    /// Adds the player's own first and then the won ones: own 1 and won 2 gives one from the
    /// inventory and two from the win streak.
    /// </summary>
    private void Take(PreBoosterKind kind, int own, int won)
    {
        var taken = _level.Container.Resolve<IPreBoosterProviderContainer>();
        for (var i = 0; i < own + won; i++)
            taken.Add(kind, i < own ? PreBoosterSource.Inventory : PreBoosterSource.LevelWinStreak);
    }

    /// <summary>
    /// Copies the matches into a list of their own, so a test can count and index them and keep
    /// using them while the level changes.
    /// </summary>
    private List<Entity> Entities<T>() where T : class, IComponent
    {
        var found = new List<Entity>();
        foreach (var entity in _level.State.World.GetEntitiesWithComponent<T>())
            found.Add(entity);
        return found;
    }
}
