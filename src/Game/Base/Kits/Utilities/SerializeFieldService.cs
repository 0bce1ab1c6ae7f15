namespace Oravine.Game.Base.Kits.Utilities;

/// <summary>A scene object that shows others some of what it holds.</summary>
public interface ISerializeFieldProvider
{
    /// <summary>The default when it holds nothing of that type.</summary>
    T? GetField<T>();
}

/// <summary>Where scene objects make themselves known, each under its own class.</summary>
public interface ISerializedFieldProviderRegistry
{
    /// <summary>Gives the provider what it asks for, takes it in place of an earlier one and calls those who wait for it.</summary>
    void RegisterProvider<TProvider>(TProvider provider) where TProvider : ISerializeFieldProvider;

    void UnregisterProvider<TProvider>(TProvider provider) where TProvider : ISerializeFieldProvider;
}

/// <summary>Lets features reach what a scene object holds without knowing the object.</summary>
public interface ISerializedFieldAccessService
{
    /// <summary>The default when there is no such provider.</summary>
    TField? GetField<TProvider, TField>() where TProvider : ISerializeFieldProvider;

    /// <summary>Calls back once: now, or as soon as there is such a provider.</summary>
    void SubscribeToProviderRegistration<TProvider>(Action callback) where TProvider : ISerializeFieldProvider;

    void UnSubscribeFromProviderRegistration<TProvider>(Action callback) where TProvider : ISerializeFieldProvider;
}

public sealed class SerializeFieldService(Container container) : ISerializedFieldProviderRegistry, ISerializedFieldAccessService
{
    private readonly Dictionary<Type, ISerializeFieldProvider> _providers = [];
    private readonly Dictionary<Type, Action?> _waiting = [];

    public void RegisterProvider<TProvider>(TProvider provider) where TProvider : ISerializeFieldProvider
    {
        container.Inject(provider);
        _providers[typeof(TProvider)] = provider;
        CallWaiting(typeof(TProvider));
    }

    public void UnregisterProvider<TProvider>(TProvider provider) where TProvider : ISerializeFieldProvider =>
        _providers.Remove(typeof(TProvider));

    public TField? GetField<TProvider, TField>() where TProvider : ISerializeFieldProvider =>
        _providers.TryGetValue(typeof(TProvider), out var provider) ? provider.GetField<TField>() : default;

    public void SubscribeToProviderRegistration<TProvider>(Action callback) where TProvider : ISerializeFieldProvider
    {
        UnSubscribeFromProviderRegistration<TProvider>(callback);
        _waiting[typeof(TProvider)] = _waiting.GetValueOrDefault(typeof(TProvider)) + callback;
        if (_providers.ContainsKey(typeof(TProvider)))
            CallWaiting(typeof(TProvider));
    }

    public void UnSubscribeFromProviderRegistration<TProvider>(Action callback) where TProvider : ISerializeFieldProvider =>
        _waiting[typeof(TProvider)] = _waiting.GetValueOrDefault(typeof(TProvider)) - callback;

    // Forgotten before they are called, for a callback may ask again.
    private void CallWaiting(Type provider)
    {
        if (_waiting.Remove(provider, out var callbacks))
            callbacks?.Invoke();
    }
}
