using Oravine.Game.Base.PlayerData;
using Oravine.Game.Interface.Widgets.Items;
using Oravine.Game.Play.Levels;

namespace Oravine.Game.Tests.Base.Player;

public sealed class QuestDataTests : IDisposable
{
    private readonly HeadlessHost _host = new();

    public QuestDataTests() => QuestData.LoadData();

    public void Dispose() => _host.Dispose();

    [Theory]
    [InlineData(2, 0, 2)]
    [InlineData(9, 1, 9)]
    [InlineData(10, 2, 10)]
    [InlineData(29, 3, 29)]
    public void The_months_plant_grows_with_its_days(int completed, int stage, int counted)
    {
        var month = new DateTime(2024, 2, 1);
        for (var day = 0; day < completed; day++)
            QuestData.CompleteDailyChallenge(month.AddDays(day));

        var plant = QuestData.GetPlantProgressData(month);
        Assert.Equal(stage, plant.currentStage);
        Assert.Equal(new PlantPopUpProgressPoint(3, 29, 10, counted), plant.plantPopUpProgressPoints[^1]);
        Assert.NotNull(PlantStagesContainer.GetPlantStagesContainer(QuestData.GetTargetPlantId(month)));
    }

    [Fact]
    public void The_calendar_offers_the_latest_open_day()
    {
        _host.Clock.UtcNow = new DateTime(2021, 6, 4, 12, 0, 0, DateTimeKind.Utc);
        Assert.Equal(4, QuestData.GetClosestAvailableDateTime().Day);
        QuestData.CompleteDailyChallenge(new DateTime(2021, 6, 4));
        QuestData.CompleteDailyChallenge(new DateTime(2021, 6, 3));
        Assert.Equal((2, false), (QuestData.GetClosestAvailableDateTime().Day, QuestData.IsAllDaysCompleted()));
        QuestData.CompleteDailyChallenge(new DateTime(2021, 6, 2));
        Assert.Equal((4, true), (QuestData.GetClosestAvailableDateTime().Day, QuestData.IsAllDaysCompleted()));
    }

    [Fact]
    public void Testers_play_their_own_board_on_any_day()
    {
        var today = new DailyQuestModel { levelModel = new LevelModel() };
        Assert.InRange(QuestData.GetLevelProperty(today).tryCount, 0, 99);
        TestOptionsData.IsTest = true;
        TestOptionsData.TestBoardId = 77;
        var level = QuestData.GetLevelProperty(today);
        Assert.Equal((77, 0, TestOptionsData.TestDuration), (Assert.Single(level.boardProperties).id, level.tryCount, level.duration));
    }

    [Fact]
    public void A_day_after_the_last_reminder_there_may_be_another()
    {
        Assert.True(QuestData.ShouldShowNotification());
        LobbyNotificationsConfigData.InitializeConfig("""{"isDailyQuestNotificationOn":true}""");
        QuestData.SetNotificationOpenTimeToNow();
        Assert.False(QuestData.ShouldShowNotification());
        _host.Clock.UtcNow += TimeSpan.FromHours(25);
        Assert.True(QuestData.ShouldShowNotification());
    }

    [Fact]
    public void Midnight_where_the_player_is_brings_a_new_puzzle()
    {
        PlayerData.Progress = 40;
        _host.Clock.Zone = TimeZoneInfo.FindSystemTimeZoneById("Asia/Tokyo");
        _host.Clock.UtcNow = new DateTime(2024, 2, 29, 14, 59, 0, DateTimeKind.Utc);
        QuestData.CompleteDailyChallenge(_host.Clock.LocalNow);
        Assert.False(QuestData.IsDailyQuestOfTodayAvailable());
        _host.Clock.UtcNow += TimeSpan.FromMinutes(2);
        Assert.True(QuestData.IsDailyQuestOfTodayAvailable());
    }

    [Fact]
    public void Days_of_the_oldest_builds_are_taken_over_and_idle_ones_dropped()
    {
        var old = new DailyQuestPlayerData?[396];
        old[33 * 6 + 15] = new() { completed = true };
        old[33 * 6 + 16] = new();
        QuestData.Instance.model.dailyQuestPlayerData = old;
        QuestData.ConvertDailyQuestPlayerDataArrayToDailyQuestPlayerDataDictionary();
        QuestData.ClearNotInitialisedDailyQuestData();

        QuestData.LoadData();
        Assert.Equal(1225, Assert.Single(QuestData.Instance.model.dailyQuestPlayerDataDictionary).Key);
        Assert.True(QuestData.IsDayCompleted(new DateTime(2021, 6, 15)));
    }
}
