using Oravine.Game.Base.Foundation;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Typed;
using Oravine.Game.Events.StreakQuest;

namespace Oravine.Game.Play.GameLoop.GoldenTile;

/// <summary>Golden tiles, which wait in the quest's own queue until its bar shows them.</summary>
public sealed class GoldenTournamentTileReward(int amount, int multiplier) : AmountReward(amount, multiplier)
{
    public override RewardType GetRewardType() => RewardType.GoldenTournamentTile;

    public override void Apply() => QiroApplication.RootContainer.Resolve<GoldenTileServiceProxy>().AddToGoldenTileQueue(GetTotalAmount());
}
