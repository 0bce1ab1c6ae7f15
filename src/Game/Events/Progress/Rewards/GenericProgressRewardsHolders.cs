/*
 * Shows a mission's prize either openly or inside a container with a tooltip. Both views implement
 * one interface and leave their looks to a set of scenarios, so a cell can drive either in the
 * same way. The pool lends containers by id: it reuses a returned one or makes and injects a new
 * one, and a container can be lent again only after it has been returned.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Economy.Rewards.Views.Holders;
using Oravine.Game.Economy.Rewards.Views.Tooltips;
using Oravine.Game.LiveOps.Progress;

namespace Oravine.Game.Events.Progress.Rewards;

/// <summary>Shows the prize of one mission.</summary>
public interface IGenericProgressRewardsHolderView
{
    void Initialize(GenericProgressScrollItemData data);

    Task CompleteMission();

    Task ClaimMission();

    void IdleClaimMission();

    void ShowTooltip();
}

/// <summary>How a prize looks and moves: ahead, waiting to be claimed, and taken.</summary>
public sealed record GenericProgressRewardsHolderScenario
{
    public ScenarioBase? IdleMissionScenario { get; init; }

    public ScenarioBase? CompleteMissionScenario { get; init; }

    public ScenarioBase? IdleCompleteMissionScenario { get; init; }

    public ScenarioBase? ClaimMissionScenario { get; init; }

    public ScenarioBase? IdleClaimedMissionScenario { get; init; }

    /// <summary>
    /// Claimed is tested first, because a claimed mission is usually completed as well: with both
    /// flags set it shows the claimed look. A prize that waits counts like a completed mission, and
    /// only when no flag is set does the plain look remain.
    /// </summary>
    public void InitializeIdleScenario(GenericProgressScrollItemData data) =>
        (data.IsClaimed ? IdleClaimedMissionScenario : data.IsCompleted || data.IsPrizeWaiting ? IdleCompleteMissionScenario : IdleMissionScenario).ExecuteSafe();

    public void ShowIdleClaim() => IdleClaimedMissionScenario.ExecuteSafe();

    public Task CompleteMission() => CompleteMissionScenario.ExecuteCommandsSafe();

    public Task ClaimMission() => ClaimMissionScenario.ExecuteCommandsSafe();
}

/// <summary>Shows the prize itself.</summary>
public sealed class GenericProgressRewardsHolderView(RewardsHolderView rewardsHolderView, GenericProgressRewardsHolderScenario scenarios)
    : Component, IGenericProgressRewardsHolderView
{
    public void Initialize(GenericProgressScrollItemData data)
    {
        scenarios.InitializeIdleScenario(data);
        rewardsHolderView.SetRewards(data.Rewards);
        // Undoes an earlier HideView, as a cell hides this view before each new mission.
        Owner.Active = true;
    }

    public Task CompleteMission() => scenarios.CompleteMission();

    public Task ClaimMission() => scenarios.ClaimMission();

    public void IdleClaimMission() => scenarios.ShowIdleClaim();

    /// <summary>
    /// The rewards are already on view here, so there is nothing further to list.
    /// </summary>
    public void ShowTooltip() { }

    public void HideView() => Owner.Active = false;
}

/// <summary>Keeps the prize in something, such as a chest, and lists it in a tooltip.</summary>
/// <param name="containerID">A mission names it as its container.</param>
public sealed class GenericProgressRewardContainerComponent(string containerID, Element tooltipAnchor, GenericProgressRewardsHolderScenario scenarios)
    : ContainerRewardsHolderView(tooltipAnchor), IGenericProgressRewardsHolderView
{
    /// <summary>
    /// Null until Initialize. The object is shared with the cell, so a claim made there is seen
    /// here without another call.
    /// </summary>
    private GenericProgressScrollItemData? _data;
    private IGenericProgressAnalyticsService _analytics = null!;

    public string ContainerID => containerID;

    [Inject]
    public void Inject(IGenericProgressAnalyticsService analytics) => _analytics = analytics;

    public void Initialize(GenericProgressScrollItemData data)
    {
        _data = data;
        scenarios.InitializeIdleScenario(data);
        // Looked up for this mission's index, so the tooltip reports the right step. A missing
        // event id is passed as an empty string.
        var extra = _analytics.GetTooltipAnalyticData(data.EventId ?? "", data.Index);
        SetRewards(data.Rewards?.Rewards ?? [], new TooltipAnalyticData { EventName = GenericProgressConst.GPE, EventId = data.EventId, Step = data.Index, ExtraAnalytics = extra });
    }

    public Task CompleteMission() => scenarios.CompleteMission();

    public Task ClaimMission() => scenarios.ClaimMission();

    public void IdleClaimMission() => scenarios.ShowIdleClaim();

    public override void ShowTooltip()
    {
        // Once the prize is taken, or before any mission is set, a press shows nothing.
        if (_data is { IsClaimed: false })
            base.ShowTooltip();
    }

    protected override void OnEnable()
    {
        // Picks the look again from the current flags, which may have changed while the container
        // was hidden.
        if (_data != null)
            scenarios.InitializeIdleScenario(_data);
    }
}

/// <summary>Lends containers to cells, and makes a new one only when none is free.</summary>
/// <param name="containers">How to make each, by its id.</param>
public sealed class GenericProgressRewardContainersPool(IReadOnlyDictionary<string, Func<GenericProgressRewardContainerComponent>> containers) : Component
{
    /// <summary>
    /// Holds only idle containers, one queue per id. Those on loan are not tracked, so the borrower
    /// has to give them back.
    /// </summary>
    private readonly Dictionary<string, Queue<GenericProgressRewardContainerComponent>> _pool = [];
    private Container _diContainer = null!;

    [Inject]
    public void Inject(Container diContainer) => _diContainer = diContainer;

    public GenericProgressRewardContainerComponent? GetContainerFromPool(string? id)
    {
        if (string.IsNullOrEmpty(id))
            return null;
        // The first request for an id finds no queue and makes a container. If that one is
        // returned, the next request for the id gets it back, while two requests with no return
        // between them make two.
        var container = _pool.TryGetValue(id, out var idle) && idle.TryDequeue(out var free) ? free : InstantiateContainer(id);
        // An id that can't be made leaves null here, which is passed on for the caller to handle.
        container?.Owner.Active = true;
        return container;
    }

    public void ReturnContainerToPool(GenericProgressRewardContainerComponent? container)
    {
        // A destroyed container must not enter the queue, or it would later be lent to a cell. One
        // without an id has no queue to go to.
        if (container is not { ContainerID.Length: > 0 } || container.IsDestroyed)
            return;
        if (!_pool.TryGetValue(container.ContainerID, out var idle))
            _pool[container.ContainerID] = idle = [];
        // From here on it may be lent to another cell, so the caller must drop its reference and
        // return it only once per loan.
        idle.Enqueue(container);
        container.HideView();
    }

    private GenericProgressRewardContainerComponent? InstantiateContainer(string id)
    {
        // An unknown id gives null rather than an exception, and TakeContainer logs it.
        var container = containers.GetValueOrDefault(id)?.Invoke();
        // Injection has to happen before the container is handed out, as its Initialize uses the
        // injected analytics service.
        if (container != null)
            _diContainer.InjectTree(container.Owner);
        return container;
    }
}
