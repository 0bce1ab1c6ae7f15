namespace Oravine.Game.Base.Analytics.Parameters;

/// <summary>The places in an event at which features add parameters of their own.</summary>
public enum ParameterGroup
{
    // In every event.

    /// <summary>Replaces "is_lat" and "advertising_id", which begin as those of a device that can't be tracked.</summary>
    AdvertisingId,

    /// <summary>Replaces "push_notifications_status", "push_allowed" and "push_allowed_OS", which begin as false.</summary>
    Notifications,

    /// <summary>Replaces "fb_id".</summary>
    SocialId,

    // In every event once the player's data are loaded.

    Boosters,

    /// <summary>"journey_id", "journey_complete_count" and "ever_in_ov".</summary>
    Journey,

    /// <summary>Step, cups, purchases and tickets of the season pass.</summary>
    Pass,

    LevelTag,
    Promotions,
    Avatar,

    /// <summary>Replaces "consecutive_available_levels", which begins as -1.</summary>
    AvailableLevels,

    InterstitialAds,
    BubbleStreak,

    /// <summary>The ids of the season pass's event and configuration.</summary>
    PassEvent,

    /// <summary>"round_progress" in the league.</summary>
    RoundProgress,

    PreBoosters,
    SuperBooster,
    GoldenTileQuest,
    GeneralWinStreak,
    FortunePath,
    RewardMultiplier,

    /// <summary>Event, rank and level of a player in the league.</summary>
    League,

    LevelId,
    Collectable,
    InviteFriends,
    VanityIsland,

    /// <summary>Replaces "is_in_eoc", which begins as null.</summary>
    EndOfContent,

    WinStreak,

    /// <summary>"last_qiro_block_id"; asked for before the player's data are loaded, too.</summary>
    LastLeagueBlock,

    // In some events.

    /// <summary>Name, avatar and account, in the events of the settings.</summary>
    SocialData,

    TimedLevel,
    LevelBalancing,

    /// <summary>"collection_reward_ind".</summary>
    CollectionRewardIndicator,

    /// <summary>"collection_reward_unclaimed_count".</summary>
    UnclaimedCollectionRewards,

    /// <summary>Replaces "current_block_id", which begins empty.</summary>
    CurrentContentBlock,

    /// <summary>What the super booster did in the level that has paid.</summary>
    SuperBoosterOfWonLevel,

    /// <summary>"configuration_origin" of a reward from the golden tile quest.</summary>
    GoldenTileOrigin,

    /// <summary>Replaces "promotion_event_id" of a purchase during a sale, which begins as null.</summary>
    StoreSale,

    /// <summary>"one_signal_player_id".</summary>
    PushUser,
}
