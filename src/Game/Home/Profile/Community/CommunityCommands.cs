using System.Diagnostics;
using System.Text.RegularExpressions;
using Oravine.Game.Base.Analytics.Front.Utilities;

namespace Oravine.Game.Home.Profile.Community;

/// <summary>Opens the players' group: in the network's own app where there is one, else in the browser.</summary>
public sealed partial class OpenFacebookGroupCommand(ICommunityService community)
{
    public const string FacebookAndroidPackageName = "com.facebook.katana";

    public void Execute()
    {
        var link = community.GetCommunityLink();
        if (GroupId().Match(link) is not { Success: true } id)
        {
            CommunityLog.Log($"[OpenFaceBookCommunityCommand] Error: Invalid Community Link {link}");
            return;
        }

        if (!IsFacebookAppAvailable() || !Links.Open($"fb://group/{id.Value}"))
            Links.Open(link);
    }

    private static bool IsFacebookAppAvailable() => DeviceUtils.IsAppAvailable(FacebookAndroidPackageName);

    [GeneratedRegex(@"\d+")]
    private static partial Regex GroupId();
}

/// <summary>Brings the stored cooldown in line with the configuration, once at each start.</summary>
public sealed class UpdateCommunityCommand(ICommunityService community)
{
    public void Execute() => community.EnsureCurrentCoolDownNotGreaterThanConfigCoolDown();
}

/// <summary>Remarks that only a build with COMMUNITY_LOG keeps.</summary>
public static class CommunityLog
{
    [Conditional("COMMUNITY_LOG")]
    public static void Log(string message) => Engine.Log.Info(message, "Community");
}
