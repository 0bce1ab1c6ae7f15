using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Interface.Screens.Winning;

/// <summary>What a won level brought. All of it is the player's already.</summary>
public sealed class WinScreenArguments(CoinReward coinReward, WinScreenAction winScreenAction) : ScreenArguments
{
    public CoinReward CoinReward { get; } = coinReward;

    public WinScreenAction WinScreenAction { get; } = winScreenAction;

    public LevelDifficulty Difficulty { get; init; }

    /// <summary>The levels counted towards the chest, this one too, and those that it needs.</summary>
    public (int Count, int Period) ChestProgress { get; init; } = (0, 1);

    /// <summary>What was in the chest if this level filled it.</summary>
    public GiftData? ChestGift { get; init; }
}
