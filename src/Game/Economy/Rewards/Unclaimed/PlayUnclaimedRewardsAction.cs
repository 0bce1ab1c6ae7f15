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
    private bool _isShownByAnother;

    /// <summary>Gives up those that wait for their own pop-up: what is owed at one time is shown and taken together.</summary>
    public Func<IEnumerable<PlayUnclaimedRewardsAction>>? TakeWaiting { get; init; }

    /// <summary>What pays the rewards once the pop-up is closed.</summary>
    public QueueAndPlayUnclaimedRewardsFlowAction? Claim { get; init; }

    /// <summary>Rewards that were asked for twice are paid once, and shown once.</summary>
    public string RewardId { get; init; } = "";

    private UnclaimedRewardsViewData Data => data;

    [Inject]
    public void Inject(IPopupService popupService) => _popupService = popupService;

    // It never counts as running, so a cancel takes it out of its queue at once.
    public override void Run()
    {
        if (_isShownByAnother)
            Complete();
        else
            Show(Gather()).Forget(GenericRewardsDataFlowHandler.LogTag);
    }

    public override void Cancel()
    {
        base.Cancel();
        _cancelled.TrySetResult();
    }

    private IReadOnlyList<UnclaimedRewardsViewData> Gather()
    {
        var others = (TakeWaiting?.Invoke() ?? []).Where(other => other != this && !other.IsOver).ToList();
        others.ForEach(other => other._isShownByAnother = true);
        Claim?.Companions = [.. others.Select(other => other.Claim).OfType<QueueAndPlayUnclaimedRewardsFlowAction>()];
        return [data, .. others.Where(other => other.RewardId != RewardId).DistinctBy(other => other.RewardId).Select(other => other.Data)];
    }

    private async Task Show(IReadOnlyList<UnclaimedRewardsViewData> sources)
    {
        try
        {
            if (unclaimedRewardsAsset == null)
                LogError("UnclaimedRewardsPrefab is null");
            else if (await _popupService.ShowAsync(unclaimedRewardsAsset, sources) is UnclaimedRewardsPopUpView view)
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
