/*
 * Drives the prize in one cell of a track, where the cell is reused for different missions.
 * SetProgressItemRewardsData stores the mission and picks the holder for its prize, and
 * completion, claiming and tooltips then go to that holder. InitializePool has to be called
 * earlier if missions name containers. A click claims through the rewards service, marks the
 * mission's data and then waits for animations, during which the cell may be handed another
 * mission.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Flow;
using Oravine.Game.Economy.Rewards.Views.Holders;
using Oravine.Game.LiveOps.Progress;

namespace Oravine.Game.Events.Progress.Rewards;

/// <summary>The prize in a cell of a track, and the way to claim it.</summary>
public sealed class GenericProgressRewardComponent : Component
{
    private GenericProgressScrollItemData? _currentData;
    /// <summary>
    /// On loan from the pool. It is hidden when the cell changes mission, but given back only when
    /// the next container is taken.
    /// </summary>
    private GenericProgressRewardContainerComponent? _rewardContainer;
    private GenericProgressRewardContainersPool? _containersPool;
    /// <summary>
    /// Either RewardsHolder or the borrowed container. Null when the mission has no prize or its
    /// container could not be had, and calls to it then do nothing.
    /// </summary>
    private IGenericProgressRewardsHolderView? _activeHolder;
    private IGenericProgressRewardsService _rewardsService = null!;
    private ILogger _logger = null!;
    private IGenericRewardsDataFlowHandler _genericRewardsDataFlowHandler = null!;

    /// <summary>Seen only while the mission has a prize.</summary>
    public required Element RewardsComponentHolder { get; init; }

    /// <summary>For missions that name no container.</summary>
    public GenericProgressRewardsHolderView? RewardsHolder { get; init; }

    /// <summary>Takes the container of those that do.</summary>
    public Element? ContainerHolder { get; init; }

    public required CollectablesView CollectablesView { get; init; }

    /// <summary>Where claimed prizes begin their flight.</summary>
    public required Element CollectAnimationAnchor { get; init; }

    public ScenarioBase? ClaimMissionScenario { get; init; }

    public ScenarioBase? IdleClaimedMissionScenario { get; init; }

    /// <summary>Whether a prize waits whenever the mission is completed. A track that can be climbed twice pays each mission once.</summary>
    public bool SetAsUnclaimedOnComplete { get; init; } = true;

    public bool IsClaimed => _currentData is { IsClaimed: true };

    public bool RewardsExist => _currentData?.Rewards?.Rewards is { Count: > 0 };

    [Inject]
    public void Inject(IGenericProgressRewardsService rewardsService, ILogger logger, IGenericRewardsDataFlowHandler genericRewardsDataFlowHandler) =>
        (_rewardsService, _logger, _genericRewardsDataFlowHandler) = (rewardsService, logger, genericRewardsDataFlowHandler);

    public void InitializePool(GenericProgressRewardContainersPool? containersPool) => _containersPool = containersPool;

    public void SetProgressItemRewardsData(GenericProgressScrollItemData data)
    {
        // Stored first, as both steps below read it.
        _currentData = data;
        InitializeRewards();
        InitializeView();
    }

    public void ShowTooltip() => _activeHolder?.ShowTooltip();

    public Task CompleteMission()
    {
        // Clearing the mark makes the completion play even for a mission claimed on an earlier
        // climb. With the option off, such a mission goes straight to its claimed look and nothing
        // is awaited. Data must have been set before.
        if (SetAsUnclaimedOnComplete)
            _currentData!.IsClaimed = false;
        if (!_currentData!.IsClaimed)
            return _activeHolder?.CompleteMission() ?? Task.CompletedTask;
        _activeHolder?.IdleClaimMission();
        return Task.CompletedTask;
    }

    public void OnClickClaimButton()
    {
        // Runs up to its first wait before returning, so the mission is already marked as claimed
        // when the signal below goes out. The signal reports the click itself, and is sent even if
        // there was nothing to claim.
        ClaimRewards().Forget(GenericProgressConst.GPE);
        if (_currentData != null)
            SignalBus.Get<GenericProgressMissionClaimClickedSignal>().Invoke(_currentData.EventId ?? "", _currentData.Index);
    }

    protected override void OnEnable() => InitializeView();

    private void InitializeRewards()
    {
        // All is hidden before anything is chosen, so that the prize of the cell's former mission
        // can't stay visible when the new one has none or uses the other kind of holder.
        RewardsComponentHolder.Active = false;
        RewardsHolder?.HideView();
        _rewardContainer?.HideView();
        _activeHolder = null;
        if (!RewardsExist)
            return;

        RewardsComponentHolder.Active = true;
        _activeHolder = string.IsNullOrEmpty(_currentData!.ContainerId) ? RewardsHolder : TakeContainer(_currentData.ContainerId);
        _activeHolder?.Initialize(_currentData);
    }

    private GenericProgressRewardContainerComponent? TakeContainer(string containerId)
    {
        if (_containersPool == null)
            return null;
        // Given back before the next is taken, so a cell that needs the same id again can get its
        // own container back instead of having a new one made. The pool ignores null, which covers
        // the first call.
        _containersPool.ReturnContainerToPool(_rewardContainer);
        _rewardContainer = _containersPool.GetContainerFromPool(containerId);
        if (_rewardContainer?.Owner is Element container)
        {
            // Offset and scale are set after the move, so that nothing remains from the
            // container's place in another cell.
            ContainerHolder?.Add(container);
            (container.Offset, container.Scale) = (Vector2.Zero, Vector3.One);
        }
        else
        {
            _logger.Error($"Unable to find the container, containerId: {containerId}, eventId: {_currentData!.EventId}", GenericProgressConst.GPE);
        }

        return _rewardContainer;
    }

    private void InitializeView()
    {
        // An inactive cell is skipped here and caught up by OnEnable, which calls this again once
        // the cell is shown.
        if (_currentData is not { IsClaimed: true } || !Owner.IsActive)
            return;
        IdleClaimedMissionScenario.ExecuteSafe();
        _activeHolder?.IdleClaimMission();
    }

    private async Task ClaimRewards()
    {
        // Keeps the mission as it was at the click in data, since _currentData can change during
        // the waits. Stops when the prize is already claimed, the event id is missing or the
        // service has no rewards for this index.
        if (_currentData is not { IsClaimed: false, EventId: { } eventId } data
            || _rewardsService.GetMissionRewardsData(eventId, data.Index) is not { Count: > 0 } rewards)
            return;

        // Before the first wait, so that a second tap finds it claimed.
        _rewardsService.ClaimMissionRewards(eventId, data.Index);
        // This is the same object that the holder was given, so a container that is shown again or
        // asked for its tooltip sees the claim too.
        data.IsClaimed = true;
        await CollectablesView.PlayCollectAnimation(CollectAnimationAnchor.WorldPosition, new([.. rewards]));

        // Packs and chests still have to be opened; all else has been seen to fly.
        if (rewards.Where(reward => reward is not GenericRewardData).ToList() is { Count: > 0 } closed)
            await _genericRewardsDataFlowHandler.PlayRewardsClaim(closed, InventoryUpdatePayload.CreateInventoryUpdate(InventoryUpdateReason.GenericProgress, false));

        // The cell may show another mission by now.
        if (_currentData.Index == data.Index)
            await Task.WhenAll(_activeHolder?.ClaimMission() ?? Task.CompletedTask, ClaimMissionScenario.ExecuteCommandsSafe());
    }
}
