using Oravine.Game.Base.Foundation.Commands;

namespace Oravine.Game.Base.Analytics.Sinks;

/// <summary>Opens the game's own log for events.</summary>
public sealed class InitializeVelmAnalyticsCommand(VelmAnalyticsWrapper analyticsWrapper) : ICommand
{
    public Task ExecuteAsync()
    {
        analyticsWrapper.Initialize();
        return Task.CompletedTask;
    }
}
