using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Events.SeasonPass;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Play.Winning;

/// <summary>What a won level brought. All of it is the player's already.</summary>
public sealed class WinScreenArguments(CoinReward coinReward, WinScreenAction winScreenAction) : ScreenArguments
{
    /// <summary>The extra coins of an expert level.</summary>
    public CoinReward? ExpertReward { get; init; }

    public CoinReward CoinReward { get; } = coinReward;

    /// <summary>Coins that came on top and are never multiplied.</summary>
    public CoinReward RemainingTilesGold { get; init; } = new(0);

    public QiroPassCupReward CupReward { get; init; } = new(0);

    public WinScreenAction WinScreenAction { get; } = winScreenAction;

    public LevelDifficulty Difficulty { get; init; }

    /// <summary>The levels counted towards the chest, this one too, and those that it needs.</summary>
    public (int Count, int Period) ChestProgress { get; init; } = (0, 1);

    /// <summary>What was in the chest if this level filled it.</summary>
    public GiftData? ChestGift { get; init; }

    /// <summary>As above, for the chests on the way through the levels; no period while there are none.</summary>
    public (int Count, int Period) LevelChestProgress { get; init; }

    public IReadOnlyList<GiftData> LevelChestGifts { get; init; } = [];
}
