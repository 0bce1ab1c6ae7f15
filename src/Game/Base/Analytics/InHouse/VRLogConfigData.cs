using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Base.Analytics.InHouse;

public sealed class VRLogConfigDataModel : DataModel
{
    /// <summary>The most reports in one request.</summary>
    public int AnalyticsSendCountLimit = VRLogConfig.DEFAULT_ANALYTICS_SEND_COUNT_LIMIT;

    /// <summary>The most reports that may wait; further ones are dropped.</summary>
    public int AnalyticsKeepCountLimit = VRLogConfig.DEFAULT_ANALYTICS_KEEP_COUNT_LIMIT;

    public bool UseVRLog = true;
    public List<string> BlackListAnalytics = [];
}

/// <summary>The settings of the game's own log of events. The configuration decides.</summary>
public sealed class VRLogConfigData : ConfigurationData<VRLogConfigDataModel, VRLogConfigData>
{
    /// <summary>Takes the names of refused events from the backend's configuration, if it has any.</summary>
    public static void InitializeConfig(IConfigDefaultsService configDefaults)
    {
        if (configDefaults.GetClientDefault("blackListAnalytics", "") is { Length: > 0 } names)
            Set(ref Model.BlackListAnalytics, [.. names.Split(", ")]);
    }

    /// <summary>Puts the default document on the clipboard, for whoever writes a configuration.</summary>
    public static void GenerateMyString() => Engine.Clipboard.Text = Engine.Storage.Json.Write(new VRLogConfigDataModel());
}
