/*
 * Builds and sends the events for welcome gifts and daily rewards. The welcome events carry just
 * the gift's id, while both daily reward events go through SendDailyReward, which differs only in
 * the name it is given.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards;

namespace Oravine.Game.Base.Analytics;

// The gifts that greet a returning player.
public sealed partial class LiveEventAnalyticsService
{
    public void SendWelcomeBackScreenOpen(string giftId) => CreateEvent("WelcomeBackScreenOpen").AddParam("welcomebackid", giftId).Send();

    public void SendWelcomeBackClickedClaimed(string giftId) => CreateEvent("WelcomeBackClickedClaimed").AddParam("welcomebackid", giftId).Send();

    public void SendDailyRewardWelcomeBackImpressionStat(DateTime startDate, DateTime endDate, int timeInterval, List<GiftData> giftDataList) =>
        SendDailyReward("daily_reward_welcome_back_impression", startDate, endDate, timeInterval, giftDataList);

    public void SendDailyRewardWelcomeBackClaimed(DateTime startDate, DateTime endDate, int timeInterval, List<GiftData> giftDataList) =>
        SendDailyReward("daily_reward_welcome_back_claimed", startDate, endDate, timeInterval, giftDataList);

    /// <summary>
    /// The parameters are written into the event's dictionary, not added through AddParam.
    /// Returning the same event keeps the call chain going.
    /// </summary>
    private static IAnalyticsEvent WithRewards(IAnalyticsEvent analyticsEvent, IEnumerable<GiftData>? gifts)
    {
        RewardsUtil.AddAllRewardParams(analyticsEvent.AsDictionary(), gifts);
        return analyticsEvent;
    }

    /// <summary>
    /// Runs from the inside out: the dates and the interval come first, then the gifts, and Send
    /// last, when the event is complete.
    /// </summary>
    private void SendDailyReward(string name, DateTime start, DateTime end, int hours, List<GiftData> gifts) =>
        WithRewards(WithDates(CreateEvent(name), start, end).AddParam("time_interval", hours), gifts).Send();
}
