/*
 * Holds the configuration as one typed object, filled from the remote values, from the backend's
 * document, or by merging both. The section table finds the public properties by reflection and
 * keys them by JSON name, and the resolver copies each one from the source that the section
 * control picks. A new section therefore needs a public getter and setter and a JSON name that no
 * other member has, since a duplicate makes the building of that table throw. The merge copies
 * references, so a merged document shares its section objects with its sources.
 */
using Newtonsoft.Json;
using Oravine.Game.Base.Configuration.Sections;

namespace Oravine.Game.Base.Configuration;

/// <summary>The game's configuration: one member for each section, which everything outside the code names by its JSON key.</summary>
/// <remarks>A feature declares its sections in a part of this class in its own folder. A filled document is only read.</remarks>
public sealed partial class GameConfig
{
    /// <summary>
    /// A section is taken whole, never entry by entry. If the section control gives this one to the
    /// backend, a toggle that only the remote values contain is absent from the merged result.
    /// </summary>
    [JsonProperty("featureToggles")]
    public Dictionary<string, bool>? FeatureToggles { get; set; }

    /// <summary>
    /// Values stay text here, so whoever uses one has to convert it.
    /// </summary>
    [JsonProperty("gameplayDefaults")]
    public Dictionary<string, string>? GameplayDefaults { get; set; }

    // The rest are single values, which the remote-configuration parser gathers key by key.
    [JsonProperty("ads_adMigration_settings")]
    public RootFieldsAdsMigrationSettings? AdsAdMigrationSettings { get; set; }

    /// <summary>
    /// Null means that the chosen source lacks the section. The merge logs that for the backend's
    /// document but doesn't fall back to the remote values.
    /// </summary>
    [JsonProperty("ads_interstitial")]
    public RootFieldsAdsInterstitial? AdsInterstitial { get; set; }

    [JsonProperty("boosters_inLevel")]
    public RootFieldsBoostersInLevel? BoostersInLevel { get; set; }

    [JsonProperty("dailyPuzzle")]
    public RootFieldsDailyPuzzle? DailyPuzzle { get; set; }

    [JsonProperty("events_qiroMasters")]
    public RootFieldsEventsQiroMasters? EventsQiroMasters { get; set; }

    /// <summary>
    /// The key is spelled with a "k", unlike the type. Names are matched exactly, so the spelling
    /// has to stay as the sources send it.
    /// </summary>
    [JsonProperty("gameplayConfig_featureToggles_calendarikGae")]
    public RootFieldsFeatureTogglesCalendaricGae? GameplayConfigFeatureTogglesCalendarikGae { get; set; }

    [JsonProperty("gameplayConfig_featureToggles_newStoreSale")]
    public RootFieldsFeatureTogglesNewStoreSale? GameplayConfigFeatureTogglesNewStoreSale { get; set; }

    [JsonProperty("gameplayConfig_featureToggles_noAds")]
    public RootFieldsFeatureTogglesNoAds? GameplayConfigFeatureTogglesNoAds { get; set; }

    [JsonProperty("gameplayConfig_forceUpdate")]
    public RootFieldsForceUpdate? GameplayConfigForceUpdate { get; set; }

    [JsonProperty("gameplayConfig_iapVerification")]
    public RootFieldsIapVerification? GameplayConfigIapVerification { get; set; }

    [JsonProperty("gameplayConfig_lives")]
    public RootFieldsLives? GameplayConfigLives { get; set; }

    [JsonProperty("gameplayConfig_rateUs")]
    public RootFieldsRateUs? GameplayConfigRateUs { get; set; }

    [JsonProperty("gameplayConfig_settingsCenter")]
    public RootFieldsSettingsCenter? GameplayConfigSettingsCenter { get; set; }

    [JsonProperty("levels_boardBehavior")]
    public RootFieldsBoardBehavior? LevelsBoardBehavior { get; set; }

    [JsonProperty("levels_progressionSettings")]
    public RootFieldsLevelsProgressionSettings? LevelsProgressionSettings { get; set; }

    [JsonProperty("store_saleConfig")]
    public RootFieldsStoreSaleConfig? StoreSaleConfig { get; set; }

    [JsonProperty("gameplayConfig_featureToggles_qiroMaster_removalRoomComplete")]
    public QiroMasterRemovalRoomCompleteEnabled? QiroMasterRemovalRoomCompleteEnabled { get; set; }

    [JsonProperty("gameplayConfig_featureToggles_lotusCorrection")]
    public LotusCorrectionEnabled? LotusCorrectionEnabled { get; set; }
}
