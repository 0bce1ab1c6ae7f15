/*
 * Routes game events to the helpers' state machines and fills the level's record from them. The
 * constructor builds the handlers and already listens to the event before a level; InitializeAsync
 * adds the loaded-data signal and the seconds tick. Handlers begin as unavailable and take their
 * real state when OnAppLoad reinitializes them. From then on ticks, results and entrances are
 * answered by the state a handler is in, so the rules of use lie in the states and not here.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Puzzle.Model;

namespace Oravine.Game.Play.Boosters.PreBoosters.Inventory;

/// <summary>Keeps one handler for each helper, and tells them of the levels' results and of the time that passes.</summary>
public sealed class PreboosterInventoryService : IPreboosterInventoryService, IService
{
    private readonly Subscriptions _subscriptions = new();
    private readonly ILogger _logger;

    public PreboosterInventoryService(ISaveLoadData<PreboosterModel> model, IPreBoosterProviderContainer level, ILogger logger, Container container)
    {
        _logger = logger;
        Handlers = [.. PreboosterConfig.Kinds.Select(kind => container.Create<PreboosterInventoryHandler>(
            new PreboosterInventoryParams(kind, () => model.Load().InventoryData[kind])))];
        level.InitializePreBoosterLookUp(PreboosterConfig.Kinds);
        // Before any service starts, so that the record is emptied before anybody adds to it for the new attempt. What is free for a
        // while comes along also where the player is not asked.
        _subscriptions.On<LevelEntranceDetails>(
            add => EventManager.PreLevelInitializeEvent += add, remove => EventManager.PreLevelInitializeEvent -= remove, details =>
            {
                level.CleanPreBoostersLookUp();
                // Emptying happens for each game state, adding just for NORMALSEQUENCE.
                // TimeLimitedState is the one state that activates by itself, so an entrance adds
                // at most one of a kind here, counted as inventory although Amount is not touched.
                foreach (var helper in Handlers.Where(helper => details.gameState == GameState.NORMALSEQUENCE && helper.State.IsAutomaticActivation() && helper.CanUse()))
                    level.Add(helper.Kind, PreBoosterSource.Inventory);
            });
    }

    public IReadOnlyList<PreboosterInventoryHandler> Handlers { get; }

    public Task InitializeAsync()
    {
        _subscriptions
            .On<GameDataLoadedSignal>(OnAppLoad)
            .On(add => UpdateRunner.SecondsUpdate += add, remove => UpdateRunner.SecondsUpdate -= remove, EverySecondUpdate);
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        // This also ends the subscription made in the constructor. The handlers then stop
        // listening without a change of state, as leaving FreeState would mark the free use as
        // consumed.
        _subscriptions.Clear();
        foreach (var handler in Handlers)
            handler.Deinitialize();
        return Task.CompletedTask;
    }

    public PreboosterInventoryHandler? GetPreboosterInventoryHandler(PreBoosterKind kind)
    {
        var handler = Handlers.FirstOrDefault(handler => handler.Kind == kind);
        if (handler == null)
            _logger.Error($"Requested prebooster {kind} does not exist in the PreboosterInventoryService!", PreboosterConfig.LogTag);
        return handler;
    }

    /// <summary>
    /// A kind without a handler, such as None, makes First throw, while
    /// GetPreboosterInventoryHandler logs an error and returns null.
    /// </summary>
    public string GetUnlockLevelKey(PreBoosterKind kind) => Handlers.First(handler => handler.Kind == kind).Params.UnlockLevelKey;

    public void OnAppLoad() => ForAll(
        handler => handler.Reinitialize(), "An error occured during app load call of PreboosterInventoryService, this may affect user experience adversely. ");

    public void OnLevelResult(PreboosterLevelResultKind result) => ForAll(
        handler => handler.OnLevelResult(result), "An error occured on level result call of PreboosterInventoryService, this may affect user experience adversely.");

    private void EverySecondUpdate()
    {
        for (var i = 0; i < Handlers.Count; i++)
            Handlers[i].EverySecondUpdate();
    }

    private void ForAll(Action<PreboosterInventoryHandler> act, string failure)
    {
        // The catch lies around the whole loop: a handler that throws ends the round for those
        // after it, and the caller sees a log entry instead of the exception.
        try
        {
            foreach (var handler in Handlers)
                act(handler);
        }
        catch (Exception e)
        {
            _logger.Error($"{failure} {e}", PreboosterConfig.LogTag);
        }
    }
}

[RootInstaller]
public sealed class PreboosterInventoryInstaller : Installer
{
    protected override void Install(Container bind) => bind.Single<PreboosterInventoryService>().AsInterfaces();
}
