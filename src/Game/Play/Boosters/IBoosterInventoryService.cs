using Oravine.Game.Base.Common;
using Oravine.Game.Play.Boosters.Inventory;

namespace Oravine.Game.Play.Boosters;

/// <summary>What the player owns of each booster, and how each one stands.</summary>
public interface IBoosterInventoryService
{
    /// <summary>In the order of the booster types.</summary>
    IReadOnlyDictionary<BoosterType, BoosterInventoryHandler> BoosterHandlersByKind { get; }

    BoosterInventoryHandler GetBoosterHandler(BoosterType kind);

    /// <summary>The player's data and the configuration stand: the boosters are looked at, and their time counts from now on.</summary>
    void OnAppLoad();

    /// <summary>Sees how all boosters stand now.</summary>
    void UpdateData();

    /// <summary>The lock is never stored, so a look at the player's progress opens what is due.</summary>
    void AttemptUnlockBoosters();

    /// <summary>A new attempt begins: each booster whose time runs is free once more.</summary>
    void ResetTimeLimitedUsageCounts();

    /// <summary>As above for one booster, also when a tutorial is about to start its time.</summary>
    void OnNewLevelStart(BoosterType boosterType, bool willPlayTutorial);

    /// <summary>Boosters that are free for a while and that the player is still to be told of, in the order of their buttons.</summary>
    List<BoosterInventoryHandler> FindTimeToShow();

    /// <summary>Hands out what belongs to a booster that was unlocked in the level before.</summary>
    void GiveBoosterInitialInventoryIfPlayerEligible();

    /// <summary>Whether the game offers the booster at all.</summary>
    bool IsBoosterOn(BoosterType boosterType);

    /// <summary>Boosters that the player has none of are sold in packs, not one by one.</summary>
    bool IsBoostersPermanentPromotionActive();

    /// <summary>In coins; 0 when the economy's price holds.</summary>
    int GetBoosterDefaultPrice(BoosterType boosterType);

    /// <summary>The gift is a booster whose time runs already.</summary>
    bool IsBoosterRewardTimeLimitedRemaining(GiftData giftData);
}
