using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Play.Boosters;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Winning.Revamp;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Configuration;
using Oravine.Game.Puzzle.Model.Difficulty;
using Oravine.Game.Puzzle.Model.Layout;
using Oravine.Game.Puzzle.Model.Signals;
using Oravine.Game.Puzzle.Rules.Analytics;
using Oravine.Game.Puzzle.Rules.Difficulty;
using Oravine.Game.Puzzle.View;

namespace Oravine.Game.Puzzle.Rules;

/// <summary>Owns one attempt at a level: it builds the level from its layout, starts everything that takes part in it, and ends it.</summary>
/// <param name="levelDifficulty">None where the rules play without the game.</param>
/// <param name="scenery">None where nobody looks.</param>
public sealed class VedevIvuveController(
    VedevIvuveConfiguration configuration,
    VedevIvuveLevelLoader levelLoader,
    IReadOnlyList<IBoardEasing> easings,
    IReadOnlyList<IVedevIvuveService> services,
    ILogger logger,
    IConfigDefaultsService configDefaults,
    IVedevIvuvePreBoostersController preBoosters,
    ILevelDifficultyService? levelDifficulty = null,
    IVedevIvuveLevelScenery? scenery = null) : IVedevIvuveController, IDisposable
{
    private readonly Queue<IVedevIvuveService> _startedServices = [];

    public VedevIvuveLevelState? CurrentLevelState { get; private set; }
    public VedevIvuveLevelLayout? CurrentLevelLayout { get; private set; }
    public VedevIvuveLevelView? LevelView => scenery?.LevelView;
    public VedevIvuveCachedAnalyticsData? CurrentAnalyticsData { get; private set; }

    public void StartLevel(VedevIvuveLevelLayout layout, int levelId, bool playFtueMoveInAnimation)
    {
        DeinitializeLevel();
        try
        {
            Begin(layout, levelId, playFtueMoveInAnimation);
        }
        catch
        {
            // Half a level would keep every later one from starting.
            DeinitializeLevel();
            throw;
        }
    }

    public void DeinitializeLevel()
    {
        if (CurrentLevelState == null)
            return;

        SignalBus.Get<WinScreenReturnToLobbyClickedSignal>().Unsubscribe(DeinitializeLevel);
        while (_startedServices.TryDequeue(out var service))
            Attempt(service.DeinitializeLevel);
        Attempt(SignalBus.Get<VedevIvuveLevelUnloadSignal>().Invoke);
        if (scenery != null)
            Attempt(scenery.TakeDown);
        CurrentLevelState = null;
        CurrentLevelLayout = null;
        CurrentAnalyticsData = null;
    }

    /// <summary>A level that runs when the game ends would go on hearing its signals.</summary>
    public void Dispose() => DeinitializeLevel();

    private void Begin(VedevIvuveLevelLayout layout, int levelId, bool playFtueMoveInAnimation)
    {
        var difficultyAnalytics = new VedevIvuveLevelDifficultyAnalyticsData();
        foreach (var easing in easings)
            layout = easing.Ease(levelId, layout, out difficultyAnalytics);
        LevelLayoutPlacing.Normalize(layout);

        var state = CreateState(layout);
        CurrentLevelLayout = layout;
        CurrentLevelState = state;
        SignalBus.Get<WinScreenReturnToLobbyClickedSignal>().Subscribe(DeinitializeLevel);
        CurrentAnalyticsData = new VedevIvuveCachedAnalyticsData(state, layout, difficultyAnalytics,
            BlockerAnalyticsHelper.BuildBlockerDetails(state.World, layout, layout.UnlockConditions, includeOnlyRemaining: false));
        scenery?.PutUp(this, playFtueMoveInAnimation);
        foreach (var service in services)
        {
            _startedServices.Enqueue(service);
            service.StartLevel(this, layout, state);
        }

        preBoosters.ActivatePreBooster(state);
        CurrentAnalyticsData.FindFireworks(state);

        SignalBus.Get<VedevIvuveLevelStartedSignal>().Invoke(layout, state);
        SignalBus.Get<VedevIvuveLevelInitializedSignal>().Invoke();
    }

    // A service that fails to end must not stop the others from ending.
    private void Attempt(Action end)
    {
        try
        {
            end();
        }
        catch (Exception error)
        {
            logger.Exception(error, "VedevIvuve");
        }
    }

    private VedevIvuveLevelState CreateState(VedevIvuveLevelLayout layout)
    {
        var state = new VedevIvuveLevelState(levelDifficulty?.GetLevelDifficultyForProgress() ?? LevelDifficulty.Normal);
        var world = new VedevIvuveWorld();
        world.Initialize(layout.GridWidth, layout.GridHeight);
        state.InitializeGrid(layout.GridWidth, layout.GridHeight, world);
        state.CurrentHolderCapacity.Value = configuration.MaxHolderCapacity;
        state.SetMaxTreadmillMachines(configuration.TreadmillTrayCountBase);
        state.SetConveyorDuration(configDefaults.GetClientDefault("vi_conveyor_speed_seconds", 0f) is > 0 and var seconds
            ? seconds
            : configuration.TreadmillLoopDuration);
        if (configDefaults.GetToggle("shooters_click_cooldown_enabled", false))
            state.SetMachineClickCooldownMs(configDefaults.GetClientDefault("shooters_click_cooldown_ms", 116));

        levelLoader.LoadLevel(layout, world, state);
        state.RemainingCells.Value = CountCells(world);
        var colors = ColorMappingUtility.BuildColorMappings(
            layout.AvailableColors, configuration.ColorConfiguration.GetColorIdMapping(), logger);
        state.SetColorMappings(colors.MachineToPixels, colors.PixelToMachine);
        return state;
    }

    private static int CountCells(VedevIvuveWorld world)
    {
        var count = 0;
        foreach (var cell in world.GetEntitiesWithComponent<ColorComponent>())
            if (cell.HasComponent<PositionComponent>() && !cell.HasComponent<ShooterComponent>() && !cell.HasComponent<QueueItemComponent>())
                count++;
        return count;
    }
}
