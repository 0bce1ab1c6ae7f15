using Oravine.Game.Economy.Rewards.Views.Generic;
using Oravine.Game.Events.Merge.Model;
using Oravine.Game.Events.Merge.View.Looks;
using Oravine.Game.Events.MergeGames.Looks;

namespace Oravine.Game.Events.MergeGames.Assets;

/// <summary>What all merge games look alike in.</summary>
internal static class MergeGameLooks
{
    /// <summary>It takes the size of its event's board.</summary>
    [Template("MergeGames/Board")]
    private static SceneObject Board() => MergeBoardLook.Create(BoardWindow.VisibleRows, BoardWindow.VisibleRows).Owner;

    /// <summary>For a board that scrolls, and whose areas open one by one.</summary>
    [Template("MergeGames/TallBoard")]
    private static SceneObject TallBoard() => MergeBoardLook.Create(BoardWindow.VisibleRows + 4, BoardWindow.VisibleRows, AreaLooks.Cover, AreaLooks.Lock()).Owner;

    [Template(RewardLooks.Folder + "merge_energy")]
    private static SceneObject Energy() => RewardLooks.Currency("icons/energy");
}
