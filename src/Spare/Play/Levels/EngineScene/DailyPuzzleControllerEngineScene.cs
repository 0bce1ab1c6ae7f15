using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Analytics.Front;
using Oravine.Game.Events.DailyPuzzle;
using Oravine.Game.Events.DailyPuzzle.Months;

namespace Oravine.Game.Play.Levels.EngineScene;

/// <summary>A board on its own has no calendar: no month runs, and none is ever registered.</summary>
public sealed class DailyPuzzleControllerEngineScene : IDailyPuzzleController
{
    public event Action<int, DailyPuzzleLiveOpData>? DailyPuzzleLiveOpRegistered { add { } remove { } }

    public IReadOnlyDictionary<int, DailyPuzzleLiveOp> DailyPuzzleLiveOps { get; } = new Dictionary<int, DailyPuzzleLiveOp>();

    public int CurrentMonth => 0;

    public DateTime CurrentSelectedDay { get; set; }

    public DailyPuzzleLiveOp? CurrentLiveOp => null;

    public string AnalyticsGameState => "";

    public bool IsFindingQuilloAlgo => false;

    public DateTime PlayedDay => CurrentSelectedDay;

    public DailyMissionProgress? Missions => null;

    public string GetCurrentEventId() => "DailyPuzzleControllerEngineScene";

    public void RegisterProgressBarView(IDailyPuzzleProgressView view) { }

    public DailyPuzzleLiveOpData GetLiveOpData(int month) => new();

    public bool IsDayWon(DateTime day) => false;

    public bool IsMonthCompleted(int year, int month) => false;

    public string GetAnalyticsValueForSelectedLevelsAlgo() => "DailyPuzzleControllerEngineSceneAnalyticsAlgoValue";

    public IReadOnlyList<DailyPuzzleLiveOp> GetAllMonthsConfiguration() => [];

    public DailyPuzzleLiveOp? GetMonthConfiguration(int month) => null;

    public void RegisterMonthModule(IMonthModule module) { }

    public void InitMonthModule() { }

    public void RegisterDailyPuzzleLiveOp(DailyPuzzleLiveOp liveOp) { }

    public Task SwitchToMigratedMonth() => Task.CompletedTask;

    public bool IsMilestoneCompleted() => false;

    public bool ValidateDailyPuzzle() => false;

    public void RegisterCalendarButton(ICalendarButton button) { }

    public void RemoveCalendarButton(ICalendarButton button) { }

    public void SetTimeValues(float duration, float timeLeft) { }

    public IReadOnlyDictionary<string, object?> AddTimeRelatedParameters(LevelStatus status) => new Dictionary<string, object?>();
}
