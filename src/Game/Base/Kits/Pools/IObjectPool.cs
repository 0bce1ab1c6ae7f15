namespace Oravine.Game.Base.Kits.Pools;

/// <summary>Hands out views that appear in large numbers, and takes them back for the next who needs one.</summary>
public interface IObjectPool
{
    /// <summary>Makes the context that the configuration names; one that stands already is kept as it is.</summary>
    ObjectPoolContext<T> Register<T>(ObjectPoolConfiguration<T> configuration) where T : class;

    /// <summary>Destroys what waits in a context; from now on it destroys what comes back.</summary>
    void Cooldown(string context);

    void Warmup(string context);

    T? Get<T>(string context, string id) where T : class;

    void Return<T>(string context, T instance) where T : class;

    void Remove(string context);
}
