namespace Oravine.Game.Base.Realtime;

/// <summary>Goes by what the machine says of its network.</summary>
public sealed class InternetConnection : IInternetConnection
{
    public bool IsConnected => Internet.Current.Reachability != Reachability.None;
}
