namespace Oravine.Game.Base.Realtime;

/// <summary>Tells whether the backend can be reached at this moment.</summary>
public interface IInternetConnection
{
    bool IsConnected { get; }
}
