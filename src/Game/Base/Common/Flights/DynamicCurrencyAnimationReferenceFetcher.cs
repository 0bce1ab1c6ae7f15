using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Base.Common.Flights;

/// <summary>Knows to which object on the screen each event currency flies.</summary>
public interface IDynamicCurrencyAnimationReferenceFetcher
{
    void RegisterCurrencyAnimationReference(string currencyName, SceneObject animationReference);

    SceneObject? GetCurrencyAnimationReference(string currencyName);

    bool HasCurrencyAnimationReference(string currencyName);

    bool TryRemoveCurrencyAnimationReference(string currencyName);
}

public sealed class DynamicCurrencyAnimationReferenceFetcher(ILogger logger) : IDynamicCurrencyAnimationReferenceFetcher
{
    private readonly Dictionary<string, SceneObject> _references = [];

    public void RegisterCurrencyAnimationReference(string currencyName, SceneObject animationReference) =>
        _references[currencyName] = animationReference;

    public SceneObject? GetCurrencyAnimationReference(string currencyName)
    {
        if (_references.GetValueOrDefault(currencyName) is { IsDestroyed: false } reference)
            return reference;
        logger.Warning($"No animation reference found for currency: {currencyName}", "DynamicCurrencyAnimation");
        return null;
    }

    public bool HasCurrencyAnimationReference(string currencyName) => _references.GetValueOrDefault(currencyName).Exists();

    public bool TryRemoveCurrencyAnimationReference(string currencyName) => _references.Remove(currencyName);
}
