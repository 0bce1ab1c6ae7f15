using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Play.Levels.Timed;

/// <summary>The times of the listed boards, and what is left of the running level's.</summary>
public interface ITimeBaseLevelDataController
{
    /// <summary>What playing on after the given number of times grants; the last offer holds for all later ones.</summary>
    AreYouSureOutOfTimeData GetOutOfTimeData(int reviveCount);

    /// <param name="levelId">The board's, as in "Level_12".</param>
    /// <returns>Null for a board that is not listed. One without a time has a duration of 0.</returns>
    TimeBaseLevelConfigData? GetLevelConfigData(bool isInQiroMasters, string levelId);

    void SetCurrentLevelConfig(TimeBaseLevelConfigData? config);

    TimeBaseLevelConfigData? GetCurrentLevelConfigData();

    /// <summary>The seconds that are saved and reported.</summary>
    float GetRemainingTime();

    /// <summary>The seconds that the player sees: fewer while added time is counting up.</summary>
    float GetRemainingTimeView();

    int GetAlertDuration();

    /// <summary>The player sees it after <see cref="ApplyRemainingTimeToView"/>.</summary>
    void IncreaseRemainingTime(float seconds);

    void DecreaseRemainingTimeView(float seconds);

    void ApplyRemainingTimeToView(float duration);

    void SetRemainingTime(float seconds);

    void ClearData();
}

public sealed class TimeBaseLevelDataController(IGameStateManager gameState) : ITimeBaseLevelDataController, IListener
{
    private static readonly AreYouSureOutOfTimeData UsualOffer = new() { timeInSeconds = 30 };

    private Dictionary<string, TimeBaseLevelConfigData> _regularLevelsConfigMap = [];
    private Dictionary<string, TimeBaseLevelConfigData> _qiroMasterLevelsConfigMap = [];
    private TimeBaseLevelConfigData? _currentLevelConfigData;
    private Tween? _countingUp;
    private float _remainingTime;

    // Kept as a difference, so that the clock can run while it counts up.
    private float _notShownYet;

    public void Listen(Subscriptions signals) => signals.On(SignalBus.Get<LevelsDataFetchedSignal>(), levels =>
        (_regularLevelsConfigMap, _qiroMasterLevelsConfigMap) = (TimesOf(levels.ProgressionLevels), TimesOf(levels.QiroMasterLevels)));

    public AreYouSureOutOfTimeData GetOutOfTimeData(int reviveCount) => gameState.GameState == GameState.DAILYQUEST
        ? new() { timeInSeconds = QuestData.GetOnLevelFailAddXSeconds() }
        : LevelBasedEconomyData.Instance.model.PlayOnOutOfTime is { Count: > 0 } offers ? offers[Math.Clamp(reviveCount, 0, offers.Count - 1)] : UsualOffer;

    public TimeBaseLevelConfigData? GetLevelConfigData(bool isInQiroMasters, string levelId) =>
        (isInQiroMasters ? _qiroMasterLevelsConfigMap : _regularLevelsConfigMap).GetValueOrDefault(levelId);

    public void SetCurrentLevelConfig(TimeBaseLevelConfigData? config) => _currentLevelConfigData = config;

    public TimeBaseLevelConfigData? GetCurrentLevelConfigData() => _currentLevelConfigData;

    public float GetRemainingTime() => _remainingTime;

    public float GetRemainingTimeView() => Math.Max(0, _remainingTime - _notShownYet);

    public int GetAlertDuration() => _currentLevelConfigData?.EndTimeIndication ?? TimeBaseLevelConst.DefaultOverrideBlinkingDuration;

    public void IncreaseRemainingTime(float seconds)
    {
        _countingUp?.Kill();
        _remainingTime += seconds;
        _notShownYet += seconds;
    }

    public void DecreaseRemainingTimeView(float seconds) => _remainingTime = Math.Max(0, _remainingTime - seconds);

    public void ApplyRemainingTimeToView(float duration)
    {
        _countingUp?.Kill();
        var added = _notShownYet;
        if (duration <= 0)
        {
            _notShownYet = 0;
            return;
        }

        _countingUp = Tween.To(added, 0, duration, missing => _notShownYet = missing)
            .OnComplete(() => SignalBus.Get<TimeAddedEffectFinishedSignal>().Invoke(added))
            .Unscaled();
    }

    public void SetRemainingTime(float seconds)
    {
        _countingUp?.Kill();
        (_remainingTime, _notShownYet) = (seconds, 0);
    }

    public void ClearData() => SetRemainingTime(0);

    private static Dictionary<string, TimeBaseLevelConfigData> TimesOf(List<LevelConfig>? levels)
    {
        Dictionary<string, TimeBaseLevelConfigData> times = [];
        foreach (var board in (levels ?? []).SelectMany(level => level.UniqTileBoardModels ?? []))
        {
            if (board.LevelId != null)
                times[board.LevelId] = new(board.Duration);
        }

        return times;
    }
}
