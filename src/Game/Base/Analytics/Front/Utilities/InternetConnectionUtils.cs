namespace Oravine.Game.Base.Analytics.Front.Utilities;

/// <summary>Whether the machine has a network; the backend may still be out of reach.</summary>
public static class InternetConnectionUtils
{
    public static bool IsConnected() => Internet.Current.Reachability != Reachability.None;

    public static bool IsConnectedViaWifi() => Internet.Current.Reachability == Reachability.Lan;
}
