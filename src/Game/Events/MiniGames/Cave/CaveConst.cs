using Oravine.Game.Economy.Rewards;

namespace Oravine.Game.Events.MiniGames.Cave;

/// <summary>The words that the cave shares with the backend, its theme and its reports.</summary>
public static class CaveConst
{
    public const string EventType = "cave";

    // What a tile can hide. Any other word is a plain prize too.
    public const string GrandPrize = "grand_prize";
    public const string Rewards = "rewards";
    public const string Trap = "trap";

    public const string MainPopupPageName = "CavePopup";
    public const string InfoPopup = "info_popup";
    public const string InfoAssetKey = "info";
    public const string BombTooltipAssetKey = "bombtooltip";
    public const string BombTooltipSource = "cave_bomb_tooltip";
    public const string OfflineSourceBadge = "cave_badge";
    public const string OfflineSourceTileTap = "tile_tap";
    public const string DynamicCurrencyRewardType = RewardTypes.Dynamic;
    public const string LogTag = "cave";

    /// <summary>Under which the marks below are kept.</summary>
    public const string FeatureName = "cave_expedition";
    public const string CaveInfoPopupFtueShown = "cave_info_popup_shown";
    public const string CaveMapTooltipFtueShown = "cave_map_tooltip_shown";

    public static string BuildTileRewardId(string eventId, int stageIndex, int x, int y) => $"{eventId}_stage_{stageIndex}_tile_{x}_{y}";

    public static bool IsCaveCurrencyReward(IGenericRewardData reward, string? caveCurrencyName) =>
        !string.IsNullOrEmpty(caveCurrencyName) && reward.Type == DynamicCurrencyRewardType && reward.Name == caveCurrencyName;
}
