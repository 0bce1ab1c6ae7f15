namespace Oravine.Game.Base.Configuration.States.Providers;

/// <summary>New models that are never stored, into which the backend's copy can be loaded without touching the player's.</summary>
public sealed class CleanDataModelProvider : IDataModelProvider
{
    private readonly Dictionary<Type, object> _dataCache = [];

    public object Get(Type type)
    {
        if (!_dataCache.TryGetValue(type, out var model))
            _dataCache.Add(type, model = Activator.CreateInstance(type)!);
        return model;
    }

    public void Save(Type type)
    {
    }

    public void Clear() => _dataCache.Clear();
}
