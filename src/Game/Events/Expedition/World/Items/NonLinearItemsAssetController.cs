/*
 * Supplies the spawn rules for non-linear expeditions, where several interactions can be open at
 * once. The base class calls in here: for the spawns when a chapter is announced, for a check
 * before items are built, and for each spawn that is passed.
 */
using Oravine.Game.Base.Network;
using Oravine.Game.Events.Expedition.Glow;
using Oravine.Game.Events.Expedition.LiveOp;
using Oravine.Game.Events.Expedition.Models;
using Oravine.Game.Events.Expedition.Popups;
using Oravine.Game.Events.Expedition.Reports;
using Oravine.Game.Events.Expedition.World.Loading;

namespace Oravine.Game.Events.Expedition.World.Items;

public sealed class NonLinearItemsAssetController(
    IExpeditionLogger logger, ExpeditionAssetLoader assetLoader, IExpeditionAssetNameProvider assetNameProvider, Container container,
    IConfigDefaultsService configDefaultsService, INonLinearExpeditionInfoModel expeditionInfoModel, IExpeditionConfigService expeditionConfigService,
    IExpeditionGlowController expeditionGlowController)
    : ItemsAssetController<NonLinearSpawnHolder>(
        logger, assetLoader, assetNameProvider, container, configDefaultsService, expeditionInfoModel, expeditionConfigService, expeditionGlowController)
{
    /// <summary>
    /// A chapter without spawns is logged but its empty set is still returned; an install then
    /// fails later, at the first interaction that looks for its place.
    /// </summary>
    protected override IReadOnlyDictionary<string, NonLinearSpawnHolder> FindSpawns(ExpeditionChapterHolder holder)
    {
        if (holder.NonLinearSpawnHolders.Count == 0)
        {
            Logger.LogError(
                $"Issue in {holder.Owner.Name} chapter asset, there is no spawn in NonLinearSpawnHolders for placing interaction items in NonLinear Expedition");
        }

        return holder.NonLinearSpawnHolders;
    }

    /// <summary>
    /// Runs before any item is built and needs the spawn records to be filled. The first gap ends
    /// the check, and with no next interactions the result is true.
    /// </summary>
    protected override bool ValidateItemForCurrentProgress()
    {
        foreach (var (id, info) in InfoModel.NextAvailableInteractions)
        {
            if (FindAssetData(info.SpawnId) is not { } data)
            {
                Logger.LogError($"Can't install item for next available interaction {id} there is no asset spawn data for {info.SpawnId}");
                return false;
            }

            // A missing list counts as zero states, so every index fails. With 2 states, indexes 0
            // and 1 go on to the next interaction and 2 is refused.
            var states = data.Config.InteractionStates?.Count ?? 0;
            if (info.StateIndex < states)
                continue;
            Logger.LogError($"Can't install item for current interaction {id} there is no state:{info.StateIndex} for this item. Maximum state is {states}");
            return false;
        }

        return true;
    }

    /// <summary>The way past it opens.</summary>
    protected override void SetSpawnAsPassed(string spawnId) => Spawns.GetValueOrDefault(spawnId)?.SetRoadBlockEnabled(false);
}
