namespace Oravine.Game.Base.Foundation;

/// <summary>Factories by type, some made when they are first asked for. Main thread only.</summary>
public static class FactoryLocator
{
    private static readonly Dictionary<Type, object> Factories = [];

    /// <summary>False when the type has its factory already.</summary>
    public static bool Add<T>(T factory) where T : class => Factories.TryAdd(typeof(T), factory);

    public static T? Get<T>() where T : class => (T?)Factories.GetValueOrDefault(typeof(T));

    /// <summary>The registered factory; a new one of the given class is registered when there is none.</summary>
    public static TInterface Get<TInterface, TClass>() where TInterface : class where TClass : TInterface, new()
    {
        if (Get<TInterface>() is { } known)
            return known;

        var made = new TClass();
        Factories.Add(typeof(TInterface), made);
        return made;
    }

    public static bool Remove<T>() => Factories.Remove(typeof(T));

    public static void Clear() => Factories.Clear();
}
