using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Analytics.Front;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Events.DailyPuzzle;

namespace Oravine.Game.Play.Levels.EngineScene;

/// <summary>A board on its own has no calendar: no day is open, and none is won.</summary>
public sealed class DailyPuzzleControllerEngineScene : IDailyPuzzleController, IDailyPuzzleAnalytics
{
    public DateTime Today => default;

    public DateTime FirstDay => default;

    public bool IsUnlocked => false;

    public int UnlockLevel => 0;

    public bool CostsTickets => false;

    public DateTime CurrentSelectedDay { get; set; }

    public string AnalyticsGameState => "";

    public bool IsFindingQuilloAlgo => false;

    public DateTime PlayedDay => CurrentSelectedDay;

    public DailyMissionProgress? Missions => null;

    public DayState GetDayState(DateTime day) => DayState.None;

    public DailyPuzzleEntry GetEntry(DateTime day) => DailyPuzzleEntry.Locked;

    public Task SwitchToMigratedMonth() => Task.CompletedTask;

    public DailyPuzzleEntry Play(DateTime day) => GetEntry(day);

    public DailyQuestModel GetQuest(DateTime day) => new();

    public int GetCompletedDays(DateTime month) => 0;

    public bool IsMonthCompleted(DateTime month) => false;

    public IReadOnlyList<Mission> GetMissions(DateTime month) => [];

    public string GetAnalyticsValueForSelectedLevelsAlgo() => "DailyPuzzleControllerEngineSceneAnalyticsAlgoValue";

    public void SetTimeValues(float duration, float timeLeft) { }

    public IReadOnlyDictionary<string, object?> AddTimeRelatedParameters(LevelStatus status) => new Dictionary<string, object?>();
}
