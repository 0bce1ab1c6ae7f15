/*
 * Holds one current component: a default that stays, and an override that takes its place until
 * removed. The interfaces split this by role, so that a reader, the default's owner and an
 * overrider each see only their part.
 */
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Base.Common;

public interface IDynamicComponentRefence<out T> where T : class
{
    /// <summary>The component in use; none before one was set.</summary>
    T? ActiveValue { get; }
}

public interface IDefaultDynamicComponentRefence<T> : IDynamicComponentRefence<T> where T : class
{
    void SetDefaultComponent(T defaultComponent);
}

public interface IDynamicComponentRefenceSet<T> : IDynamicComponentRefence<T> where T : class
{
    void OverrideComponent(T component);

    void RemoveOverrideComponent();
}

/// <summary>A component that others may replace for a while. Its default is set once.</summary>
public sealed class DynamicComponentReference<T>(ILogger logger) : IDefaultDynamicComponentRefence<T>, IDynamicComponentRefenceSet<T>
    where T : class
{
    private T? _defaultComponent;

    public T? ActiveValue { get; private set; }

    public void SetDefaultComponent(T defaultComponent)
    {
        // A second default is logged and ignored; the first one stays.
        if (_defaultComponent != null)
            logger.Error("Default component is already set.", "DefaultComponentService");
        else
            ActiveValue = _defaultComponent = defaultComponent;
    }

    public void OverrideComponent(T component) => ActiveValue = component;

    /// <summary>
    /// Overrides are not stacked: after overriding with A and then B, this returns to the default,
    /// not to A.
    /// </summary>
    public void RemoveOverrideComponent() => ActiveValue = _defaultComponent;
}
