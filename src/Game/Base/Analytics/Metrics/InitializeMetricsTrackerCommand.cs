using Oravine.Game.Base.Foundation.Commands;

namespace Oravine.Game.Base.Analytics.Metrics;

/// <summary>Starts the measuring and the sending of metrics.</summary>
public sealed class InitializeMetricsTrackerCommand(MetricsTrackerManager manager) : ICommand
{
    public Task ExecuteAsync()
    {
        manager.Initialize();
        return Task.CompletedTask;
    }
}
