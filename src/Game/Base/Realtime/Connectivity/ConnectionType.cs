namespace Oravine.Game.Base.Realtime;

/// <summary>By what kind of network the device is connected.</summary>
public static class ConnectionType
{
    public static bool IsLan() => Internet.Current.Reachability == Reachability.Lan;

    public static bool IsDataCarrier() => Internet.Current.Reachability == Reachability.Carrier;
}
