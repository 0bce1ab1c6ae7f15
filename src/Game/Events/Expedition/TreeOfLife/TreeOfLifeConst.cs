namespace Oravine.Game.Events.Expedition.TreeOfLife;

public static class TreeOfLifeConst
{
    public const string ErrorTag = "TreeOfLife";
    public const string EventTypeName = "tree";
    public const int PriorityMin = 1301;
    public const int PriorityMax = 1310;
    public const string FeatureToggleKey = "tree_of_life_enabled";
    public const string PlayerDataExtraTtlDaysKey = "tree_of_life_player_data_extra_ttl_days";
    public const int PlayerDataExtraTtlDaysDefault = 14;

    // The names of the assets in the event's theme.
    public const string PopupAssetKey = "main-popup";
    public const string TooltipAssetKey = "reward-indication-popup";
    public const string IconAssetKey = "icon";
    public const string StagesLibraryAssetKey = "stages-library";
}
