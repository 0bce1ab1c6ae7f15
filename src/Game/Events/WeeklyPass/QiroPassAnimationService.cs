using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Events.WeeklyPass;

/// <summary>How long the steps of the main pop-up's replay take.</summary>
public interface IQiroPassAnimationService
{
    QiroPassAnimationDurations GetAnimationDurations();
}

public sealed class QiroPassAnimationService(ISaveLoadData<QiroPassConfigDataModel> config) : IQiroPassAnimationService
{
    public QiroPassAnimationDurations GetAnimationDurations() => config.Load().durations;
}
