using Oravine.Game.Base.Analytics.Metrics;
using Oravine.Game.Base.Analytics.Sinks;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Base.Foundation.Commands;

/// <summary>What must be done before any document is loaded, one after another. The first that fails ends the start.</summary>
public sealed class StartUpCommandSequence(Container container) : IStartUpCommandSequence
{
    private readonly Queue<ICommand> _commands = new();

    public void Create()
    {
        ServiceLocator.Clear();
        BaseData.Forget();
        Add<InitializeUserInfoCommand>();
        Add<InitializeMetricsTrackerCommand>();
        Add<InitializeVelmAnalyticsCommand>();
        Add<LoadLegacyDataCommand>();
        Add<TryMigrateLevelAttemptNumberCommand>();
    }

    public async Task RunAsync()
    {
        while (_commands.TryDequeue(out var command))
            await command.ExecuteAsync();
    }

    private void Add<T>() where T : class, ICommand => _commands.Enqueue(container.Create<T>());
}
