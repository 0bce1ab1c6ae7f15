/*
 * Shows how many completed orders still wait to be claimed, as a number and through notification
 * scenarios. Initialize draws the present state and then listens to two sources: a signal that an
 * order has reached the button, which animates, and OrderClaimed, which doesn't. Both lead to
 * UpdatePresentText, which reads the number from the orders controller anew and keeps no count of
 * its own. Deinitialize ends both.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Events.MergeGames.Orders;
using Oravine.Game.Events.MiniGames;

namespace Oravine.Game.Events.MergeGames.Views.RewardMap;

/// <summary>Opens the reward map, and counts the rewards that wait there.</summary>
public sealed class MergeChainRewardsMapButtonView(Label? rewardMapButtonText, MergeChainRewardMapView rewardMapView) : Component
{
    private readonly Subscriptions _subscriptions = new();
    /// <summary>
    /// Null until Initialize. Deinitialize allows for that, while UpdatePresentText needs it set.
    /// </summary>
    private IMergeChainOrdersController? _orders;
    private ILogger _logger = null!;
    private string _eventId = "";
    private string? _impressionSource;

    public ScenarioBase? GreenNotificationAppear { get; init; }

    public ScenarioBase? GreenNotificationOn { get; init; }

    public ScenarioBase? GreenNotificationOff { get; init; }

    /// <summary>One more has arrived.</summary>
    public ScenarioBase? GreenNotificationAccumulation { get; init; }

    public void Initialize(string eventId, string? impressionSource, IMergeChainOrdersController ordersController, ILogger logger)
    {
        (_eventId, _impressionSource, _orders, _logger) = (eventId, impressionSource, ordersController, logger);
        // Drawn once without animation, so that rewards already waiting don't look newly arrived.
        UpdatePresentText(playAnimation: false);
        _subscriptions.On<OrderCompleteReachRewardsMapButtonSignal>(() => UpdatePresentText(playAnimation: true));
        ordersController.OrderClaimed += OnOrderClaimed;
    }

    public void Deinitialize()
    {
        _subscriptions.Clear();
        _orders?.OrderClaimed -= OnOrderClaimed;
    }

    public void OnClick()
    {
        SignalBus.Get<MiniGamePopupClickedSignal>().Invoke(
            _eventId, new(MergeChainLiveOpConst.Popups.MainPopup, _impressionSource, MergeChainLiveOpConst.Buttons.RewardsMap));
        SignalBus.Get<MergeEventRewardMapClickedSignal>().Invoke(_eventId);
        // Not awaited; the click signals go out before the map starts to open.
        rewardMapView.ShowAsync().Forget(MergeChainLiveOpConst.Tag);
    }

    private void OnOrderClaimed() => UpdatePresentText(playAnimation: false);

    private void UpdatePresentText(bool playAnimation)
    {
        var unclaimed = _orders!.UnclaimedOrdersAmount;
        // Nothing left to claim clears the label instead of showing a 0.
        UpdateText(unclaimed == 0 ? "" : $"{unclaimed}");
        if (unclaimed == 0)
        {
            GreenNotificationOff.ExecuteSafe();
            return;
        }

        // Plays for any number above 0. When animated, a count of 1 goes on with the appear and
        // accumulation scenarios, and a count of 3 with accumulation alone.
        GreenNotificationOn.ExecuteSafe();
        if (!playAnimation)
            return;
        if (unclaimed == 1)
            GreenNotificationAppear.ExecuteSafe();
        GreenNotificationAccumulation.ExecuteSafe();
    }

    private void UpdateText(string unclaimedRewards)
    {
        // A missing label is only logged, so the notification scenarios still play without the
        // number.
        if (rewardMapButtonText == null)
            _logger.Error("Reward Map Button Text is not assigned in MergeChainRewardsMapButtonView", MergeChainLiveOpConst.Tag);
        else
            rewardMapButtonText.Text = unclaimedRewards;
    }
}
