namespace Oravine.Game.Base.Foundation;

/// <summary>Finds a service of the root container when it is first read, and keeps it, also across a restart of the game.</summary>
public sealed class AutoResolver<T> where T : class
{
    private T? _instance;

    public T? Value => _instance ??= QiroApplication.RootContext?.TryResolve<T>();
}
