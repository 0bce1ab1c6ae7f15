using System.Globalization;
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Analytics.GameStats;
using Oravine.Game.Base.Analytics.Parameters;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Play.Levels;
using Oravine.Game.Play.Levels.Timed;

namespace Oravine.Game.Play.GameLoop;

/// <summary>Tells with every event which level the player plays or stands before, and how hard it is.</summary>
public sealed class LevelParameters(
    LevelBoards boards, ILevelService levels, ILevelDifficultyAnalyticService difficulty, IGameStateManager gameState,
    ITimeBaseLevelAnalyticsService timedLevels, IDlbAnalyticsProvider balancing)
    : IParameterSource, IBoardIdsSource
{
    public GameState GameState => GameState.NORMALSEQUENCE;

    // A win is reported when the progress has already moved on.
    public string GetBoardIds() => gameState.GameState != GameState ? IdOf(PlayerData.Progress)
        : boards.StartedRoundId?.ToString(CultureInfo.InvariantCulture) ?? IdOf(LevelHistoryData.GetLastLevelHistory().progress);

    public void AddParameters(ParameterGroup group, IAnalyticsEvent analyticsEvent)
    {
        switch (group)
        {
            case ParameterGroup.LevelTag:
                analyticsEvent.AddParam("level_tag", $"{difficulty.GetLevelDifficultyForAnalytic()}".ToLowerInvariant());
                break;
            case ParameterGroup.LevelId:
                analyticsEvent.AddParam("level_id", IdOf(PlayerData.Progress));
                break;
            case ParameterGroup.AvailableLevels:
                analyticsEvent.AddParam("consecutive_available_levels", levels.ConsecutiveAvailableLevelsCount);
                break;
            case ParameterGroup.TimedLevel:
                timedLevels.DecorateEvent(analyticsEvent);
                break;
            case ParameterGroup.LevelBalancing:
                analyticsEvent.AddParams(balancing.AnalyticsData);
                break;
        }
    }

    private string IdOf(int progress) => boards.GetId(progress).ToString(CultureInfo.InvariantCulture);
}
