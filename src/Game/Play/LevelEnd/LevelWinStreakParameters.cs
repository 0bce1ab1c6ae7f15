using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Analytics.Parameters;

namespace Oravine.Game.Play.LevelEnd;

/// <summary>Tells with every event how many levels in a row were won at the first try.</summary>
public sealed class LevelWinStreakParameters(LevelWinStreakService streak) : IParameterSource
{
    // The step changes only when an attempt is over, so during a level it is the one that the level began with.
    public void AddParameters(ParameterGroup group, IAnalyticsEvent analyticsEvent)
    {
        if (group == ParameterGroup.BubbleStreak && streak.IsActive)
            analyticsEvent.AddParam("bubble_streak", streak.GetCurrentStep());
    }
}
