/*
 * Reports when greeting gifts are shown and when they are taken, for DailyRewardPopUp and
 * DeeplinkGameAction. The welcome events carry only the gift's id. Both daily reward events share
 * SendDailyReward, which adds the cycle's bounds, its length in hours and the gifts.
 */
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;

namespace Oravine.Game.Economy.Rewards.Greetings;

/// <summary>Reports the gifts that greet a returning player.</summary>
public sealed class LiveEventAnalyticsService(IAnalyticsWrapperSender sender, IAnalyticsEventDecorator decorator) : AnalyticsServiceBase(sender, decorator)
{
    public void SendWelcomeBackScreenOpen(string giftId) => CreateEvent("WelcomeBackScreenOpen").AddParam("welcomebackid", giftId).Send();

    public void SendWelcomeBackClickedClaimed(string giftId) => CreateEvent("WelcomeBackClickedClaimed").AddParam("welcomebackid", giftId).Send();

    public void SendDailyRewardWelcomeBackImpressionStat(DateTime startDate, DateTime endDate, int timeInterval, List<GiftData> giftDataList) =>
        SendDailyReward("daily_reward_welcome_back_impression", startDate, endDate, timeInterval, giftDataList);

    public void SendDailyRewardWelcomeBackClaimed(DateTime startDate, DateTime endDate, int timeInterval, List<GiftData> giftDataList) =>
        SendDailyReward("daily_reward_welcome_back_claimed", startDate, endDate, timeInterval, giftDataList);

    /// <summary>
    /// The subtraction ignores the date's kind, so the value is read as UTC whatever its kind says.
    /// One day after the epoch gives 86400000, and fractions of a millisecond are cut off.
    /// </summary>
    private static long Milliseconds(DateTime date) => (long)(date - DateTime.UnixEpoch).TotalMilliseconds;

    private void SendDailyReward(string name, DateTime start, DateTime end, int hours, List<GiftData> gifts)
    {
        var report = CreateEvent(name).AddParam("start_date", Milliseconds(start)).AddParam("end_date", Milliseconds(end)).AddParam("time_interval", hours);
        // The gifts go into the event's dictionary, so this has to happen before Send.
        RewardsUtil.AddAllRewardParams(report.AsDictionary(), gifts);
        report.Send();
    }
}
