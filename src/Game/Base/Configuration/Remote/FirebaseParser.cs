/*
 * Builds a GameConfig from the texts that the remote configuration holds by key.
 * ResolveToGameConfig first fills the sections made of single values, then reads whole JSON
 * documents into the members marked with RemoteDocumentAttribute. Both go through FirebaseValueOf,
 * which gives the empty text for an absent key, so the values have to be fetched first: without
 * them the first number already throws. CacheFirebaseConfig is independent of this and writes
 * whatever configuration it is handed.
 */
using System.Globalization;
using Newtonsoft.Json;
using Oravine.Game.Base.Configuration.Sections;
using Oravine.Game.Base.Configuration.Steps;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Base.Configuration.Remote;

/// <summary>Turns the remote values into a configuration document, and keeps a copy of it in a file.</summary>
public sealed class FirebaseParser(IFileSystem fileSystem, IFirebaseInstanceProvider firebase)
{
    public const string CachedConfigurationFilename = "firebase_cache.json";

    // The ad network's key is a secret, and the file is plain text.
    private static readonly JsonSerializerSettings CacheForm = new() { ContractResolver = new IgnorePropertyContractResolver("max_sdk_key") };

    /// <summary>
    /// Resolving only ever clears it; true has to be set from outside this class.
    /// </summary>
    public bool LoadedFromCache { get; set; }

    /// <summary>Fails at the first number or document that can't be read, naming its key.</summary>
    public GameConfig ResolveToGameConfig()
    {
        // Cleared before anything is read, so a resolve that throws leaves it false too.
        LoadedFromCache = false;
        // Comes first because it creates the object that the loop fills. If a marked member were
        // also set there, its document would win.
        var config = ReadSingleValues();
        // The section's name serves as the remote key, and the member's declared type decides what
        // the JSON is read into.
        foreach (var (name, member) in GameConfigSections.ByName.Where(section => section.Value.IsDefined(typeof(RemoteDocumentAttribute), inherit: false)))
            member.SetValue(config, ObjectFirebaseValue(name, member.PropertyType));
        return config;
    }

    /// <summary>Returns at once; the file is written beside the frames.</summary>
    public void CacheFirebaseConfig(GameConfig? firebaseConfig)
    {
        // Without a configuration nothing is written, and a file from earlier stays as it is.
        if (firebaseConfig == null)
            return;

        // The JSON is also made inside the task, so the configuration must not be changed after it
        // is handed over. A failure goes to Forget under the storage tag, and the caller doesn't
        // learn of it.
        Task.Run(() => fileSystem.SaveTextFileAsync(CachedConfigurationFilename, TargetDirectory.Cache, Json.Write(firebaseConfig, CacheForm)))
            .Forget(ErrorTags.Storage);
    }

