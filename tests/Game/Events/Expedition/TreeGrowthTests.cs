/*
 * Tests production and progress of a tree directly, by handing the stage configs over instead of
 * reading them from an event. Production adds a reward for every period that has passed, up to the
 * cap of the stage, and Progress turns watering cans into stages; both work on the one Tree kept
 * under the same id. The constructor initializes that tree and subscribes to the news before any
 * test starts production. Time moves only through the game's clock, so due times can be set
 * exactly.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData.Currencies;
using Oravine.Game.Events.Expedition.TreeOfLife;

namespace Oravine.Game.Tests.Events.Expedition;

/// <summary>How a tree grows and fills, without an event around it.</summary>
public sealed class TreeGrowthTests : IDisposable
{
    private const string Id = "tree";
    private const string Cans = "tree_can";

    private static readonly TimeSpan HalfHour = TimeSpan.FromMinutes(30);

    private readonly TestGame _game = new TestGame { Level = 2 }.Start();
    private readonly List<string> _news = [];

    public TreeGrowthTests()
    {
        Tree.Initialize(Id, long.MaxValue);
        Production.StateChanged += () => _news.Add("changed");
        Production.CapReached += () => _news.Add("full");
    }

    /// <summary>
    /// Asked for anew at every use. The tests rely on the factory handing back the same tree for
    /// the same id, and likewise for Production, or nothing set here would be seen later.
    /// </summary>
    private TreeOfLifeDataModel Tree => _game.Get<CachedFactory<string, TreeOfLifeDataModel>>().Create(Id);

    private TreeOfLifeProductionHandler Production => _game.Get<CachedFactory<string, TreeOfLifeProductionHandler>>().Create(Id);

    private ITreeOfLifeProgressController Progress => _game.Get<ITreeOfLifeProgressController>();

    private long Now => _game.Get<ITimeProvider>().ServerTimeInMilliseconds;

    /// <summary>
    /// A tree without a running timer has its next tick at 0, which lies far in the past and is
    /// therefore shown as 0 minutes.
    /// </summary>
    private double MinutesToNextTick => Math.Round(Math.Max(0, Tree.NextTickServerMs - Now) / 60_000.0);

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// In the first row ticks fell due 65, 35 and 5 minutes ago, so 10 + 3 * 7 = 31 and the next is
    /// 25 minutes off. At exactly 60 minutes the tick due now counts too. In the third, 45 + 21 is
    /// cut to 50 and the timer stops. Negative values lie ahead: 5 minutes are kept, while 900 are
    /// shortened to one period of 30.
    /// </summary>
    [Theory]
    [InlineData(10, 65, 50, 31, 25, "changed")]
    [InlineData(10, 60, 50, 31, 30, "changed")]
    [InlineData(45, 65, 50, 50, 0, "changed full")]
    [InlineData(10, -5, 50, 10, 5, "")]
    [InlineData(10, -900, 50, 10, 30, "")]
    public void What_fell_due_while_nobody_was_there_is_in_the_tree(int held, int minutesLate, int cap, int expected, int minutesLeft, string news)
    {
        Tree.SetAccumulatedCurrency(held);
        Tree.SetNextTickServerMs(Now - minutesLate * 60_000L);
        Production.Initialize(Tree, null, Stage(1, cap: cap), default);
        Assert.Equal((expected, minutesLeft, news), (Tree.AccumulatedCurrency, MinutesToNextTick, string.Join(' ', _news)));
    }

    [Fact]
    public void A_full_tree_waits_until_it_is_emptied()
    {
        Production.Initialize(Tree, null, Stage(1, cap: 10), default);
        _game.Skip(HalfHour);
        Assert.Equal(7, Tree.AccumulatedCurrency);
        _game.Skip(4 * HalfHour);
        // The second tick makes 14, cut to the cap of 10, and clears the timer. The remaining
        // periods add nothing and raise no news.
        Assert.Equal((10, true, 0), (Tree.AccumulatedCurrency, Production.IsAtCap, Tree.NextTickServerMs));
        Assert.Equal(["changed", "changed", "full"], _news);

        // The first call empties the tree and starts a full new period; the second finds nothing
        // and returns 0. Time spent at the cap is not made up for.
        Assert.Equal((10, 0), (Production.Consume(), Production.Consume()));
        Assert.Equal(30, MinutesToNextTick);
        _game.Skip(HalfHour);
        Assert.Equal(7, Tree.AccumulatedCurrency);
    }

    [Fact]
    public void An_event_that_comes_back_finds_its_tree_at_work()
    {
        using (var first = new CancellationTokenSource())
        {
            // The handler is disposed and its token cancelled, as when an event goes away, and
            // nothing is produced while it rests. Because the factory returns the same handler, it
            // has to be able to start again.
            Production.Initialize(Tree, null, Stage(1, cap: 50), first.Token);
            Production.Dispose();
            first.Cancel();
        }

        _game.Skip(HalfHour);
        Assert.Equal(0, Tree.AccumulatedCurrency);
        Production.Initialize(Tree, null, Stage(1, cap: 50), default);
        _game.Skip(HalfHour);
        // The tick that fell due during the pause is caught up by Initialize, and the next comes
        // after another half hour: 7 + 7 = 14.
        Assert.Equal(14, Tree.AccumulatedCurrency);
    }

    [Fact]
    public void A_stage_that_brings_nothing_stops_the_tree()
    {
        Production.Initialize(Tree, null, Stage(1, cap: 50), default);
        _game.Skip(HalfHour);
        // The new cap cuts the 7 already held down to 5, and a production time of 0 minutes sets
        // no further tick.
        Production.SetStage(Stage(2, cap: 5, minutes: 0));
        _game.Skip(2 * HalfHour);
        Assert.Equal(5, Tree.AccumulatedCurrency);
    }

    [Fact]
    public void Watering_cans_lead_over_several_stages_at_once()
    {
        List<string> signals = [];
        SignalBus.Get<TreeWateringCansAddedSignal>().Subscribe(() => signals.Add("watered"));
        SignalBus.Get<TreeActivatedSignal>().Subscribe(() => signals.Add($"planted with {Tree.AccumulatedCurrency}"));
        SignalBus.Get<TreeUpgradedSignal>().Subscribe(upgrade => signals.Add($"{upgrade}"));
        SignalBus.Get<TreeOfLifeStageUpgradedSignal>().Subscribe((id, stage) => signals.Add($"{id} {stage}"));
        Tree.SetProgressPoints(15);
        Begin();

        Water(100);
        // 15 + 100 points pay 20 for stage 0 and 50 for stage 1, which leaves 45 in stage 2.
        Assert.Equal((2, 45), (Tree.CurrentStage, Tree.ProgressPoints));
        // The starter 40 is cut to 30, the cap of stage 2, so the tree is already at its final
        // stage when the planting is announced. One upgrade covers both stages.
        Assert.Equal(
            ["watered", "planted with 30", "Payload { FromStage = 0, ToStage = 2, IsOverflow = True, WcUsed = 100 }", "tree 2"], signals);
        Assert.Equal(["0: 15-20 up", "1: 0-50 up", "2: 0-45"], Steps());

        // Small waterings of one stage are shown as one.
        Water(5);
        Water(7);
        Assert.Equal("2: 0-57", Steps()[^1]);
        Water(1000);
        // 57 + 1000 fills the 100 of stage 2, and the rest is cut to the 40 points of the last
        // stage.
        Assert.Equal((3, 40, "2: 0-100 up last"), (Tree.CurrentStage, Tree.ProgressPoints, Steps()[^1]));

        // Once the grant is consumed, a can poured on a full last stage must not create a new one,
        // as there is no growth left to show.
        Progress.ConsumeLastGrant();
        Water(1);
        Assert.Null(Progress.LastGrant);
    }

    [Fact]
    public void The_last_seed_stage_is_left_without_watering_cans_too()
    {
        Begin();
        Water(5);
        Progress.ActivateTree();
        Progress.ActivateTree();
        // Activating leaves the seed stage with its 5 points kept and the starter cut to the cap
        // of 20; the second call changes nothing. SetStage, by contrast, clears the points and the
        // grant.
        Assert.Equal((1, 5, 20), (Tree.CurrentStage, Tree.ProgressPoints, Tree.AccumulatedCurrency));
        Progress.SetStage(3);
        Assert.Equal((3, 0, null), (Tree.CurrentStage, Tree.ProgressPoints, Progress.LastGrant));
    }

    [Fact]
    public void A_record_that_the_backend_does_not_know_begins_anew()
    {
        Begin();
        Water(60);
        // 60 cans had brought the tree to stage 1. With its record gone from the event data, the
        // next 10 are counted from stage 0.
        _game.Get<TreeOfLifeAllDataModel>().Data.Events = [];
        Water(10);
        Assert.Equal((0, 10), (Tree.CurrentStage, Tree.ProgressPoints));
        _game.Run(1);
        Assert.Equal(0, Tree.AccumulatedCurrency);
    }

    private static TreeOfLifeStageConfig Stage(int number, int cap, int points = 0, int minutes = 30) =>
        new() { ProducerStage = number, PointsPerStage = points, ProductionCap = cap, ProductionTimeMinutes = minutes, Reward = new() { Amount = 7 } };

    private void Begin()
    {
        // The stages are out of order, so they have to be found by their number and not by their
        // place: stages[1] is stage 0.
        TreeOfLifeStageConfig[] stages = [Stage(3, 60, points: 40), Stage(0, 0, points: 20), Stage(1, 20, points: 50), Stage(2, 30, points: 100)];
        Production.Initialize(Tree, stages, stages[1], default);
        Progress.Initialize(Id, stages, Cans, starterCap: 40);
    }

    /// <summary>
    /// The cans go through the currency service and not to Progress, which has to pick them up by
    /// itself.
    /// </summary>
    private void Water(int cans) => _game.Get<IDynamicCurrencyService>().AddDynamicCurrency(
        Cans, cans, useQueue: false, InventoryUpdateReason.Expedition, shouldReportAnalytics: false);

    private List<string> Steps() => [.. Progress.LastGrant!.Steps.Select(step =>
        $"{step.FromStage}: {step.FromProgress}-{step.ToProgress}{(step.IsStageUpgrade ? " up" : "")}{(step.IsMaxLevelUpgrade ? " last" : "")}")];
}
