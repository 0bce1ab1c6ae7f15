using Oravine.Game.Economy.Rewards.Collectibles;
using Oravine.Game.Economy.Rewards.Typed;
using Oravine.Game.Interface.Screens;

namespace Oravine.Game.Economy.Rewards.LobbyQueue;

/// <summary>Says where each type of reward appears in the lobby, and which counter or button it flies to.</summary>
public sealed class RewardAnimationViewScreenPositionCalculator
{
    // Near the middle of the display, and apart, so that rewards of several kinds don't hide each other.
    private static readonly Rect CoinArea = Area(0, 60, 128);
    private static readonly Rect LimitlessLifeArea = Area(-280, 60, 190);
    private static readonly Rect BoosterArea = Area(280, 60, 190);
    private static readonly Rect TileArea = Area(0, 280, 160);

    public RewardAnimationSpawnInfo GetRewardAnimationSpawnInfo(RewardType rewardType)
    {
        var counters = UIContainer.Instance!.CurrencyVisualizerContainer;
        var (area, target) = rewardType switch
        {
            RewardType.Coin => (CoinArea, counters.GetCoinPosition()),
            RewardType.LimitlessLife => (LimitlessLifeArea, counters.GetHeartPosition()),
            _ => (rewardType == RewardType.BasicTile ? TileArea : BoosterArea, CollectibleAnimationManager.Instance.GetPlayButtonPosition()),
        };
        return new(new(area.Center, 0), target, area.Size);
    }

    private static Rect Area(float x, float y, float side) => new(x - side / 2, y - side / 2, side, side);
}
