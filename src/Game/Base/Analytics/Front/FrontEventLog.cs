using Oravine.Game.Base.Analytics.InHouse;
using Oravine.Game.Base.Analytics.Sinks;
using Oravine.Game.Base.Network;

namespace Oravine.Game.Base.Analytics.Front;

/// <summary>Copies the front's events into the game's own log, since the stand-in of the mobile analytics service keeps none for long.</summary>
public sealed class FrontEventLog(Lazy<VelmAnalyticsWrapper> log, Lazy<IUserInfo> userInfo)
{
    /// <summary>Sets them apart from the log's own events of the same names, which would else count twice.</summary>
    public const string Prefix = "front_";

    public void Keep(string key, IEnumerable<KeyValuePair<string, object>> parameters)
    {
        var name = Prefix + key;
        if (!VRLogConfig.UseVRLog || !VelmAnalyticsWrapper.ShouldSendAnalytic(name))
            return;
        var copy = new Dictionary<string, object?> { ["user_id"] = userInfo.Value.UserId };
        foreach (var (parameter, value) in parameters)
            copy[parameter] = value;
        log.Value.Track(name, copy);
    }
}
