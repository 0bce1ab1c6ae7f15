namespace Oravine.Game.Events.Merge.Model;

/// <summary>Numbers the entities of one board from 1. A number never comes back, not even on a restored board.</summary>
public interface IIdProvider
{
    void Initialize(int currentId);

    int GetNextId();

    /// <summary>The last number given.</summary>
    int GetCurrentId();
}

/// <inheritdoc cref="IIdProvider"/>
public sealed class IdProvider : IIdProvider
{
    private int _lastId;

    public void Initialize(int currentId) => _lastId = currentId;

    public int GetNextId() => ++_lastId;

    public int GetCurrentId() => _lastId;
}
