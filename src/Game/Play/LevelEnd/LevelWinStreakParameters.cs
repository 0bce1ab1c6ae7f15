/*
 * Adds the two streak counts to analytics events, picking the parameter by the group asked for.
 * While the last level in the history is being played it takes InitialProgress, otherwise the
 * present count.
 */
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Analytics.Parameters;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Levels;

namespace Oravine.Game.Play.LevelEnd;

/// <summary>Tells with every event how many levels in a row were won; during a level, before that one.</summary>
public sealed class LevelWinStreakParameters(ILevelWinStreakService streak, IGeneralLevelWinStreakService general) : IParameterSource
{
    /// <summary>
    /// An empty history doesn't match the pattern, so the present counts are used.
    /// </summary>
    private static bool IsInLevel => LevelHistoryData.GetLastLevelHistory() is { levelState: LevelState.InLevel };

    public void AddParameters(ParameterGroup group, IAnalyticsEvent analyticsEvent)
    {
        // When the level streak is switched off, bubble_streak is left out, not sent as 0.
        if (group == ParameterGroup.BubbleStreak && streak.GetFeatureActiveState())
            analyticsEvent.AddParam("bubble_streak", IsInLevel ? streak.InitialProgress : streak.GetCurrentStep());
        else if (group == ParameterGroup.GeneralWinStreak)
            analyticsEvent.AddParam("current_streak", IsInLevel ? general.InitialProgress : general.GetGeneralLevelWinStreak());
    }
}
