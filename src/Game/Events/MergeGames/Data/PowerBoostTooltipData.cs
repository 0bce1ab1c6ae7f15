/*
 * Supplies the power boost tooltip with its values. The multiplier and tutorial state is asked of
 * the providers at each read, so a record that is kept follows their changes. Sprite goes from the
 * unlocking item's id through its board data to an asset key, and from that to the image.
 */
using Oravine.Game.Base.Foundation;
using Oravine.Game.Events.Merge.Model;
using Oravine.Game.Events.MergeGames.Assets;
using Oravine.Game.Events.MergeGames.PowerBoost;

namespace Oravine.Game.Events.MergeGames.Data;

/// <summary>What the tooltip of the power boost tells.</summary>
public sealed record PowerBoostTooltipData(
    string EventId, IMergeGameMultiplierProvider MultiplierProvider, IMergeChainMultiplierTutorialController MultiplierTutorialController,
    MergeChainPreloadedAssetsProvider AssetsProvider, IItemDataProvider ItemDataProvider, ILogger Logger)
{
    public int SelectedMultiplier => MultiplierProvider.SelectedMultiplier;

    public int UnlockedMultiplier => MultiplierProvider.UnlockedMultiplier;

    public bool IsMultiplierTutorialSeen => MultiplierTutorialController.IsTutorialSeen();

    public bool IsMultiplierEnabled => MultiplierProvider.MultiplierEnabled;

    /// <summary>
    /// Looks at what is unlocked, not at what is selected.
    /// </summary>
    public bool IsMultiplierLocked => UnlockedMultiplier == MergeChainLiveOpConst.Multiplier.DefaultMultiplier;

    /// <summary>The item that unlocks the second multiplier.</summary>
    public Sprite? Sprite
    {
        get
        {
            // Missing item data or a missing asset capability makes the key null; without a sprite
            // for it the getter logs and returns null.
            var key = ItemDataProvider.TryGetBoardItemData(MultiplierProvider.SecondMultiplierUnlockItemId)?.AssetCapability?.AssetKey;
            if (AssetsProvider.TryGetSprite(key, out var sprite))
                return sprite;
            Logger.Error($"Failed to get sprite for item asset key: {key}. Th UX is that user will not see the item image in multiplier tooltip.", MergeChainLiveOpConst.Tag);
            return null;
        }
    }
}
