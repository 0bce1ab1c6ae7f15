using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Progress;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Events.Progress;
using Oravine.Game.Events.Progress.Rewards;
using Oravine.Game.Events.Progress.Track;
using Oravine.Game.Interface.Widgets;
using Oravine.Game.LiveOps.Progress;
using Oravine.Game.LiveOps.Progress.Steps;
using Oravine.Game.LiveOps.Progress.Views;

namespace Oravine.Game.Tests.Events.Progress;

public sealed class TrackPartsTests
{
    [Fact]
    public void A_track_is_as_long_as_its_cells_and_the_figure_stands_where_they_say()
    {
        var items = new GenericProgressScrollItems(Cell(150), Cell(200), Cell(90), Cell(110));
        Assert.Equal([0, 150, 240, 350, 440, 640], Enumerable.Range(0, 6).Select(index => items.GetItemPosition(5, index, vertical: true).Y));
        Assert.Equal(new(0, 352), items.GetCharacterPosition(5, 3, vertical: true, start: true));

        using var host = new HeadlessHost();
        var list = new RecyclingListController<GenericProgressScrollItemData, GenericProgressScrollItem>(ListDirection.BottomToTop, spacing: 0).ScrollList;
        var (figure, sheet) = (new Slot("Figure"), new Slot("Sheet"));
        var place = new TransformPositionAccessor { TransformPosition = figure };
        var bar = new GenericFloatProgressBar { ProgressTweener = new() { Accessor = place } };
        var character = new GenericProgressScrollCharacterComponent(items, list, bar, place) { ScrollContent = sheet, Padding = new(0, 0, 30, 20) };
        Stage.Add(new Slot("Track") { Content = [list, sheet, figure, place, bar, character] });

        character.Initialize(5, 3, 3, (cell, index) => cell.UpdateData(new() { Index = index, Start = 10, Target = 20, Progress = 20 }));
        Assert.Equal((690, 20 + 440 + 2), (sheet.Size.Y, figure.Offset.Y));
        character.Initialize(5, 4, 4, (cell, index) => cell.UpdateData(new() { Index = index, Start = 10, Target = 20, Progress = 20 }));
        Assert.Equal(20 + 440 + 5, figure.Offset.Y);
    }

    [Fact]
    public void A_prize_without_goods_keeps_no_other_from_being_paid_once()
    {
        using var game = new TestGame { Level = 12 }.Start();
        var office = game.Backend.Server.Office;
        const string source = """ "source": { "type": "track", "data": { "eventId": "e", "missionIndex": 3 } } """;
        office.HoldRewards(office.Players[0], $$"""
            [{ "id": "coins", "gifts": [{ "type": "basic", "rewardType": 0, "subType": 4, "amount": 100 }], {{source}} }, { "id": "nothing", "gifts": [], {{source}} }]
            """);
        game.Settle();
        var (rewards, coins) = (game.Get<IGenericProgressRewardsService>(), PlayerData.Coin);
        Assert.Equal([3, 3], rewards.GetUnclaimedMissions("e"));
        rewards.ClaimMissionRewards("e", 3);
        Assert.Empty(rewards.GetUnclaimedMissions("e"));

        game.ExpectError("Unable to claim rewards, eventId: e, missionIndex: 3");
        rewards.ClaimMissionRewards("e", 3);
        game.RunUntil(() => office.HeldRewardIds(office.Players[0]).Count == 0);
        Assert.Equal(coins + 100, PlayerData.Coin);
    }

    [Fact]
    public void Containers_are_lent_out_again()
    {
        using var host = new HeadlessHost();
        var made = 0;
        var pool = new GenericProgressRewardContainersPool(new Dictionary<string, Func<GenericProgressRewardContainerComponent>>
        {
            ["box"] = () =>
            {
                var box = new GenericProgressRewardContainerComponent("box", new Slot("Anchor"), new());
                _ = new Slot($"Box {++made}") { Content = [box] };
                return box;
            },
        });
        var container = new Container();
        container.Instance<IGenericProgressAnalyticsService>(new SilentReports());
        pool.Inject(container);
        var first = pool.GetContainerFromPool("box");
        Assert.NotSame(first, pool.GetContainerFromPool("box"));
        pool.ReturnContainerToPool(first);
        Assert.Same(first, pool.GetContainerFromPool("box"));
        Assert.Equal((2, null, null), (made, pool.GetContainerFromPool("bag"), pool.GetContainerFromPool("")));
    }

    [Fact]
    public void The_parts_of_a_step_play_together_and_a_cancelled_show_stops_between_two()
    {
        using var host = new HeadlessHost();
        var bar = new SlowBar();
        var player = new GenericProgressViewController { BarComponent = bar };
        player.Init();
        var (config, cancellation) = (new GenericProgressConfig(), new CancellationTokenSource());
        GenericProgressComponentData Idle() => new GenericProgressIdleBarComponentData(config, null, new(0, 0), false, 0);
        GenericProgressComponentData Move() => new GenericProgressBarComponentData(config, null, []);
        var show = player.ShowProgress([[Idle(), null, new GenericProgressInfoComponentData()], [Move(), Move()], [Move()]], cancellation.Token);

        Assert.Equal(2, bar.Moves.Count);
        cancellation.Cancel();
        bar.Moves[0].SetResult();
        Assert.False(show.IsCompleted);
        bar.Moves[1].SetResult();
        host.Run(0.1);
        Assert.True(show.IsCanceled && bar.Moves.Count == 2);
    }

    [Theory]
    [InlineData(3, 8, 10, "4 5 6 7 8")]
    [InlineData(0, 1, 10, "1")]
    [InlineData(0, 50, 3, "1 2 3 50")]
    public void A_bar_of_marks_has_one_for_each_point(int start, int target, int most, string expected)
    {
        using var host = new HeadlessHost();
        var goal = Mark();
        var bar = new GenericProgressBarPointIndicatorComponent(goal, Mark, most);
        var root = new Slot("Bar") { Content = [bar] };
        bar.SetProgress(0, 0, 4);
        bar.SetProgress(start, start, target);
        var points = root.GetAllBelow<GenericProgressPointIndicatorComponent>().Append(goal).Select(mark => int.Parse(((LocalizedText)mark.Owner).Text.ToString()!)).Order();
        Assert.Equal(expected, string.Join(' ', points));
    }

    private static GenericProgressPointIndicatorComponent Mark()
    {
        var text = new LocalizedText(name: "Mark");
        var mark = new GenericProgressPointIndicatorComponent(text);
        text.Add(mark);
        return mark;
    }

    private static RowTemplate<GenericProgressScrollItem> Cell(float height) => new($"{height}", () => new("Cell")
    {
        Size = new(0, height), CharacterStartOffset = new(0, 2), CharacterEndOffset = new(0, 5), ProgressBarComponent = null!, RewardComponent = null!,
    });

    private sealed class SilentReports : IGenericProgressAnalyticsService
    {
        public Dictionary<string, object?> GetTooltipAnalyticData(string eventId, int missionIndex) => [];
    }

    private sealed class SlowBar : GenericProgressBarComponent
    {
        public List<TaskCompletionSource> Moves { get; } = [];

        public override Task ShowIdleProgress(GenericProgressIdleBarComponentData data) => Task.CompletedTask;

        public override Task ShowProgress(GenericProgressBarComponentData data)
        {
            Moves.Add(new());
            return Moves[^1].Task;
        }
    }
}
