/*
 * Translates tutorial step constants into report names by plain lookup, without any state. Plain
 * serves the picking game and gives a name only, while Numbered serves the merge chain and board
 * reveal games and adds the step's position.
 */
namespace Oravine.Game.Events.MiniGames.Reports;

/// <summary>What reports call the steps of the mini-games' tutorials.</summary>
public static class TutorialStepNames
{
    /// <summary>
    /// An unknown step comes back unchanged, so it is still reported under its raw text.
    /// </summary>
    public static string Plain(string step) => step switch
    {
        MiniGameConst.PickingGameFtueStep1 => "direct_to_badge",
        MiniGameConst.PickingGameFtueStep2 => "remove_tile_1",
        MiniGameConst.PickingGameFtueStep3 => "remove_tile_2",
        MiniGameConst.PickingGameFtueStep4 => "item_area_displayed",
        MiniGameConst.PickingGameFtueStep5 => "how_to_get_picks",
        MiniGameConst.PickingGameFtueStep6 => "how_to_win",
        MiniGameConst.PickingGameFtueStep7 => "info_popup_displayed",
        _ => step,
    };

    /// <summary>
    /// Both games share the names of steps 1 to 3 and part at step 4, which is progress_bar in one
    /// and producer_upgrade_item_clicked in the other. An unknown step gives 1 with an empty name,
    /// so the number alone does not tell it from the first step.
    /// </summary>
    public static (int Number, string Name) Numbered(string step) => step switch
    {
        MiniGameConst.MergeChainGameFtueStep1 or MiniGameConst.BoardRevealGameFtueStep1 => (1, "badge_clicked"),
        MiniGameConst.MergeChainGameFtueStep2 or MiniGameConst.BoardRevealGameFtueStep2 => (2, "produce_first_item"),
        MiniGameConst.MergeChainGameFtueStep3 or MiniGameConst.BoardRevealGameFtueStep3 => (3, "first_merge"),
        MiniGameConst.MergeChainGameFtueStep4 => (4, "progress_bar"),
        MiniGameConst.MergeChainGameFtueStep5 => (5, "rewards_button_clicked"),
        MiniGameConst.MergeChainGameFtueStep6 => (6, "info_clicked"),
        MiniGameConst.BoardRevealGameFtueStep4 => (4, "producer_upgrade_item_clicked"),
        MiniGameConst.BoardRevealGameFtueStep5 => (5, "producer_upgrade_explanation"),
        MiniGameConst.BoardRevealGameFtueStep6 => (6, "secondary_producer_activator_clicked"),
        MiniGameConst.BoardRevealGameFtueStep7 => (7, "secondary_producer_explanation"),
        _ => (1, ""),
    };
}
