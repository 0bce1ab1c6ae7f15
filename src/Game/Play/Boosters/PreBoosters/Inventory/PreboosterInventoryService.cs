using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Play.Boosters.PreBoosters.Inventory;

/// <summary>Keeps one handler for each helper, and tells them of won levels and of the time that passes.</summary>
public sealed class PreboosterInventoryService(ILogger logger, Container container) : IPreboosterInventoryService, IService, ITickable
{
    private readonly Subscriptions _subscriptions = new();
    private double _nextUpdate;

    public IReadOnlyList<PreboosterInventoryHandler> Handlers { get; } =
        [.. Enum.GetValues<PreBoosterKind>().Where(kind => kind != PreBoosterKind.None).Select(kind => container.Create<PreboosterInventoryHandler>(kind))];

    public Task InitializeAsync()
    {
        _subscriptions.On(SignalBus.Get<GameDataLoadedSignal>(), OnAppLoad);
        _subscriptions.On(SignalBus.Get<ProgressIncreasedSignal>(), OnLevelWon);
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        _subscriptions.Clear();
        return Task.CompletedTask;
    }

    public PreboosterInventoryHandler? GetPreboosterInventoryHandler(PreBoosterKind kind)
    {
        var handler = Handlers.FirstOrDefault(handler => handler.Kind == kind);
        if (handler == null)
            logger.Error($"Requested prebooster {kind} does not exist in the PreboosterInventoryService!", "Prebooster");
        return handler;
    }

    public void Tick()
    {
        if (Stage.Clock.RealTime < _nextUpdate)
            return;
        _nextUpdate = Stage.Clock.RealTime + 1;
        foreach (var handler in Handlers)
            handler.EverySecondUpdate();
    }

    // The player's data and the last configuration stand now.
    private void OnAppLoad()
    {
        foreach (var handler in Handlers)
            handler.Reinitialize();
    }

    private void OnLevelWon()
    {
        foreach (var handler in Handlers)
            handler.OnLevelWon();
    }
}
