namespace Oravine.Game.LiveOps;

/// <summary>Hands out one loaded model for each id, the same for the rest of the run.</summary>
public interface ILiveOpModelProvider<out T>
{
    T Load(string id);
}

/// <inheritdoc cref="ILiveOpModelProvider{T}"/>
public sealed class LiveOpModelProvider<T>(Container instantiator) : ILiveOpModelProvider<T> where T : class, ILiveOpModel
{
    private readonly Dictionary<string, T> _loadedModels = [];

    public T Load(string id)
    {
        if (_loadedModels.TryGetValue(id, out var known))
            return known;

        var model = instantiator.Create<T>();
        model.Load(id);
        return _loadedModels[id] = model;
    }
}
