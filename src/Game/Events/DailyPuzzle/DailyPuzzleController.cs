using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Ads;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Events.DailyPuzzle;

/// <summary>Answers from the player's calendar, and watches for midnight.</summary>
public sealed class DailyPuzzleController(
    DailyBoards boards, IPriceService prices, IConfigDefaultsService toggles, IUserAdsInfoService ads,
    GameStateManager gameState)
    : IDailyPuzzleController, IDailyPuzzleStanding, IService, ITickable
{
    private readonly Subscriptions _subscriptions = new();
    private DateTime _today = Stage.Clock.LocalNow.Date;
    private DateTime? _selected;
    private DateTime? _won;

    public DateTime Today => Stage.Clock.LocalNow.Date;

    public DateTime FirstDay => QuestData.GetOriginDateTime().Date;

    public bool IsUnlocked => QuestData.IsDailyQuestUnlocked();

    public int UnlockLevel => QuestData.DailyQuestUnlockAfter + 1;

    public bool CostsTickets => toggles.GetToggle("new_daily_puzzle", false);

    public DateTime CurrentSelectedDay { get => _selected ?? Today; set => _selected = value.Date; }

    public string AnalyticsGameState => nameof(GameState.DAILYQUEST);

    public (int Points, int Target)? CurrentMission
    {
        get
        {
            var done = GetCompletedDays(Today);
            return GetMissions(Today).FirstOrDefault(mission => mission.TargetPoint > done) is { } mission
                ? (done - mission.StartPoint, mission.TargetPoint - mission.StartPoint)
                : null;
        }
    }

    public DayState GetDayState(DateTime day)
    {
        if (day.Date < FirstDay)
            return DayState.None;
        if (day.Date > Today)
            return DayState.Passive;
        if (QuestData.IsDayCompleted(day))
            return DayState.Completed;
        return day.Date == Today ? DayState.Today : DayState.NotCompleted;
    }

    public DailyPuzzleEntry GetEntry(DateTime day)
    {
        if (!IsUnlocked)
            return DailyPuzzleEntry.Locked;
        var state = GetDayState(day);
        if (state is not (DayState.Today or DayState.NotCompleted))
            return DailyPuzzleEntry.Closed;
        if (CostsTickets)
        {
            BlueHeartsSystemData.GetTimeLeftForClaimBlueLife();
            return BlueHeartsSystemData.CanUseBlueLives ? DailyPuzzleEntry.Open : DailyPuzzleEntry.OutOfTickets;
        }

        return state == DayState.NotCompleted && ads.ShouldRequestRewarded() && !QuestData.IsDailyRewardedVideoWatched(day)
            ? DailyPuzzleEntry.NeedsVideo
            : DailyPuzzleEntry.Open;
    }

    /// <summary>What the configuration says of the day; else one of the boards that come with the game.</summary>
    public DailyQuestModel GetQuest(DateTime day)
    {
        var configured = QuestData.NewMonthlyQuests.dailyQuests.Find(quest => (quest.year, quest.month, quest.day) == (day.Year, day.Month, day.Day));
        return new()
        {
            id = configured?.id ?? 0, year = day.Year, month = day.Month, day = day.Day,
            levelModel = configured?.levelModel is { } level ? boards.WithIds(level) : boards.GetLevel(day),
            giftData = configured?.giftData ?? new(prices.GetDailyQuestWinCoinAmount(), 0, GiftType.Coin),
        };
    }

    public int GetCompletedDays(DateTime month) => QuestData.GetMonthCompleteRatio(month).completedDays;

    public bool IsMonthCompleted(DateTime month) => QuestData.GetMonthCompleteRatio(month) is var (total, completed) && total == completed;

    public IReadOnlyList<Mission> GetMissions(DateTime month) => DailyPuzzleMilestones.Default.Of(month);

    public DailyPuzzleEntry Play(DateTime day)
    {
        var entry = GetEntry(day);
        if (entry != DailyPuzzleEntry.Open)
            return entry;
        CurrentSelectedDay = day;
        SignalBus.Get<OnDailyDateTimeChangedSignal>().Invoke(day.Date);
        // The way into a level knows the daily puzzles, so it can't be asked for earlier.
        if (gameState.IsInLevel)
            ServiceLocator.Get<EnvironmentManager>()!.RestartLevel();
        else
            gameState.StartGame(GameState.DAILYQUEST).Forget();
        return entry;
    }

    // This calendar has carried no month over.
    public Task SwitchToMigratedMonth() => Task.CompletedTask;

    public Task InitializeAsync()
    {
        _subscriptions.On(SignalBus.Get<DailyPuzzleLevelFlowSignal>(), OnLevelFlow);
        _subscriptions.On(SignalBus.Get<ReturnToLobbyScreenSignal>(), OnReturnToLobby);
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        _subscriptions.Clear();
        return Task.CompletedTask;
    }

    public void Tick()
    {
        if (Today == _today)
            return;
        // At midnight the selection follows to the new day, unless the old one is being played.
        if (_selected == _today && !gameState.IsInLevel)
            _selected = null;
        _today = Today;
        SignalBus.Get<DailyPuzzleDayChangedSignal>().Invoke(_today);
    }

    private void OnLevelFlow(string step) => _won = step == "completed" ? CurrentSelectedDay : null;

    private void OnReturnToLobby(int page)
    {
        if (_won is not { } day)
            return;
        _won = null;
        SignalBus.Get<PlayCompleteLevelScenarioSignal>().Invoke(day);
    }
}
