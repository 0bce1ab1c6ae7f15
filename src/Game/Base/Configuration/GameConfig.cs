using Newtonsoft.Json;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Common.Cosmetics;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Ads.Interstitials;
using Oravine.Game.Economy.Ads.Rewarded;
using Oravine.Game.Play.Boosters.PreBoosters;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Base.Configuration;

/// <summary>What the backend sets for the whole game.</summary>
public sealed class GameConfig
{
    public Dictionary<string, bool>? FeatureToggles { get; set; }

    public Dictionary<string, string>? GameplayDefaults { get; set; }

    public Dictionary<PreBoosterKind, GenericPreBoosterConfig>? PreBoostersConfig { get; set; }

    public GumbrookGameSettingsConfig? GumbrookGameSettings { get; set; }

    public InterstitialAdsConfig? InterstitialAds { get; set; }

    public RewardedAdsConfigData? RewardedAdsV2 { get; set; }

    public DailyPuzzleSettings? DailyPuzzleSettings { get; set; }

    /// <summary>Days that have a daily puzzle of their own.</summary>
    public MonthlyQuestModel? NewMonthlyQuests { get; set; }

    public CosmeticsConfig? AvatarCosmetics { get; set; }

    public ClientFiles? ClientFiles { get; set; }

    [JsonProperty("gameplayConfig_iapVerification")]
    public IapVerification? IapVerification { get; set; }
}

/// <param name="IsInAppVerificationEnabled">Whether the backend looks at a purchase before the player gets the goods.</param>
public sealed record IapVerification(bool IsInAppVerificationEnabled);

/// <summary>Where files stand that the game fetches by itself.</summary>
public sealed record ClientFiles(ClientFile? Profanity);

/// <param name="Url">The path at the host of static files.</param>
public sealed record ClientFile(string? Url);
