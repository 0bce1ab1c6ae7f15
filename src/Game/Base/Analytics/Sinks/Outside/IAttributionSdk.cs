namespace Oravine.Game.Base.Analytics.Sinks.Outside;

/// <summary>What the player has agreed to; none where it is not known.</summary>
public sealed record AttributionConsent(bool? IsSubjectToDataProtection, bool? ForDataUsage, bool? ForAdPersonalization, bool? ForAdStorage);

/// <summary>The service that tells which advertisement brought a player, and what that player has paid.</summary>
public interface IAttributionSdk
{
    /// <summary>By which the service knows this device.</summary>
    string DeviceId { get; }

    void Init(string developerKey, string? appId, IAttributionCallbacks callbacks);

    void SetCustomerUserId(string? id);

    void SubscribeForDeepLink();

    void SetConsentData(AttributionConsent consent);

    /// <summary>Where the player came from is told through the callbacks, once for each start.</summary>
    void Start();

    void UpdateUninstallToken(string token);

    /// <summary>Writes into the service's own log.</summary>
    void Log(string callback, string? text);

    void SendEvent(string name, IReadOnlyDictionary<string, string?> parameters);

    /// <summary>The service checks the purchase with the store before it counts the revenue.</summary>
    void ValidateAndSendInAppPurchase(string publicKey, string? signature, string? purchaseData, string price, string? currency);
}

/// <summary>What the attribution service calls, by these names, on the main thread. The texts are JSON and come from outside.</summary>
public interface IAttributionCallbacks
{
    void onConversionDataSuccess(string? conversionData);

    void onConversionDataFail(string? error);

    void onAppOpenAttribution(string? attributionData);

    void onAppOpenAttributionFailure(string? error);

    void onDeepLinking(string? response);

    void didFinishValidateReceipt(string? result);

    void didFinishValidateReceiptWithError(string? error);
}
