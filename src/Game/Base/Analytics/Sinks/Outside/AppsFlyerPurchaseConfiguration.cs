using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;

namespace Oravine.Game.Base.Analytics.Sinks.Outside;

/// <summary>A purchase was checked: the store's id of the transaction, and whether it is valid.</summary>
public sealed class PurchaseValidationCompletedSignal : Signal<string, bool>;

/// <summary>Says when and how the attribution service hears of purchases.</summary>
public interface IAppsFlyerPurchaseConfiguration
{
    /// <summary>A purchase is reported only after it was checked.</summary>
    bool IsDelayAppsFlyerPurchaseEnabled { get; }

    /// <summary>A purchase that nobody could check counts as invalid.</summary>
    bool IsStrictPurchaseValidationEnabled { get; }

    /// <summary>The key with which the store's signatures are checked.</summary>
    string StorePublicKey { get; }
}

/// <summary>Takes the switches from the backend's configuration and the key from the game's settings.</summary>
public sealed class AppsFlyerPurchaseConfiguration(IConfigDefaultsService configDefaults) : IAppsFlyerPurchaseConfiguration
{
    public bool IsDelayAppsFlyerPurchaseEnabled =>
        configDefaults.GetToggle("delayAppsflyerPurchase", false) && configDefaults.GetToggle("use_iap_verification", false);

    public bool IsStrictPurchaseValidationEnabled => configDefaults.GetToggle("delayAppsflyerPurchaseStrict", false);

    public string StorePublicKey => field ??= SettingsFile.Load<Settings>("attribution").StorePublicKey;

    private sealed class Settings
    {
        public required string StorePublicKey { get; init; }
    }
}
