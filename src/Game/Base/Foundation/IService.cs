namespace Oravine.Game.Base.Foundation;

/// <summary>Lives from the start of the game to its end or restart; the application starts and stops all of them together.</summary>
public interface IService
{
    Task InitializeAsync();

    Task DeinitializeAsync();
}
