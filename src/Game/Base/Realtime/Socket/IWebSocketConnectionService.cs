namespace Oravine.Game.Base.Realtime;

/// <summary>Keeps the socket open from <see cref="OpenConnection"/> until <see cref="CloseConnection"/>.</summary>
public interface IWebSocketConnectionService
{
    void OpenConnection();

    void CloseConnection();
}
