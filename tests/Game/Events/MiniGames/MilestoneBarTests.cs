using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Milestones;

namespace Oravine.Game.Tests.Events.MiniGames;

public sealed class MilestoneBarTests
{
    private const string Id = "bar";

    [Theory]
    [InlineData(false, 0.25f, 0.7f)]
    [InlineData(true, 0.5f, 0.8333f)]
    public void A_bar_shows_its_total_and_tells_of_the_milestones_that_it_passes(bool isEven, float before, float after)
    {
        using var game = new TestGame { Level = 12 }.Start();
        var (bar, data) = Show(game, isEven);
        List<int> reached = [];
        using var listening = new Subscriptions().On(SignalBus.Get<MilestoneReachedTargetSignal>(), Id, milestone => reached.Add(milestone.Index));
        Assert.Equal(before, Fill(bar), 3);

        Add(data, 70, points: 45);
        game.Run(8);
        Assert.Equal(after, Fill(bar), 3);
        Assert.Equal([1], reached);
    }

    [Fact]
    public void Totals_that_nothing_flies_for_do_not_hold_up_the_next_ones()
    {
        using var game = new TestGame { Level = 12 }.Start();
        var (bar, data) = Show(game, isEven: false);
        Add(data, 30, points: 0);
        game.Run(4);
        Assert.Equal(0.3f, Fill(bar), 3);
        Add(data, 45, points: 15);
        game.Run(5);
        Assert.Equal(0.45f, Fill(bar), 3);
    }

    private static (MilestoneProgressBarView, MilestoneProgressBarViewData) Show(TestGame game, bool isEven)
    {
        var bar = MilestoneBars.Single("icons/star");
        game.Services.InjectTree(bar.Owner);
        Stage.Add(new Slot("Page") { Content = [bar.Owner] });
        game.Step();
        var data = new MilestoneProgressBarViewData
        {
            ProgressBarEventData = new(Id, null, null), Progress = new() { Value = 25 }, EvenSpacing = isEven, MilestoneGoals = [new(0, 10, null), new(1, 40, null), new(2, 100, null)],
        };
        bar.Initialize(data);
        return (bar, data);
    }

    private static void Add(MilestoneProgressBarViewData data, int total, int points)
    {
        data.Progress.Value = total;
        SignalBus.Get<ProgressBarAccumulatedSignal>().Invoke(Id, new(default, 0, points));
    }

    private static float Fill(MilestoneProgressBarView bar) => bar.Owner.GetBelow<ProgressBar>()!.Value;
}
