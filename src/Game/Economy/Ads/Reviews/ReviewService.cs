/*
 * Opens the rating pop-up at the configured points of progress and reports the answer through
 * IAppCycleAnalyticsService. A positive answer and a negative one differ only in the flag that is
 * sent.
 */
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Messages;

namespace Oravine.Game.Economy.Ads.Reviews;

/// <summary>Asks after the levels that the configuration names. A desktop has no review prompt of its own to go on to.</summary>
public sealed class ReviewService(IConfigDefaultsService toggles, IAppCycleAnalyticsService analytics) : IReviewService
{
    public void TryShowRateUs()
    {
        // Progress must match an entry exactly: with 10 and 20 on the list, 11 opens nothing.
        // Without a UIContainer the request is dropped silently.
        if (!toggles.GetToggle("new_rate_us_flow", false) && RateUsConfigData.ProgressListToShow.Contains(PlayerData.Progress))
            UIContainer.Instance?.ScreenManager.OpenScreen(RateUsPopUp.Name);
    }

    public void OnYesButtonClicked(int rating) => Report(rating, isPositive: true);

    public void OnNoButtonClicked(int rating) => Report(rating, isPositive: false);

    private void Report(int rating, bool isPositive) =>
        analytics.SendRateUsChoice(PlayerData.SessionCount, PlayerData.LevelStartCount, rating, isPositive);
}

[RootInstaller]
public sealed class ReviewServiceInstaller : Installer
{
    protected override void Install(Container bind) => bind.Single<ReviewService>().AsInterfaces();
}
