using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Analytics.Front;

namespace Oravine.Game.Play.Levels.Analytics;

/// <summary>A feature binds one to add its own parameters to every "level_event".</summary>
public interface ILevelEventDecorator
{
    void DecorateLevelEvent(IAnalyticsEvent report, LevelStatus status);
}
