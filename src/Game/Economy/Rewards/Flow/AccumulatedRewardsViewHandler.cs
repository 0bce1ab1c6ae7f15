/*
 * Shows held rewards in a pop-up and claims them after it closes. Both public overloads lead to
 * RunFlow with two forms of the same rewards: one payload to show, and a list to claim piece by
 * piece. ProcessAccumulatedRewardsPopupAsync opens the pop-up and waits until it closes, then
 * OnPopupClose grants what is still pending, acknowledges it and waits for the presentations. When
 * no pop-up opens, this flow neither grants nor acknowledges anything.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Economy.Rewards.Pending;
using Oravine.Game.Interface.Screens.Popups;

namespace Oravine.Game.Economy.Rewards.Flow;

/// <summary>Shows rewards that the backend holds, and claims them when the player closes the pop-up.</summary>
public interface IAccumulatedRewardsViewHandler
{
    /// <summary>A flow has ended, well or not.</summary>
    event Action? OnCompleteFlow;

    /// <param name="popupName">A template in the folder "Popups".</param>
    Task StartAccumulatedRewardsPopupFlow(GenericRewardsPayloadData? rewardsPayload, string popupName);

    /// <summary>All in one pop-up. Ends when they have been presented, or at once after an error.</summary>
    Task StartAccumulatedRewardsPopupFlow(IReadOnlyList<GenericRewardsPayloadData>? rewardsPayloads, string popupName);
}

public sealed class AccumulatedRewardsViewHandler(
    IGiftManager giftManager, IPopupService popupService, ILogger logger, IAccumulatedRewardsService accumulatedRewardsService,
    IGenericRewardsDataFlowHandler genericRewardsDataFlowHandler) : IAccumulatedRewardsViewHandler
{
    private const string RewardsError = "Something went wrong, rewards payload is null or empty";
    private const string LogTag = "accumulated-rewards-popup";

    public event Action? OnCompleteFlow;

    public Task StartAccumulatedRewardsPopupFlow(GenericRewardsPayloadData? rewardsPayload, string popupName) =>
        RunFlow(rewardsPayload, rewardsPayload == null ? [] : [rewardsPayload], popupName);

    public Task StartAccumulatedRewardsPopupFlow(IReadOnlyList<GenericRewardsPayloadData>? rewardsPayloads, string popupName) =>
        RunFlow(GetUnionRewards(rewardsPayloads), [.. rewardsPayloads ?? []], popupName);

    /// <summary>
    /// The joined payload takes its RewardData from the first entry and its contents from all of
    /// them, so payloads of 2 and 3 rewards show as one of 5. It is for display only, since claims
    /// use the separate payloads with their own ids. A null or empty list gives null, which the
    /// flow logs as an error.
    /// </summary>
    private static GenericRewardsPayloadData? GetUnionRewards(IReadOnlyList<GenericRewardsPayloadData>? rewards) => rewards is [var first, ..]
        ? new() { RewardData = first.RewardData, GenericRewardsData = [.. rewards.SelectMany(reward => reward.GenericRewardsData)] }
        : null;

    private static InventoryUpdatePayload CreateInventoryRewards(GenericRewardsPayloadData reward)
    {
        var payload = reward.CreateInventoryUpdate();
        payload.AddExtraInfoStreaming("source", reward.RewardData.RewardsSource ?? "mass-comp");
        return payload;
    }

    /// <summary>
    /// Any exception but a cancellation ends in the log, so the caller sees a normal end and
    /// OnCompleteFlow still fires. A cancellation passes on to the caller instead.
    /// </summary>
    private async Task RunFlow(GenericRewardsPayloadData? shown, List<GenericRewardsPayloadData> rewards, string popupName)
    {
        try
        {
            await ProcessAccumulatedRewardsPopupAsync(shown, rewards, popupName);
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            logger.Exception(e, LogTag);
        }

        OnCompleteFlow?.Invoke();
    }

    private async Task ProcessAccumulatedRewardsPopupAsync(GenericRewardsPayloadData? shown, List<GenericRewardsPayloadData> rewards, string popupName)
    {
        // The pattern fails alike for a null payload, a null list and an empty list.
        if (shown?.GenericRewardsData is not { Count: > 0 })
        {
            logger.Error(RewardsError, LogTag);
            return;
        }

        var popup = await popupService.ShowAsync(new ResourceAsset(AccumulatedRewardsPopupView.Folder + popupName), shown);
        // A view of another type is closed again, so that it doesn't stay open with nobody waiting
        // for it.
        if (popup is not AccumulatedRewardsPopupView)
        {
            popup?.Close();
            logger.Error("Something went wrong, the accumulated rewards popup didn't open", LogTag);
            return;
        }

        await popup.WhenClosed();
        await OnPopupClose(rewards);
    }

    // Granting and acknowledging happen in one frame, before anything is awaited: a game that ends during the show must not pay again.
    private async Task OnPopupClose(List<GenericRewardsPayloadData> rewards)
    {
        List<Task> presentations = [];
        List<GenericRewardsPayloadData> granted = [];
        // If a claim throws, the finally still acknowledges those granted before it. With three
        // rewards and a failure in the second, only the first is acknowledged, and the third is
        // not tried.
        try
        {
            // Another flow may have claimed one while the pop-up stood open.
            foreach (var reward in rewards.Where(reward => accumulatedRewardsService.GetPendingRewardByRewardId(reward.RewardId) != null))
            {
                // The grant is done when this call returns; the task stands only for the
                // presentation, so it is collected here and awaited after the acknowledgement.
                presentations.Add(genericRewardsDataFlowHandler.ClaimAccumulatedRewards(reward, CreateInventoryRewards(reward)));
                granted.Add(reward);
            }
        }
        finally
        {
            accumulatedRewardsService.AcknowledgeRewards(granted);
            SignalBus.Get<ReplicateStateToBackendSignal>().Invoke();
        }

        await Task.WhenAll(presentations);
        await giftManager.ClaimPendingGifts();
    }
}
