/*
 * Names the fixed strings by which mini-game events are told apart, their tutorial steps
 * identified and their reports labelled. The class holds no state: MiniGameLiveOpRegistry compares
 * event types with MiniGame, and MiniGameLiveOpData compares sub-types with
 * DynamicMiniGameSubtype. The text of a value is what has to match on the other side, so a
 * constant can be renamed freely, but a changed value no longer matches. Being compile-time
 * constants, the values are copied into the assemblies that use them, which need rebuilding after
 * a change.
 */
namespace Oravine.Game.Events.MiniGames;

/// <summary>The words that mini-games share with the backend, their themes and their reports.</summary>
public static class MiniGameConst
{
    // The events.
    public const string MiniGame = "mini_game";
    /// <summary>
    /// With this sub-type alone, MiniGameLiveOpData.MatchTarget reads "type" from the game's
    /// configuration; with others it gives null.
    /// </summary>
    public const string DynamicMiniGameSubtype = "dynamic_mini_game";
    public const string MergeChainGameSubtype = "chain_event";
    public const string BingoMergeGameType = "bingo_merge";
    /// <summary>
    /// Equals the event type above it, so the text "bingo_merge" alone doesn't tell whether a type
    /// or a sub-type is meant.
    /// </summary>
    public const string BingoMergeGameSubtype = "bingo_merge";
    /// <summary>
    /// Reports use this pair, "merge_game" and "bingo_board", in place of the "bingo_merge" that
    /// identifies the event.
    /// </summary>
    public const string BingoMergeAnalyticsType = "merge_game";
    public const string BingoMergeAnalyticsSubtype = "bingo_board";
    /// <summary>
    /// The value shares no word with the constant's name, so search logs and event data for
    /// "gem_hunt".
    /// </summary>
    public const string PickingGameSubtype = "gem_hunt";
    public const string BoardRevealGameSubtype = "board_reveal";
    public const string CaveSubtype = "expedition";
    /// <summary>
    /// The underscore at the end is part of the value, so text appended to it needs no separator of
    /// its own.
    /// </summary>
    public const string Milestone = "milestone_";

    // The steps of the tutorials.
    public const string PickingGameFtueStep1 = "ftue_01";
    public const string PickingGameFtueStep2 = "ftue_02";
    public const string PickingGameFtueStep3 = "ftue_03";
    public const string PickingGameFtueStep4 = "ftue_04";
    public const string PickingGameFtueStep5 = "ftue_05";
    public const string PickingGameFtueStep6 = "ftue_06";
    public const string PickingGameFtueStep7 = "ftue_07";
    /// <summary>
    /// These six keys and the six MergeChainGameFtueStep values are separate sets: step 1 is
    /// "MergeChainFTUE_Step_01" here and "MergeChainStep1" there, so one can't replace the other.
    /// </summary>
    public const string MergeChainFtueBundleKeyStep1 = "MergeChainFTUE_Step_01";
    public const string MergeChainFtueBundleKeyStep2 = "MergeChainFTUE_Step_02";
    public const string MergeChainFtueBundleKeyStep3 = "MergeChainFTUE_Step_03";
    public const string MergeChainFtueBundleKeyStep4 = "MergeChainFTUE_Step_04";
    public const string MergeChainFtueBundleKeyStep5 = "MergeChainFTUE_Step_05";
    public const string MergeChainFtueBundleKeyStep6 = "MergeChainFTUE_Step_06";
    public const string MergeChainGameFtueStep1 = "MergeChainStep1";
    public const string MergeChainGameFtueStep2 = "MergeChainStep2";
    public const string MergeChainGameFtueStep3 = "MergeChainStep3";
    public const string MergeChainGameFtueStep4 = "MergeChainStep4";
    public const string MergeChainGameFtueStep5 = "MergeChainStep5";
    public const string MergeChainGameFtueStep6 = "MergeChainStep6";
    public const string BoardRevealGameFtueStep1 = "BoardRevealStep1";
    public const string BoardRevealGameFtueStep2 = "BoardRevealStep2";
    public const string BoardRevealGameFtueStep3 = "BoardRevealStep3";
    public const string BoardRevealGameFtueStep4 = "BoardRevealStep4";
    public const string BoardRevealGameFtueStep5 = "BoardRevealStep5";
    public const string BoardRevealGameFtueStep6 = "BoardRevealStep6";
    public const string BoardRevealGameFtueStep7 = "BoardRevealStep7";

    // The reports.
    public const string AnalyticsGameState = "MERGEBOARD";
    public const string MergeEventEnded = "merge_event_ended";
    public const string ChainCompletedEventName = "chain_completed";
    /// <summary>
    /// The value is narrower than the name: it speaks of a click on a locked tile.
    /// </summary>
    public const string ElementSelected = "merge_locked_tile_clicked";
    public const string ElementDeleted = "merge_delete_item_clicked";
    public const string MergeBoardOpened = "merge_board_opened";
    public const string MergeBoardClosed = "merge_board_closed";
    public const string MergeResourceClaimed = "merge_resource_claimed";
    public const string SecondaryProducerReady = "secondary_producer_ready";
    public const string SecondaryProducerFired = "secondary_producer_fired";
    public const string LockedAreaRevealed = "locked_area_revealed";
    public const string ProducerUpgrade = "producer_upgrade";
    public const string EarnedEventName = "earned";
    public const string SpentEventName = "spent";
    public const string MiniGameRegularBoardElementCreated = "new_item_created";
    public const string MiniGameProducerBoardElementCreated = "new_producer_created";
    /// <summary>
    /// Doesn't follow the "new_..._created" pattern of its neighbours, so a filter on the prefix
    /// "new_" misses it.
    /// </summary>
    public const string MiniGameResourcesBoardElementCreated = "merge_resource_created";
    public const string MiniGameSpawnerBoardElementCreated = "new_spawner_created";
    public const string MiniGameOutOfEnergy = "out_of_energy";
    public const string MiniGameBoardFull = "merge_board_is_full";
    public const string BadgeInEventName = "badge_in";
    public const string BadgeClickedEventName = "badge_clicked";
    public const string EndedEventName = "special_event_ended";
    public const string SpecialEventDisplayedEventName = "special_event_popup_displayed";
    public const string ClickedPopupEventName = "special_event_popup_clicked";
    public const string ClosedPopupEventName = "special_event_popup_closed";
    public const string MissionStartedEventName = "special_event_mission_started";
    public const string MissionCompletedEventName = "special_event_mission_completed";
    public const string TutorialStepImpressionEventName = "special_event_tutorial_step_impression";
    public const string TutorialStepClickedEventName = "special_event_tutorial_step_clicked";
    public const string SpecialEventMilestoneStarted = "special_event_milestone_started";
    public const string SpecialEventMilestoneCompleted = "special_event_milestone_completed";
    public const string RewardsMapButtonClicked = "rewards_map_button_clicked";
    public const string Limited = "limited";
    /// <summary>
    /// A string and not a number, so it has to be compared as text.
    /// </summary>
    public const string MergeChainGameSpendEnergy = "1";
    public const string Sources = "source";
    /// <summary>
    /// Differs from SpecialEventMilestoneCompleted, whose value has "special_event_" in front; the
    /// two don't match each other.
    /// </summary>
    public const string MilestoneCompleted = "milestone_completed";
    public const string ResourceClaim = "resource_claim";
    public const string RewardMilestone = "reward_milestone";
    public const string EventCompleted = "event_completed";
}
