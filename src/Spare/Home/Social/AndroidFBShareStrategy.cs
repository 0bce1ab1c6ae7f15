using Oravine.Game.Base.Analytics.Front.Utilities;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Home.Social;

/// <summary>For phones with the network's messenger, or else with its smaller form.</summary>
public sealed class AndroidFBShareStrategy : IFacebookShareStrategy
{
    private static readonly string[] Messengers = ["com.facebook.orca", "com.facebook.mlite"];

    public bool IsMessengerAvailable() => Messengers.Any(DeviceUtils.IsAppAvailable);

    public void ShareWithMessenger(string contentUrl, string title)
    {
        if (Messengers.FirstOrDefault(DeviceUtils.IsAppAvailable) is { } messenger)
            AndroidUtil.Bridge.CallStatic("com.lorvane.sharing.ShareViaAppHelper", "shareViaApp", AndroidUtil.Activity, title, $"{title} {contentUrl}", messenger);
    }
}
