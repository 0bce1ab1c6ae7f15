/*
 * Opens and closes the tooltip that lists a reward's contents. The static owner says which view's
 * tooltip is open, and that view's cancellation source ends it. Showing first hides the owner's
 * tooltip, then takes over ownership and sends the signal.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards.Views.Tooltips;
using Oravine.Game.Interface.Widgets.Tooltips;

namespace Oravine.Game.Events.MiniGames.Scripted.Views;

public sealed partial class DynamicMiniGameBehaviour
{
    // Only one can be open at a time, in all the games there are.
    private static DynamicMiniGameBehaviour? _rewardTooltipOwner;

    private CancellationTokenSource? _rewardTooltipCancellation;

    /// <summary>Shows what a reward of the catalog holds; nothing when that is empty or unknown.</summary>
    private void ShowRewardTooltip(string? anchor, string? rewardKey, string? asset, string? bundleAsset, int index)
    {
        if (!IsLive || string.IsNullOrEmpty(rewardKey) || Host.Services is not { } services || !services.HasReward(rewardKey)
            || services.RewardData(rewardKey) is not { Rewards.Count: > 0 } rewards)
        {
            return;
        }

        // Resolved before the old tooltip is hidden, so an exception here leaves that one open.
        var view = Host.ResolvePresentationAsset(asset, bundleAsset);
        // The owner may be this very view. Hiding has to come before the new source is stored, or
        // it would cancel the new tooltip.
        _rewardTooltipOwner?.HideRewardTooltip();
        _rewardTooltipOwner = this;
        _rewardTooltipCancellation = CancellationTokenSource.CreateLinkedTokenSource(LifetimeToken);
        var analytics = new TooltipAnalyticData(MiniGameConst.DynamicMiniGameSubtype, Host.EventId, index);
        var data = new RewardsTooltipData(GetBinding<SceneObject>(anchor), rewards.Rewards, analytics);
        SignalBus.Get<ShowTooltipSignal>().Invoke(new(
            view, data, analytics, _rewardTooltipCancellation.Token, ShouldCloseOthers: true, ShouldCloseByTime: true, ShouldCloseByClick: true));
    }

    private void HideRewardTooltip()
    {
        _rewardTooltipCancellation?.Cancel();
        _rewardTooltipCancellation?.Dispose();
        _rewardTooltipCancellation = null;
        // A view that is not the owner drops only its own source. Its detaching or disabling
        // therefore does not close another view's tooltip.
        if (_rewardTooltipOwner != this)
            return;
        _rewardTooltipOwner = null;
        SignalBus.Get<CloseTooltipSignal>().Invoke();
    }
}