    /// <summary>
    /// Numbers are strict and the other texts are not: an absent ad unit becomes the empty text,
    /// while an absent number throws. Initializers run from top to bottom, so the topmost bad
    /// number is the one reported.
    /// </summary>
    private GameConfig ReadSingleValues()
    {
        // Names must match in case, but digits count as well: "LuckyRandom" and "1" both give
        // LuckyRandom, while "luckyrandom" and the empty text give FullRandom. Both sections below
        // share the one result.
        var order = Enum.TryParse<OrderGeneratorOption>(FirebaseValueOf("OrderGeneratorOption"), out var option) ? option : OrderGeneratorOption.FullRandom;
        // IsLife is fixed here, not read. Whatever isn't named, such as LimitlessLifeDuration,
        // keeps its default.
        return new()
        {
            AdsAdMigrationSettings = new()
            {
                MaxAndroidBannerAdUnitId = FirebaseValueOf("max_android_banner_ad_unit_id"),
                MaxAndroidInterstitialAdUnitId = FirebaseValueOf("max_android_interstitial_ad_unit_id"),
                MaxAndroidRewardedAdUnitId = FirebaseValueOf("max_android_rewarded_ad_unit_id"),
                MaxIosBannerAdUnitId = FirebaseValueOf("max_ios_banner_ad_unit_id"),
                MaxIosInterstitialAdUnitId = FirebaseValueOf("max_ios_interstitial_ad_unit_id"),
                MaxIosRewardedAdUnitId = FirebaseValueOf("max_ios_rewarded_ad_unit_id"),
                MaxSdkKey = FirebaseValueOf("max_sdk_key"),
            },
            AdsInterstitial = new()
            {
                InterLevelInterval = IntFirebaseValue("InterLevelInterval"),
                FirstInterLevel = IntFirebaseValue("FirstInterLevel"),
                VlmInterstitialIntervalSeconds = IntFirebaseValue("vlm_interstitial_interval_seconds"),
            },
            BoostersInLevel = new() { IsSuperUndo = BoolFirebaseValue("IsSuperUndo") },
            DailyPuzzle = new() { DailyQuestUnlockAfter = IntFirebaseValue("DailyQuestUnlockAfter") },
            EventsQiroMasters = new() { IsCrownMultiplierActive = BoolFirebaseValue("IsCrownMultiplierActive") },
            GameplayConfigFeatureTogglesCalendarikGae = new() { CalendricGoldenTileEnabled = BoolFirebaseValue("CalendricGoldenTileEnabled") },
            GameplayConfigFeatureTogglesNewStoreSale = new() { StoresaleConfigEnabled = BoolFirebaseValue("StoreSaleConfigEnabled") },
            GameplayConfigFeatureTogglesNoAds = new() { NoAdsOffer = BoolFirebaseValue("NoAdsOffer") },
            GameplayConfigLives = new()
            {
                LifeRefillDurationInSeconds = IntFirebaseValue("LifeRefillDurationInSeconds"),
                MaxLifeCount = IntFirebaseValue("MaxLifeCount"),
                FirstLimitlessLifeDurationAsSeconds = IntFirebaseValue("FirstLimitlessLifeDurationAsSeconds"),
                IsLife = true,
            },
            GameplayConfigRateUs = new() { RateUsShowLevel = IntFirebaseValue("rate_us_show_level") },
            StoreSaleConfig = new()
            {
                SaleStartsNDaysLater = IntFirebaseValue("SaleStartsNDaysLater"),
                SaleDurationAsHours = IntFirebaseValue("SaleDurationAsHours"),
            },
            GameplayConfigSettingsCenter = new() { CleanGameDataAvailable = BoolFirebaseValue("CleanGameDataAvailable") },
            GameplayConfigForceUpdate = new() { ForceUpdate = BoolFirebaseValue("ForceUpdate") },
            GameplayConfigIapVerification = new() { IsInAppVerificationEnabled = BoolFirebaseValue("IsInAppVerificationEnabled") },
            LevelsBoardBehavior = new() { OrderGeneratorOption = order },
            LevelsProgressionSettings = new() { OrderGeneratorOption = order, EnableSecondFullRandomLevels = BoolFirebaseValue("EnableSecondFullRandomLevels") },
            QiroMasterRemovalRoomCompleteEnabled = new() { Enabled = BoolFirebaseValue("QiroMasterRemovalRoomCompleteEnabled") },
            LotusCorrectionEnabled = new() { Enabled = BoolFirebaseValue("LotusCorrectionEnabled") },
        };
    }

    /// <summary>
    /// Looks the text up anew at each call; keys must match exactly, case included.
    /// </summary>
    private string FirebaseValueOf(string key) => firebase.FirebaseRemoteConfig.GetValue(key);

    private bool BoolFirebaseValue(string key) => ConfigInitializer.BoolLocalData(FirebaseValueOf(key));

    // Any style of number counts here, "1,000" and "(3)" too, unlike in the key steps.
    private int IntFirebaseValue(string key) => int.TryParse(FirebaseValueOf(key), NumberStyles.Any, CultureInfo.InvariantCulture, out var number)
        ? number
        : throw new FormatException($"Can not parse the value of {FirebaseValueOf(key)} to int, the key is: {key}");

    /// <summary>
    /// For the empty text of an absent key Json.NET gives null for a class without throwing, so
    /// that member becomes null.
    /// </summary>
    private object? ObjectFirebaseValue(string key, Type type)
    {
        try
        {
            return JsonConvert.DeserializeObject(FirebaseValueOf(key), type, GameConfigSections.Form);
        }
        catch (JsonException e)
        {
            // Json.NET's error doesn't know the remote key, so it is wrapped with it. Exceptions
            // of other kinds pass through unchanged.
            throw new ConfigurationException(key, e);
        }
    }
}
