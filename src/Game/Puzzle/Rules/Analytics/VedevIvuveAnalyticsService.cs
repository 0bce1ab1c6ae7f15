using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Layout;
using Oravine.Game.Puzzle.Model.Signals;

namespace Oravine.Game.Puzzle.Rules.Analytics;

/// <summary>Reports from inside a level: the first choice, the full holder, and every blocker that goes.</summary>
/// <remarks>It lives as long as the game, so it hears what happens before the level's own rules have changed the board for it.</remarks>
public sealed class VedevIvuveAnalyticsService(
    IVedevIvuveController puzzle,
    IConnectedShooters connectedShooters,
    ILogger logger,
    IAnalyticsWrapperSender sender,
    IAnalyticsEventDecorator eventDecorator,
    IConfigDefaultsService configDefaults) : AnalyticsServiceBase(sender, eventDecorator), IListener
{
    private const string LogTag = "VedevIvuveAnalytics";
    private const string QuestCompleted = "quest_completed";
    private const string KeyUsed = "key_used";
    private const string Destroyed = "destroyed";

    private readonly ILogger _logger = logger;
    private bool _awaitsFirstShooter;

    private VedevIvuveWorld? World => puzzle.CurrentLevelState?.World;

    private VedevIvuveLevelLayout? Layout => puzzle.CurrentLevelLayout;

    public void Listen(Subscriptions signals) => signals
        .On(SignalBus.Get<VedevIvuveLevelStartedSignal>(), OnLevelStarted)
        .On(SignalBus.Get<VedevIvuveMachinePlacedOnTreadmillSignal>(), OnMachinePlaced)
        .On(SignalBus.Get<VedevIvuveHolderFullSignal>(), OnHolderFull)
        .On(SignalBus.Get<VedevIvuveUnlockCompletedSignal>(), OnUnlockCompleted)
        .On(SignalBus.Get<VedevIvuveHiddenPixelRevealedSignal>(), OnHiddenPixelRevealed)
        .On(SignalBus.Get<UnlockerActivatedSignal>(), OnUnlockerActivated)
        .On(SignalBus.Get<VedevIvuveCellDamagedSignal>(), OnCellDamaged)
        .OnAny(SignalBus.Get<VedevIvuveCupcakeTrayDestroyedSignal>(), OnCupcakeTrayDestroyed)
        .On(SignalBus.Get<VedevIvuveHolderLockReleasedSignal>(), OnHolderLockReleased)
        .OnAny(SignalBus.Get<VedevIvuvePairedBlockerDestroyedSignal>(), OnPairDestroyed)
        .On(SignalBus.Get<VedevIvuveCrateRemovedSignal>(), OnCrateRemoved)
        .On(SignalBus.Get<VedevIvuveDestroyMachineSignal>(), OnMachineDestroyed);

    private void OnLevelStarted(VedevIvuveLevelLayout layout, VedevIvuveLevelState state) => _awaitsFirstShooter = state.TotalShootersPlacedOnTreadmill == 0;

    private void OnMachinePlaced(VedevIvuveMachineClickedSignal.Source source, int machineId)
    {
        if (!_awaitsFirstShooter || World == null)
            return;
        _awaitsFirstShooter = false;
        Guard("Error reporting SendFirstShooterPicked.", () => SendFirstShooterPicked(machineId));
    }

    private void SendFirstShooterPicked(int machineId)
    {
        if (World?.GetEntity(machineId) is not { } machine)
        {
            _logger.Warning($"Cannot send first_shooter_picked: Entity {machineId} not found", LogTag);
            return;
        }

        CreateEvent("first_shooter_picked")
            .AddParam("shooter_size", BulletsOf(machineId))
            .AddParam("shooter_color", ColorMappingUtility.GetColorName(Layout?.AvailableColors, machine.TryGetComponent<ColorComponent>(out var color) ? color.ColorIndex : -1))
            .Send();
    }

    private void OnHolderFull(int machineId)
    {
        if (World != null)
            Guard("Error reporting SendOutOfSpace.", () => SendOutOfSpace(machineId));
    }

    private void SendOutOfSpace(int machineId)
    {
        if (World?.GetEntity(machineId) == null)
        {
            _logger.Warning($"Cannot send out_of_space: Entity {machineId} not found", LogTag);
            return;
        }

        var chain = connectedShooters.GetConnectedMachines(machineId);
        CreateEvent("out_of_space")
            .AddParam("shooter_stack_bullets", chain.Max(BulletsOf))
            .AddParam("shooter_chain_size", chain.Count)
            .AddParam("holder_state", DescribeHolder())
            .Send();
    }

    /// <summary>How many shooters wait alone, and how many chains of each size.</summary>
    private string DescribeHolder()
    {
        var seen = new HashSet<int>();
        var sizes = new SortedDictionary<int, int>();
        foreach (var machineId in puzzle.CurrentLevelState!.MachineHolder)
        {
            if (seen.Contains(machineId))
                continue;
            var chain = connectedShooters.GetConnectedMachines(machineId);
            seen.UnionWith(chain);
            sizes[chain.Count] = sizes.GetValueOrDefault(chain.Count) + 1;
        }

        return new JArray(sizes.Select(static size => new JObject { ["shooter_chain_size"] = size.Key, ["cases"] = size.Value })).ToString(Formatting.None);
    }

    // A crate tells of itself.
    private void OnUnlockCompleted(int groupId) => Guard("Error reporting unlocked blocker removed.", () =>
    {
        if (Layout?.UnlockConditions.Find(condition => condition.Id == groupId) is { } condition && !Layout.FindCrateGroupIds().Contains(groupId))
            ReportRemoved(groupId, BlockerAnalyticsTypes.GetAnalyticsTypeForUnlockCondition(condition, FirstOf(groupId)), QuestCompleted, condition.Goal);
    });

    private void OnHiddenPixelRevealed(int pixelId) => Guard("Error reporting hidden pixel removed.", () =>
    {
        if (World?.GetEntity(pixelId) != null)
            ReportRemoved(pixelId, BlockerAnalyticsTypes.HiddenPixels, QuestCompleted, 1);
    });

    private void OnUnlockerActivated(int unlockerId) => Guard("Error reporting chain blocker removed.", () =>
    {
        if (World?.GetEntity(unlockerId)?.TryGetComponent<UnlockComponent>(out var key) != true)
            return;
        var opened = World.GetEntitiesInGroup(key!.TargetGroupId)?.Find(static member => member.HasComponent<ViewComponent>());
        ReportRemoved(key.TargetGroupId, BlockerAnalyticsTypes.GetAnalyticsTypeForViewType(opened?.GetComponent<ViewComponent>().ViewTypeId), KeyUsed);
    });

    private void OnCellDamaged(VedevIvuveCellDamagedPayload damaged)
    {
        if (damaged is { GroupDestroyed: true, GroupId: > 0 })
            Guard("Error reporting blocker removed.", () =>
                ReportRemoved(damaged.GroupId, BlockerAnalyticsTypes.GetAnalyticsTypeForViewType(damaged.ViewTypeId), Destroyed, damaged.InitialGroupSize));
    }

    private void OnCupcakeTrayDestroyed(int groupId) => Guard(
        "Error reporting cupcake tray removed.", () => ReportRemoved(groupId, BlockerAnalyticsTypes.CupcakeBox, Destroyed));

    private void OnHolderLockReleased(VedevIvuveHolderLockReleasedPayload released) => Guard(
        "Error reporting blocked holder slot removed.", () => ReportRemoved(released.GroupId, BlockerAnalyticsTypes.CowHolder, QuestCompleted, 1));

    private void OnPairDestroyed(int machineId) => Guard(
        "Error reporting paired blocker removed.", () => ReportRemoved(machineId, BlockerAnalyticsTypes.HalfJelly, QuestCompleted));

    private void OnCrateRemoved(int groupId, int shooterId) => Guard("Error reporting crate blocker removed.", () =>
        ReportRemoved(groupId, BlockerAnalyticsTypes.Crate, QuestCompleted, Layout?.UnlockConditions.Find(condition => condition.Id == groupId)?.Goal));

    private void OnMachineDestroyed(VedevIvuveDestroyMachineSignalPayload destroyed)
    {
        if (World?.GetEntity(destroyed.EntityId)?.HasComponent<ColorPhasesComponent>() == true)
            Guard("Error reporting nesting jelly removed.", () => ReportRemoved(destroyed.EntityId, BlockerAnalyticsTypes.NestingJelly, Destroyed));
    }

    private void ReportRemoved(int id, string? type, string reason, int? attempts = null)
    {
        if (type == null || configDefaults.GetToggle("vi_skip_report_blocker_removed", false))
            return;
        CreateEvent("blocker_removed")
            .AddParam("blocker_id", $"{id}")
            .AddParam("blocker_type", type)
            .AddParam("reason", reason)
            .AddParam("time_to_remove", puzzle.CurrentLevelState?.GameplayTimeElapsed ?? 0)
            .AddParamIfNotNull("attempts_to_remove", attempts)
            .Send();
    }

    private Entity? FirstOf(int groupId) => World?.GetEntitiesInGroup(groupId)?.FirstOrDefault();

    private int BulletsOf(int machineId) => World?.GetEntity(machineId)?.TryGetComponent<ShooterComponent>(out var shooter) == true ? shooter.Amount.Value : 0;

    // The log names the report that a failure has cost.
    private void Guard(string failure, Action report)
    {
        try
        {
            report();
        }
        catch (Exception error)
        {
            _logger.Error($"{failure} {error}", LogTag);
        }
    }
}
