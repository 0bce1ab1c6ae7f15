/*
 * Opens the rating pop-up when the player's progress is on the configured list, and reports either
 * answer with the session and play counts. OnYesButtonClicked is virtual, so a subclass can carry
 * on after the report.
 */
using Oravine.Game.Base.Analytics.Front;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Messages;

namespace Oravine.Game.Economy.Ads.Reviews;

/// <summary>Asks after the levels that the configuration names and reports the answer, without the platform's dialog.</summary>
public class EditorReviewService(VLMAnalytics analytics, IConfigDefaultsService toggles) : IReviewService
{
    public void TryShowRateUs()
    {
        // The toggle is checked only here; ShouldShowRateUs and Show ignore it when they are
        // called directly.
        if (!toggles.GetToggle("new_rate_us_flow", false) && ShouldShowRateUs())
            Show();
    }

    public bool ShouldShowRateUs() => RateUsConfigData.ProgressListToShow.Contains(PlayerData.Progress);

    public void Show() => UIContainer.Instance?.ScreenManager.OpenScreen(RateUsPopUp.Name);

    public virtual void OnYesButtonClicked(int rating) => Report(rating, isPositive: true);

    public void OnNoButtonClicked(int rating) => Report(rating, isPositive: false);

    private void Report(int rating, bool isPositive) =>
        analytics.LogRateUsChoice(analytics.UserData.AmountSession, analytics.UserData.PlayCount, rating, isPositive);
}
