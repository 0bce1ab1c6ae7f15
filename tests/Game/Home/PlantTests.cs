using Oravine.Game.Base.PlayerData;
using Oravine.Game.Home.Plants;
using Oravine.Game.Interface.Screens;

namespace Oravine.Game.Tests.Home;

public sealed class PlantTests : IDisposable
{
    private static readonly DateTime Month = new(2026, 7, 1);

    private readonly TestGame _game = new TestGame { Level = 2 }.Start();

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(0, null)]
    [InlineData(1, 1)]
    [InlineData(3, 1)]
    [InlineData(4, 2)]
    [InlineData(10, 2)]
    [InlineData(11, 3)]
    [InlineData(31, 3)]
    public void The_days_are_counted_on_the_bar_that_the_latest_one_belongs_to(int days, int? expected)
    {
        Complete(days);
        Assert.Equal(expected, PlantPopUpProgressController.GetProgressPointIndex(QuestData.GetPlantProgressData(Month)));
    }

    [Fact]
    public void The_day_that_reaches_a_stage_fills_its_bar_and_its_picture()
    {
        Complete(3);
        UIContainer.Instance!.ScreenManager.OpenScreen(PlantPopUp.Name, new PlantPopUpArguments(Month, playAnimations: true, isAllDaysCompleted: false));
        _game.Run(0.9);
        var point = Stage.FindAll<PlantPopUpProgressControllerPoint>().ElementAt(1);
        var (bar, stage) = (point.GetBelow<ProgressBar>()!, (Picture)point.Find("Stage")!);
        Assert.Equal((2 / 3f, 0f), (bar.Value, stage.FillAmount));
        Assert.Equal("3", point.GetBelow<Badge>()!.Label.Shown);

        _game.Run(0.9);
        Assert.Equal((1f, 1f), (bar.Value, stage.FillAmount));
        _game.Run(1.5);
        Assert.Equal("icons/plant-2", ((Picture)Stage.FindAll<PlantController>().Single().Find("Plant")!).Art);
    }

    private static void Complete(int days)
    {
        for (var day = 0; day < days; day++)
            QuestData.CompleteDailyChallenge(Month.AddDays(day));
    }
}
