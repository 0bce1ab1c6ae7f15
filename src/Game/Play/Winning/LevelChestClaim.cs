using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards.LobbyQueue;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Play.Winning;

/// <summary>Gives the player what is in a full level chest, for whichever win screen shows it.</summary>
public sealed class LevelChestClaim(ILevelChestService chests, LobbyRewardClaimAnimationService claims)
{
    /// <returns>What was granted.</returns>
    public IReadOnlyList<GiftData> Claim()
    {
        var payload = InventoryUpdatePayload.CreateInventoryUpdate(InventoryUpdateReason.LevelChest, isWithCachedDefaults: true);
        var found = chests.GetGiftData();
        claims.ClaimReward(found, payload);
        chests.ClaimedLevelChest();
        return found;
    }
}
