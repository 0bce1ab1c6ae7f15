using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network.ClientConfiguration;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Events.WeeklyPass;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Play.Winning;

/// <summary>What a won level brought. All of it is the player's already.</summary>
public sealed class WinScreenArguments(
    CoinReward coinReward, QiroPassCupReward cupReward, int multiplier, bool isOffSeason, CoinReward? expertReward, SocialProofData? socialProofData)
    : ScreenArguments
{
    /// <summary>A win that brought only coins.</summary>
    public WinScreenArguments(CoinReward coinReward, WinScreenAction winScreenAction) : this(coinReward, new(0), coinReward.Multiplier, true, null, null) =>
        WinScreenAction = winScreenAction;

    public CoinReward CoinReward { get; } = coinReward;

    /// <summary>Coins that came on top and are never multiplied.</summary>
    public CoinReward RemainingTilesGold { get; set; } = new(0);

    public QiroPassCupReward CupReward { get; init; } = cupReward;

    /// <summary>The reward multiplier with which the level was played.</summary>
    public int Multiplier { get; init; } = multiplier;

    /// <summary>The content chest has no theme to open, and holds its usual gift.</summary>
    public bool IsOffSeason { get; set; } = isOffSeason;

    /// <summary>The extra coins of an expert level.</summary>
    public CoinReward? ExpertLevelReward { get; set; } = expertReward;

    public SocialProofData? SocialProofData { get; set; } = socialProofData;

    /// <summary>Where the screen leads; it notes here where the player really went.</summary>
    public WinScreenAction WinScreenAction { get; set; }

    /// <summary>That of the level which was won.</summary>
    public LevelDifficulty Difficulty { get; set; }

    /// <summary>The coins that fell into the piggy bank are shown first.</summary>
    public bool ShowsPiggyBank { get; set; }

    public bool IsBonusLevel { get; set; }

    public int CollectedGoldenTileCount { get; set; }

    /// <summary>Collected inside the level.</summary>
    public int InLevelCoins { get; set; }

    public int InLevelPacks { get; set; }

    /// <summary>What this win has earned as one of several in a row.</summary>
    public int WinStreakCoins { get; set; }

    public bool HasStreakQuestProgress { get; set; }

    public int StreakQuestEarned { get; set; }

    public int StreakQuestNextMultiplier { get; set; }

    public IReadOnlyList<int>? StreakQuestMultipliers { get; set; }

    /// <summary>The player's place among the multipliers before this win.</summary>
    public int StreakQuestPreviousIndex { get; set; }

    public int StreakQuestNextIndex { get; set; }

    public string? StreakQuestEventId { get; set; }

    public int StreakQuestWinStreak { get; set; }

    public int StreakQuestMissionIndex { get; set; }

    /// <summary>The levels counted towards the chest, this one too, and those that it needs.</summary>
    public (int Count, int Period) ChestProgress { get; set; } = (0, 1);

    /// <summary>What was in the chest if this level filled it.</summary>
    public IReadOnlyList<GiftData> ChestGifts { get; set; } = [];
}
