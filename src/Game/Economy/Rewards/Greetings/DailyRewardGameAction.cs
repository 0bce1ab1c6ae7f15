/*
 * Opens the daily reward pop-up when the service finds a reward due, and completes at once when it
 * does not. After the pop-up, the callback given to the screen starts the animation, which
 * receives Complete.
 */
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Economy.Rewards.Collectibles;
using Oravine.Game.Interface.Screens;

namespace Oravine.Game.Economy.Rewards.Greetings;

/// <summary>Offers the daily reward when it is due, and is done when its gifts have landed.</summary>
public sealed class DailyRewardGameAction(int priority) : GameAction(priority)
{
    private IDailyRewardService _dailyRewardService = null!;

    [Inject]
    public void Construct(IDailyRewardService dailyRewardService) => _dailyRewardService = dailyRewardService;

    public override void Run()
    {
        base.Run();
        // The base call may leave the action over already, and then nothing may be opened or
        // completed.
        if (IsOver)
            return;

        if (_dailyRewardService.IsEligibleToGetReward())
            UIContainer.Instance!.ScreenManager.OpenScreen(DailyRewardPopUp.Name, new(() => CollectibleAnimationManager.Instance.StartToAnimate(Complete)));
        else
            Complete();
    }
}
