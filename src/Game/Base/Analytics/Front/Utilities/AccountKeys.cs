namespace Oravine.Game.Base.Analytics.Front.Utilities;

/// <summary>The keys of the accounts at outside services. They come from the environment, are never logged, and the stand-ins need none.</summary>
public static class AccountKeys
{
    public static string Mediation => Read("ORAVINE_MEDIATION_KEY") ?? Settings.Instance.ApplovinSDKKey;

    public static string AdQualityAndroid => Read("ORAVINE_AD_QUALITY_KEY") ?? "";

    public static string AdQualityIos => Read("ORAVINE_AD_QUALITY_IOS_KEY") ?? "";

    public static string Attribution => Read("ORAVINE_ATTRIBUTION_KEY") ?? "";

    private static string? Read(string variable) => Environment.GetEnvironmentVariable(variable);
}
