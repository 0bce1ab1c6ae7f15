/*
 * Gathers the fixed strings and numbers that the merge game classes share, without any behaviour.
 * Nested static classes group them by use, and some texts occur in more than one group, so a
 * constant is to be picked by its group and not by its text. From here come, for example, the tag
 * of logged errors, the key under which the grand prize popup is shown and the multiplier of an
 * unboosted tap.
 */
using Oravine.Game.LiveOps;

namespace Oravine.Game.Events.MergeGames;

/// <summary>The words and measures of the merge games.</summary>
public sealed class MergeChainLiveOpConst : LiveOpConst
{
    public const string MergeGameType = "merge_game";
    /// <summary>
    /// Equal to Tag in text only; changing one leaves the other as it is.
    /// </summary>
    public const string MergeChainGameSubtype = "chain_event";

    /// <summary>Tags what these games log.</summary>
    public const string Tag = "chain_event";

    public const string EventStart = "event_start";
    public const string TutorialStep3SkipToggle = "merge_chain_tutorial_step3_skip_toggle";

    /// <summary>The main producer stands below the board, in this column.</summary>
    public const int MainProducerColumn = 3;

    /// <summary>A taller board scrolls.</summary>
    public const int VisibleBoardRows = 7;

    public const int MaxItemPoolAmount = 5;
    public const int BaseProducerAToBPoolAmount = 7;

    /// <summary>
    /// A static class could not derive from LiveOpConst, so this private constructor is what keeps
    /// instances from being made.
    /// </summary>
    private MergeChainLiveOpConst() { }

    /// <summary>What a theme calls its looks.</summary>
    public static class BundleKeys
    {
        public const string Board = "board";
        public const string ProducerAToB = "producer_aToB";
        public const string OrderView = "order_view";
        public const string ItemCommunicationPopup = "item_communication_popup";
        public const string RewardsMapPopup = "rewards_map_popup";
        public const string ReCompletionPopup = "recompletion_popup";
        public const string UnclaimedRewardsPopup = "unclaimed_rewards_popup";
        public const string GrandPrizePopup = "grand_prize_popup";
    }

    public static class PageName
    {
        public const string RewardsMap = "rewards_map";
    }

    public static class Buttons
    {
        public const string Info = "info_clicked";
        public const string Close = "close";
        public const string Producer = "producer";
        public const string Rewards = "rewards";
        public const string Claim = "claim";
        public const string X = "x_clicked";
        public const string RewardsMap = "rewards_map";
        public const string TapToContinue = "tap_to_continue";
        public const string Multiplier = "Multiplier";
    }

    public static class Popups
    {
        public const string MainPopup = "main_popup";
        public const string InfoPopup = "info_popup";
        public const string RewardsPopup = "rewards_popup";
        /// <summary>
        /// Differs from the constant of the same name in BundleKeys, which is the one that opens
        /// the popup.
        /// </summary>
        public const string GrandPrizePopup = "event_completed";
    }

    public static class Reason
    {
        /// <summary>
        /// Reads event_started, while the outer constant of the same name reads event_start.
        /// </summary>
        public const string EventStart = "event_started";
        public const string EventEnd = "event_end";
        public const string TimeIsUp = "time_is_up";
        public const string InfoClicked = "info_clicked";
        public const string IterationCompleted = "iteration_completed";
    }

    public static class Source
    {
        public const string RewardMapButtonClicked = "reward_map_button_clicked";
    }

    public static class Multiplier
    {
        /// <summary>
        /// One unit of energy a tap and, as log2(1) is 0, no level gained.
        /// </summary>
        public const int DefaultMultiplier = 1;
    }
}
