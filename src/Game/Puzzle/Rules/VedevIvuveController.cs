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
using Oravine.Game.Puzzle.Rules.Replays;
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
    BoardDoor door,
    IVedevIvuvePreBoostersController preBoosters,
    BoardReplay replay,
    ILevelDifficultyService? levelDifficulty = null,
    IVedevIvuveLevelScenery? scenery = null) : IVedevIvuveController, IDisposable
{
    private readonly Queue<IVedevIvuveService> _startedServices = [];

    public VedevIvuveLevelState? CurrentLevelState { get; private set; }
    public VedevIvuveLevelLayout? CurrentLevelLayout { get; private set; }
    public VedevIvuveLevelView? LevelView => scenery?.LevelView;
    public VedevIvuveCachedAnalyticsData? CurrentAnalyticsData { get; private set; }
    public bool IsContinued { get; private set; }

    public void StartLevel(VedevIvuveLevelLayout layout, int levelId, bool playFtueMoveInAnimation, BoardJournal? former = null)
    {
        DeinitializeLevel();
        try
        {
            IsContinued = former != null && TryContinue(layout, levelId, former);
            if (!IsContinued)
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
        door.BeginJournal(former: null);
        Build(layout, levelId);
        scenery?.PutUp(this, playFtueMoveInAnimation);
        StartServices();
        Announce();
    }

    // What happened before was seen, paid and reported then. So while the rules repeat it nobody else hears them, and the
    // scenery, which is put up over the outcome, gets its usual place before them.
    private bool TryContinue(VedevIvuveLevelLayout layout, int levelId, BoardJournal former)
    {
        SignalBus.SwapListeners();
        try
        {
            if (!TryRepeat(layout, levelId, former))
            {
                DeinitializeLevel();
                return false;
            }

            SignalBus.SwapListeners();
            scenery?.PutUpInPlay(this);
            Announce();
            return true;
        }
        finally
        {
            SignalBus.WakeListeners();
        }
    }

    private bool TryRepeat(VedevIvuveLevelLayout layout, int levelId, BoardJournal former)
    {
        try
        {
            door.BeginJournal(former);
            Build(layout, levelId);
            StartServices();
            Announce();
            return replay.Play(former);
        }
        catch (Exception error)
        {
            logger.Exception(error, "VedevIvuve");
            return false;
        }
    }

    private void Build(VedevIvuveLevelLayout layout, int levelId)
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
    }

    private void StartServices()
    {
        foreach (var service in services)
        {
            _startedServices.Enqueue(service);
            service.StartLevel(this, CurrentLevelLayout!, CurrentLevelState!);
        }

        preBoosters.ActivatePreBooster(CurrentLevelState!);
        CurrentAnalyticsData!.FindFireworks(CurrentLevelState!);
    }

    private void Announce()
    {
        SignalBus.Get<VedevIvuveLevelStartedSignal>().Invoke(CurrentLevelLayout!, CurrentLevelState!);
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
        var state = new VedevIvuveLevelState(levelDifficulty?.GetLevelDifficultyForProgress() ?? LevelDifficulty.Normal)
        {
            Chance = new(door.Ask("seed", () => Dice.Int(0, int.MaxValue))),
        };
        var world = new VedevIvuveWorld();
        world.Initialize(layout.GridWidth, layout.GridHeight);
        state.InitializeGrid(layout.GridWidth, layout.GridHeight, world);
        state.CurrentHolderCapacity.Value = configuration.MaxHolderCapacity;
        state.SetMaxTreadmillMachines(configuration.TreadmillTrayCountBase);
        state.SetConveyorDuration(door.Ask("lap_seconds", () => configDefaults.GetClientDefault("vi_conveyor_speed_seconds", 0f) is > 0 and var seconds
            ? seconds
            : configuration.TreadmillLoopDuration));
        state.SetMachineClickCooldownMs(door.Ask("click_cooldown", () => configDefaults.GetToggle("shooters_click_cooldown_enabled", false)
            ? configDefaults.GetClientDefault("shooters_click_cooldown_ms", 116)
            : 0));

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
