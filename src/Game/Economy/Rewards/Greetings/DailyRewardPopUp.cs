/*
 * Shows the gifts of the current cycle and grants them on either button. Activate reads the cycle
 * and the gifts from the service, reports the impression and fills the grid. OnContinueButtonDown
 * claims if the reward is still due and then closes the window. The claim only queues the gifts;
 * DailyRewardGameAction starts their flight through the callback it gave to the screen.
 */
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards.Views.Holders;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Messages;

namespace Oravine.Game.Economy.Rewards.Greetings;

/// <summary>Shows the daily reward. Both of its buttons take it, so nobody loses it by closing the window.</summary>
public sealed class DailyRewardPopUp : PopUp
{
    public const string Name = "DailyRewardPopUp";

    private const float RewardSize = 230;
    private const int MostInRow = 3;

    private readonly Grid _grid = new(new(RewardSize), new(24), "Rewards");
    private readonly RewardsHolderView _rewards;
    private IDailyRewardService _dailyRewardService = null!;
    private LiveEventAnalyticsService _analytics = null!;

    private DailyRewardPopUp() => _rewards = RewardHolders.In(_grid, RewardSize);

    [Inject]
    public void Inject(IDailyRewardService dailyRewardService, LiveEventAnalyticsService analytics) =>
        (_dailyRewardService, _analytics) = (dailyRewardService, analytics);

    public override string GetName() => Name;

    public override void Activate(ScreenArguments? screenArguments)
    {
        var (cycle, gifts) = (_dailyRewardService.GetCurrentSchedule(), _dailyRewardService.GetGiftDataList());
        _analytics.SendDailyRewardWelcomeBackImpressionStat(cycle.startDateTime, cycle.endDateTime, cycle.GetDurationInHours(), gifts);
        base.Activate(screenArguments);
        // Two gifts get two columns, while five get three and so a second row. An empty list still
        // gets one column.
        _grid.Columns = Math.Clamp(gifts.Count, 1, MostInRow);
        _rewards.SetGifts(gifts);
    }

    public override void OnCloseButtonDown() => OnContinueButtonDown();

    public void OnContinueButtonDown()
    {
        // Asked again at each press, because OnClaimReward marks the cycle as taken. A second
        // press then closes the window without paying twice.
        if (_dailyRewardService.IsEligibleToGetReward())
            Claim();
        // This must be the base version: the override in this class leads back to this method and
        // would never end.
        base.OnCloseButtonDown();
    }

    private void Claim()
    {
        // Read before OnClaimReward, which moves the cycle's end forward and records the
        // configuration anew. Read after it, the schedule would already be the next cycle's, and
        // the report would carry the wrong dates.
        var (cycle, gifts) = (_dailyRewardService.GetCurrentSchedule(), _dailyRewardService.GetGiftDataList());
        var payload = InventoryUpdatePayload.CreateInventoryUpdate(InventoryUpdateReason.DailyRewardWelcomeBack);
        gifts.ForEach(gift => GiftManager.QueueGiftData(gift, payload));
        _dailyRewardService.OnClaimReward();
        SignalBus.Get<RefreshPlayButtonUISignal>().Invoke();
        _analytics.SendDailyRewardWelcomeBackClaimed(cycle.startDateTime, cycle.endDateTime, cycle.GetDurationInHours(), gifts);
    }

    [Template(UIData.TemplateFolder + Name), UIScreen]
    private static SceneObject Build()
    {
        var popUp = new DailyRewardPopUp();
        var box = MessageLayout.Prize("icons/gift");
        var tray = new Column(0, "Tray")
        {
            Padding = new(40, 40, 36, 52), Content = [new Plate(Moulds.OutlinedCard) { Inset = default, IgnoreLayout = true }, popUp._grid],
        };
        return MessageLayout.Build(
            popUp, Text.Of("DAILY_REWARD_TITLE"), box, MessageLayout.Message(Text.Of("DAILY_REWARD_TEXT")),
            tray, new BigButton(Text.Of("CLAIM"), popUp.OnContinueButtonDown) { Name = "Claim" });
    }
}
