namespace Oravine.Game.Events.Expedition.Models;

/// <summary>The keys under which the expedition is tuned from outside.</summary>
public static class ExpeditionToggles
{
    /// <summary>Switches of the client configuration.</summary>
    public static class FeatureToggles
    {
        public const string NAVIGATION_ANALYTICS_TOGGLE_NAME = "expedition_navigation_analytic_toggle";
        public const string EXIT_EXPEDITION_WITHOUT_BALANCE_CALL = "exit_expedition_without_balance_call";
        public const string FOG_CLICK_DISABLED_TOGGLE_NAME = "fog_click_disabled";
        public const string FORCE_UNLOAD_RESOURCES_BETWEEN_CHAPTERS = "force_unload_resources_between_chapters";
        public const string SKIP_UNLOAD_UNUSED_ASSETS_ON_TRANSITIONS = "skip_unload_unused_assets_on_transitions";
        public const string USE_REWARDS_CATALOG_TOGGLE = "use_rewards_catalog";
        public const string SORT_INTERACTIONS_BY_STAGE_ACTIVE = "sort_expedition_interactions_by_stage";
    }

    /// <summary>Options of the event. In some keys {0} stands for a currency or an interaction's type.</summary>
    public static class EventClientOptions
    {
        public const string CUSTOM_OUT_OF_CURRENCY_RULE_NAME = "out_of_{0}_am_rule";
        public const string GLOBAL_OUT_OF_CURRENCY_RULE_NAME = "global_out_of_currency_am_rule";
        public const string SUPPORT_OOC_FOR_NEXT_INTERACTION_ACTIVE = "support_ooc_for_next_interaction";
        public const string FTUE_FLAG_BUTTON_MAX_MISSION_POINTS = "ftue_flag_button_max_mission_points";
        public const string FTUE_FLAG_BUTTON_MAX_MISSION_INDEX = "ftue_flag_button_max_mission_index";
        public const string AUTO_OPEN_TOOLTIP_ACTIVE = "info_auto_open";
        public const string PROGRESS_BAR_FTUE_ACTIVE = "progress_bar_ftue_enabled";
        public const string DIFFERENT_REWARDING_PROCESS_FLOW_ACTIVE = "different_rewarding_process_flow";
        public const string LIVE_TOOLTIP_POSITION_TOGGLE = "use_live_tooltip_position";
        public const string USE_LAYER_CHECKER_FOR_TAP_ACTION_TOGGLE = "use_layer_checker_for_tap_action";
        public const string UNLOAD_RESOURCES_ON_EXPEDITION_CLOSE_ACTIVE = "unload_resources_on_expedition_close";
        public const string INPUT_RAYCAST_SIZE_DEPTH = "input_raycast_size";
        public const string SHOW_FEEDBACK_MESSAGE_OUTSIDE_NAVMESH_OPTION = "show_feedback_message_outside_navmesh";
        public const string SHOW_FEEDBACK_MESSAGE_UNREACHED_NAVMESH_ACTIVE = "show_feedback_message_unreached_navmesh";
        public const string OBSTACLE_TOOLTIP_AUTO_OPEN_PATH_ACTIVE = "obstacle_tooltip_auto_open_path";
        public const string ACTIVITY_OBSTACLE_TOOLTIP_COMPLETE_ACTIVE = "activity_obstacle_tooltip_complete";
        public const string AUTO_CAMERA_MOVEMENT_ACTIVE = "auto_camera_movement";
        public const string TOOLTIP_AUTO_OPEN_SCROLL_ACTIVE = "tooltip_auto_open_after_scroll";
        public const string NAVIGATION_APPEARANCE_LOGIC_ACTIVE = "navigation_appearance_logic_active";
        public const string FOG_PATH_LIMIT_NUMBER = "fog_path_limit";
        public const string CUSTOM_NAVIGATION_HELPER_ACTIVE = "{0}_navigation_helper_active";
        public const string CHARACTER_BUNDLE_NAME = "expedition_character_bundle_name";
        public const string CHARACTER_ASSET_NAME = "expedition_character_asset_name";
        public const string MAIN_HUD_BUNDLE_NAME = "expedition_hud_bundle_name";
        public const string MAIN_HUD_ASSET_NAME = "expedition_hud_asset_name";
        public const string INTERACTION_LIBRARY_BUNDLE_NAME = "expedition_library_{0}_bundle_name";
        public const string INTERACTION_LIBRARY_ASSET_NAME = "expedition_library_{0}_asset_name";
        public const string NAVIGATION_HELPER_BUNDLE_NAME = "expedition_navigation_bundle_name";
        public const string NAVIGATION_HELPER_ASSET_NAME = "expedition_navigation_asset_name";
        public const string EXPEDITION_MUSIC_BUNDLE_NAME = "expedition_music_bundle_name";
        public const string MAIN_MUSIC_ASSET_NAME = "expedition_music_asset_name";
        public const string CHAPTER_BUNDLE_NAME = "expedition_chapter_{0}_bundle_name";
        public const string CHAPTER_ASSET_NAME = "expedition_chapter_{0}_asset_name";
        public const string CHAPTER_COMPLETED_BUNDLE_NAME = "expedition_chapter_completed_bundle_name";
        public const string CHAPTER_COMPLETED_ASSET_NAME = "expedition_chapter_completed_asset_name";
        public const string CHAPTER_TRANSITION_BUNDLE_NAME = "expedition_chapter_transition_bundle_name";
        public const string CHAPTER_TRANSITION_ASSET_NAME = "expedition_chapter_transition_asset_name";
        public const string EXPEDITION_LOADING_BUNDLE_NAME = "expedition_loading_bundle_name";
        public const string EXPEDITION_LOADING_ASSET_NAME = "expedition_loading_asset_name";
        public const string DEFAULT_STAGE_COMPLETE_BUNDLE_NAME = "default_stage_complete_bundle_name";
        public const string DEFAULT_STAGE_COMPLETE_ASSET_NAME = "default_stage_complete_asset_name";
        public const string SPLASH_SCREEN_BUNDLE_NAME = "scene_bundle_name";
        public const string SPLASH_SCREEN_ASSET_NAME = "splash_scene_name";
        public const string WORLD_MAP_BUNDLE_NAME = "expedition_map_bundle_name";
        public const string WORLD_MAP_ASSET_NAME = "expedition_map_asset_name";
        public const string EVENT_COMPLETED_BUNDLE_NAME = "expedition_event_completed_bundle_name";
        public const string EVENT_COMPLETED_ASSET_NAME = "expedition_event_completed_asset_name";
    }

