using Oravine.Game.Base.Kits.Pools;

namespace Oravine.Game.Events.MiniGames.Picking;

/// <summary>The rules of the boards: what lies where, and how much of it is still covered.</summary>
public static class PickingGameUtils
{
    /// <summary>Whether a game can be played, and else what is wrong first.</summary>
    public static (bool IsValid, string Reason) ValidateData(PickingGameConfigData? config, PickingGameStateData state, int stageIndex)
    {
        var reason = FindFault(config, state, stageIndex);
        return (reason.Length == 0, reason);
    }

    public static bool HasItemRevealed(PickingGameStageItemData item, PickingGameItemData itemConfig, List<PickingGameRevealedTileData> brokenTiles) =>
        GetRemainingTileToRevealItem(item, itemConfig, brokenTiles) == 0;

    public static int GetRemainingTileToRevealItem(PickingGameStageItemData? item, PickingGameItemData? itemConfig, List<PickingGameRevealedTileData>? brokenTiles)
    {
        if (item == null || itemConfig == null || brokenTiles == null)
            return 0;
        var remaining = 0;
        for (var x = item.X; x < item.X + itemConfig.Width; x++)
        {
            for (var y = item.Y; y < item.Y + itemConfig.Height; y++)
                remaining += brokenTiles.Contains(new(x, y)) ? 0 : 1;
        }

        return remaining;
    }

    /// <summary>A tile over two items counts twice.</summary>
    public static int GetRemainingTileToRevealAllItems(
        List<PickingGameStageItemData>? items, PickingGameConfigData? config, List<PickingGameRevealedTileData> brokenTiles) =>
        items?.Sum(item => GetRemainingTileToRevealItem(item, KindOf(item, config), brokenTiles)) ?? 0;

    public static int GetTotalTileToRevealAllItems(List<PickingGameStageItemData>? items, PickingGameConfigData? config) =>
        items?.Sum(item => KindOf(item, config) is { } kind ? kind.Width * kind.Height : 0) ?? 0;

    public static PickingGameItemData? KindOf(PickingGameStageItemData item, PickingGameConfigData? config) => config?.Items?.Find(kind => kind.Id == item.Id);

    public static void AddMiniGameAnalytics(Dictionary<string, object?>? dictionary, PickingGameConfigData? config, PickingGameStateData? state, int stageIndex)
    {
        if (dictionary == null || state == null || config?.Stages is not { } stages || stages.ElementAtOrDefault(stageIndex) is not { } stage)
            return;
        var left = stage.Width * stage.Height - state.BrokenTiles.Count;
        dictionary["initial_tile_count"] = stage.Width * stage.Height;
        dictionary["tiles_left"] = left;
        dictionary["status"] = left + stages.Where(later => later.Index > stageIndex).Sum(later => later.Width * later.Height);
        dictionary["mission_target"] = stage.StageItemDataList?.Count ?? 0;
        dictionary["amount"] = GetTotalTileToRevealAllItems(stage.StageItemDataList, config);
        dictionary["board_id"] = stage.Seed;
        dictionary["amount_left"] = GetRemainingTileToRevealAllItems(stage.StageItemDataList, config, state.BrokenTiles);
    }

    /// <summary>Lets the boards and boxes of an event take their items from pools, by the kinds' ids.</summary>
    public static void AddPickingGameObjectsToPool(IReadOnlyDictionary<string, PickingGameItemAsset> assets, IObjectPool objectPoolService, string eventId)
    {
        objectPoolService.Register(Pool(GetBoardItemPoolId(eventId), asset => asset.BoardItem));
        objectPoolService.Register(Pool(GetCollectionItemPoolId(eventId), asset => asset.CollectionItem));

        ObjectPoolConfiguration<T> Pool<T>(string id, Func<PickingGameItemAsset, Func<T>> template) where T : class => new()
        {
            Id = id, PoolElements = [.. assets.Select(asset => new ObjectPoolElement<T> { Id = asset.Key, Template = new(asset.Key, template(asset.Value)) })],
        };
    }

    public static void RemovePickingGameObjectsFromPool(IObjectPool objectPoolService, string eventId)
    {
        objectPoolService.Remove(GetBoardItemPoolId(eventId));
        objectPoolService.Remove(GetCollectionItemPoolId(eventId));
    }

    public static string GetBoardItemPoolId(string eventId) => $"BoardItemPool_{eventId}";

    public static string GetCollectionItemPoolId(string eventId) => $"BoxItemPool_{eventId}";

    private static string FindFault(PickingGameConfigData? config, PickingGameStateData state, int stageIndex)
    {
        if (config == null)
            return "config";
        if (config.Items is not { Count: > 0 })
            return "config_items";
        if (config.Stages is not { Count: > 0 } stages)
            return "config_stages";
        foreach (var (index, stage) in stages.Index())
        {
            if (stage.StageItemDataList is not { } items)
                return $"config_stages_stage_item_data_list_{index}";
            if (items.Find(item => KindOf(item, config) == null) is { } unknown)
                return $"config_stages_stage_item_data_list_{index}_item_id_{unknown.Id}_not_found_in_config_items";
        }

        foreach (var (index, tile) in state.BrokenTiles.Index())
        {
            var stage = stages[stageIndex];
            if (tile.X >= stage.Width || tile.Y >= stage.Height)
                return $"state_broken_tile_{index}_out_of_bounds, stage {stageIndex}: {stage.Width}x{stage.Height}";
        }

        return "";
    }
}
