using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.Network.ClientConfiguration;

namespace Oravine.Game.Base.Analytics.Sinks;

/// <summary>What the two sinks of the game's own backend add to every event.</summary>
public sealed class AnalyticsWrapperUtil(ProfileInformationService profile)
{
    public const string ClientTimeKey = "client_time";

    private readonly string _appName = GameConfiguration.AppName;

    /// <summary>An event that was stored keeps the time and the profile version that it has.</summary>
    public void AddDefaultParams(IDictionary<string, object?> paramDict, string? clientIndex)
    {
        if (clientIndex != null)
            paramDict["client_index"] = clientIndex;
        paramDict["app_name"] = _appName;
        paramDict.TryAdd(ClientTimeKey, Stage.Clock.UtcNow.ToUnixTimeMilliseconds());
        paramDict["written_by"] = "client";
        paramDict["app_version"] = PlatformApplication.Version;
        if (profile.ProfileId is { Length: > 0 } id)
            paramDict["profile"] = id;
        if (profile.ProfileVersion is { } version and not 0)
            paramDict.TryAdd("profile_version", version);
        if (PlayerData.PlayerData.InitialProfile is { Length: > 0 } initial)
            paramDict["initial_profile"] = initial;
    }

    public static void NullsCleaner(IDictionary<string, object?> paramDict)
    {
        foreach (var (key, _) in paramDict.Where(pair => pair.Value == null).ToArray())
            paramDict[key] = "";
    }
}
