namespace Oravine.Game.Base.Realtime;

/// <summary>Tells whether the backend answers; false until the first check after the login.</summary>
public interface IInternetReachabilityService
{
    bool IsConnected { get; }
}
