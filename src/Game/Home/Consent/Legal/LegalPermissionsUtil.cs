using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Analytics.Parameters;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network.ClientConfiguration;

namespace Oravine.Game.Home.Consent.Legal;

/// <summary>The id by which advertisers know this device. It is all zeros until it was fetched, and on a device that has none or keeps it back.</summary>
public static class LegalPermissionsUtil
{
    private const string NoIdentifier = "00000000-0000-0000-0000-000000000000";
    private const string IdentifierClient = "com.google.android.gms.ads.identifier.AdvertisingIdClient";

    static LegalPermissionsUtil() => Stage.Closed += static () => CachedAdvertisingIdentifier = NoIdentifier;

    public static string CachedAdvertisingIdentifier { get; private set; } = NoIdentifier;

    public static bool AdvertisingIdentifierIsDefault => CachedAdvertisingIdentifier == NoIdentifier;

    public static Task<string> RequestAndGetAdvertisingIdentifier()
    {
        CoreLogger.Log("Fetching advertising identifier on Android ...", ErrorTags.Global);
        CachedAdvertisingIdentifier = Fetch() ?? NoIdentifier;
        CoreLogger.Log($"Fetched advertising identifier: {CachedAdvertisingIdentifier}.", ErrorTags.Global);
        return Task.FromResult(CachedAdvertisingIdentifier);
    }

    private static string? Fetch()
    {
        try
        {
            return AndroidUtil.IsAvailable && AndroidUtil.Bridge.CallStatic(IdentifierClient, "getAdvertisingIdInfo", AndroidUtil.Activity) is { } info
                ? AndroidUtil.Bridge.Call(info, "getId") as string
                : null;
        }
        catch (Exception)
        {
            // A device that won't tell counts as one that can't be tracked.
            return null;
        }
    }
}

/// <summary>Puts the advertising id into every event, and into what the backend chooses a configuration by.</summary>
public sealed class AdvertisingIdParameters : IParameterSource, IProfileSegmentationDataProvider
{
    public void AddParameters(ParameterGroup group, IAnalyticsEvent analyticsEvent)
    {
        if (group != ParameterGroup.AdvertisingId)
            return;

        analyticsEvent
            .AddParam("is_lat", LegalPermissionsUtil.AdvertisingIdentifierIsDefault.ToAnalyticsBool())
            .AddParam("advertising_id", LegalPermissionsUtil.CachedAdvertisingIdentifier);
    }

    public void UpdateSegmentationObject(ProfileSegmentationData data) => data.AdvertisingId = LegalPermissionsUtil.CachedAdvertisingIdentifier;
}
