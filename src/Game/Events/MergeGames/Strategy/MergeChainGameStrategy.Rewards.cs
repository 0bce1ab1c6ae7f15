/*
 * Gathers what the player has earned from resource items and orders into dictionaries keyed by
 * reward id. GetCollectableRewardsData covers collected resources and claimed orders, and
 * GeUnclaimedRewardsData adds what still lies on the board, in the queue or in unclaimed orders.
 * Both build their answer anew through TryGetRewards, which turns an error into an empty answer.
 * Currencies take another way: OnResourceCollected reports them through ImmediateRewardReady at
 * the moment of collecting.
 */
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Unclaimed;
using Oravine.Game.Events.Merge.Model;
using Oravine.Game.Events.Merge.View;
using Oravine.Game.Events.MergeGames.Assets;
using Oravine.Game.Events.MiniGames;

namespace Oravine.Game.Events.MergeGames.Strategy;

/// <content>What the player is owed, by the rewards' ids. The events' own currencies are granted at once, and left out of what was collected.</content>
public partial class MergeChainGameStrategy
{
    public event Action<string, GenericRewardsData>? ImmediateRewardReady;

    public IReadOnlyDictionary<string, UnclaimedRewardsDataModel> GetCollectableRewardsData() => TryGetRewards(nameof(GetCollectableRewardsData), () =>
        WithoutCurrencies(GetResourceRewards(_engineController.Query.GetCollectedResourcesEntities()).ConcatWith(_ordersController.GetClaimedOrderRewards())));

    /// <summary>
    /// Currencies are taken out only of what was collected or claimed, as those were already
    /// granted. What is still unclaimed keeps them, or the player would lose them.
    /// </summary>
    public IReadOnlyDictionary<string, UnclaimedRewardsDataModel> GeUnclaimedRewardsData() => TryGetRewards(nameof(GeUnclaimedRewardsData), () =>
        GetResourceRewards(_engineController.Query.GetUnclaimedResourcesEntities())
            .ConcatWith(GetQueuedRewards())
            .ConcatWith(_ordersController.GetUnclaimedOrdersRewards())
            .ConcatWith(WithoutCurrencies(GetResourceRewards(_engineController.Query.GetCollectedResourcesEntities())))
            .ConcatWith(WithoutCurrencies(_ordersController.GetClaimedOrderRewards())));

    /// <summary>
    /// Changes the given models and returns the same dictionary. An entry stays under its id even
    /// if it held nothing but currencies.
    /// </summary>
    private static Dictionary<string, UnclaimedRewardsDataModel> WithoutCurrencies(Dictionary<string, UnclaimedRewardsDataModel> rewards)
    {
        foreach (var model in rewards.Values)
            model.GenericRewardsData = model.GenericRewardsData.FilterDynamicRewards();
        return rewards;
    }

    private static UnclaimedRewardsDataModel ToModel(ResourceCapability resource)
    {
        var model = new UnclaimedRewardsDataModel(MergeGameEngineViewUtils.ToGenericRewardsData(resource), new() { [MiniGameConst.RewardMilestone] = 0 });
        MergeChainGameUtils.AddSource(model.AnalyticsPayload);
        return model;
    }

    // A game that never began owes nothing that it could name.
    private Dictionary<string, UnclaimedRewardsDataModel> TryGetRewards(string caller, Func<Dictionary<string, UnclaimedRewardsDataModel>> get)
    {
        if (!_isInitialized)
            return [];
        try
        {
            return get();
        }
        catch (Exception e)
        {
            // An error in one entry empties the whole answer, not just that entry.
            _logger.Error($"{caller} raised exception {e}", MergeChainLiveOpConst.Tag);
            return [];
        }
    }

    private ResourceCapability? FindResource(string? itemId) => _engineController.ItemDataProvider.TryGetBoardItemData(itemId)?.ResourceCapability;

    /// <summary>
    /// Entities without an item id or a resource are dropped first, so the lookup in the last step
    /// finds one. Each entity needs a reward id of its own, because ToDictionary throws on a
    /// duplicate.
    /// </summary>
    private Dictionary<string, UnclaimedRewardsDataModel> GetResourceRewards(List<MergeGameEntity> entities) => entities
        .Where(entity => entity.hasItemId && FindResource(entity.itemId.Id) != null)
        .ToDictionary(entity => MergeChainGameUtils.GetEntityRewardId(_eventId, entity), entity => ToModel(FindResource(entity.itemId.Id)!));

    private Dictionary<string, UnclaimedRewardsDataModel> GetQueuedRewards()
    {
        Dictionary<string, UnclaimedRewardsDataModel> rewards = [];
        // The place in the queue is part of the id, so the same item at places 0 and 2 gives two
        // rewards. Items that are skipped still count as places.
        foreach (var (place, queued) in (_queueController?.GetState().Items ?? []).Index())
        {
            if (_engineController.ItemDataProvider.TryGetBoardItemData(queued.ItemId) is { ResourceCapability: { } resource } item && item.IsCollectableResource())
                rewards[MergeChainGameUtils.GetQueuedItemRewardId(_eventId, queued.ItemId, place)] = ToModel(resource);
        }

        return rewards;
    }

    private void OnResourceCollected(MergeGameEntity entity)
    {
        // The suffix sets this id apart from the one under which the rest of the same resource is
        // listed. A resource without currencies raises nothing.
        if (entity.hasItemId && FindResource(entity.itemId.Id) is { } resource && MergeGameEngineViewUtils.ToGenericRewardsData(resource).GetDynamicRewards() is { } currencies)
            ImmediateRewardReady?.Invoke($"{MergeChainGameUtils.GetEntityRewardId(_eventId, entity)}_dynamic", currencies);
    }
}

/// <summary>A game that earns rewards which are granted at once, each id only once.</summary>
public interface IImmediateRewardsSource
{
    event Action<string, GenericRewardsData>? ImmediateRewardReady;
}
