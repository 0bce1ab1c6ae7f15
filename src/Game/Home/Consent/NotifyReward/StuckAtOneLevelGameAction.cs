using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Collectibles;

namespace Oravine.Game.Home.Consent.NotifyReward;

/// <summary>Opens the chest of a stuck player who has come back, if it is due on this occasion.</summary>
public sealed class StuckAtOneLevelGameAction(int priority, NotifySystemRewardCondition requestFrom) : GameAction(priority)
{
    private IStuckAtOneLevelNotifyRewardService _rule = null!;

    [Inject]
    public void InjectRule(IStuckAtOneLevelNotifyRewardService rule) => _rule = rule;

    public override void Run()
    {
        base.Run();
        var isOpening = false;
        Call(() => isOpening = TryOpenChest(), "giving the chest of");
        if (!isOpening)
            Complete();
    }

    private bool TryOpenChest()
    {
        if (!_rule.ShouldGiveRewards(requestFrom))
            return false;

        // Marked first, so that no failure can grant it twice.
        var gifts = _rule.GetRewards().giftList.ConvertAll(gift => new GiftData(gift));
        _rule.MarkRewardGiven();
        GiftManager.QueueChest(gifts, ChestType.ChestGold, InventoryUpdatePayload.CreateInventoryUpdate(InventoryUpdateReason.NotifyRewardSystem));
        CollectibleAnimationManager.Instance.collectibleChestManager.GiveNextChest(Complete, autoPlayCollectedCurrencies: true);
        return true;
    }
}
