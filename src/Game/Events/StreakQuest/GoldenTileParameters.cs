using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Analytics.Parameters;
using Oravine.Game.Base.Configuration;

namespace Oravine.Game.Events.StreakQuest;

/// <summary>Tells with every event how far the golden tile quest has come.</summary>
public sealed class GoldenTileParameters(IGoldenTileService quest) : IParameterSource
{
    public void AddParameters(ParameterGroup group, IAnalyticsEvent analyticsEvent)
    {
        switch (group)
        {
            case ParameterGroup.GoldenTileQuest when quest.IsActive():
                analyticsEvent
                    .AddParam("gae_mission", quest.GetCurrentGoldenTileQuestStepIndex() + 1)
                    .AddParam("gae_event_id", quest.GenerateEventId())
                    .AddParam("gae_configuration_id", quest.GenerateConfigurationId())
                    .AddParam("gae_current_mission_progress", quest.GetGoldenTile())
                    .AddParam("gae_current_mission_target", quest.GetCurrentStepTargetGoldenTileCount());
                break;
            case ParameterGroup.GoldenTileOrigin when GlobalConfigurationSourceCreator.Instance?.GetGAEConfigSource() is { } origin:
                analyticsEvent.AddParam("configuration_origin", origin);
                break;
        }
    }
}
