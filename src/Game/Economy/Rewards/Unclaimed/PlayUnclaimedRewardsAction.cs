using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Economy.Rewards.Flow;
using Oravine.Game.Interface.Screens.Popups;

namespace Oravine.Game.Economy.Rewards.Unclaimed;

/// <summary>Shows unclaimed rewards, and waits until the player has closed the pop-up.</summary>
public sealed class PlayUnclaimedRewardsAction(IAsset? unclaimedRewardsAsset, UnclaimedRewardsViewData data) : GameAction(priority: 0)
{
    private readonly TaskCompletionSource _cancelled = new();
    private IPopupService _popupService = null!;
    private IClaimableClientRewardsService _claimedRewards = null!;

    /// <summary>Rewards that were asked for twice are paid once, and shown once.</summary>
    public string RewardId { get; init; } = "";

    [Inject]
    public void Inject(IPopupService popupService, IClaimableClientRewardsService claimedRewards) => (_popupService, _claimedRewards) = (popupService, claimedRewards);

    // It never counts as running, so a cancel takes it out of its queue at once.
    public override void Run()
    {
        if (_claimedRewards.IsRewardAlreadyClaimed(RewardId))
            Complete();
        else
            Show().Forget(GenericRewardsDataFlowHandler.LogTag);
    }

    public override void Cancel()
    {
        base.Cancel();
        _cancelled.TrySetResult();
    }

    private async Task Show()
    {
        try
        {
            if (unclaimedRewardsAsset == null)
                LogError("UnclaimedRewardsPrefab is null");
            else if (await _popupService.ShowAsync(unclaimedRewardsAsset, data) is UnclaimedRewardsPopUpView view)
            {
                await Task.WhenAny(view.WhenClosed(), _cancelled.Task);
                // The rewards are offered anew later: this one would stay behind the new pop-up, and pay nothing.
                if (IsCancelled)
                    view.Close();
            }
            else
                LogError("Instantiated of UnclaimedRewardsPrefab was failed!");
        }
        catch (Exception e)
        {
            LogError($"Error occurred while executing {nameof(PlayUnclaimedRewardsAction)} during showing unclaimed rewards popup: {e}");
        }

        if (!IsOver)
            Complete();
    }

    private void LogError(string message) => Logger?.Error(message, GenericRewardsDataFlowHandler.LogTag);
}