    /// <summary>Options of a single interaction.</summary>
    public static class InteractionClientOptions
    {
        public const string DISABLE_NEXT_INTERACTION_AUTOSELECT = "disable_next_interaction_autoselect";
        public const string EXCLUDE_FROM_AUTOSELECT = "exclude_from_autoselect";
        public const string AUTO_SELECTION_WEIGHT = "auto_selection_weight";
        public const string CUSTOM_STAGE_COMPLETE_BUNDLE = "stage_complete_bundle";
        public const string CUSTOM_STAGE_COMPLETE_POPUP = "stage_complete_popup";
        public const string FOG_REMOVAL_LIST = "fog_removal_list";
        public const string ACTION_MANAGER_RULE_NAME_LIST = "action_manager_rule_name_list";
    }

    /// <summary>Each has one kind of error caught and reported.</summary>
    public static class RemoteConfigToggles
    {
        public const string HANDLE_OUT_OF_CURRENCY_ERROR_ACTIVE = "handle_expedition_out_of_currency_error";
        public const string HANDLE_INTERACTION_SELECTION_ERROR_ACTIVE = "handle_interaction_selection_error";
        public const string HANDLE_FOG_REMOVING_ERROR_ACTIVE = "handle_fog_removing_error";
        public const string HANDLE_ACTION_MANAGER_RUNNER_ERROR_ACTIVE = "handle_action_manager_runner_error_active";
        public const string HANDLE_VIEWPORT_WORLD_RECT_ERROR_ACTIVE = "handle_viewport_world_rect_error";
        public const string HANDLE_POSITION_OVER_UI_ERROR_ACTIVE = "handle_position_over_ui_error";
        public const string HANDLE_ON_TOUCH_ERROR_ACTIVE = "handle_on_touch_error";
    }

    /// <summary>Options of the run's inventory; {0} stands for a filter.</summary>
    public static class InventoryClientOptions
    {
        public const string MAIN_CURRENCY_NAME = "main_feature_currency";
        public const string CUSTOM_BAG_FILTER = "expedition_bag_filter_{0}";
    }
}

/// <summary>When the camera flies to an interaction that was selected for the player.</summary>
public static class AutoSelectionMoveCamera
{
    public const string NONE = "none";
    public const string ALWAYS = "always";
    public const string OUT_OF_VIEWPORT = "out_of_viewport";
    public const string EXPEDITION_ENTER = "expedition_enter";
}

/// <summary>Who asked for the way to an interaction.</summary>
public static class ExpeditionNavigationSources
{
    public const string INTERACTION_TOOLTIP = "interaction_tooltip";
    public const string EXTERNAL = "external";
    public const string MAGNIFYING_GLASS_BAR = "magnifying_glass_bar";
    public const string MAGNIFYING_GLASS_BUTTON = "magnifying_glass_button";
}
